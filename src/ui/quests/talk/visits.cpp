#include "ui/quests/talk/visits.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/CreatureManager.h"
#include "game/hud/DailyCounts.h"
#include "game/hud/gates.h"
#include "game/quests/talk/Visit.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/quests/repeated/randomStarDialog.h"
#include "ui/quests/talk/npcdialog.h"

namespace quests {

namespace {

void hideTalk() {
    if (npcdialog* dialog = npcdialog::live()) dialog->hide();
}

void visitLoopQuestNpc(const Talk& talk) {
    Quests& quests = Quests::getme();
    quests.cur_HuanTaskInfo.npcName = nameLine(mydb_gamecfg::getme().npc(talk.npcId).npcname);
    quests.cur_HuanTaskInfo.npcId = talk.npcId;

    const hud::DailyCounts& daily = hud::DailyCounts::getme();
    const int status = quests.cur_HuanTaskStatus();
    if (daily[hud::Daily::loopQuest].left() == 0 && !isOneOf(status, {QUESTDOING, QUESTCOMPLETED})) {
        if (daily.buycnt == daily.totalcnt) npcdialog::getme().show(); // no further round can be bought either
        else hideTalk();
        tryOrder("huanrenwu_dakaimianban");
        askForLoopCounts(); // the last ones may be yesterday's
    } else if (status == QUESTCOMPLETED) {
        openDialog("randomStarOver");
    } else {
        openDialog("randomStarDialog", {.page = isOneOf(status, {QUESTDOING, QUESTCANADD}) ? "continue" : ""});
        randomStarDialog::askForOffer();
    }
}

// Creates the dialog without showing it. It appears when the server's data arrive.
void visitDemonSlayingNpc(const Talk& talk) {
    constexpr int wordsLabel = 8;
    constexpr std::string_view name = "ChuMoDialog";
    Q8UIManager& dialogs = Q8UIManager::getme();
    // `closeIdleDialogs` may close an old hidden dialog before the data arrive.
    if (Q8Dialog* old = dialogs.findDialog(name); old && !old->visible()) old->Close();
    if (Q8Dialog* dialog = dialogs.creategetmeDialog(name))
        dialog->get<Q8Label>(wordsLabel).setText(speech(talk.npcname, talk.text));
}

void openFunction(Visit::Function function, const Talk& talk) {
    using enum Visit::Function;
    if (function == none) return;
    if (function == demonSlaying) return visitDemonSlayingNpc(talk);

    combat::AutoPlay& modes = combat::AutoPlay::getme();
    modes.StopautoRoad();
    modes.setAttacking(false);
    if (function == teleporter) hud::openOrAlert("transfermanDialog");
    if (function == loopQuest) visitLoopQuestNpc(talk);
    if (function == warehouse) hud::openOrAlert("bag", {.page = "warehouse"});
}

Talk withSpeakersName(Talk talk, CreatureId speaker) {
    if (const BaseCreature* npc = talk.npcname.empty() ? CreatureManager::getme().Get(speaker) : nullptr)
        talk.npcname = npc->name();
    return talk;
}

}

void addTalkText(const TalkWithNPCDecoder& message) {
    MainPlayer& player = MainPlayer::getme();
    player.setHitTarget(nullptr);
    const std::optional<Talk> talk = Talk::read(message.str);
    if (!talk) throw std::runtime_error("NpcSay xmlstring error,NpcId is:" + toText(message.dwtmpid));

    const Quests& quests = Quests::getme();
    const Caller caller{player.level(), player.m_nRLevel, quests.MainquestID(), quests.MainquestStatus()};
    const Visit visit = whereVisitLeads(*talk, caller, mydb_gamecfg::getme().taskNpcTalk.find(talk->npcId));

    if (!visit.dialog.empty()) openDialog(visit.dialog, {.page = std::string{visit.page}});
    switch (visit.talk) {
    case Visit::TalkDialog::untouched: break;
    case Visit::TalkDialog::hidden: hideTalk(); break;
    case Visit::TalkDialog::refilled: npcdialog::getme().setTalk(withSpeakersName(*talk, message.dwtmpid)); break;
    case Visit::TalkDialog::shown: npcdialog::getme().showTalk(withSpeakersName(*talk, message.dwtmpid)); break;
    }
    openFunction(visit.function, *talk);
    if (!visit.request.empty()) tryOrder(visit.request);
    if (!visit.notice.empty()) notice(std::string{visit.notice});
}

}
