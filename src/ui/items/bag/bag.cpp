/*
 * Connects the bag dialog to its buttons, the item store, the heroes and the server's codes.
 * Changes of items or heroes go through `redraw` to refreshBag(). A turn of the side tabs is first
 * allowed by mayTurnTo() and then followed by followSideTab(). The chosen bag page and the hints
 * are kept in BagState, so they outlast a closed dialog.
 */
#include "ui/items/bag/bag.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/TcpSock.h"
#include "game/hud/gates.h"
#include "game/items/Wearer.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/settings/playEffect.h"
#include "ui/widgets/balances.h"

namespace items {

namespace {
// The page buttons have consecutive numbers: pages 0 to 3 belong to buttons 94 to 97.
constexpr int firstPageButton = 94, pageCount = 4;
constexpr std::string_view asIfTapped = "tap"; // a wish with this argument is checked like a tap on the page's tab
}

bag::bag() : Q8Dialog("bag") {
    for (int page = 0; page < pageCount; ++page)
        get<Q8TabButton>(firstPageButton + page).onTap([this, page] {
            state.curBagPage = page;
            redraw.now();
        });
    get<Q8Button>(33).onTap([] { order(BagItemArrangeEncoder{}); });
    get<Q8LabelButton>(125).onTap([this] { openPrivileges(); });
    redraw.on(ItemStore::getme().changed);
    redraw.on(Wearers::getme().heroesChanged);

    followBalances(*this, {{47, &MainPlayer::m_dwGold},
                           {49, &MainPlayer::m_dwBindGold},
                           {50, &MainPlayer::m_dwBindMoney},
                           {48, &MainPlayer::m_dwMoney}});

    side.setGate([this](int tab) { return mayTurnTo(tab); });
    side.onSelect(recycleTab, [] { Recycling::getme().acknowledgeHint(); });
    listen(side.tabselected, [this](int tab) { followSideTab(tab); });
    // The listeners report later changes, so the constructor sets the title and the hint for the
    // present state itself.
    showSideTitle(sideTab);
    listen(state.hintsChanged, [this] { showStallHint(); });
    showStallHint();

    onCode(2, &bag::showServerNotice);
    onCode(3, &bag::tellArranged);
    onCode(4, [] {});
}

// refreshBag() ignores changes while the dialog is hidden, so what was missed is drawn here.
void bag::onShow() {
    redraw.now();
    recycle.recount();
}

void bag::refreshBag() {
    if (!visible()) return;
    cells.show(ItemStore::getme().bag(), state.curBagPage);
    for (int page = 0; page < pageCount; ++page) get<Q8TabButton>(firstPageButton + page).setSelected(page == state.curBagPage);
}

// On cross-server maps, a tap opens only the shop. An NPC can open the other pages too.
bool bag::mayTurnTo(int tab) const {
    // A wish for "recycle" with the argument "tap" leaves this false, so the check for
    // cross-server maps decides. The same wish with another argument passes without that check.
    const bool isOffered = !wish().page.empty() && wish().argument != asIfTapped;
    return tab == shopTab || isOffered || !hud::refusedAcrossServers();
}

// If the recycle page or the stall page already shows, a tap on its tab refreshes it.
void bag::followSideTab(int tab) {
    showSideTitle(tab);
    // exchange() stores the new tab and returns the old one. Going from tab 1 to tab 2 returns 1
    // and ends here; a second tap on tab 2 returns 2 and goes on to the refresh.
    if (std::exchange(sideTab, tab) != tab) return;
    if (recycle.isShown()) recycle.refresh();
    if (stall.isShown()) stall.refresh();
}

void bag::showSideTitle(int tab) {
    Q8Label& title = get<Q8Label>(106);
    title.setVisible(tab != recycleTab); // the recycle page's buttons need the room
    title.setText(tab == warehouseTab ? "仓    库" : tab == stallTab ? "摊    位" : "商    店");
}

void bag::showStallHint() {
    Q8TabButton& button = get<Q8TabButton>(58);
    const auto& hint = state.stallHint();
    // If `st` equals `number`, the tab shows the count `co`; with another `st` it shows a plain
    // hint.
    if (hint && hint->st == hint->number) button.showHintNum(hint->co);
    else if (hint) button.showHint();
    else button.hideHint();
}

// A due recycling hint wins over one for the stall. The choice is made now and captured, so it
// stays the same when the delayed turn runs.
void bag::landOnHint() {
    const bool toRecycling = state.hasHints() && Recycling::getme().isHintDue();
    if (!toRecycling && !state.stallHint()) return;
    after(20ms, [this, toRecycling] {
        side.setSelectIndex(toRecycling ? recycleTab : stallTab);
        if (toRecycling) Recycling::getme().acknowledgeHint();
        ShopPage::requestGoods();
    });
}

void bag::openPrivileges() {
    // `tooEarly` is 5, as it follows 4. Entry 4 of the texts is read as a number, the least level,
    // and entry 5 is the notice for a player below it.
    enum { neededLevel = 4, tooEarly };
    if (MainPlayer::getme().level() < textNumber("privilegeMsg", neededLevel))
        return notice(text("privilegeMsg", tooEarly), get<Q8Component>(125));
    Close();
    openDialog("ZunGuiTeQuan");
}

void bag::tellArranged() { playEffect("sound_sys_arrangebag"); }

void bag::showServerNotice() { notice(text("system", 32)); }

}
