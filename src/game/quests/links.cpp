#include "game/quests/links.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/hud/Hud.h"
#include "game/hud/gates.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/quests/AutoQuest.h"
#include "game/quests/Quests.h"
#include "game/quests/Worship.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

constexpr int huntingQuest = 796; // until it is completed, its links start automatic fighting where the character stands

// If the current map belongs to a quest, returns the number that links use for it; else 0.
int questInstanceUnderfoot() {
    constexpr struct {
        int map, instance;
    } instances[] = {{mapIds::firstHero, 729}, {4009, 758}, {4010, 772}, {4013, 740}, {1505, 810}};
    const auto found = std::ranges::find(instances, gamemap::getme().m_nMapID, [](const auto& row) { return row.map; });
    return found == std::end(instances) ? 0 : found->instance;
}

// In the guild's realm and in the maze, the gates lead only further in.
bool hasWayOut(int map) {
    constexpr mapIds::Range guildRealm{mapIds::event, 1340}, maze{4100, 4109};
    return !guildRealm.contains(map) && !maze.contains(map) && !mydb_gamecfg::getme().gatesOn(map).empty();
}

bool entersTheMapUnderfoot(std::string_view command) {
    const int instance = questInstanceUnderfoot();
    return instance > 0 && mentions(command, "quest_fb_jinru`" + toText(instance));
}

bool walkBy(const std::string& command, bool meansHunt) {
    const bool isScript = travel::isScriptCommand(command);
    const ScriptCommand fields{command};
    if (isScript && mentions(command, "BossJiZhan")) openDialog("BossJiZhan", {.page = "wild"});
    else if (isScript ? meansHunt : entersTheMapUnderfoot(command)) combat::AutoPlay::getme().SetAutoAttack(true);
    else return isScript ? LuaScript::getme().script(command) : tryOrder(fields[0], fields[1]);
    return true;
}

bool staysHere(const std::string& markup) { return std::ranges::all_of(travel::linkCommands(markup), travel::staysOnTheMap); }

// If a link in `markup` has begun the current walk, keeps all of `markup`: the HUD's button that teleports instead of walking then
// runs its other links too.
void keepRoad(const std::string& markup) {
    Watched<std::string>& road = travel::Travel::getme().cur_AutoRoadStr;
    if (!road.get().empty() && mentions(markup, road.get())) road = markup;
}

void noteGiver(Giver giver, const std::string& markup) {
    combat::AutoPlay::getme().setGiver(giver);
    if (mentions(markup, "sendluapack")) travel::Travel::getme().expectWay();
}

}

bool opensScreen(std::string_view markup) { return mentions(markup, "opendialog") || mentions(markup, "openChoose"); }

bool analyticText(Giver giver, const std::string& markup, int questId) {
    if (!hud::Hud::getme().isluaReady) return false;
    const bool leadsOn = mentions(markup, "event:");
    if (!leadsOn || opensScreen(markup)) stopAutoRoad();
    if (!leadsOn) return true;

    const stQuestInfo* quest = Quests::getme().getQuestInfo(questId);
    if (quest && quest->questtype == MAINQUEST_ID) AutoQuest::getme().postponeStep();
    const bool meansHunt = quest && quest->id == huntingQuest && quest->queststatus != QUESTCOMPLETED;
    bool isAccepted = true;
    for (const std::string& command : travel::linkCommands(markup)) isAccepted &= walkBy(command, meansHunt);
    keepRoad(markup);
    if (isAccepted) noteGiver(giver, markup);
    return isAccepted;
}

bool flyTicTest(Giver giver, const std::string& markup, bool isNoTrans) {
    const auto run = [isNoTrans](const std::string& command) {
        return isNoTrans ? LuaScript::getme().script(command) : travel::Travel::getme().excuteScript(command);
    };
    for (const std::string& command : travel::linkCommands(markup))
        if (travel::isScriptCommand(command) && !run(command)) return false;
    keepRoad(markup);
    noteGiver(giver, markup);
    return true;
}

bool mayLeadAway(const std::string& markup) {
    const int map = gamemap::getme().m_nMapID; // 0 before the first map
    const Quests& quests = Quests::getme();
    if (map == gamemap::DVG_MapId) return false;
    if (map == 0 || hasWayOut(map) || questInstanceUnderfoot() > 0) return true;
    if (quests.MainquestStatus() == QUESTCOMPLETED && isDoneHere(quests.MainquestID())) return true;
    const std::string &link = quests.state().main.link, &before = quests.state().mainLinkBefore;
    const bool isMain = !link.empty() && markup.starts_with(link); // `AutoQuest` appends the loop quest's link
    return staysHere(markup) || (isMain && mentions(before, "event:") && staysHere(before));
}

bool isDoneHere(int quest) {
    const int map = gamemap::getme().m_nMapID;
    if (isOneOf(map, {4504, 4505})) return quest == 813;
    return map == mapIds::bossHome && isOneOf(quest, {783, 790, 794, 797, 813});
}

void stopAutoRoad() {
    combat::AutoPlay& modes = combat::AutoPlay::getme();
    modes.StopautoRoad();
    modes.seek({});
    MapRoute::getme().ClearMapRoadPoint();
}

void followLink(const std::string& command) {
    AutoQuest::getme().closeAutoTask();
    const ScriptCommand fields{command};
    const std::string_view verb = fields[0];
    if (command.empty()) AutoQuest::getme().useRunticText();
    else if (verb == "findpoint" && leadingInt(fields[1]) == Worship::map) Worship::getme().go(command);
    else if (verb == "findpoint" || verb == "findnpc") travel::Travel::getme().excuteScript(command);
    else if (verb == "opendialog" && fields[1] == "QiFuDialog") order("QiFuClientOpen"); // the server opens it
    else if (verb == "opendialog") hud::openOrAlert(fields[1]);
}

}
