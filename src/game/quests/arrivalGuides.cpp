#include "game/quests/arrivalGuides.h"

#include "engine/runtime/Scope.h"
#include "game/guide/guideManager.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/quests/Quests.h"

namespace quests {

namespace {

constexpr int guideOfItsOwnMap = 84; // starts on arrival in `bossHome`; any other pending guide starts in the town `MAP_TORSK_ID`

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

void startGuides(int map) {
    guide::guideManager& guides = guide::guideManager::getme();
    const int pending = guides.SpecialGudeId;
    if (map == gamemap::MAP_TORSK_ID && pending != 0 && pending != guideOfItsOwnMap) guides.SetStudyByIDFromSever(pending);
    for (const ArrivalGuide& rule : arrivalGuides) {
        if (rule.map != map || (rule.whileQuest != 0 && rule.whileQuest != Quests::getme().MainquestID())) continue;
        if (rule.whilePending != 0 && rule.whilePending != pending) continue;
        if (rule.how == ArrivalGuide::begins) guides.SetStudyByIDFromSever(rule.guide);
        else guides.SetStudyByID(rule.guide);
    }
}

struct ArrivalGuides : Scope, One<ArrivalGuides, Lifetime::run> {
    ArrivalGuides() {
        listen(MapLoader::getme().mapchangefinish, [] { startGuides(gamemap::getme().m_nMapID); });
    }
};

}

void installArrivalGuides() { ArrivalGuides::getme(); }

}
