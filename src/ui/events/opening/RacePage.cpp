/*
 * Fills the one panel that six races share. turnTo asks for a race and empties the goals if it
 * differs from the last one; fill then takes the answer and builds the clock, the headers and the
 * list of goals. When the time runs out, the clock gives way to the picture of an ended race.
 */
#include "ui/events/opening/RacePage.h"

namespace events {

namespace {

ClaimList::Rules goalRules() {
    return {.sheet = 37,
            .row = 38,
            .button = 44,
            .cells = 41,
            .notYetMark = 45,
            .look = {.notYet = {.hidden = true},
                     .claimable = {.caption = "可领取"},
                     .claimed = {.caption = "已领取"},
                     .refusal = ClaimLook::disabled},
            .request = "JingJiGet",
            .cellPlaces = {.framed = true}};
}

// Starts from the fixed cellsX, so refilling a row does not shift its cells further. The count is
// written before its width is read.
void writeGoal(ClaimRow& row, const ClaimEntry& goal, float cellsX) {
    row.get<Q8Label>(39).setText(goal.data.text("tiaojian", ""));
    Q8Label& count = row.get<Q8Label>(40);
    count.setVisible(goal.data.has("cnt"));
    count.setText(goal.data.text("cnt", ""));
    row.get<Q8Panel>(41).setX(cellsX + (count.visible() ? count.width() : 0));
}

}

RacePage::RacePage(Q8Dialog& frame)
    : Page(frame), goals(frame, goalRules()), timeLeft(clock, openingClock(), [this] {
          clock.hide();
          ended.show();
      }) {
    panel.hide();
    ended.hide();
    onCode(5, &RacePage::fill);
}

void RacePage::turnTo(int wanted) {
    if (std::exchange(race, wanted) != wanted) goals.show({}); // else a tap could claim the previous race's reward
    turned.ask(*this, "JingJiClientOpen", race);
}

void RacePage::fill(const Json& data) {
    // This is the race named by the answer, as text; it hides the member of the same name.
    const std::string race = data.text("id");
    // Skips an answer that comes while another race is awaited.
    if (!turned.answered()) return;
    // The race shown before may have ended.
    ended.hide();
    ended.setBgImage("djjjzi" + race, "1");
    timeLeft.start(data.number("leftsec", 0));

    const bool hasCounts = data.number("flag", 0) == 1;
    countHeader.setVisible(hasCounts);
    rewardHeader.setX(rewardHeaderX + (hasCounts ? countHeader.width() : 0));

    // The argument joins race and goal, so goal 1 of race 2 is claimed with JingJiGet(2,1).
    std::vector<ClaimEntry> entries;
    for (const Json& goal : data["item"].numbered())
        entries.push_back({.key = goal.number("index"),
                           .state = readings::usual(goal.number("bj")),
                           .rewards = items::readRewards(goal["item"]),
                           .data = goal,
                           .argument = race + ',' + goal.text("index")});
    goals.show(std::move(entries),
               [cellsX = get<Q8Panel>(41).x()](ClaimRow& row, const ClaimEntry& goal) { writeGoal(row, goal, cellsX); });
}

}
