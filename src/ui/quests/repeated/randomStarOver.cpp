#include "ui/quests/repeated/randomStarOver.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/roleModels.h"
#include "game/guide/guideManager.h"
#include "game/hud/DailyCounts.h"
#include "game/quests/AutoQuest.h"
#include "game/script/orders.h"
#include "ui/quests/repeated/randomStarDialog.h"

namespace quests {

namespace {

struct Multiple {
    int button, times;
};
constexpr Multiple commonMultiples[] = {{15, 1}, {16, 2}, {21, 3}};
constexpr Multiple sixfold{31, 6};

void guideThroughHandIn() {
    constexpr int multiplesGuide = 89, lastGuidedLevel = 62;
    const auto resumedGuides = {46, 71};
    const auto guidedMainQuests = {753, 760};
    guide::guideManager& guide = guide::guideManager::getme();
    if (isOneOf(guide.SpecialGudeId, resumedGuides)) guide.SetStudyByID(guide.SpecialGudeId);
    if (MainPlayer::getme().level() <= lastGuidedLevel && isOneOf(Quests::getme().MainquestID(), guidedMainQuests))
        guide.SetStudyByID(multiplesGuide);
}

}

randomStarOver::randomStarOver() : SlidingDialog("randomStarOver", Exit::closed) {
    for (const Multiple multiple : commonMultiples)
        get<Q8Button>(multiple.button).onTap([this, multiple] { handIn(multiple.times); });
    get<Q8Button>(sixfold.button).onTap([this] { handIn(sixfold.times); });
    get<Q8Button>(24).onTap([this] { hide(); });
    onCode(1, &randomStarOver::handedIn);
    onCode(2, [this] { show(); });
    listen(MainPlayer::getme().returned, [this] {
        if (Quests::getme().cur_HuanTaskStatus() != QUESTCOMPLETED) hide();
    });
}

void randomStarOver::onSlideIn() {
    constexpr int sixfoldLevel = 52, sixfoldPrice = 32;
    anchor.dropAt(Quests::getme().cur_HuanTaskInfo.npcId);
    for (const int id : {sixfold.button, sixfoldPrice})
        get<Q8Component>(id).setVisible(MainPlayer::getme().level() >= sixfoldLevel);
    setinfo();
    guideThroughHandIn();
}

void randomStarOver::setinfo() {
    if (const auto& quest = Quests::getme().cur_HuanTaskInfo.rtaskinfo) texts.show(*quest);
    tripleGlow.SetAnisStart();
}

void randomStarOver::handIn(int multiple) { reward.order("huanrenwu_wanchengrenwu", multiple, answerTo("1")); }

void randomStarOver::handedIn(const Fields<'+'>& result) {
    constexpr int succeeded = 2, questThatWalksOn = 759;
    if (result.number(1) != succeeded) return;
    const Quests& quests = Quests::getme();
    if (quests.MainquestID() == questThatWalksOn && quests.MainquestStatus() == QUESTCOMPLETED)
        AutoQuest::getme().useRunticText();
    after(500ms, [this] {
        offerNextCircle();
        hide();
    });
}

void randomStarOver::offerNextCircle() {
    const Quests& quests = Quests::getme();
    if (quests.MainquestStatus() == QUESTCOMPLETED) return; // the main quest comes first
    const bool underWay = isOneOf(quests.cur_HuanTaskStatus(), {QUESTDOING, QUESTCANADD});
    if (hud::DailyCounts::getme()[hud::Daily::loopQuest].left() > 0)
        openDialog("randomStarDialog", {.page = underWay ? "continue" : ""});
    randomStarDialog::askForOffer();
}

randomOverOneKey::randomOverOneKey() : SlidingDialog("randomStarOver", Exit::closed) {
    get<Q8Label>(27).setWordWrap(true);
    for (const Multiple multiple : commonMultiples)
        get<Q8Button>(multiple.button).onTap([this, multiple] { reward.order("JinYin_Onekey", multiple.times); });
    get<Q8Button>(24).onTap([this] { hide(); });
    onCode(1, [this] { hide(); });
    onCode(2, &randomOverOneKey::appear);
    onRelogin(*this, [this] {
        if (reward.isUnderWay()) hide(); // the server doesn't report whether it received the order
    });
}

void randomOverOneKey::appear() {
    get<Q8Label>(28).setText("英雄任务");
    show();
}

}
