/*
 * Fills the dialog of the maze's NPC from a script message with code 1 and sends one order for
 * each of its two buttons. Every such message rebuilds the reward rows from nothing, so a later
 * list replaces the earlier one.
 */
#include "ui/instances/maze/ShiMuMiGong.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/config/BdfManager.h"
#include "game/script/orders.h"

namespace instances {

ShiMuMiGong::ShiMuMiGong()
    : SlidingEntry("shimumigong", {.closeButton = 43, .silent = true, .hidesOnWalkingAway = true}),
      brackets(get<Q8TouchSheet>(74), get<Q8Panel>(69), {.at = {0, 0}, .pitch = {0, 100}}) {
    get<Q8Button>(55).onTap([] { order("MazeGetWard"); });
    get<Q8Button>(56).onTap([] { order("MazeMoveToBoss"); });
    onCode(1, &ShiMuMiGong::fill);
}

void ShiMuMiGong::fill(const Json& maze) {
    get<Q8Label>(70).formatText(maze.text("rank"));
    const bool flagged = maze.number("bj") != 0;
    get<Q8Panel>(54).setVisible(flagged);
    get<Q8Panel>(71).setVisible(!flagged);

    // The text table caps the rows: with a limit of 5, a list of 7 brackets shows the first 5.
    const int most = textNumber("shimuAwardlength", 1);
    brackets.clear();
    for (const Json& bracket : maze.list("itemtab"))
        if (std::ssize(brackets) < most) brackets.add().fill(bracket);
    // A message that comes while the dialog is open only refreshes it.
    if (!isOpen()) show();
}

// Every member except the name is a reward.
void ShiMuMiGong::Bracket::fill(const Json& bracket) {
    items::Rewards won;
    for (const auto& [key, value] : bracket.members()) {
        if (key == "rankname") get<Q8Label>(66).setText(value.text());
        else won.push_back(items::readReward(value, "bind"));
    }
    rewards.show(won);
}

}
