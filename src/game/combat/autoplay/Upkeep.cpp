/*
 * Keeps the player alive from three triggers: each frame checks the potions, each hurt checks the
 * return scroll, and the arrival of a scroll bought a moment ago checks it again. Potions for
 * health and mana share `lastPotion`, so one kind delays the other, while scrolls and purchases of
 * scrolls have their own times. Something is bought only once the whole bag is known, because
 * until then a missing item may just not have been reported yet.
 */
#include "game/combat/autoplay/Upkeep.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/items/purse.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"
#include "game/settings/UserSettings.h"

namespace combat {

namespace {

constexpr Milliseconds hpPotionInterval = 1100ms, mpPotionInterval = 1000ms, scrollInterval = 5s, goldNoticeInterval = 10s;

const std::string& tooLittleGoldFor() { return text("system", 251); }

void buyOne(int baseId) { orderMore("SuiShengShangDian_BuyItem", baseId, 1); }

}

Upkeep::Upkeep() {
    scope.everyFrame([this] { AutoRunBefore(); });
    scope.listen(player.hurt, [this] { AutoReturnCity(); });
    scope.listen(items::ItemStore::getme().bagNews, [this](const items::stItem& item, items::BagNews news) {
        // The shop supplies the second choice, whose id is one above the setting. He may have
        // recovered since the purchase, so `AutoReturnCity` checks his health anew.
        const bool isNewScroll = hasEntered(news) && item.dwBaseID == settinginfo().nHpReturnID + 1;
        if (isNewScroll && Clock::getme().now() - lastPurchase <= scrollInterval) AutoReturnCity();
    });
}

// An item used at health 0 is lost: the server reports the death a little later.
bool Upkeep::mayAct() const {
    return !player.isDead() && player.health().m_nHp > 0 && !Session::getme().isReconnect && !gamemap::getme().BoKuafuMap();
}

void Upkeep::AutoRunBefore() {
    if (!mayAct() || !gamemap::getme().boisready || gamemap::getme().isDVG_Map()) return;
    const auto& settings = settinginfo();
    const CreatureHealth& health = player.health();
    const Gauge life{settings.boKeepHp, health.m_nHp, health.m_nMaxHp, settings.nHpValue, settings.HPDrugid, hpPotionInterval};
    // This comes before the mana gauge because it may set `lastPotion`. If both are low, the kinds
    // take turns: health at 0 s, mana just after 1.0 s, health after 2.1 s, mana after 3.1 s.
    refill(life);
    // If health is low too, an HP potion comes before the next MP potion.
    const bool isLifesTurn = life.isLow() && lastPotion.id == settings.MPDrugid;
    refill({settings.boKeepMp, health.m_nMp, health.m_nMaxMp, settings.nMpValue, settings.MPDrugid,
            isLifesTurn ? hpPotionInterval : mpPotionInterval});
}

// The limit is rounded down: 33% of 150 is 49, so 48 is low and 49 is not. The product is taken in
// 64 bits, since it could overflow an `int`.
bool Upkeep::Gauge::isLow() const { return isKept && now < most && now < i64{percent} * most / 100; }

void Upkeep::refill(const Gauge& gauge) {
    const Milliseconds now = Clock::getme().now();
    if (!gauge.isLow() || now - lastPotion.time <= gauge.interval) return;

    const auto& store = items::ItemStore::getme();
    const items::stItem* potion = gauge.potion > 0 ? store.getbasestItem(gauge.potion - 1) : nullptr;
    if (!potion) potion = store.getbasestItem(gauge.potion);
    const int left = store.getItemCount(gauge.potion - 1) + store.getItemCount(gauge.potion);
    if (potion) {
        // The time is set even if the use fails, so a potion that can't be drunk now is not tried
        // again at each frame.
        lastPotion = {now, gauge.potion};
        if (!items::ItemUse::getme().useItem(*potion)) return;
    }
    // The next one is bought together with the use of the last: a moment later, loot may have filled the bag.
    if (left <= 1 && settinginfo().autoBuyHMpDrug && store.isBagComplete()) buyPotion(gauge.potion);
}

void Upkeep::buyPotion(int baseId) {
    const Milliseconds now = Clock::getme().now();
    const stItemBase* row = items::getItemBase(baseId);
    // An item without a row has no known price and is ordered anyway; the other branch can
    // therefore rely on `row`. Without enough gold `lastPotion` stays as it is, so this runs again
    // at the next frame and the notice needs its own interval.
    if (!row || items::isGoldSatisfy(row->price)) {
        lastPotion = {now, baseId};
        buyOne(baseId);
    } else if (now - lastGoldNotice > goldNoticeInterval) {
        lastGoldNotice = now;
        notice(tooLittleGoldFor() + row->showname);
    }
}

void Upkeep::AutoReturnCity() {
    const auto& settings = settinginfo();
    const CreatureHealth& health = player.health();
    const Milliseconds now = Clock::getme().now();
    // Nothing is rounded here, unlike in `Gauge::isLow`: at 49 of 150 and 33%, 4900 < 4950 holds,
    // so the scroll is due although the potion is not.
    const bool isLow = health.m_nHp < health.m_nMaxHp && i64{health.m_nHp} * 100 < i64{settings.HpReturnValue} * health.m_nMaxHp;
    if (!settings.boKeepReturnHp || !isLow || !mayAct() || now - lastScroll <= scrollInterval || awaitsTeleport()) return;

    const auto& store = items::ItemStore::getme();
    const int secondChoice = int(i64{settings.nHpReturnID} + 1);
    if (const items::stItem* scroll = store.getbasestItem(settings.nHpReturnID)) {
        lastScroll = now;
        items::ItemUse::getme().useItem(*scroll);
    } else if (const items::stItem* other = store.getbasestItem(secondChoice)) {
        items::ItemUse::getme().useItem(*other); // `lastScroll` stays: the next hit may use another
    } else if (settings.autoBuyScroll && store.isBagComplete() && now - lastPurchase > scrollInterval) {
        // The listener for bag news compares with this time, so a scroll that arrives more than 5
        // s later is not read by itself.
        lastPurchase = now;
        buyOne(secondChoice);
    }
}

}
