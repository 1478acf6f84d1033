#pragma once

#include "server/Inhabitant.h"

#include <optional>

struct Realm;

int healthAt(int level);
Inhabitant playerInhabitant(std::string_view name, stSimpleFeature look, int level);
Inhabitant monsterInhabitant(int monid); // its `place` and `haunts` are not set

// The sound set of monsters and pets that look so; `compose.cpp` has its files. The sets 1 and 2 are men's and women's.
constexpr u32 soundSetOf(int dress) { return u32(10 + dress); }

// Makes the NPCs, the monsters, and a few travellers or a crowd of this size. Only the NPCs have a `place`; the others have
// `haunts`.
std::vector<Inhabitant> population(std::optional<int> crowd, bool onBattlefield);

// Makes `crowd` people fight on the battlefield, where the existing characters start too. Call it before anybody enters.
void stageBattle(Realm&, int crowd);
