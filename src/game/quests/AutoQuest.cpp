#include "game/quests/AutoQuest.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/CreatureManager.h"
#include "game/guide/guideManager.h"
#include "game/hud/GameData.h"
#include "game/hud/GmTools.h"
#include "game/hud/Hud.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/quests/RowTaps.h"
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

// A dead boss counts too, since he may wait for its return. The quest's own doesn't, or he would never go on with the quest there.
bool seesBossBesides(const std::string& questLink) {
    return std::ranges::any_of(CreatureManager::getme().NowProcessCreature(),
                               [&](const BaseCreature* each) { return each->isBoss() && !mentions(questLink, each->name()); });
}

bool isNowCompleted(const stQuestInfo& quest, Quests::News news) {
    return news == Quests::News::changed && quest.queststatus == QUESTCOMPLETED && quest.id > 0;
}

}

Giver giverOf(int questtype) {
    if (questtype == MAINQUEST_ID) return Giver::mainQuest;
    if (questtype == RANDOMSTARQUEST_ID) return Giver::loopQuest;
    return questtype == JINGYING_ID ? Giver::eliteQuest : Giver::player;
}

AutoQuest::AutoQuest() {
    hud::Hud& hud = hud::Hud::getme();
    scope.listen(quests.updated, [this](const stQuestInfo& quest, Quests::News news) { follow(quest, news); });
    scope.listen(guide::guideManager::getme().questMayGoOn, [this](int type) { leadOn(type); });
    scope.listen(guide::guideManager::getme().functionPresented, [this] {
        if (!goesHisWay()) leadOn();
    });
    scope.listen(hud.isluaReady.changed, [this, &hud](bool) { isBack = hud.isluaReady; });
    scope.listen(hud.showBGPanel.changed, [this](bool) { waitedAt = Clock::getme().now(); });
    scope.listen(road.changed, [this](const std::string&) { attackOnQuestMap(); });
    scope.listen(modes.ordered, [this] {
        if (visitedAt && Clock::getme().now() - *visitedAt > oneMoment) visitedAt.reset(); // else the order is the visit itself
        if (modes.giver() == Giver::player) ResetAutotaskCD();
        attackOnQuestMap();
    });
    scope.listen(modes.switchedByHand, [this] {
        if (modes.m_boAutoHoot()) closeAutoTask();
        else openAutoTask();
    });
    for (Signal<>* acted : {&PlayerActions::getme().walked, &PlayerActions::getme().struck})
        scope.listen(*acted, [this] { ResetAutotaskCD(); });
    scope.listen(PlayerActions::getme().visited, [this] {
        postponeStep(); // gives the NPC's dialog time to open
        visitedAt = Clock::getme().now();
    });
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
    const std::string link = linkOf(questtype);
    if (!link.empty() && !mentions(link, "opendialog")) analyticText(giverOf(questtype), link);
}

// Leading without a tap

void AutoQuest::leadOn(int questtype) {
    const std::string link = linkOf(questtype);
    // Without a usable link, the player goes on with what he is doing.
    if (!hud::Hud::getme().isluaReady || !mentions(link, "event:") || mentions(link, "opendialog") || !mayLeadAway(link)) return;
    modes.begin(Giver::nobody);
    useRunticText(questtype);
    if (questtype == MAINQUEST_ID) quests.mainHasLed();
}

bool AutoQuest::leadsUnasked(int questtype) const {
    const std::string link = linkOf(questtype);
    const bool mayLead = MainPlayer::getme().level() < leadsBelowLevel || (questtype == MAINQUEST_ID && waitsForVisit);
    return mayLead && mentions(link, "event:") && !opensScreen(link);
}

// When a quest changes

void AutoQuest::follow(const stQuestInfo& quest, Quests::News news) {
    if (quest.questtype == MAINQUEST_ID) followMain(quest, news);
    else if (isOneOf(quest.questtype, {RANDOMSTARQUEST_ID, JINGYING_ID})) followRepeated(quest);
    else followOther(quest, news);
}

void AutoQuest::followMain(const stQuestInfo& quest, Quests::News news) {
    // Everything but his own hunt ends by itself. Then the step leads him on.
    const bool endsByItself = !modes.isIdle() && !(giver() == Giver::player && PlayerController::getme().fightsAutomatically);
    const bool isCompleted = isNowCompleted(quest, news);
    const bool leadsAtOnce = (news == Quests::News::added || isCompleted) && mentions(quest.targetdis, "event:");
    waitsForVisit = quest.queststatus == QUESTCOMPLETED && visits();
    const bool waits = waitsForVisit || (goesHisWay() && (!leadsAtOnce || (endsByItself && leadsUnasked(MAINQUEST_ID))));
    if (quest.queststatus == QUESTCOMPLETED && !waitsForVisit) hideLoopOffer();
    openAutoTask();
    const bool leadsOn = quest.queststatus != QUESTFINISH && !quest.targetdis.empty();
    const bool isFirst = leadsOn && std::exchange(awaitsMainQuest, false);
    if (isFirst || waits || !mayLeadAway(quest.targetdis)) return;
    if (isCompleted) dropTheHunt(Giver::mainQuest);
    if (leadsOn) analyticText(Giver::mainQuest, quest.targetdis, quest.id);
}

// After its completion he fights on, until the main quest leads him on.
void AutoQuest::followRepeated(const stQuestInfo& quest) {
    const bool isLoop = quest.questtype == RANDOMSTARQUEST_ID;
    if (isLoop) noteCircle(quest);
    if (quest.queststatus != QUESTNEW || !mayLeadAway(quest.targetdis)) return;
    const bool canFly = gamemap::getme().boisready; // false during a login
    flyTicTest(giverOf(quest.questtype), quest.targetdis, !canFly || (isLoop && !hud::GameData::getme().hasActiveTransRing));
}

