#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/quests/QuestState.h"

#include <map>
#include <set>

namespace quests {

// The player's quests, as the server reports them. Needs a main player.
class Quests : public One<Quests, Lifetime::role> {
public:
    static void listenToServer(); // call it once, at the start
    Quests();

    void list(std::span<const stQuestInfo>); // takes the list that the server sends after a login
    void addQuest(stQuestInfo);
    void changeQuest(int id, int status, std::string_view goal = {}); // ignores an unknown id; an empty goal keeps the old one
    void leadToNpc(int type, std::string link); // sets the link of the loop or elite quest until its next update
    void mainHasLed();                          // call it when the main quest's link was followed without a tap

    const stQuestInfo* getQuestInfo(int id) const; // null if it is unknown or handed in
    const QuestState& state() const { return now; }

    int MainquestID() const { return now.main.id; } // 0: none
    int MainquestStatus() const { return now.main.status; }
    int BranchquestID() const { return now.branch.id; }
    int BranchquestStatus() const { return now.branch.status; }
    int cur_HuanTaskStatus() const { return now.loop.status; } // of the loop quest
    int cur_JYStatus() const { return now.elite.status; }      // of the elite quest
    int m_nMainEndNpcID() const { return mainEndNpc; }         // 0 after the main quest's hand-in

    struct LoopInfo {
        std::string npcName; // mark-up; a visit to the NPC sets this and `npcId`
        int npcId = 0;
        std::optional<stQuestInfo> rtaskinfo; // the last quest, also after its hand-in
    };
    LoopInfo cur_HuanTaskInfo;

    bool bossFlag = false; // the quest for the personal boss is under way, and that boss's fight wasn't entered yet

    enum class News { added, changed, progressed }; // `progressed`: its status is the same as before
    Signal<const stQuestInfo&, News> updated;       // emitted after each change, also after a hand-in
    Signal<int /*its status*/> StartQuestAnimation; // the main quest or a branch quest can be taken or handed in
    Signal<> rowsChanged;                           // something that `trackerRows` reads has changed

private:
    void take(stQuestInfo, News);
    void update(const stQuestInfo&, News);
    void trackThread(Tracked&, const stQuestInfo&);
    void trackMain(const stQuestInfo&);
    void trackLoop(const stQuestInfo&);
    void lvlChange();

    std::map<int, stQuestInfo> byId;
    QuestState now;
    int mainEndNpc = 0;
    int level = 0;
    bool hasList = false;
    bool isListStale = false; // the list is older than the last login, so some quests may already be handed in
    std::set<int> unlisted;   // quests that a later login list lacked. If they return, they don't count as new
    Scope scope;
};

void askForLoopCounts(); // the answer goes to `hud::DailyCounts`
void hideLoopOffer();    // the window in which a loop quest can be accepted

}
