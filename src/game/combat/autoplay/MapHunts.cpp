/*
 * Ties automatic fighting to certain maps: it starts on arrival, after a delay, at a jump, or
 * again and again. What concerns a single map hangs on `onThisMap`, which is reset on leaving, so
 * a delayed start can't go off on the next map.
 */
#include "game/combat/autoplay/MapHunts.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"

namespace combat {

namespace {
constexpr int mapsHuntedOnArrival[] = {1505, 4010};
constexpr int mapWhereAJumpToggles = 1202;
constexpr Milliseconds insistingInterval = 10s;
}

MapHunts::MapHunts() {
    MapLoader& loader = MapLoader::getme();
    scope.listen(loader.leaving, [this] { onThisMap.reset(); });
    scope.listen(loader.drawn, [this] {
        onThisMap.emplace();
        startLaterIfListed();
        if (gamemap::getme().m_nMapID == mapIds::insistsOnHunt) onThisMap->everyFrame([this] { insist(); });
    });
    scope.listen(loader.mapchangefinish, [] {
        if (std::ranges::count(mapsHuntedOnArrival, gamemap::getme().m_nMapID)) AutoPlay::getme().SetAutoAttack(true);
    });
    scope.listen(MainPlayer::getme().jumped, [](bool endsWalk) {
        if (endsWalk && gamemap::getme().m_nMapID == mapWhereAJumpToggles) AutoPlay::getme().SetAutoAttack();
    });
}

void MapHunts::startLaterIfListed() {
    // Both the list of maps and the delay in milliseconds come from the text tables, so other maps
    // can be added without a change here.
    if (!textHoldsId("autoAttackMap", 1, gamemap::getme().m_nMapID)) return;
    onThisMap->after(Milliseconds{textNumber("autoAttackTime", 1)}, [] { AutoPlay::getme().SetAutoAttack(true); });
}

void MapHunts::insist() {
    const Milliseconds now = Clock::getme().now();
    if (!gamemap::getme().boisready || AutoPlay::getme().m_boAutoHoot() || now < nextInsisting) return;
    // This time outlives a change of map. If he stops the hunt 4 s after it was forced on, it
    // returns 6 s later; if he stops it after a minute, it returns at the next frame.
    nextInsisting = now + insistingInterval;
    AutoPlay::getme().SetAutoAttack();
}

}
