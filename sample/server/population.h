#pragma once

#include "server/Inhabitant.h"

#include <optional>

struct Realm;

int healthAt(int level);
Inhabitant playerInhabitant(std::string_view name, stSimpleFeature look, int level);
Inhabitant monsterInhabitant(int monid); // its `place` and its `haunts`, the areas where it walks about, are not set

// NPCs, monsters and a few travellers. With `crowd`, that many people on the town's square or on the battlefield replace the travellers.
// Only the NPCs have their `place` already; the others have `haunts`, the areas where they walk about.
std::vector<Inhabitant> population(std::optional<int> crowd, bool onBattlefield);

// Call it before anybody enters. Then `crowd` people fight on the battlefield, and the players start among them.
void stageBattle(Realm&, int crowd);
