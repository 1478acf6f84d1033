/*
 * Asks for one item at a time on the main player's cell, each frame and whenever he has moved, and
 * names the ground item to walk to next. The walk itself is left to the caller of `itemToFetch`;
 * once the player stands on the item, the frame pass picks it up. Both halves share `picker`,
 * which knows what still fits and what was asked for in vain, and `modes`, which decides whether
 * the item classes count. Dead ends and range limit the choice of a goal, but not what is picked
 * up underfoot.
 */
#include "game/combat/autoplay/Looting.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPass.h"
#include "game/combat/autoplay/DeadEnds.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"
#include "game/settings/UserSettings.h"

namespace combat {

using items::GroundItems, items::PickClass, items::stMapItem;

namespace {

// Twelve cells in a straight line are just in reach (144), but 9 by 8 cells are not: 81 + 64 =
// 145.
constexpr i64 fetchRange = 144; // a squared distance in cells, inclusive
constexpr Milliseconds attemptInterval = 800ms, fullBagNoticeInterval = 4s, waitNoticeInterval = 1500ms;

const std::string& bagIsFull() { return text("bossTreasure", 3); }

// Adding half a second rounds to the nearest second: 2300 ms gives 2, and 2500 ms gives 3.
std::string waitBeforePicking(Milliseconds left) { return formatText(text("pickItemMsg", 1), int((left + 500ms) / 1s)); }

// After `none`, `PickClass` lists the classes from the best to the worst.
const stMapItem* nearestOfBestClass(bool takesAll, const std::vector<MapCell>& passedOver) {
    const Milliseconds now = Clock::getme().now();
    const MapCell me = MainPlayer::getme().newCell();
    const auto& settings = settinginfo();
    const bool isBagFull = Picker::getme().m_boAutoPickError();
    const stMapItem* best = nullptr;
    std::tuple<bool, PickClass, i64> bestRank;
    for (const stMapItem& item : GroundItems::getme().all()) {
        const i64 distance = item.cell.squaredDistanceTo(me);
        if (distance > fetchRange || item.nextpicktime > now || Picker::getme().isAskedInVain(item)) continue;
        const PickClass kind = takesAll ? PickClass::equipment : items::pickClassOf(items::getItemBase(item.nID), settings);
        // The smallest tuple wins. In a full bag, what has no place sorts last, so gold beats a
        // nearer sword; then the class counts, then the distance. With `takesAll`, the class is
        // the same for all items and the distance decides.
        const std::tuple rank{isBagFull && !Picker::getme().hasPlaceFor(item), kind, distance};
        if (kind == PickClass::none || (best && rank >= bestRank) || std::ranges::count(passedOver, item.cell)) continue;
        best = &item;
        bestRank = rank;
    }
    return best;
}

}

Looting::Looting() {
    // During a step, the server already counts him as being on the next cell.
    const auto pickUp = [this] {
        if (!player.isMoving()) PickUpItem(player.cell());
    };
    scope.listen(player.moved, pickUp);
    scope.everyFrame(pickUp);
}

const stMapItem* Looting::itemToFetch() {
    const stMapItem* item = bestItem(modes.m_boAutoPickItem());
    // In a full bag, items without a place rank last, so if the best one doesn't fit, no other
    // item that he can go to fits either.
    if (item && picker.hasPlaceFor(*item)) return item;
    if (!picker.m_boAutoPickError()) nothingLeftToPick();
    else if (item && modes.m_boAutoPickItem()) tellOfFullBag();
    return nullptr;
}

// `canEnter` is slow, so not every item is checked.
const stMapItem* Looting::bestItem(bool takesAll) const {
    std::vector<MapCell> passedOver;
    // Each turn adds a cell that the next search skips, so the loop ends, and several items on one
    // closed cell cost a single check.
    while (const stMapItem* item = nearestOfBestClass(takesAll, passedOver)) {
        if (!DeadEnds::getme().contains(item->cell) && PlayerActions::getme().canEnter(item->cell)) return item;
        passedOver.push_back(item->cell);
    }
    return nullptr;
}

bool Looting::checkHasItem2Pick() const {
    return std::ranges::any_of(GroundItems::getme().all(),
                               [this](const stMapItem& item) { return item.isCanAutoPick() && !picker.isAskedInVain(item); });
}

// `bestItem` doesn't ask for a place. With a full bag the mode therefore still starts, and
// `itemToFetch` then shows why nothing is fetched.
void Looting::startPickItem() {
    if (modes.m_boAutoPickItem() || !bestItem(true)) return notice("可快速拾取视野内掉落物");
    AutoPass::getme().noteOwnOrder();
    modes.fetchAll(true);
}

void Looting::PickUpItem(MapCell cell) {
    const Milliseconds now = Clock::getme().now();
    const gamemap& map = gamemap::getme();
    if (player.isDead() || now <= nextAttempt || !map.boisready || map.isDVG_Map() || Session::getme().isReconnect) return;
    const auto underfoot = GroundItems::getme().on(cell);
    if (underfoot.empty()) return;
    const auto hasPlace = [this](const stMapItem& item) { return picker.hasPlaceFor(item); };
    if (std::ranges::none_of(underfoot, hasPlace)) {
        if (now > nextFullBagNotice) tellOfFullBag();
        return;
    }

    // This is set before the choice, so a pass that finds nothing to ask for also waits 800 ms.
    nextAttempt = now + attemptInterval;
    const bool takesAll = !modes.m_boAutoHoot() || modes.m_boAutoPickItem();
    const auto mayTake = [&](const stMapItem& item) {
        return item.nextpicktime <= now && hasPlace(item) && (takesAll || item.pickClass() != PickClass::none);
    };
    auto next =
        std::ranges::find_if(underfoot, [&](const stMapItem& item) { return mayTake(item) && !picker.isAskedInVain(item); });
    const bool isByHand = !PlayerController::getme().fightsAutomatically && !modes.m_boAutoPickItem();
    if (next == underfoot.end() && isByHand) next = std::ranges::find_if(underfoot, mayTake); // the player went there for it
    if (next != underfoot.end()) return picker.pickUp(*next);

    const Milliseconds wait = underfoot.back().nextpicktime - now;
    if (wait <= 0ms || now < nextWaitNotice) return;
    nextWaitNotice = now + waitNoticeInterval;
    notice(waitBeforePicking(wait));
}

void Looting::tellOfFullBag() {
    // `itemToFetch` doesn't check this time before it calls, but its notice still puts off the
    // next one underfoot.
    nextFullBagNotice = Clock::getme().now() + fullBagNoticeInterval;
    notice(bagIsFull());
    picker.forgetRefusal(); // so that the next pass tries again
}

}
