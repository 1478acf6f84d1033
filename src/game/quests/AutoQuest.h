#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/quests/Quests.h"
#include "game/travel/Travel.h"

namespace quests {

// Runs the quests' links without a tap: when a quest changes, every 10 s, and after 120 s without walking or fighting. Needs a main player.
// The modes that it switches, `m_boAutoQuest` and `m_boAutoTarget` among them, are those of `combat::AutoPlay`.
class AutoQuest : public One<AutoQuest, Lifetime::role> {
public:
    AutoQuest();

    // Runs the link of the main, loop, elite or prestige quest. For the prestige quest, pass `prestige`, not its own type.
    static constexpr int prestige = 99;
    void useRunticText(int questtype = MAINQUEST_ID);

    // The 10-second step. While `AutoTask_npccheck` is set, the step first emits `autoTaskUpdate`: if an NPC's talk shows its
    // complete button, the talk presses it and sets the argument. The talk sets the flag when it opens, and clears it when it closes.
    bool AutoTask_npccheck = false;
    Signal<bool& /*handedIn*/> autoTaskUpdate;
    void postponeStep(); // restarts the 10 s

    // The idle check, which taps the main quest for a player who has neither walked nor fought for 120 s.
    void openAutoTask();
    void closeAutoTask() { checksIdling = false; }

    // The loop quest's link. A tap on a main quest that asks for a loop quest runs it. Empty: the main quest's own link runs.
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

    // The next two keep their values at a silent re-login.
    bool awaitsMainQuest = true; // no main quest has arrived yet
    bool mainLeads = false;      // the main quest has begun the last walk by a link, and the fight at its end
    bool isBack = false;         // the server's scripts are ready after a re-login, but the quest has not led on yet
    std::string circleLink;
    std::optional<Milliseconds> lastAutoTaskTime;
    bool checksIdling = false;
    std::optional<Milliseconds> actedAt;
    Scope scope;
};

}
