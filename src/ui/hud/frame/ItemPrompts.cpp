/*
 * Runs two independent cards, one for a better rune and one for activating a special item. The
 * rune is searched for every frame, while the activation card is raised by a new level or by an
 * item in the bag. Each card remembers what it offers in its cell, and the answer looks that up
 * again before it sends a request. Changes in the store withdraw a card whose offer no longer
 * holds.
 */
#include "ui/hud/frame/ItemPrompts.h"

#include "engine/config/BdfManager.h"
#include "game/combat/state/Gains.h"
#include "game/creatures/sounds.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/ItemStore.h"
#include "game/items/requests.h"
#include "game/script/orders.h"

namespace hud {

using namespace items;

namespace {

constexpr int firstBloodJade = 121001;

struct Activation {
    int item, perJob;
    std::string_view request;
    int levelEntry = 0; // entry of "medalActiveLvl": the level at which the item is offered; 0: not offered by level

    // With 123001 and 1000 per job, job 2 gets 125001; with 0 per job, every job gets the same
    // item.
    int itemFor(int job) const { return item + perJob * job; }
};
// `activate` takes the first row that yields the offered item. The two rows from 123001 stay apart
// because a job above 0 shifts the first one.
constexpr Activation activations[] = {{160001, 0, "activeMedal", 1},
                                      {firstBloodJade, 0, "ChuMoActiveXueYu"},
                                      {123001, 1000, "activeOfficialSeal", 3},
                                      {123001, 0, "activeDragonSoul", 4},
                                      {122001, 0, "activeShield", 2}};

// The row's subtype serves as the position at which the item is worn.
bool isPlaceTaken(const stItem& item) { return ItemStore::getme().getEquipByWearPos(item.row().subtype) != nullptr; }

}

ItemPrompts::ItemPrompts(Q8Dialog& frame) : HudPage(frame) {
    runeCell.touchable = false;
    rune.takeTapsOf(get<Q8Button>(543));
    activation.takeTapsOf(get<Q8Button>(571));
    everyFrame([this] { lookForRune(); });

    ItemStore& store = ItemStore::getme();
    listen(store.changed, [this, &store] {
        const stItem& offered = runeCell.getStitem();
        // The rune must still be in the bag and its position empty. The activation card needs just
        // the empty position, as its item may be offered by level without being in the bag.
        if (rune.isUp() && (!store.bag().find(offered.i64ItemID) || isPlaceTaken(offered))) rune.withdraw();
        if (activation.isUp() && isPlaceTaken(activationCell.getStitem())) activation.withdraw();
    });
    listen(store.bagNews, [this](const stItem& item, BagNews news) {
        if (hasEntered(news) && item.dwBaseID == firstBloodJade) SetGongnengOpenTishi(firstBloodJade);
    });
    listen(combat::Gains::getme().levelChanged, [this](const combat::LevelChange& change) { offerByLevel(change.now); });
    // An item that was in the bag before this page listened brings no news of its arrival, so it
    // is looked for once here.
    if (store.getbasestItem(firstBloodJade)) SetGongnengOpenTishi(firstBloodJade);
}

void ItemPrompts::lookForRune() {
    // While the card is up, the search is skipped, so the rune on offer can't change under the
    // player's finger.
    const auto offer = rune.isUp() ? std::nullopt : BetterEquipHint::getme().checkBetterRunes();
    if (!offer) return;
    const stItem& item = *ItemStore::getme().bag().find(offer->item);
    runeCell.setitem(item);
    get<Q8Label>(536).setText(item.showname(), Colour{item.getShowColor()});
    rune.offer();
}

bool ItemPrompts::putOnRune() {
    const stItem* item = ItemStore::getme().bag().find(runeCell.getStitem().i64ItemID);
    // The rune has left the bag, so the offer is settled without a request.
    if (!item) return true;
    const bool isOut = putonEquip(*item, TYPE_EQUIP, item->row().subtype);
    if (isOut) playSound("sound_sys_changeeup");
    return isOut;
}

void ItemPrompts::offerByLevel(int level) {
    // A row matches when the new level equals its entry in the table; rows with entry 0 are left
    // to the bag.
    for (const Activation& row : activations)
        if (row.levelEntry != 0 && textNumber("medalActiveLvl", row.levelEntry) == level)
            SetGongnengOpenTishi(row.itemFor(player.nJob()));
}

void ItemPrompts::SetGongnengOpenTishi(int itemId) {
    if (isPlaceTaken({.dwBaseID = itemId})) return;
    // Kept for `activate`, which finds the request by this id. A later offer overwrites it
    // together with the cell, so the card and the request agree.
    offeredItem = itemId;
    activationCell.setItemIdandCount(itemId);
    const stItem& item = activationCell.getStitem();
    get<Q8Label>(564).setText(item.showname(), Colour{item.getShowColor()});
    get<Q8Label>(565).formatText(item.getEquipScore());
    activation.offer(6s);
}

bool ItemPrompts::activate() {
    const auto offered = [this](const Activation& row) { return row.itemFor(player.nJob()) == offeredItem; };
    const auto* row = std::ranges::find_if(activations, offered);
    // An item that no row yields for the present job settles the offer with nothing to send;
    // otherwise the result tells whether the order was given.
    return row == std::end(activations) || orderAtEnd(ThisRole::getme(), row->request);
}

}
