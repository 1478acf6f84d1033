#pragma once

#include "engine/runtime/Client.h"

#include <string>
#include <unordered_set>

// The names on the role's lists of friends, blocked players and enemies, as they were received. `social::Relations` fills them,
// and the name plates read them. A list is empty until the server sends it; some servers do so only when its tab in the friends' window is opened.
struct RelationNames : One<RelationNames, Lifetime::role> {
    using Names = std::unordered_set<std::string>;
    Names m_cUserHashMapFriend, m_cUserHashMapBlack, m_cUserHashMapEnemy;
};
