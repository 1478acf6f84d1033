/*
 * Shows up to four promotions, each with its own tab and time label, that share one countdown and
 * one row of rewards. Code 1 says which are on offer and chooses the first. Choosing a tab sends a
 * request, and code 2 brings the time and rewards for the chosen tab.
 */
#include "ui/events/publisher/hongbaochirra.h"

#include "game/hud/gates.h"

namespace events {

namespace {
constexpr struct { int tab, timeLeft; } promotions[] = {{3, 27}, {28, 33}, {41, 46}, {11, 16}}; // the server counts them from 1
}

hongbaochirra::hongbaochirra() : Q8Dialog("hongbaochirra") {
    constexpr int unusedPanel = 38;
    int number = 0;
    for (const auto& promotion : promotions) {
        ++number;
        tabs.add(get<Q8TabButton>(promotion.tab),
                 {.number = number, .before = [this] { stopCountdown(); }, .requests = {{"ChirraLable", toText(number)}}});
    }
    tabs.offer({});
    stopCountdown();
    get<Q8Panel>(unusedPanel).hide();
    rules.toggleWith(get<Q8Panel>(20));
    rules.hideOnOwnTap();
    for (const int topUpButton : {40, 57})
        get<Q8Button>(topUpButton).onTap([this] {
            hud::onCharge();
            Close();
        });
    onCode(1, &hongbaochirra::offer);
    onCode(2, &hongbaochirra::fill);
}

void hongbaochirra::offer(const Json& data) {
    std::vector<int> offered;
    // A promotion that the message leaves out counts as 0 and is not offered.
    for (int number = 1; number <= int(std::size(promotions)); ++number)
        if (data.number(toText(number), 0) == 1) offered.push_back(number);
    tabs.offer(offered);
    tabs.chooseFirst();
    show();
}

void hongbaochirra::fill(const Json& data) {
    // Promotions count from 1, the array from 0.
    const int chosen = tabs.current().value_or(1);
    Q8Label& label = get<Q8Label>(promotions[chosen - 1].timeLeft);
    // A ticker is bound to one label, so each answer makes a new one in place of the old.
    countdown.emplace(label, LeftTimeTicker::Style{.finishedText = "已结束", .format = TimerFormat::FORMAT_DHMS_NON_COLON});
    countdown->start(data.number("lefttime"));
    rewards.show(items::rewardsOfIds(data.list("showitem")));
}

void hongbaochirra::stopCountdown() {
    countdown.reset();
    for (const auto& promotion : promotions) get<Q8Label>(promotion.timeLeft).hide();
}

}
