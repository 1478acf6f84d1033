#include "ui/quests/talk/npcdialog.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Q8UIManager.h"
#include "engine/network/TcpSock.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace quests {

npcdialog::npcdialog() : SlidingDialog("questdialog", Exit::kept) {
    words.wrap("topleft").setLeading(6);
    for (Q8Button* button : {&accept, &leave, &get<Q8Button>(37)}) button->onTap([this] { hide(); });
    complete.onTap([this] { handIn(); });
    listen(autoQuest.autoTaskUpdate, [this](bool& handedIn) { handedIn = autoTaskUpdate(); });
    onCode(1, &npcdialog::sethuishou);
    onCode(2, &npcdialog::showForge);
    onCode(3, &npcdialog::showTutorialSkill);
    onCode(4, &npcdialog::showRewardHall);
    setTalk({});
}

void npcdialog::setTalk(Talk next) {
    talk = std::move(next);
    autoQuest.AutoTask_npccheck = false;
    words.setText(speech(talk.npcname, talk.words()));
    if (Q8TouchSheet* sheet = words.within<Q8TouchSheet>()) sheet->freshLocal();
    accept.setVisible(talk.button() == Talk::Button::accept);
    complete.setVisible(talk.button() == Talk::Button::complete);
    leave.setVisible(talk.button() == Talk::Button::close);
    showRewards();
}

void npcdialog::showTalk(Talk next) {
    // The next NPC's talk may replace an open one, and the tip of a reward in it.
    if (Q8Dialog* tip = Q8UIManager::getme().findDialog("itemshowpanel"); tip && visible()) tip->hide();
    setTalk(std::move(next));
    show();
    const Quests& quests = Quests::getme();
    autoQuest.AutoTask_npccheck = quests.MainquestID() > 0 && quests.MainquestStatus() == QUESTCOMPLETED;
}

void npcdialog::onSlideIn() {
    autoQuest.postponeStep();
    anchor.dropAt(talk.npcId);
    playOpenDialogSound(*this);
}

void npcdialog::showRewards() {
    constexpr std::size_t upperRowLength = 4;
    const MainPlayer& player = MainPlayer::getme();
    const items::Rewards rewards = talk.option ? rewardsFor(*talk.option, player.nJob(), player.sex()) : items::Rewards{};
    const std::size_t above = std::min(rewards.size(), upperRowLength);
    upperRewards.show(std::span{rewards}.first(above));
    lowerRewards.show(std::span{rewards}.subspan(above));

    const bool promises = talk.option && !talk.option->rewards.empty();
    questKind.setText(!promises ? "" : talk.option->isMainQuest ? "主线任务" : "支线任务");
    rewardHeading.setVisible(promises);
}

void npcdialog::handIn() {
    if (!isOpen() || !talk.option) return;
    if (!tryOrder(SelectTalkOptionEncoder{.funcname = talk.option->function, .showone = true})) return;
    if (talk.option->isMainQuest) {
        constexpr int questThatLeadsOn = 752;
        if (Quests::getme().MainquestID() == questThatLeadsOn) LuaScript::getme().script("xfxreturn`findnpc`335`53`30");
        playSound("sound_sys_renwu");
    }
    PlayerController::getme().forgetNpc();
    hide();
    autoQuest.postponeStep();
}

bool npcdialog::autoTaskUpdate() {
    if (!isOpen() || !complete.visible()) return false;
    complete.callclick();
    return true;
}

void npcdialog::sethuishou() {
    hide();
    hud::openOrAlert("bag", {.page = "recycle"});
}

void npcdialog::showForge() { openDialog("EquipDialog"); }

void npcdialog::showTutorialSkill() {
    openDialog("characterDialog");
    after(100ms, [] {
        using namespace enumCreature;
        using namespace skillIds;
        const int job = MainPlayer::getme().nJob();
        const int skill = job == JOB_WARRIOR ? SKILL_FIREBLOW : job == JOB_WIZZARD ? SKILL_ICEBURST : SKILL_SUMMONBEAST;
        if (dialogIsShown("characterDialog")) openDialog("characterDialog", {.page = "skills", .argument = toText(skill)});
    });
}

void npcdialog::showRewardHall() {
    constexpr int rewardHallGuide = 90;
    if (!openDialog("YunRewardHallDialog")) return;
    askFor("YunRewardHallDialog", "huodong_mianban");
    guide::guideManager::getme().SetStudyByIDFromSever(rewardHallGuide);
}

}
