#include "game/quests/Quests.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/guide/guideManager.h"
#include "game/guide/mallGuide.h"
#include "game/hud/DailyCounts.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/items/ItemStore.h"
#include "game/login/Session.h"
#include "game/quests/Lead.h"
#include "game/script/orders.h"

namespace quests {

namespace {

constexpr int firstCircleQuest = 753, personalBossQuest = 788, questThatEndsTheThread = 790;
constexpr int teleportRingGuide = 27, demonSlayingGuide = 41;

void track(Tracked& kind, const stQuestInfo& quest) {
    kind = {.id = quest.id, .status = quest.queststatus, .link = quest.targetdis, .quest = quest};
}

void trackRepeated(Tracked& kind, const stQuestInfo& quest) {
    track(kind, quest);
    if (kind.status == QUESTCOMPLETED) kind.link = Lead{quest.questtype, QUESTCOMPLETED}.npcLink();
}

void guideBackToTheMall(const Quests& quests) {
    constexpr int shoppingQuest = 746;
    if (quests.MainquestID() == shoppingQuest && quests.MainquestStatus() == QUESTDOING) guide::guideToTheMallUnlessBought();
}

}

void askForLoopCounts() { ask("huanrenwu_huoquhuanshu", "control`4"); }

void hideLoopOffer() {
    if (Q8Dialog* offer = Q8UIManager::getme().findDialog("randomStarDialog")) offer->hide();
}

void Quests::listenToServer() {
    MsgProc& messages = MsgProc::getme();
    messages.on([](const stQuestLogin& list) {
        if (list.infos.size() >= list.infocount) getme().list(std::span{list.infos}.first(list.infocount));
    });
    messages.on([](const stQuestCreate& created) { getme().addQuest(created.info); });
    messages.on([](const stQuestDoing& progress) { getme().changeQuest(progress.id, progress.queststatus, progress.str); });
    messages.on([](const stQuestFinish& end) { getme().changeQuest(end.id, end.queststatus); });
}

Quests::Quests() : level(MainPlayer::getme().level()) {
    hud::DailyCounts& daily = hud::DailyCounts::getme();
    scope.listen(daily.told, [this, &daily](hud::Daily activity) {
        if (activity == hud::Daily::loopQuest) now.loop.countedSince = now.loopCountIsKnown = true;
        if (activity == hud::Daily::eliteQuest) now.elite.countedSince = true;
        lvlChange();
        if (activity == hud::Daily::demonSlaying && daily.guidesToChumo)
            guide::guideManager::getme().SetStudyByIDFromSever(demonSlayingGuide);
    });
    scope.listen(daily.limitedTimeTold, [this] { lvlChange(); });
    scope.listen(MainPlayer::getme().levelTold, [this] {
        const int told = MainPlayer::getme().level();
        if (std::exchange(level, told) != told) lvlChange();
    });
    scope.listen(Q8UIManager::getme().dialogClosed, [this](const Q8Dialog& dialog) {
        if (dialog.DialogName() == "malldialog" && Session::getme().progress() == PROG_GAME) guideBackToTheMall(*this);
    });
    scope.listen(Session::getme().admitted, [this] { isListStale = true; });
}

void Quests::list(std::span<const stQuestInfo> quests) {
    const std::map before = byId;
    const bool hadList = std::exchange(hasList, true), isBack = std::exchange(isListStale, false);
    if (isBack)
        for (const auto& [id, _] : before) {
            if (std::ranges::count(quests, id, &stQuestInfo::id)) continue;
            const bool isMain = id == now.main.id;
            if (now.isTracked(id)) changeQuest(id, QUESTFINISH);
            else byId.erase(id); // no row shows it
            unlisted.insert(id);
            if (isMain) now.main.leadsOnce = true;
        }
    for (const stQuestInfo& quest : quests) {
        const auto known = before.find(quest.id);
        if (known != before.end()) {
            const bool hasChanged = known->second.queststatus != quest.queststatus;
            // Without news, each re-login would start the quest's guide again.
            if (hasChanged || known->second.targetdis != quest.targetdis)
                take(quest, hasChanged ? News::changed : News::progressed);
            continue;
        }
        const bool isFirstHeard = hadList && isBack && !unlisted.contains(quest.id);
        if (isFirstHeard && quest.queststatus == QUESTDOING && isOneOf(quest.questtype, {RANDOMSTARQUEST_ID, JINGYING_ID})) {
            stQuestInfo accepted = quest; // the connection broke before the quest's first status arrived
            accepted.queststatus = QUESTNEW;
            addQuest(std::move(accepted));
        }
        addQuest(quest);
    }
}

const stQuestInfo* Quests::getQuestInfo(int id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : &found->second;
}

void Quests::addQuest(stQuestInfo quest) { take(std::move(quest), News::added); }

void Quests::take(stQuestInfo quest, News news) {
    lvlChange();
    if (quest.id == firstCircleQuest) askForLoopCounts();
    if (quest.id == personalBossQuest) bossFlag = true;
    quest.dis.resize(std::min(quest.dis.size(), quest.dis.find("~~")));
    byId[quest.id] = quest;
    unlisted.erase(quest.id);
    update(quest, news);
    guide::guideManager::getme().SetStudyByQuestid(quest.id, quest.queststatus);
}

void Quests::changeQuest(int id, int status, std::string_view goal) {
    const auto found = byId.find(id);
    if (found == byId.end()) return;
    const News news = std::exchange(found->second.queststatus, i8(status)) == status ? News::progressed : News::changed;
    if (!goal.empty()) found->second.targetdis.assign(goal);

    const stQuestInfo quest = found->second;
    if (status == QUESTFINISH) byId.erase(found);
    update(quest, news);
    if (status != QUESTFINISH) guide::guideManager::getme().SetStudyByQuestid(id, status);
}

void Quests::leadToNpc(int type, std::string link) { (type == JINGYING_ID ? now.elite : now.loop).link = std::move(link); }

void Quests::mainHasLed() {
    if (now.main.leadsOnce) now.main.link.clear();
}

void Quests::update(const stQuestInfo& quest, News news) {
    switch (quest.questtype) {
    case MAINQUEST_ID: trackMain(quest); break;
    case BRANCHTASK_ID: trackThread(now.branch, quest); break;
    case RANDOMSTARQUEST_ID: trackLoop(quest); break;
    case JINGYING_ID: trackRepeated(now.elite, quest); break;
    case WEIWANGTASK_ID: track(now.prestige, quest); break;
    default: break;
    }
    if (quest.id == questThatEndsTheThread && quest.queststatus == QUESTFINISH) now.main.id = 0;
    if (quest.id == personalBossQuest && quest.queststatus >= QUESTCOMPLETED) bossFlag = false;
    updated(quest, news);
    rowsChanged();
}

// If the new goal is empty, the row stays as it was, unless the quest is handed in.
void Quests::trackThread(Tracked& kind, const stQuestInfo& quest) {
    std::optional<stQuestInfo> before = std::move(kind.quest);
    track(kind, quest);
    if (kind.status == QUESTFINISH) kind.quest.reset();
    else if (kind.link.empty()) kind.quest = std::move(before);
    if (kind.status == QUESTNEW || kind.status == QUESTCOMPLETED) StartQuestAnimation(kind.status);
}

void Quests::trackMain(const stQuestInfo& quest) {
    if (quest.targetdis != now.main.link) now.mainLinkBefore = now.main.link;
    trackThread(now.main, quest);
    mainEndNpc = quest.queststatus == QUESTFINISH ? 0 : quest.endnpcid;
}

void Quests::trackLoop(const stQuestInfo& quest) {
    trackRepeated(now.loop, quest);
    cur_HuanTaskInfo.rtaskinfo = quest;
    if (quest.queststatus == QUESTNEW && !hud::GameData::getme().hasActiveTransRing)
        guide::guideManager::getme().SetStudyByIDFromSever(teleportRingGuide);
    askForLoopCounts();
    hideLoopOffer();
}

// The daily prestige row replaces a prestige quest that was handed in.
void Quests::lvlChange() {
    if (now.wwTaskfinal()) now.prestige.quest.reset();
    rowsChanged();
}

}
