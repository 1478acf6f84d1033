#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/quests/Quests.h"
#include "game/travel/Travel.h"

namespace quests {

// Runs the quests' links unasked: when a quest changes, at a step every 10 s, and after 120 s without a step or a blow. Needs a main player.
// The modes that it switches, `m_boAutoQuest` and `m_boAutoTarget` among them, are those of `combat::AutoPlay`.
class AutoQuest : public One<AutoQuest, Lifetime::role> {
public:
    AutoQuest();

    // Goes on with the quest of that type: main, loop, elite, or `prestige` in place of that quest's own type.
    static constexpr int prestige = 99;
    void useRunticText(int questtype = MAINQUEST_ID);

    // The 10-second step. While `AutoTask_npccheck` is set, the step first emits `autoTaskUpdate`: a talk that is on screen with its
    // complete button presses it and sets the argument. The talk sets the flag as it opens, and clears it as it goes.
    bool AutoTask_npccheck = false;
    Signal<bool& /*handedIn*/> autoTaskUpdate;
    void postponeStep(); // the 10 s begin anew

    // The idle check, which taps the main quest for a player who has neither walked nor fought for 120 s.
    void openAutoTask();
    void closeAutoTask() { checksIdling = false; }

    // What a tap on a circle quest runs in place of its own link; empty when there is nothing.
    const std::string& circleTaskStr() const { return circleLink; }

private:
    std::string linkOf(int questtype) const;
    void leadOn(int questtype = MAINQUEST_ID);
    bool leadsUnasked(int questtype) const;
    int leader() const;
    bool goesHisWay() const;
    void goOnAfterBreak();
    bool isUnderWay() const;
    void noteLeader();
    void follow(const stQuestInfo&, Quests::News);
    void followMain(const stQuestInfo&, bool isNowCompleted);
    void followRepeated(const stQuestInfo&, bool isNowCompleted); // loop and elite
    void followOther(const stQuestInfo&, bool isNowCompleted);
    void noteCircle(const stQuestInfo&);
    void dropTheHunt();
    void step();
    void AutoTaskstep();
    void ResetAutotaskCD();
    void attackOnQuestMap();

    Quests& quests = Quests::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();
    Watched<std::string>& road = travel::Travel::getme().cur_AutoRoadStr;

    // Both outlast a silent re-login.
    bool awaitsMainQuest = true; // no main quest has come yet
    bool mainLeads = false;      // the last walk by a link was the main quest's, and so is the fight at its end
    bool isBack = false;         // the server's scripts are ready, but the quest has yet to lead on
    std::string circleLink;
    std::optional<Milliseconds> lastAutoTaskTime;
    bool checksIdling = false;
    std::optional<Milliseconds> actedAt;
    Scope scope;
};

}
