#pragma once

#include "game/quests/Quests.h"
#include "game/quests/links.h"
#include "game/travel/Travel.h"

namespace quests {

Giver giverOf(int questtype); // `player` for all but the main, the loop and the elite quest

// Leads the player to his quests without a tap: when a quest changes, and when he rests. Needs a main player.
class AutoQuest : public One<AutoQuest, Lifetime::role> {
public:
    AutoQuest();

    // Runs the link of the main, loop, elite or prestige quest. For the last, pass `prestige`, not WEIWANGTASK_ID.
    static constexpr int prestige = 99;
    void useRunticText(int questtype = MAINQUEST_ID);

    // `npcdialog` sets this while it can hand in the main quest. Every 10 s, `autoTaskUpdate` then asks it to.
    bool AutoTask_npccheck = false;
    Signal<bool& /*handedIn*/> autoTaskUpdate;
    void postponeStep(); // restarts the 10 s

    // The idle check taps the main quest after 120 s without walking or fighting. A window that dims the world, a boss in sight, a
    // siege and the player's own hunt begin the count anew.
    void openAutoTask();
    void closeAutoTask() { checksIdling = false; }

    // While the main quest asks for loop quests, a tap on it runs this link of the loop quest, unless it is empty.
    const std::string& circleTaskStr() const { return circleLink; }

private:
    std::string linkOf(int questtype) const;
    void leadOn(int questtype = MAINQUEST_ID);
    bool leadsUnasked(int questtype) const;
    Giver giver() const;
    int leader() const;
    bool acts() const;
    bool goesHisWay() const;
    bool visits() const;
    void follow(const stQuestInfo&, Quests::News);
    void followMain(const stQuestInfo&, Quests::News);
    void followRepeated(const stQuestInfo&);
    void followOther(const stQuestInfo&, Quests::News);
    void noteCircle(const stQuestInfo&);
    void dropTheHunt(Giver);
    void step();
    void AutoTaskstep();
    void ResetAutotaskCD();
    void attackOnQuestMap();

    Quests& quests = Quests::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();
    Watched<std::string>& road = travel::Travel::getme().cur_AutoRoadStr;

    bool awaitsMainQuest = true;           // no main quest has arrived yet
    bool isBack = false;                   // set after each login, until `step` has handled it
    std::optional<Milliseconds> visitedAt; // when he has visited an NPC, unless he has ordered something else since
    bool waitsForVisit = false;            // the main quest is completed, and leads him on after a visit of his own
    bool fliesHome = false;                // the prestige quest was completed while the connection was lost
    std::string circleLink;
    std::optional<Milliseconds> lastAutoTaskTime;
    bool checksIdling = false;
    std::optional<Milliseconds> actedAt;
    Milliseconds waitedAt{}; // when he last had a reason to stand still, for the idle check
    Scope scope;
};

}
