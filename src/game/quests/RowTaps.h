#pragma once

#include "engine/config/featureRows.h"
#include "game/quests/AutoQuest.h"
#include "game/quests/rows.h"

class Q8Component;

namespace quests {

// Handles taps on the rows of the tracker, the HUD's list of quests. Needs a main player.
class RowTaps : public One<RowTaps, Lifetime::role> {
public:
    RowTaps();

    void clickdistribut(int type);              // taps the row of that type, if there is one
    void tapMain(int questOfRow = 0);           // 0: only runs the main quest's link
    Watched<std::optional<int>> lastClickQuest; // the type of the row that was tapped last
    void touchedElsewhere();                    // call it for a touch outside the tracker

    // The ways to fulfil the tapped quest, if it has several. They are shown as long as this isn't empty.
    Watched<std::vector<const stQuestChoice*>> choices;
    void choose(const stQuestChoice&, const Q8Component& button);

private:
    bool refusesMain(int quest) const;
    void tapBranch(const taskVO&);
    void tapRepeated(const taskVO&, const Tracked&);
    void tapPrestige();
    void tapDaily(const taskVO&);
    void leaveTheHuntFor(const std::function<bool()>& quest);
    void showChooseList(int quest, int status);
    bool offersChoicesOf(int quest) const;
    void hideChoices();

    Quests& quests = Quests::getme();
    AutoQuest& autoQuest = AutoQuest::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();
    Scope scope;
};

}
