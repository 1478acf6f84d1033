#include "game/hud/arrival.h"

#include "engine/component/Q8UIManager.h"
#include "game/hud/Hud.h"
#include "game/hud/guideManager.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"

namespace hud {

namespace {

constexpr int guideOfItsOwnMap = 84; // when it is pending, the town does not take it up

struct ArrivalGuide {
    int map, guide;
    enum { begins, isAskedFor } how;
    int whileQuest = 0, whilePending = 0;
};
constexpr ArrivalGuide arrivalGuides[] = {
    {mapIds::firstHero, 30, ArrivalGuide::begins},
    {.map = mapIds::insistsOnHunt, .guide = 82, .how = ArrivalGuide::begins, .whileQuest = 769},
    {4013, 69, ArrivalGuide::begins},
    {.map = mapIds::bossHome, .guide = guideOfItsOwnMap, .how = ArrivalGuide::isAskedFor, .whilePending = guideOfItsOwnMap},
    {4009, 47, ArrivalGuide::isAskedFor},
    {4010, 50, ArrivalGuide::isAskedFor},
};

void startArrivalGuides(int map) {
    guideManager& guides = guideManager::getme();
    const int pending = guides.SpecialGudeId;
    if (map == gamemap::MAP_TORSK_ID && pending != 0 && pending != guideOfItsOwnMap) guides.SetStudyByIDFromSever(pending);
    for (const ArrivalGuide& rule : arrivalGuides) {
        if (rule.map != map || (rule.whileQuest != 0 && rule.whileQuest != Hud::getme().MainquestID)) continue;
        if (rule.whilePending != 0 && rule.whilePending != pending) continue;
        if (rule.how == ArrivalGuide::begins) guides.SetStudyByIDFromSever(rule.guide);
        else guides.SetStudyByID(rule.guide);
    }
}

void hidePalacePanel(int map) {
    constexpr int palaceMaps[] = {mapIds::palace, 1403};
    Q8Dialog* panel = Q8UIManager::getme().findDialog("DiXiaGongDianTip");
    if (panel && !std::ranges::count(palaceMaps, map)) panel->hide();
}

struct ArrivalRules : Scope, One<ArrivalRules, Lifetime::run> {
    ArrivalRules() {
        listen(MapLoader::getme().mapchangefinish, [] {
            const int map = gamemap::getme().m_nMapID;
            Hud::getme().special_mapUI_Fun();
            startArrivalGuides(map);
            hidePalacePanel(map);
        });
    }
};

}

void installArrivalRules() { ArrivalRules::getme(); }

}