void AutoQuest::followOther(const stQuestInfo& quest, Quests::News news) {
    if (!mayLeadAway(quest.targetdis)) return;
    const bool claimsHere = dialogIsShown("FameTaskDialog"); // that window has a button for the prestige quest's reward
    const bool leadsHome = quest.questtype == WEIWANGTASK_ID && quest.queststatus == QUESTCOMPLETED && !claimsHere;
    // A completed loop or elite quest still gives the order: he fights on after it.
    const bool isItsOwn = modes.giver() == Giver::nobody || (modes.giver() == Giver::player && !modes.m_boAutoHoot());
    const bool endsTheHunt = quest.questtype != typeThatKeepsTheHunt && (leadsHome || isItsOwn);
    if (isNowCompleted(quest, news) && endsTheHunt) dropTheHunt(Giver::nobody);
    if (!leadsHome) return;
    fliesHome = news == Quests::News::changed && !gamemap::getme().boisready; // nobody flies amid a login
    if (!fliesHome) flyTicTest(Giver::player, quest.targetdis);
}

void AutoQuest::dropTheHunt(Giver next) {
    modes.begin(next);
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
    const int map = gamemap::getme().m_nMapID;
    const bool isRepeated = giver() == Giver::loopQuest || giver() == Giver::eliteQuest;
    if (isRepeated && map > 0 && huntingGroundOf(linkOf(leader())) == map && !PlayerController::getme().seeksNpc())
        modes.setAttacking(true);
}

// The 10-second step

// Whose order he carries out. A loop or elite quest that is over gives none.
Giver AutoQuest::giver() const {
    const QuestState& state = quests.state();
    const Giver giver = modes.giver();
    const bool isOver =
        (giver == Giver::loopQuest && !state.loop.isUnderWay()) || (giver == Giver::eliteQuest && !state.elite.isUnderWay());
    return isOver ? Giver::nobody : giver;
}

// The quest that leads him on when he rests. After an order of his own or of the main quest, that is the main quest if it can.
int AutoQuest::leader() const {
    const QuestState& state = quests.state();
    const bool isMainFirst = giver() == Giver::player || giver() == Giver::mainQuest;
    if (isMainFirst && leadsUnasked(MAINQUEST_ID)) return MAINQUEST_ID;
    if (giver() != Giver::eliteQuest && state.loop.isUnderWay()) return RANDOMSTARQUEST_ID;
    return state.elite.isUnderWay() ? JINGYING_ID : MAINQUEST_ID;
}

bool AutoQuest::acts() const { return actedAt && Clock::getme().now() - *actedAt < stepInterval; }

// Whether he is at something that the main quest hasn't ordered.
bool AutoQuest::goesHisWay() const {
    return (acts() || modes.m_boAutoHoot()) && giver() != Giver::nobody && giver() != Giver::mainQuest;
}

// Whether he is on a visit that he has ordered himself: on the way, and before the NPC until he orders something else.
bool AutoQuest::visits() const {
    const bool isOnTheWay = PlayerController::getme().seeksNpc() || travel::Travel::getme().hasOwnFlight();
    return giver() == Giver::player && (isOnTheWay || visitedAt);
}

void AutoQuest::postponeStep() { lastAutoTaskTime = Clock::getme().now(); }

void AutoQuest::step() {
    const hud::Hud& hud = hud::Hud::getme();
    if (Session::getme().progress() != PROG_GAME) return;
    if (!hud.showBGPanel && gamemap::getme().boisready && std::exchange(isBack, false)) {
        if (std::exchange(fliesHome, false) && modes.isIdle()) flyTicTest(Giver::player, quests.state().prestige.link);
        else if (modes.m_boAutoQuest()) leadOn();
    }
    if (!lastAutoTaskTime) postponeStep();
    const Milliseconds late = Clock::getme().now() - *lastAutoTaskTime - stepInterval;
    if (late < 0ms) return;
    if (actedAt) *actedAt += late; // the time while the device was asleep isn't idle time
    waitedAt += late;
    postponeStep();
    waitsForVisit = waitsForVisit && visits();
    if (hud.showBGPanel) return;

    bool handedIn = false;
    if (AutoTask_npccheck) autoTaskUpdate(handedIn);
    const bool isDone = giver() == Giver::nobody ? road.get().empty() : giver() != Giver::player && modes.isIdle();
    if (!handedIn && (isDone || !acts()) && leadsUnasked(leader())) leadOn(leader());
    AutoTaskstep();
}

// The idle check

void AutoQuest::openAutoTask() {
    checksIdling = true;
    if (quests.MainquestID() > 0) ResetAutotaskCD();
}

void AutoQuest::ResetAutotaskCD() {
    actedAt = Clock::getme().now();
    if (modes.giver() == Giver::player) postponeStep(); // his order holds for ten seconds
}

void AutoQuest::AutoTaskstep() {
    if (!checksIdling || hud::GmTools::getme().stopsAutoQuest()) return;
    if (!actedAt) ResetAutotaskCD();
    const Milliseconds now = Clock::getme().now();
    const bool isOwnHunt = modes.m_boAutoHoot() && modes.giver() == Giver::player;
    if (isOwnHunt || hud::GameData::getme().isHvdAct || seesBossBesides(quests.state().main.link)) waitedAt = now;
    if (now - std::max(*actedAt, waitedAt) < idleLimit) return;
    ResetAutotaskCD();
    if (!quests.state().main.quest || isCollectEquipTask(quests.MainquestID())) closeAutoTask();
    else if (mayLeadAway(quests.state().main.link + circleLink)) RowTaps::getme().tapMain();
}

}
