#include "game/instances/SecretRealm.h"

#include "game/map/gamemap.h"

namespace instances {

std::string SecretRealm::level(int firstMap, int lastMap) const {
    const int map = gamemap::getme().m_nMapID;
    if (!mjlv.empty() || map < firstMap || map > lastMap) return mjlv;
    return std::to_string(map - firstMap + 1);
}

}
