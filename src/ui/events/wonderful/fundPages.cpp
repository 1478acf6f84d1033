/*
 * Shows two funds whose parts the player claims one by one. In each page a tap on the buying
 * button sends an order, and the server's data, code 3 or 4, goes to `fill`, which redraws the
 * purchase controls and rebuilds the claim entries. The tap itself marks nothing as bought; that
 * state comes from the data.
 */
#include "ui/events/wonderful/fundPages.h"

#include "game/events/rewards.h"
#include "game/script/orders.h"
#include "ui/events/claimLooks.h"

namespace events {

namespace {

ClaimList::Rules growthDayRules() {
    return {.sheet = 39,
            .row = 40,
            .button = 44,
            .cells = 45,
            .look = {.notYet = {.skin = "kfan1", .caption = "未达成", .colour = COLOR_CANT},
                     .claimable = {.skin = "kfan2", .caption = "领取", .colour = COLOR_CAN},
                     .claimed = {.skin = "kfan1", .caption = "已领取", .colour = COLOR_CANT}},
            .request = "CZJJ_LingQu"};
}

// No `cells` here, because `PremiumFinancePanel::fill` gives its entries no rewards and writes the
// goal and amount as text.
ClaimList::Rules financeGoalRules() {
    return {.sheet = 22,
            .row = 23,
            .button = 27,
            .look = {.notYet = {.skin = "kfan1", .front = "weidacheng"},
                     .claimable = {.skin = "kfan2", .front = "lingqu"},
                     .claimed = {.skin = "kfan1", .front = "yilingqu"}},
            .request = "ChaoZhiLC_LingQu"};
}

std::string growthDayText(int day) {
    // Day 1 can be claimed at once; day 3 gives "第3天" in red, then " 可领".
    return day == 1 ? "理财后" + green("立即") + "可领" : red("第" + toText(day) + "天") + " 可领";
}

}

GrouthFundPanel::GrouthFundPanel(Q8Dialog& frame) : Page(frame), days(frame, growthDayRules()) {
    // Hidden until the first data tells whether the player has invested.
    for (Q8Component* control : std::initializer_list<Q8Component*>{&invest, &price, &invested}) control->hide();
    invest.onTap([] { order("CZJJ_buy0413"); });
    onCode(3, &GrouthFundPanel::fill);
}

void GrouthFundPanel::fill(const Json& data) {
    constexpr int dayLabel = 41;
    const bool isInvested = data.number("state") != 0;
    invest.setVisible(!isInvested);
    price.setVisible(!isInvested);
    price.setText(data.text("yuanbao", "") + "元宝");
    invested.setVisible(isInvested);
    timeLeft.start(data.number("djs", 0));

    using enum ClaimState;
    // The place in the list stands for a value of `buffton`, so reordering the states would change
    // what the server's numbers mean.
    constexpr ClaimReading growthFund{{claimed, claimable, notYet}, claimed};
    std::vector<ClaimEntry> entries;
    for (const Json& day : data.list("item"))
        entries.push_back({.key = day.number("index"),
                           .state = growthFund(day.number("buffton")),
                           .rewards = readRewards(numberedFromOne(day), {.binding = "bind"})});
    days.show(std::move(entries),
              [](ClaimRow& row, const ClaimEntry& day) { row.get<Q8Label>(dayLabel).setText(growthDayText(day.key)); });
}

PremiumFinancePanel::PremiumFinancePanel(Q8Dialog& frame) : Page(frame), goals(frame, financeGoalRules()) {
    buy.onTap([] { order("ChaoZhiLC_Buy"); });
    onCode(4, &PremiumFinancePanel::fill);
}

void PremiumFinancePanel::fill(const Json& data) {
    constexpr int goalLabel = 24, amountLabel = 26;
    timeLeft.start(data.number("daojishi", 0));
    countLeft.setText(data.text("shengyucnt", ""));
    // A missing `buyflag` reads as -1, which `showPurchase` ignores, so the button keeps its last
    // look.
    showPurchase(data.number("buyflag", -1));

    std::vector<ClaimEntry> entries;
    for (const Json& goal : data.list("tab"))
        entries.push_back({.key = goal.number("idx"), .state = readings::claimableAtZero(goal.number("flag")), .data = goal});
    goals.show(std::move(entries), [](ClaimRow& row, const ClaimEntry& goal) {
        row.get<Q8Label>(goalLabel).setText(goal.data.text("ms", ""));
        row.get<Q8Label>(amountLabel).setText(goal.data.text("num", ""));
    });
}

void PremiumFinancePanel::showPurchase(int flag) {
    enum Purchase { forSale, bought };
    if (flag != forSale && flag != bought) return;
    // Skin, caption and touch are set for both flags, so the button can also go from bought (1)
    // back to for sale (0).
    buy.setBgImage(flag == bought ? "kfan1" : "goumailicai", "1");
    if (flag == bought) buy.setText("已购买", COLOR_CANT);
    else buy.formatText(); // back to the layout's caption
    buy.touchable = flag == forSale;
    buy.show();
}

}
