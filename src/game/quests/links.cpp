#include "game/quests/links.h"

#include "engine/component/Q8UIManager.h"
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

constexpr int huntingQuest = 796; // its links mean "hunt here" until it is completed

bool entersTheMapUnderfoot(std::string_view command) {
    constexpr struct {
        int instance, map;
    } instances[] = {{729, mapIds::firstHero}, {758, 4009}, {772, 4010}, {740, 4013}, {810, 1505}};
    return std::ranges::any_of(instances, [command](const auto& row) {
        return row.map == gamemap::getme().m_nMapID && mentions(command, "quest_fb_jinru`" + toText(row.instance));
    });
}

void walkBy(const std::string& command, bool meansHunt) {
    const bool isScript = travel::isScriptCommand(command);
    const ScriptCommand fields{command};
    if (isScript && mentions(command, "BossJiZhan")) openDialog("BossJiZhan", {.page = "wild"});
    else if (isScript ? meansHunt : entersTheMapUnderfoot(command)) combat::AutoPlay::getme().SetAutoAttack(true);
    else if (isScript) LuaScript::getme().script(command);
    else LuaScript::getme().sendLuaPack(fields[0], fields[1]);
}

// A walk that one of a text's links has begun belongs to the whole text.
void keepRoad(const std::string& markup) {
    Watched<std::string>& road = travel::Travel::getme().cur_AutoRoadStr;
    if (!road.get().empty() && mentions(markup, road.get())) road = markup;
}

}

bool opensScreen(std::string_view markup) { return mentions(markup, "opendialog") || mentions(markup, "openChoose"); }

void analyticText(const std::string& markup, int questId) {
    if (!hud::Hud::getme().isluaReady) return;
    if (!mentions(markup, "event:")) return stopAutoRoad();
    if (opensScreen(markup)) stopAutoRoad();

    const stQuestInfo* quest = Quests::getme().getQuestInfo(questId);
    if (quest && quest->questtype == MAINQUEST_ID) AutoQuest::getme().postponeStep();
    const bool meansHunt = quest && quest->id == huntingQuest && quest->queststatus != QUESTCOMPLETED;
    for (const std::string& command : travel::linkCommands(markup)) walkBy(command, meansHunt);
    keepRoad(markup);
}

void flyTicTest(const std::string& markup, bool isNoTrans) {
    for (const std::string& command : travel::linkCommands(markup)) {
        if (!travel::isScriptCommand(command)) continue;
        if (isNoTrans) LuaScript::getme().script(command);
        else travel::Travel::getme().excuteScript(command);
    }
    keepRoad(markup);
}

void stopAutoRoad() {
    combat::AutoPlay& modes = combat::AutoPlay::getme();
    modes.leaveRoad();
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
