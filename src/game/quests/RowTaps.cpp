#include "game/quests/RowTaps.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/roleModels.h"
#include "game/guide/guideManager.h"
#include "game/hud/GameData.h"
#include "game/hud/gates.h"
#include "game/items/ItemStore.h"
#include "game/items/recycling/Recycling.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/quests/MeritReminder.h"
#include "game/quests/Worship.h"
#include "game/quests/links.h"
#include "game/script/LuaScript.h"
#include "game/script/notice.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

constexpr int bossHubQuest = 787, bossHubGuide = 174;
bool leadsToBossHub(int quest) { return isOneOf(quest, {bossHubQuest, 788}); }
bool leadsToRebirth(int quest) { return isOneOf(quest, {825, 826}); }

std::string wayToNpc(const auto& id) { return formatText("findnpc`%s`0`0`", id); }

bool canTeleport() {
    return hud::GameData::getme().hasActiveTransRing || items::ItemStore::getme().getItemCount(items::TRANS_ITEM) > 0;
}

bool isOnOffer(const stQuestChoice& choice) {
    const auto lasts = [](int lastDay, int today) { return lastDay == -1 || lastDay >= today; };
    const hud::DailyCounts& daily = hud::DailyCounts::getme();
    if (choice.name == "功勋任务" && daily[hud::Daily::loopQuest].left() <= 0) return false;
    if (choice.name == "Dravel谷" && daily[hud::Daily::demonValley].left() <= 0) return false;
    return lasts(choice.createDay, MainPlayer::getme().m_nCreateday) &&
           lasts(choice.openseverDay, items::Recycling::getme().openServerDay().value_or(0));
}

void toggleLimitedTimeBoard() {
    constexpr std::string_view board = "XianShiQuest";
    if (dialogIsShown(board)) Q8UIManager::getme().findDialog(board)->hide();
    else openDialog(board);
}

}

RowTaps::RowTaps() {
    scope.listen(quests.updated, [this](const stQuestInfo& quest, Quests::News) {
        if (quest.queststatus != QUESTDOING && offersChoicesOf(quest.id)) hideChoices();
    });
}

void RowTaps::clickdistribut(int type) {
    const std::vector<taskVO> rows = trackerRows();
    const auto row = std::ranges::find(rows, type, &taskVO::type);
    if (row == rows.end()) return;
    lastClickQuest = type;
    if (!offersChoicesOf(row->questid)) hideChoices();
    if (type == MAINQUEST_ID) return tapMain(row->questid);

    autoQuest.closeAutoTask();
    autoQuest.postponeStep(); // or the main quest would lead the character away before he arrives
    if (type == BRANCHTASK_ID) tapBranch(*row);
    else if (type == RANDOMSTARQUEST_ID) tapRepeated(*row, quests.state().loop);
    else if (type == JINGYING_ID) tapRepeated(*row, quests.state().elite);
    else if (type == WEIWANGTASK_ID && !quests.state().wwTaskfinal()) tapPrestige();
    else if (type == MOBAICHENGZHU) Worship::getme().go();
    else tapDaily(*row);
}

void RowTaps::tapMain(int questOfRow) {
    if (refusesMain(questOfRow)) return;
    const int status = quests.MainquestStatus();
    if (status != QUESTCOMPLETED && leadsToBossHub(questOfRow)) {
        guide::guideManager::getme().SetStudyByIDFromSever(bossHubGuide);
        LuaScript::getme().script("opendialog`BossJiZhan");
    }
    if (status != QUESTCOMPLETED && leadsToRebirth(questOfRow)) openDialog("characterDialog", {.page = "rebirth"});

    autoQuest.closeAutoTask();
    if (questOfRow != 0 && questOfRow != bossHubQuest) showChooseList(questOfRow, status);
    const bool circles = isCircleTask(quests.MainquestID()) && status != QUESTCOMPLETED && !autoQuest.circleTaskStr().empty();
    const std::string link = circles ? autoQuest.circleTaskStr() : quests.state().main.link;
    const Giver giver = circles ? Giver::loopQuest : Giver::mainQuest;
    leaveTheHuntFor([&] { return !choices.get().empty() || analyticText(giver, link, circles ? 0 : questOfRow); });
}

