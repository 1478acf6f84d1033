/*
 * Offers the tabs that the server lists and routes its messages to their pages. Code 0 asks for
 * the list; code 1 brings it, offers those tabs, chooses one and shows the dialog. Choosing a tab
 * runs its `before`, which creates the page if needed, and then sends its requests. The answer
 * reaches the page if `OnScriptMsg` lets it through.
 */
#include "ui/events/wonderful/WonderfulActDialog.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace events {

namespace {

MysteryShop::Controls mysteryShopControls() {
    return {.timeLeft = 286,
            .nextWares = 313,
            .refresh = 311,
            .slots = {{{.name = 288, .cell = 289, .price = 291, .buy = 292},
                       {.name = 294, .cell = 295, .price = 297, .buy = 298},
                       {.name = 300, .cell = 301, .price = 303, .buy = 304},
                       {.name = 306, .cell = 307, .price = 309, .buy = 310}}}};
}

}

WonderfulActDialog::WonderfulActDialog() : Q8Dialog("jingcaihuodong") {
    constexpr int financeRow = 23; // this row template lies outside its page, so the page doesn't hide it
    get<Q8Panel>(financeRow).hide();
    addTabs();
    // Offers no tabs until the server's list comes.
    tabs.offer({});
    onCode(0, &WonderfulActDialog::askForTabs);
    onCode(1, &WonderfulActDialog::offerTabs);
    for (const int code : {20, 101, 102}) onCode(code, &WonderfulActDialog::openFromLevel);
}

void WonderfulActDialog::addTabs() {
    // Acknowledges the hint itself instead of setting `acknowledges`, because this depends on
    // whether the dialog has been shown with hints.
    const auto growth = [this] {
        made(growthFund);
        if (wasHinted) hints::IconTip::seen("jchd", "czjj");
    };
    // The header is set at each choice, not just at creation, because tabs 4, 7 and 15 to 19 share
    // one page. `caption` is copied, as the inner function outlives this call.
    const auto ingots = [this](std::string caption) { return [this, caption] { made(ranking).headIngots(caption); }; };
    const auto resource = [this] { made(ranking).headResource(); };
    const auto shop = [this] { made(mysteryShop, mysteryShopControls()); };

    addTab({.number = 1, .hint = "mrbm", .before = makes(dailyPacks), .requests = {{"EverydayBuyPanel"}}, .acknowledges = true});
    addTab({.number = 2, .hint = "czjj", .before = growth, .requests = {{"CZJJ_OpenPlane"}}});
    addTab(
        {.number = 3, .hint = "czlc", .before = makes(premiumFinance), .requests = {{"ChaoZhiLC_Open"}}, .acknowledges = true});
    addTab({.number = 4, .before = ingots("当前消费"), .requests = {{"ConsumeOpen"}}});
    addTab(
        {.number = 5, .hint = "xsb", .before = makes(panicBuy), .requests = {{"LimitTimePanicBuyPanel"}}, .acknowledges = true});
    addTab(
        {.number = 6, .hint = "xsg", .before = makes(giftBags), .requests = {{"LimitTimeGiftBagPanel"}}, .acknowledges = true});
    addTab({.number = 7, .before = ingots("当前充值"), .requests = {{"RechargeOpen"}}});
    addTab({.number = 8, .before = makes(wheel), .requests = {{"ZYZP_Plane0414"}}});
    addTab({.number = 9, .before = shop, .requests = {{"ShenMi_Open"}}});
    // The hints belong to tabs 10 to 14 in this order, and these five share one page with tab 20.
    for (int number = 10; const char* hint : {"qmgy", "qmlh", "qmxz", "qmcb", "qmzs"})
        addTab({.number = number++, .hint = hint, .before = makes(activity), .requests = {{"NationalResourcePanel"}}});
    for (int number = 15; number <= 19; ++number)
        addTab({.number = number, .before = resource, .requests = {{"ResourceGiftPanel"}}});
    addTab({.number = 20, .hint = "xfhl", .before = makes(activity), .requests = {{"ConsumeGiftPanel"}}});
}

// Each text that is read here has one value for each tab, in the order of the tabs' numbers.
void WonderfulActDialog::addTab(ServerTabs::Tab tab) {
    static constexpr std::string_view section = "wonderActives";
    constexpr int captions = 1, panels = 2, panelsX = 8, panelsY = 9;
    const auto place = std::size_t(tab.number - 1);
    const std::vector<std::string> names = textList(section, captions);
    // A tab without a caption isn't made: with nine captions, tabs 10 to 20 are left out.
    if (place >= names.size()) return;

    const auto entry = [place](int index) { return Fields<','>{text(section, index)}.number(place); };
    Q8Panel& panel = get<Q8Panel>(entry(panels));
    panel.setPosition(float(entry(panelsX)), float(entry(panelsY)));
    panel.hide();
    tab.panel = &panel;

    // A deque doesn't move its elements when it grows at the end, so references to earlier buttons
    // stay valid.
    Q8TabButton& button = buttons.emplace_back();
    addChild(button); // before `setBgImage`, which needs the dialog's pictures
    button.setBgImage("yeqiean", "1,21");
    button.setFontsize(24);
    button.setText(names[place]);
    tabs.add(button, std::move(tab));
}

void WonderfulActDialog::onWish(const Wish& wish) { wantedTab = wish.number(); }

// Once set, it stays set, even if a later showing finds no hints.
void WonderfulActDialog::onShow() { wasHinted = wasHinted || !hints::IconTip::getme()["jchd"].entries.empty(); }

// Ignores data for a tab that isn't chosen, because another tab may use the same page.
bool WonderfulActDialog::OnScriptMsg(const ScriptMsg& message) {
    constexpr struct {
        int code, firstTab, lastTab;
    } sharing[] = {{5, 4, 4}, {6, 7, 7}, {15, 10, 14}, {16, 15, 19}, {17, 20, 20}};
    // With no tab chosen this is 0, which lies in no range, so the shared codes are dropped. With
    // tab 7 chosen, code 5 is dropped too, as it belongs to tab 4.
    const int chosen = tabs.current().value_or(0);
    for (const auto& data : sharing)
        if (leadingInt(message.code) == data.code && (chosen < data.firstTab || chosen > data.lastTab)) return true;
    return Q8Dialog::OnScriptMsg(message);
}

void WonderfulActDialog::askForTabs() { askToOpen(*this, "JingCaiSendShow"); }

void WonderfulActDialog::offerTabs(const Json& data) {
    std::vector<int> numbers;
    for (const std::string& number : Fields<','>{data.text("txt")}) numbers.push_back(leadingInt(number));
    tabs.offer(numbers);
    // The wish is cleared as it is used, so the next list falls back to the first tab.
    if (wantedTab) tabs.choose(*std::exchange(wantedTab, {}));
    else tabs.chooseFirst();
    showInPlace();
}

void WonderfulActDialog::openFromLevel(const ScriptMsg& message) {
    constexpr int leastLevel = 50;
    if (MainPlayer::getme().level() < leastLevel) return notice("等级不足");
    show();
    askForTabs();
    // Set after the request but in time for the answer, which comes as a later message. Code 102
    // asks for no particular tab.
    switch (leadingInt(message.code)) {
    case 20: wantedTab = 1; break;
    case 101: wantedTab = 2; break;
    }
}

}
