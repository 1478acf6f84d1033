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
constexpr int typeThatKeepsTheHunt = 7; // its completion doesn't end automatic fighting

// The map to which the last "findpoint" link of a text leads; 0 without one.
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
    scope.listen(guide::guideManager::getme().questMayGoOn, [this](int type) { leadOn(type); });
    scope.listen(guide::guideManager::getme().functionPresented, [this] { goOnAfterBreak(); });
    scope.listen(hud.isluaReady.changed, [this, &hud](bool) { isBack = hud.isluaReady; });
    scope.listen(road.changed, [this](const std::string&) { noteLeader(); });
    scope.listen(travel::Travel::getme().flown, [this] { hasFlown |= !road.get().empty(); });
    scope.listen(PlayerController::getme().takenOver, [this](PlayerController::TakeOver) { mainLeads = false; });
    scope.listen(modes.switchedByHand, [this] {
        mainLeads = false;
        if (modes.m_boAutoHoot()) closeAutoTask();
        else openAutoTask();
    });
    for (Signal<>* acted : {&PlayerActions::getme().walked, &PlayerActions::getme().struck})
        scope.listen(*acted, [this] { ResetAutotaskCD(); });
    scope.listen(PlayerActions::getme().visited, [this] { postponeStep(); }); // gives the NPC's dialog time to open
    scope.listen(MapLoader::getme().mapchangefinish, [this] { attackOnQuestMap(); });
    scope.everyFrame([this] { step(); });
}

std::string AutoQuest::linkOf(int questtype) const {
    const QuestState& state = quests.state();
    if (questtype == MAINQUEST_ID) return state.main.link;
    if (questtype == RANDOMSTARQUEST_ID) return state.loop.link;
    if (questtype == JINGYING_ID) return state.elite.link;
    return questtype == prestige ? state.prestige.link : "";
}

void AutoQuest::useRunticText(int questtype) {
    if (gamemap::getme().isDVG_Map()) return;
    modes.leaders.tracker = true;
    mainLeads = questtype == MAINQUEST_ID;
    const std::string link = linkOf(questtype);
    if (!link.empty() && !mentions(link, "opendialog")) analyticText(link);
}

// Leading without a tap

void AutoQuest::leadOn(int questtype) {
    const std::string link = linkOf(questtype);
    // Without a usable link, the player goes on with what he is doing.
    if (!hud::Hud::getme().isluaReady || !mentions(link, "event:") || mentions(link, "opendialog") || !mayLeadAway(link)) return;
    modes.stopAutoAttack();
    useRunticText(questtype);
    if (questtype == MAINQUEST_ID) quests.mainHasLed();
}

bool AutoQuest::leadsUnasked(int questtype) const {
    const std::string link = linkOf(questtype);
    return MainPlayer::getme().level() < leadsBelowLevel && mentions(link, "event:") && !opensScreen(link);
}

void AutoQuest::goOnAfterBreak() {
    if (!modes.m_boAutoHoot() && !fightsByHand() && (mainLeads || !isUnderWay())) leadOn();
}

// Whether he fights a creature that he has chosen himself. On a quest's way he only strikes it in passing.
bool AutoQuest::fightsByHand() const {
    const MainPlayer& player = MainPlayer::getme();
    return road.get().empty() && !modes.m_boAutoAttack() && player.hitTarget() && player.canStrike(*player.hitTarget());
}

bool AutoQuest::isUnderWay() const { return !road.get().empty() || (modes.m_boAutoAttack() && !modes.m_sFindMonster().empty()); }

// Notes whether the main quest's link has started this walk. The link may change during the walk.
void AutoQuest::noteLeader() {
    const QuestState& state = quests.state();
    const auto leads = [this](const Tracked& kind) { return mentions(kind.link, road.get()); };
    if (road.get().empty()) return;
    mainLeads = leads(state.main) && !leads(state.loop) && !leads(state.elite);
    hasFlown = false;
    attackOnQuestMap();
}

// When a quest changes

void AutoQuest::follow(const stQuestInfo& quest, Quests::News news) {
    const bool isNowCompleted = news == Quests::News::changed && quest.queststatus == QUESTCOMPLETED && quest.id > 0;
    if (quest.questtype == MAINQUEST_ID) followMain(quest, isNowCompleted);
    else if (isOneOf(quest.questtype, {RANDOMSTARQUEST_ID, JINGYING_ID})) followRepeated(quest, isNowCompleted);
    else followOther(quest, isNowCompleted);
}

void AutoQuest::followMain(const stQuestInfo& quest, bool isNowCompleted) {
    openAutoTask();
    const bool leadsOn = quest.queststatus != QUESTFINISH && !quest.targetdis.empty();
    const bool isFirst = leadsOn && std::exchange(awaitsMainQuest, false);
    if (isFirst || !mayLeadAway(quest.targetdis)) return;
    if (isNowCompleted) dropTheHunt();
    if (leadsOn) analyticText(quest.targetdis, quest.id);
}

