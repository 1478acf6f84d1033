/*
 * Fills one page from two kinds of server message: codes 15 and 17 both end in `fill` and differ
 * there in the caption for the player's amount. `fill` writes the header, turns the numbered
 * members of the message into claim entries and hands them to `steps`, which shows a row for each.
 */
#include "ui/events/wonderful/AllPeopleActivePanel.h"

#include "game/events/rewards.h"

namespace events {

namespace {

ClaimList::Rules activityStepRules(const Q8Component& pattern) {
    // The button appears for a claimable step alone; the other two states hide it and have marks
    // of their own.
    return {.sheet = 465,
            .row = 466,
            .button = 467,
            .cells = 469,
            .claimedMark = 470,
            .notYetMark = 471,
            .look = {.notYet = {.hidden = true}, .claimable = {.skin = "kfan2", .front = "lingqu"}, .claimed = {.hidden = true}},
            .rowPlaces = spacedRows(pattern)};
}

}

AllPeopleActivePanel::AllPeopleActivePanel(Q8Dialog& frame) : Page(frame), steps(frame, activityStepRules(get<Q8Panel>(466))) {
    onCode(15, &AllPeopleActivePanel::fillResources);
    onCode(17, &AllPeopleActivePanel::fillConsumption);
}

void AllPeopleActivePanel::fillResources(const Json& data) { fill(data, "当前获得："); }
void AllPeopleActivePanel::fillConsumption(const Json& data) { fill(data, "当前进度："); }

void AllPeopleActivePanel::fill(const Json& data, std::string amountCaption) {
    constexpr int nameLabel = 468, consumptionGift = 1;
    timeLeft.start(data.number("lefttime", 0));
    introduction.setText(data.text("introduce", ""));
    caption.setText(std::move(amountCaption));
    amount.setText(data.text("achieve", ""));
    amountBox.show();

    // The request follows the message's `type`, not its code; a message without `type` claims with
    // GetNationalResourceAward.
    const std::string claim = data.number("type", 0) == consumptionGift ? "GetConsumeGiftAward" : "GetNationalResourceAward";
    std::vector<ClaimEntry> entries;
    for (const Json& step : numberedFromOne(data))
        entries.push_back({.key = step.number("order"),
                           .state = readings::usual(step.number("state")),
                           .rewards = readRewards(numberedFromOne(step)),
                           .data = step,
                           .request = claim});
    steps.show(std::move(entries),
               [](ClaimRow& row, const ClaimEntry& step) { row.get<Q8Label>(nameLabel).setText(step.data.text("name", "")); });
}

}
