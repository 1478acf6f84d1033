#include "ui/hero/HeroDialog.h"

#include "engine/component/Q8UIManager.h"
#include "game/guide/guideManager.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"

namespace hero {

namespace {

// The pages that the server opens with the codes 200 to 203.
constexpr int firstOpeningCode = 200;
constexpr const char* openedPages[] = {"meridians", "wings", "rebirth", "talents"};

}

HeroDialog::HeroDialog() : Q8Dialog("yingxiong") {
    for (int tab = heroTab; tab <= talentsTab; ++tab) tabs.onSelect(tab, [this, tab] { onTabPressed(tab); });
    get<Q8TabButton>(talentsButton).onTap([this] { judgeTappedTalents(); });
    listen(player.currentHeroJob.changed, [this](int) { // the shown data belongs to the previous hero
        if (visible()) requestPage(tabs.selectindex());
    });
    for (int i = 0; i < std::ssize(openedPages); ++i) onCode(firstOpeningCode + i, &HeroDialog::openForServer);
}

void HeroDialog::onWish(const Wish& wish) {
    if (!isHeroJob(wish.number())) return Q8Dialog::onWish(wish);
    column.select(heroButton);
    heroSwitch.showHeroActive(wish.number());
}

void HeroDialog::onShow() {
    if (Q8Dialog* popup = Q8UIManager::getme().findDialog("NewFunction_hero")) popup->hide();
    if (!isHeroJob(wish().number())) heroSwitch.showCurrentHero();
    layOutTabs();
}

void HeroDialog::landOnHint() {
    isLandingOnHint = true;
    column.landOnHint();
    isLandingOnHint = false;
}

void HeroDialog::onClose() {
    Heroes::getme().displayedJob = 0;
    if (Q8Dialog* tip = Q8UIManager::getme().findDialog("itemshowpanel")) tip->hide();
}

void HeroDialog::onTabPressed(int tab) {
    constexpr int wingGuide = 49;
    if (tab == wingsTab && !isLandingOnHint) guide::guideManager::getme().SetStudyByID(wingGuide);
    requestPage(tab);
}

void HeroDialog::requestPage(int tab) {
    switch (tab) {
    case meridiansTab: ask(*this, "heroJingMaiPanel"); break;
    case wingsTab: ask(*this, "heroWingPanel"); break;
    case rebirthTab: ask(*this, "zhuanShengPanel", "1"); break;
    case talentsTab: ask(*this, "heroGeniusPanel", "0"); break;
    default: break;
    }
}

// The talents' button has its own rule: the hero's rebirths and the character's age in days.
void HeroDialog::layOutTabs() {
    column.hideLocked();
    if (const TabGate gate = TabGate::of(hud::GateBase::hero, talentsButton); gate.needsRebirths) {
        const bool isOpen =
            gate.lack(player.level(), player.currentHeroRLvl) == TabGate::Lack::nothing && player.m_nCreateday >= gate.days;
        get<Q8TabButton>(talentsButton).setVisible(isOpen || !gate.hidesWhileLocked);
    }
    column.closeUp();
}

// A tap on the talents' button hides it if the talents are still locked.
void HeroDialog::judgeTappedTalents() {
    constexpr int leastDays = 3;
    const TabGate gate = TabGate::of(hud::GateBase::hero, talentsButton);
    if (!gate.needsRebirths || gamemap::getme().BoKuafuMap()) return;
    get<Q8TabButton>(talentsButton).setVisible(player.currentHeroRLvl >= gate.threshold && player.m_nCreateday >= leastDays);
}

// The tab's request is sent even if the tab is still locked.
void HeroDialog::openForServer(const ScriptMsg& message) {
    const int which = leadingInt(message.code) - firstOpeningCode;
    requestPage(meridiansTab + which);
    open({.page = openedPages[which]});
}

}
