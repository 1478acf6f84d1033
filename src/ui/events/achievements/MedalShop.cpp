/*
 * Fills a drawer with three wares and shows the player's balances. The offers are redrawn when the
 * mall's data change, the balances when one of them changes. Rows appear only after the drawer has
 * finished opening and vanish when it closes.
 */
#include "ui/events/achievements/MedalShop.h"

#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"

namespace events {

namespace {

struct MedalWare {
    int item, row;
    QuickOffer::Controls controls;
};
constexpr MedalWare medalWares[] = {{26, 179, {.cell = 180, .name = 181, .price = 183, .buy = 184}},
                                    {84, 185, {.cell = 186, .name = 187, .price = 189, .buy = 190}},
                                    {91, 191, {.cell = 192, .name = 193, .price = 195, .buy = 196}}};

}

MedalShop::MedalShop(Q8Dialog& frame) : Page(frame) {
    // The offers must exist before showOffers(), which steps through them in the order of
    // medalWares.
    for (const MedalWare& ware : medalWares) offers.emplace_back(frame, ware.controls);
    showOffers();
    showRows(false);
    listen(shops::MallAllDatas::getme().changed, [this] { showOffers(); });

    get<Q8Button>(69).onTap([this] { drawer.toggle(); });
    get<Q8Button>(79).onTap(hud::onCharge);
    // The state is read again after the delay, because the drawer may have been closed meanwhile.
    listen(drawer.opened, [this] { after(opening, [this] { showRows(drawer.isOpen()); }); });
    listen(drawer.closed, [this] { showRows(false); });

    MainPlayer& player = MainPlayer::getme();
    for (Watched<u32>* balance : {&player.m_dwMoney, &player.m_dwGold, &player.m_dwBindGold})
        listen(balance->changed, [this](u32) { refreshMoney(); });
    refreshMoney();
}

void MedalShop::showOffers() {
    auto offer = offers.begin();
    for (const MedalWare& ware : medalWares) get<Q8Button>(ware.controls.buy).setVisible(offer++->showForIngots(ware.item, 1));
}

void MedalShop::showRows(bool shown) {
    for (const MedalWare& ware : medalWares) get<Q8Panel>(ware.row).setVisible(shown);
}

void MedalShop::refreshMoney() {
    constexpr int allGold = 87, ingots = 88;
    const MainPlayer& player = MainPlayer::getme();
    // Widened before adding: 3,000,000,000 and 2,000,000,000 together exceed what a u32 holds.
    get<Q8Label>(allGold).setText(toText(i64{player.m_dwGold.get()} + player.m_dwBindGold.get()));
    get<Q8Label>(ingots).setText(toText(player.m_dwMoney.get()));
}

}
