/*
 * Sets up the HUD whenever a map change finishes: it applies the map's configuration, then hides
 * the palace panel outside its maps. One object that lives for the whole run holds the listener.
 */
#include "game/hud/arrival.h"

#include "engine/component/Q8UIManager.h"
#include "game/hud/Hud.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"

namespace hud {

namespace {

void hidePalacePanel(int map) {
    constexpr int palaceMaps[] = {mapIds::palace, 1403};
    Q8Dialog* panel = Q8UIManager::getme().findDialog("DiXiaGongDianTip");
    // The panel may not exist, and `findDialog` then gives null.
    if (panel && !std::ranges::count(palaceMaps, map)) panel->hide();
}

struct ArrivalRules : Scope, One<ArrivalRules, Lifetime::run> {
    ArrivalRules() {
        listen(MapLoader::getme().mapchangefinish, [] {
            const int map = gamemap::getme().m_nMapID;
            Hud::getme().special_mapUI_Fun();
            hidePalacePanel(map);
        });
    }
};

}

// The first call creates the object, whose constructor starts listening.
void installArrivalRules() { ArrivalRules::getme(); }

}
