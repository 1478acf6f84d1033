#include "game/items/BetterEquipHint.h"

#include "engine/network/MsgProc.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/ground/records.h"
#include "game/items/requests.h"

namespace items {

namespace {

bool checkWearHigherLvl(const stItemBase& row, const stItemBase& worn) {
    return std::tie(row.rebirthlvl, row.wearlvl) > std::tie(worn.rebirthlvl, worn.wearlvl);
}

// For the player, an item with the same score is better if it requires a higher level.
bool improves(const stItem& item, int score, const Wearer::Slot& slot) {
    return slot.isBeatenBy(score) || (slot.score == score && checkWearHigherLvl(item.row(), slot.worn->row()));
}

int playerPosition(const stItem& item) {
    const Wearer player = Wearer::player();
    const int subtype = item.row().subtype, score = item.getEquipScore(player.job);
    if (!player.isCanPutOn(item.row())) return -1;

    std::vector<Wearer::Slot> slots{player.slot(subtype)};
    if (isLeftOfPair(subtype) && isBasePosition(subtype)) {
        slots.push_back(player.slot(subtype + 1));
        const bool beatsBoth = slots[0].isBeatenBy(score) && slots[1].isBeatenBy(score);
        if ((beatsBoth || !slots[1].worn) && player.weakerSlot(subtype).position != subtype) std::swap(slots[0], slots[1]);
    }
    for (const Wearer::Slot& slot : slots)
        if (improves(item, score, slot)) return slot.position;
    return -1;
}

template <class F> auto firstOffer(std::deque<Id64>& queue, F positionOf) -> std::optional<BetterEquipHint::Offer> {
    while (!queue.empty()) {
        const stItem* item = ItemStore::getme().bag().find(queue.front());
        queue.pop_front();
        if (const int position = item ? positionOf(*item) : -1; position >= 0)
            return BetterEquipHint::Offer{item->i64ItemID, position};
    }
    return std::nullopt;
}

}

BetterEquipHint::BetterEquipHint() {
    ItemStore& store = ItemStore::getme();
    for (const stItem& item : store.worn()) rememberWorn(item);
    scope.listen(store.putOn, [this](const stItem& item) { rememberWorn(item); });
    scope.listen(store.bagNews, [this](const stItem& item, BagNews news) {
        if (hasEntered(news)) pushItem(item);
    });
    // What he has lost is offered again when he picks it up.
    MsgProc::getme().on(scope, [this](const MapItemEventAdd& m) {
        std::erase_if(hinted, [&](const auto& each) { return each.second == m.i64ItemID; });
    });

    MainPlayer& player = MainPlayer::getme();
    for (Signal<>* told : {&player.lookTold, &player.levelTold}) afterGrowth.on(*told);
    for (Watched<int>* value : {&player.m_nRLevel, &player.currentHeroJob, &player.currentHeroLvl, &player.currentHeroRLvl})
        afterGrowth.on(value->changed);
    scope.listen(Wearers::getme().heroesChanged, [this] {
        lastLevels = {}; // so that the check runs although no level has changed
        afterGrowth.request();
    });
}

int BetterEquipHint::getWearPoisition(const stItem& item) { return playerPosition(item); }

int BetterEquipHint::getWearPoisition_hero(const stItem& item) {
    const stItemBase& row = item.row();
    const Wearer hero = Wearer::hero(row.job != 0 ? row.job : currentHeroJob());
    if (!Wearers::getme().hasOpenHero(hero.job) || !isOpenHeroEquip() || !isBaseEquip(row, true)) return -1;
    return hero.isCanPutOn(row) && hero.wouldGain(item) ? hero.weakerSlot(row.subtype).position : -1;
}

void BetterEquipHint::pushItem(const stItem& item) {
    const stItemBase& row = item.row();
    const Id64 id = item.i64ItemID;
    if (!isEquip(row)) return;
    if (isRune(row) && std::ranges::count(betterRunes, id) == 0) betterRunes.push_back(id);
    if (!isBaseEquip(row) || isWaitingItems) return;

    const auto claim = [&](int wearer, int position) { return position >= 0 && hinted.emplace(wearer, id).second; };
    const int onPlayer = getWearPoisition(item);
    if (claim(thePlayer, onPlayer)) return betterItems.push_back(id);
    if (onPlayer >= 0) return; // the player has taken it off, or was offered it before
    if (hinted.contains({takenFromAnyHero, id})) return;
    const int position = getWearPoisition_hero(item);
    if (claim(heroJobOf(position), position)) betterItems.push_back(id);
}

void BetterEquipHint::rememberWorn(const stItem& item) { hinted.emplace(heroJobOf(item.slot()), item.i64ItemID); }

void BetterEquipHint::takenOff(const stItem& item) {
    hinted.emplace(thePlayer, item.i64ItemID);
    hinted.emplace(item.row().job != 0 ? item.row().job : takenFromAnyHero, item.i64ItemID);
}

void BetterEquipHint::offerAgainIfGrown() {
    const Wearer player = Wearer::player(), hero = Wearer::hero(currentHeroJob());
    const std::array levels{player.rebirths, player.level, hero.job, hero.rebirths, hero.level};
    if (std::exchange(lastLevels, levels) == levels) return;
    for (const stItem& item : ItemStore::getme().bag()) pushItem(item);
}

std::optional<BetterEquipHint::Offer> BetterEquipHint::checkBetterItems() {
    return firstOffer(betterItems, [](const stItem& item) {
        const int position = getWearPoisition(item);
        return position >= 0 ? position : getWearPoisition_hero(item);
    });
}

std::optional<BetterEquipHint::Offer> BetterEquipHint::checkBetterRunes() {
    if (ItemStore::getme().isPuttingOn()) return std::nullopt; // if the server refuses that, the next rune is offered
    return firstOffer(betterRunes, [player = Wearer::player()](const stItem& rune) {
        const Wearer::Slot slot = player.slot(rune.row().subtype);
        return !slot.worn && player.reaches(rune.row()) ? slot.position : -1;
    });
}

void BetterEquipHint::awaitLevelGift() {
    isWaitingItems = true;
    giftWait.stop();
    giftWait = scope.after(10s, [this] { isWaitingItems = false; });
}

void BetterEquipHint::setLevelGift(std::vector<Id64> items) {
    isWaitingItems = false;
    lvlUpItems = std::move(items);
    if (const stItem* first = lvlUpItems.empty() ? nullptr : ItemStore::getme().bag().find(lvlUpItems.front())) pushItem(*first);
}

bool BetterEquipHint::putonLvlUpItems() {
    for (const Id64 id : lvlUpItems) {
        const stItem* item = ItemStore::getme().bag().find(id);
        const int position = item && isEquip(item->row()) ? playerPosition(*item) : -1;
        if (position >= 0 && !putonEquip(*item, TYPE_EQUIP, position)) return false;
    }
    lvlUpItems.clear();
    return true;
}

}
