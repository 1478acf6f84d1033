/*
 * Offers the player a first wing, free or paid, with the power of each. The server opens the
 * dialog with code 1 and the price, which buy() later checks, and ends it with code 2, which also
 * starts a guide. Automatic play is put on hold when the dialog is shown.
 */
#include "ui/character/wings/WingOpenDialog.h"

#include "engine/component/doubleTap.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "game/items/effects.h"
#include "game/items/purse.h"
#include "game/script/orders.h"
#include "ui/widgets/Grade.h"

namespace character {

WingOpenDialog::WingOpenDialog() : Q8Dialog("chibangkaiqi") {
    constexpr int freeLook = 10001, paidLook = 10002, wingSkill = 7000;
    freeWing.setLook(freeLook);
    paidWing.setLook(paidLook);
    skill.setMagicId(wingSkill);
    skill.setMagicLvl(1);
    getWingFp();

    get<Q8Button>(12).onTap([this] { choice.order("BuyWing", "1"); });
    get<Q8Button>(22).onTap([this] { buy(); });
    onCode(1, &WingOpenDialog::offer);
    onCode(2, &WingOpenDialog::finish);
    listen(MainPlayer::getme().returned, [this] {
        // On the player's return the offer is pointless if he already wears a wing.
        if (items::ItemStore::getme().getEquipByWearPos(items::EQUIP_WING)) Close();
    });
}

void WingOpenDialog::onShow() {
    combat::AutoPlay::getme().hold(holdsPlay.emplace());
    dropTapsUntilRest(*this);
}

void WingOpenDialog::offer(const Json& terms) {
    price = terms.number64("yuanbao");
    get<Q8Label>(27).setText(toText(price));
    show();
}

void WingOpenDialog::finish() {
    constexpr int wingGuide = 18;
    Close();
    guide::guideManager::getme().SetStudyByIDFromSever(wingGuide);
}

void WingOpenDialog::buy() {
    // While a result is still awaited, the order is passed on whatever the purse holds, so the
    // player is not sent to the charge window in the meantime.
    if (items::isMoneySatisfy(price) || Answers::getme().awaitsResult()) choice.order("BuyWing", "2");
    else items::showChargeInvoke(hud::GameData::getme().hasCharged.get());
}

// The free wing has the lowest level, and the paid one is a whole tier higher.
void WingOpenDialog::getWingFp() {
    constexpr std::array firstRowByJob{191001, 191101, 191201};
    const int job = MainPlayer::getme().nJob();
    // Another job would read outside the table, so both numbers then stay unset. Job 2 takes row
    // 191101 for the free wing and the row Grade::starsInTier further on for the paid one.
    if (job < 1 || job > std::ssize(firstRowByJob)) return;
    const int first = firstRowByJob[std::size_t(job - 1)];
    if (const stItemEffect* row = items::getItemEffect(first)) freePower.setNumber(items::getFightPower(*row));
    if (const stItemEffect* row = items::getItemEffect(first + Grade::starsInTier))
        paidPower.setNumber(items::getFightPower(*row));
}

}