void AutoQuest::followRepeated(const stQuestInfo& quest, bool isNowCompleted) {
    const bool isLoop = quest.questtype == RANDOMSTARQUEST_ID;
    const i8 status = quest.queststatus;
    if (isLoop) noteCircle(quest);
    // Below level 48, `tracker` stays set: otherwise `step` would lead the player away from his next loop quest.
    if (status == QUESTFINISH && MainPlayer::getme().level() >= leadsBelowLevel) modes.leaders.tracker = false;
    if (isLoop && status > QUESTCOMPLETED) modes.leaders.loopQuest = false;
    if (!mayLeadAway(quest.targetdis)) return;

    // Automatic fighting continues. So does a completed loop quest's fight, unless the main quest leads the player on.
    const bool keepsTheHunt = modes.m_boAutoHoot() || (isLoop && !leadsUnasked(MAINQUEST_ID));
    if (isNowCompleted && !keepsTheHunt) dropTheHunt();

    if (status == QUESTNEW) {
        const bool canFly = gamemap::getme().boisready; // false during a login
        (isLoop ? modes.leaders.loopQuest : modes.leaders.eliteQuest) = true;
        flyTicTest(quest.targetdis, !canFly || (isLoop && !hud::GameData::getme().hasActiveTransRing));
    }
    if (status == QUESTCOMPLETED) modes.leaders.tracker = true;
}

void AutoQuest::followOther(const stQuestInfo& quest, bool isNowCompleted) {
    if (!mayLeadAway(quest.targetdis)) return;
    if (isNowCompleted && quest.questtype != typeThatKeepsTheHunt) dropTheHunt();
    if (quest.questtype == WEIWANGTASK_ID && quest.queststatus == QUESTCOMPLETED) flyTicTest(quest.targetdis);
}

void AutoQuest::dropTheHunt() {
    modes.begin({});
    modes.leaders.tracker = false;
    MapRoute::getme().ClearMapRoadPoint();
}

void AutoQuest::noteCircle(const stQuestInfo& quest) {
    const bool hasMainCircleTask = isCircleTask(quests.MainquestID()) && quests.MainquestStatus() == QUESTDOING;
    if (quest.queststatus == QUESTCOMPLETED) circleLink.clear();
    else if (hasMainCircleTask && quest.queststatus == QUESTNEW) circleLink = quest.targetdis;
    else if (hasMainCircleTask && quest.queststatus == QUESTDOING) circleLink = quest.dis;
}

// The link of a loop or elite quest may name no monsters. So the player attacks any monster when the link has led him to its map.
void AutoQuest::attackOnQuestMap() {
    if (PlayerController::getme().seeksNpc()) return;
    const int map = gamemap::getme().m_nMapID;
    const auto leadsHere = [&](const Tracked& kind) {
        return map > 0 && huntingGroundOf(kind.link) == map && !road.get().empty() && mentions(kind.link, road.get());
    };
    const QuestState& state = quests.state();
    const bool goesOnWithLoop = modes.m_boAutoTarget() && huntingGroundOf(state.loop.link) == map;
    if (goesOnWithLoop || leadsHere(state.loop) || leadsHere(state.elite)) modes.setAttacking(true);
}

// The 10-second step

int AutoQuest::leader() const {
    const QuestState& state = quests.state();
    if (modes.leaders.loopQuest && state.loop.isUnderWay()) return RANDOMSTARQUEST_ID;
    return modes.leaders.eliteQuest && state.elite.isUnderWay() ? JINGYING_ID : MAINQUEST_ID;
}

// Whether the player walks or fights, and not for the main quest. False after 10 s without a step or a blow.
bool AutoQuest::goesHisWay() const {
    if (!actedAt || Clock::getme().now() - *actedAt >= stepInterval) return false;
    if (fightsByHand()) return true;
    // The attack button may have sent him to monsters that never run out, so such an attack gives way to the main quest.
    const bool attacksOnly = modes.m_boAutoAttack() && !modes.m_boAutoHoot() && road.get().empty();
    return !mainLeads && !(attacksOnly && !hasFlown && leader() == MAINQUEST_ID);
}

void AutoQuest::postponeStep() { lastAutoTaskTime = Clock::getme().now(); }

void AutoQuest::step() {
    const hud::Hud& hud = hud::Hud::getme();
    if (Session::getme().progress() != PROG_GAME) return;
    const bool hasLed = mainLeads && (isUnderWay() || (modes.m_boAutoQuest() && modes.isIdle()));
    if (!hud.showBGPanel && std::exchange(isBack, false) && hasLed) goOnAfterBreak();
    if (!lastAutoTaskTime) postponeStep();
    const Milliseconds late = Clock::getme().now() - *lastAutoTaskTime - stepInterval;
    if (late < 0ms) return;
    if (actedAt) *actedAt += late; // the time while the device was asleep isn't idle time
    postponeStep();
    if (hud.showBGPanel) return;

    bool handedIn = false;
    if (AutoTask_npccheck) autoTaskUpdate(handedIn);
    const bool rests = modes.isIdle() || !(modes.m_boAutoQuest() || goesHisWay());
    if (!handedIn && rests && leadsUnasked(leader())) leadOn(leader());
    AutoTaskstep();
}

// The idle check

void AutoQuest::openAutoTask() {
    checksIdling = true;
    if (quests.MainquestID() > 0) ResetAutotaskCD();
}

void AutoQuest::ResetAutotaskCD() { actedAt = Clock::getme().now(); }

void AutoQuest::AutoTaskstep() {
    if (!checksIdling || hud::GmTools::getme().stopsAutoQuest()) return;
    if (!actedAt) ResetAutotaskCD();
    if (Clock::getme().now() - *actedAt < idleLimit) return;
    ResetAutotaskCD();
    if (!quests.state().main.quest || isCollectEquipTask(quests.MainquestID())) closeAutoTask();
    else if (mayLeadAway(quests.state().main.link + circleLink)) RowTaps::getme().tapMain();
}

}
