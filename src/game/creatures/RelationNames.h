#pragma once

#include "engine/runtime/Client.h"

#include <string>
#include <unordered_set>

// The names on the player's lists of friends, blocked players and enemies, as the server sent them. `social::Relations` fills the
// lists. A list may stay empty until the player opens its tab in the friends' window.
struct RelationNames : One<RelationNames, Lifetime::role> {
    using Names = std::unordered_set<std::string>;
    Names m_cUserHashMapFriend, m_cUserHashMapBlack, m_cUserHashMapEnemy;
};