bool RowTaps::refusesMain(int quest) const {
    if (quests.MainquestStatus() >= QUESTCOMPLETED || !isDoneHere(quest)) return false;
    notice(gamemap::getme().m_nMapID == mapIds::bossHome ? "已经在BOSS之家中" : "你已在该地图中");
    return true;
}

void RowTaps::leaveTheHuntFor(const std::function<bool()>& quest) {
    const bool hunted = modes.m_boAutoHoot();
    modes.stopAutoAttack();
    if (!quest() && hunted) modes.SetAutoAttack(true); // the link's command was refused, so he fights on
}

void RowTaps::tapBranch(const taskVO& row) {
    if (row.queststatus == QUESTCOMPLETED) travel::Travel::getme().excuteScript(wayToNpc(branchQuestNpc));
    else if (row.questid != walkedBranchQuest) showChooseList(row.questid, row.queststatus);
    else analyticText(Giver::player, row.body);
}

void RowTaps::tapRepeated(const taskVO& row, const Tracked& kind) {
    const bool isLoop = row.type == RANDOMSTARQUEST_ID;
    if (isLoop) MeritReminder::getme().stop();
    if (kind.status == QUESTFINISH && row.npcLink.empty()) return; // the row leads to the NPC only from the next daily count on

    const bool isUnderWay = row.npcLink.empty();
    const std::string link = isUnderWay ? kind.link : row.npcLink;
    const bool walks = isLoop && isUnderWay && !canTeleport();
    const Giver giver = !isUnderWay || kind.status == QUESTCOMPLETED ? Giver::player : giverOf(row.type);
    if (!walks && !flyTicTest(giver, link)) return; // refused, so he goes on with what he was doing
    if (modes.m_boAutoHoot()) modes.stopAutoAttack();
    if (!isUnderWay) quests.leadToNpc(row.type, link);
    if (walks) flyTicTest(giver, link, true);
}

void RowTaps::tapPrestige() {
    const std::string link = quests.state().prestige.link;
    leaveTheHuntFor([&] { return analyticText(Giver::player, link) && flyTicTest(Giver::player, link); });
}

void RowTaps::tapDaily(const taskVO& row) {
    const Fields<'%'> data{row.DATA};
    if (data[0] == "openui") {
        if (data[1] == "activedialog") hud::openOrAlert("activeDialog");
        else if (data[1] == "xianshi") toggleLimitedTimeBoard();
        else return;
        stopAutoRoad();
    } else if (data[0] == "findNpc") {
        LuaScript::getme().script(wayToNpc(data[1]));
    } else if (data[0] == "flyNpc") {
        travel::Travel::getme().excuteScript(wayToNpc(data[1]));
    }
}

// The choices of a quest

void RowTaps::showChooseList(int quest, int status) {
    std::vector<const stQuestChoice*> offered;
    for (const stQuestChoice& choice : mydb_gamecfg::getme().questChoices)
        if (choice.id == quest && isOnOffer(choice)) offered.push_back(&choice);
    if (status == QUESTDOING && !offered.empty()) choices = std::move(offered);
}

bool RowTaps::offersChoicesOf(int quest) const { return !choices.get().empty() && choices.get().front()->id == quest; }

void RowTaps::hideChoices() {
    if (!choices.get().empty()) choices = std::vector<const stQuestChoice*>{};
}

void RowTaps::touchedElsewhere() {
    lastClickQuest = std::optional<int>{};
    hideChoices();
}

void RowTaps::choose(const stQuestChoice& choice, const Q8Component& button) {
    const std::string& command = choice.lua;
    const bool flies = mentions(command, "findnpc") || mentions(command, "findpoint");
    if (!flies && mentions(command, "FirstAndDailyTopUp") && hud::GameData::getme().hasGotFirstCharge)
        notice("您已领取过首冲奖励", button);
    else if (!(flies ? travel::Travel::getme().excuteScript(command) : LuaScript::getme().script(command))) return;
    hideChoices();
}

}
