#include "game/quests/AutoQuest.h"

#include "game/guide/guideManager.h"
#include "game/hud/GameData.h"
#include "game/hud/GmTools.h"
#include "game/hud/Hud.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/quests/RowTaps.h"
#include "game/quests/links.h"
#include "game/script/LuaScript.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

constexpr Milliseconds stepInterval = 10s, idleLimit = 120s;
constexpr int leadsBelowLevel = 48;
constexpr int typeThatKeepsTheHunt = 7; // like the loop quest, when it is completed

// Where the last "findpoint" link of a text leads; 0 without one.
int huntingGroundOf(const std::string& markup) {
    int map = 0;
    for (const std::string& command : travel::linkCommands(markup))
        if (mentions(command, "findpoint")) map = leadingInt(ScriptCommand{command}[1]);
    return map;
}

}

AutoQuest::AutoQuest() {
    hud::Hud& hud = hud::Hud::getme();
    scope.listen(quests.updated, [this](const stQuestInfo& quest, Quests::News news) { follow(quest, news); });
    scope.listen(guide::guideManager::getme().questMayGoOn, [this](int type) { useRunticText(type); });
    scope.listen(hud.isluaReady.changed, [this, &hud](bool) {
        if (hud.isluaReady && !std::exchange(awaitsScripts, false) && !quests.state().main.link.empty()) useRunticText();
    });
    scope.listen(modes.switchedByHand, [this] {
        if (modes.m_boAutoHoot()) closeAutoTask();
        else openAutoTask();
    });
    scope.listen(PlayerActions::getme().walked, [this] { ResetAutotaskCD(); });
    scope.listen(MapLoader::getme().mapchangefinish, [this] { attackOnQuestMap(); });
    scope.everyFrame([this] { step(); });
}

void AutoQuest::useRunticText(int questtype) {
    if (gamemap::getme().isDVG_Map()) return;
    modes.followQuest(true);

    const QuestState& state = quests.state();
    std::string link;
    if (questtype == MAINQUEST_ID) link = state.main.link;
    if (questtype == RANDOMSTARQUEST_ID) link = state.loop.link;
    if (questtype == JINGYING_ID) link = state.elite.link;
    if (questtype == prestige) link = state.prestige.link;
    if (link.empty() || mentions(link, "opendialog")) return;
    analyticText(link);
}

// When a quest changes

void AutoQuest::follow(const stQuestInfo& quest, Quests::News news) {
    const int type = quest.questtype;
    const i8 status = quest.queststatus;
    const bool keepsTheHunt = type == RANDOMSTARQUEST_ID || type == typeThatKeepsTheHunt || quest.id <= 0;
    if (news == Quests::News::changed && status == QUESTCOMPLETED && !keepsTheHunt) dropTheHunt();

    if (type == MAINQUEST_ID) followMain(quest);
    if (type == RANDOMSTARQUEST_ID) followLoop(quest);
    if (type == JINGYING_ID && status == QUESTNEW) flyTicTest(quest.targetdis);
    if (type == JINGYING_ID && status == QUESTCOMPLETED) modes.followQuest(true);
    if (type == WEIWANGTASK_ID && status == QUESTCOMPLETED) flyTicTest(quest.targetdis);
}

void AutoQuest::dropTheHunt() {
    modes.stopFighting();
    modes.followQuest(false);
    modes.seek({});
    MapRoute::getme().ClearMapRoadPoint();
}

void AutoQuest::followMain(const stQuestInfo& quest) {
    openAutoTask();
    if (quest.queststatus == QUESTFINISH || quest.targetdis.empty()) return;
    if (std::exchange(awaitsMainQuest, false) || !hud::Hud::getme().isluaReady) return;
    analyticText(quest.targetdis, quest.id);
}

void AutoQuest::followLoop(const stQuestInfo& quest) {
    const bool hasMainCircleTask = isCircleTask(quests.MainquestID()) && quests.MainquestStatus() == QUESTDOING;
    if (quest.queststatus == QUESTNEW) {
        if (hasMainCircleTask) circleLink = quest.targetdis;
        flyTicTest(quest.targetdis, !hud::GameData::getme().hasActiveTransRing);
    } else if (quest.queststatus == QUESTDOING && hasMainCircleTask) {
        circleLink = quest.dis;
    } else if (quest.queststatus == QUESTCOMPLETED) {
        modes.followQuest(true);
        circleLink.clear();
    }
}

// Leaving a map ends the automatic attack, also on the way to a quest's monsters.
void AutoQuest::attackOnQuestMap() {
    const int map = gamemap::getme().m_nMapID;
    for (const Tracked* kind : {&quests.state().loop, &quests.state().elite})
        if (map > 0 && huntingGroundOf(kind->link) == map) modes.setAttacking(true);
}

// The 10-second step

void AutoQuest::postponeStep() { lastAutoTaskTime = Clock::getme().now(); }

void AutoQuest::step() {
    if (Session::getme().progress() != PROG_GAME) return;
    if (!lastAutoTaskTime) postponeStep();
    if (Clock::getme().now() - *lastAutoTaskTime < stepInterval) return;
    postponeStep();
    if (hud::Hud::getme().showBGPanel) return;

    bool handedIn = false;
    if (AutoTask_npccheck) autoTaskUpdate(handedIn);
    // A goal that leads nowhere would only end the player's own walk or hunt, again and again.
    const std::string& goal = quests.state().main.link;
    const bool canLead = mentions(goal, "event:") && !opensScreen(goal) && !gamemap::getme().isDVG_Map();
    if (!handedIn && canLead && MainPlayer::getme().level() < leadsBelowLevel && !modes.m_boAutoQuest()) {
        modes.stopAutoAttack();
        useRunticText();
    }
    AutoTaskstep();
}

// The idle check

void AutoQuest::openAutoTask() {
    checksIdling = true;
    if (quests.MainquestID() > 0) ResetAutotaskCD();
}

void AutoQuest::ResetAutotaskCD() { walkedAt = Clock::getme().now(); }

void AutoQuest::AutoTaskstep() {
    if (!checksIdling || hud::GmTools::getme().stopsAutoQuest()) return;
    if (!walkedAt) ResetAutotaskCD();
    if (Clock::getme().now() - *walkedAt < idleLimit) return;
    ResetAutotaskCD();
    if (quests.state().main.quest && !isCollectEquipTask(quests.MainquestID())) RowTaps::getme().tapMain();
    else closeAutoTask();
}

}
