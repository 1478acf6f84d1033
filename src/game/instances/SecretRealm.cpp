/*
 * Gives the realm's level as text, derived from the current map if none was stored.
 */
#include "game/instances/SecretRealm.h"

#include "game/map/gamemap.h"

namespace instances {

std::string SecretRealm::level(mapIds::Range maps) const {
    const int map = gamemap::getme().m_nMapID;
    if (!mjlv.empty() || !maps.contains(map)) return mjlv;
    // In a range that starts at 100, map 102 gives "3".
    return std::to_string(map - maps.first + 1);
}

}
