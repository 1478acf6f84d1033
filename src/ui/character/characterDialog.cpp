/*
 * Runs the character window: it chooses the page to open, keeps the tab column in step with the
 * player's level and rebirths, and asks the server for data when a tab is selected. Wishes for a
 * page come in through `onWish`, which decides whether the column's gates apply. The server's
 * codes go through the `openOn` methods, which turn them into such wishes. Tab selections and most
 * openers meet in `processTabIndex`, the place where a tab is matched to its request.
 */
#include "ui/character/characterDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/fightSoulGate.h"
#include "game/script/orders.h"

namespace character {

namespace {

// The argument "tap" keeps the gates in force. `openOnWings` sets it, so the server's code 203 can
// be refused, while a plain wish for the wings passes.
bool wishPassesGates(const Wish& wish) {
    return wish.argument != "tap" && (wish.page == "wings" || wish.page == "fightsoul" || wish.page == "quickslots");
}

}

characterDialog::characterDialog() : Q8Dialog("hero") {
    for (int tab = attributesTab; tab <= fightSoulTab; ++tab) tabs.onSelect(tab, [this, tab] { processTabIndex(tab); });
    get<Q8Panel>(631).touchable = false; // `guideManager` enables it while a guide points at it

    MainPlayer& player = MainPlayer::getme();
    listen(player.levelTold, [this] { checkFightSoulOpen(); });
    listen(player.m_nRLevel.changed, [this](int) { checkFightSoulOpen(); });

    onCode(1, [] {});
    onCode(2, [] {});
    onCode(9, &characterDialog::askForInternalForceAgain);
    onCode(203, &characterDialog::openOnWings);
    onCode(204, &characterDialog::openOnInternalForce);
    onCode(205, &characterDialog::openOnRebirth);
    onCode(206, &characterDialog::openOnFightSoul);
}

void characterDialog::onWish(const Wish& given) {
    // The replacement carries no argument, so a wish for "outside" passes the gates even if it
    // came with "tap".
    const Wish wish = given.page == "outside" ? Wish{.page = "wings"} : given;
    if (wishPassesGates(wish)) column.withoutGates([&] { Q8Dialog::onWish(wish); });
    else Q8Dialog::onWish(wish);
}

void characterDialog::onShow() {
    column.hideLocked();
    // This comes second because it ends by closing up the column, which by then has its locked
    // tabs hidden.
    checkFightSoulOpen();
}

void characterDialog::landOnHint() {
    // Without a hint to land on, the tab that is already selected still needs its data requested.
    if (!column.landOnHint()) processTabIndex(tabs.selectindex());
}

void characterDialog::onClose() {
    ask(*this, "shuxingxitong_huoqukeshengji", "control`13"); // makes the server renew the upgrade hints
    if (Q8Dialog* tip = Q8UIManager::getme().findDialog("itemshowpanel")) tip->hide();
}

void characterDialog::processTabIndex(int tab) {
    using hints::IconTip;
    switch (tab) {
    case skillsTab:
        // The quick slots share the skills tab, so a wish for them selects it without marking the
        // skills hint as seen.
        if (wish().page != "quickslots" && IconTip::getme()["juese"].about("jn").available() > 0) IconTip::seen("juese", "jn");
        break;
    case internalForceTab: ask(*this, "shuxingxitong_minabandakai", answerTo("3,5")); break;
    case rebirthTab: ask(*this, "zhuanShengPanel", "0"); break;
    case wingsTab: ask(*this, "playerWingPanel"); break;
    case fightSoulTab: ask(*this, "warSoulPanel"); break;
    default: break;
    }
}

void characterDialog::checkFightSoulOpen() {
    // The button is shown here but not hidden again, so this can run at every change of level or
    // rebirths.
    if (hud::isFightSoulOpen()) get<Q8TabButton>(fightSoulButton).show();
    column.closeUp({fightSoulButton});
}

void characterDialog::askForInternalForceAgain() { ask(*this, "shuxingxitong_minabandakai", answerTo("8,11")); }

// The functions below handle the server's codes. They request a tab's data even if the tab is locked.

void characterDialog::openOnWings() {
    processTabIndex(wingsTab);
    open({.page = "wings", .argument = "tap"});
}

void characterDialog::openOnInternalForce() {
    processTabIndex(internalForceTab);
    open({.page = "internalforce"});
}

void characterDialog::openOnRebirth() {
    processTabIndex(rebirthTab);
    open({.page = "rebirth"});
}

// No request is made here: this wish passes the gates, so the tab gets selected and
// `processTabIndex` asks.
void characterDialog::openOnFightSoul() { open({.page = "fightsoul"}); }

}
