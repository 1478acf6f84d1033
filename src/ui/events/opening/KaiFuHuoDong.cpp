/*
 * Runs the window of the opening events, whose tabs the server opens and closes. The constructor
 * pairs each configured button with the hint, hook and requests that tabOf gives it, and offers no
 * tab yet. Showing the window asks for the list, which comes as code 1; offerTabs then offers the
 * open tabs, and landOnHint may move from the first tab to a hinted one.
 */
#include "ui/events/opening/KaiFuHuoDong.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/sounds.h"
#include "game/events/firstOpeningTab.h"
#include "game/script/orders.h"

namespace events {

namespace {

// If `hint` has a yellow dot, tells the server that the player has seen it.
void acknowledgeDot(std::string_view hint) {
    if (hints::IconTip::getme()["xinfu"].about(hint).available() > 0) hints::IconTip::seen("xinfu", hint);
}

}

KaiFuHuoDong::KaiFuHuoDong() : Q8Dialog("kaifuhuodong") {
    int number = 0;
    // The number is the button's place in the configured list, from 1, and is what the server's
    // list calls the tab's id.
    for (const int button : textNumbers("openServerMsg", 2)) tabs.add(get<Q8TabButton>(button), tabOf(button, ++number));
    tabs.offer({});

    onCode(0, [this] { show(); });
    onCode(555, [this] { show(); });
    onCode(1, &KaiFuHuoDong::offerTabs);
    onCode(9, &KaiFuHuoDong::showSpenders);
}

void KaiFuHuoDong::onShow() {
    ask(*this, "XinFuClientOpen");
    playOpenDialogSound(*this);
}

// The hook runs ahead of the requests: the gift tab sends TeHuiClientOpen(1) and then
// TeHuiClick(). The six race buttons differ just in the race they turn the shared page to.
ServerTabs::Tab KaiFuHuoDong::tabOf(int button, int number) {
    const auto race = [this, number](int id, std::string hint) -> ServerTabs::Tab {
        return {.number = number, .hint = std::move(hint), .before = [this, id] { races.turnTo(id); }};
    };
    switch (button) {
    case 2: return {.number = number, .hint = "thlb", .before = [this] { gifts.openOnce(); }, .requests = {{"TeHuiClick"}}};
    case 14: return {.number = number, .requests = {{"QuanMingBoss"}}};
    case 25:
        return {.number = number, .hint = "lcjb", .before = [this] {
                    ask(*this, "LongChengClientOpen");
                    acknowledgeDot("lcjb");
                }};
    case 32: return race(1, "djjj");
    case 46: return race(2, "yxdj");
    case 48: return race(3, "gyjj");
    case 49: return race(4, "lhjj");
    case 60: return race(5, "gzjj");
    case 61: return race(6, "hsjj");
    case 76: return {.number = number, .hint = "xfjj", .before = [this] { openingDay.followToday(); }};
    case 194: return {.number = number, .requests = {{"XinFuConsumeOpen"}}};
    case 212: return {.number = number, .hint = "xfdb", .requests = {{"DuoBaoConsumeRankPanel", "0"}}};
    case 186: return {.number = number, .before = [this] { publisher.loadPicture(); }, .requests = {{"XinFuXianXiaOpen"}}};
    default: return {.number = number};
    }
}

void KaiFuHuoDong::offerTabs(const Json& data) {
    std::vector<int> open;
    for (const Json& tab : data["General"].numbered())
        if (tab.number("state") != 0) open.push_back(tab.number("id"));
    tabs.offer(open);
    // If chooseFirst chooses nothing, hints must not pull the player away from the current tab.
    if (tabs.chooseFirst()) landOnHint();
}

void KaiFuHuoDong::landOnHint() {
    hints::Hints hints = hints::IconTip::getme()["xinfu"];
    // A hint whose tab is not on offer must go first, or it could win and lead nowhere.
    std::erase_if(hints.entries, [this](const hints::Hints::Entry& hint) { return !tabs.withHint(hint.t2); });
    if (const auto tab = tabs.withHint(firstOpeningTab(hints))) tabs.choose(*tab);
    else if (tabs.withHint("thlb")) acknowledgeDot("thlb");
}

}
