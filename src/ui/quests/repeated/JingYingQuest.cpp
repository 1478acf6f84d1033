#include "ui/quests/repeated/JingYingQuest.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/items/TaskItem.h"
#include "game/items/effects.h"
#include "game/script/orders.h"

namespace quests {

struct JingYingQuest::State {
    enum Kind { running, buying, claiming };
    std::string_view plane;
    Kind kind;
    const char* caption;
    std::string_view request; // what the main button sends; if empty, it only hides the dialog
    int guide = 0;
};

const JingYingQuest::State* JingYingQuest::stateNamed(std::string_view plane) {
    static constexpr State states[] = {{"jeishou", State::running, "接受任务", "JY_JieQu_Quest", 39},
                                       {"goumai", State::buying, "购买一次", "JY_BuyQuestNum"},
                                       {"jieshu", State::claiming, "完成任务", "", 44},
                                       {"questUnFinish", State::running, "继续任务", ""}};
    const auto found = std::ranges::find(states, plane, &State::plane);
    return found == std::end(states) ? nullptr : found;
}

JingYingQuest::JingYingQuest() : Q8Dialog("jingyingrenwu") {
    onBack([this] { hide(); });
    Q8Label& talk = get<Q8Label>(8).wrap("topleft");
    talk.setLeading(6);
    talk.setText(::text("JingYingJiangLi", 1));

    const auto sendOnTap = [this](int button, std::string_view name, int option) {
        get<Q8Button>(button).onTap([this, name, option] {
            if (order(name, option)) hide();
        });
    };
    sendOnTap(76, "JY_lingJiang_Quest", 0);
    sendOnTap(77, "JY_lingJiang_Quest", 2);
    sendOnTap(81, "JY_lingJiang_Quest", 3);
    sendOnTap(86, "JinYin_Onekey", 3);
    main.onTap([this] {
        if (!state || state->request.empty() || order(state->request)) hide();
    });
    get<Q8Button>(43).onTap([this] { hide(); });
    onCode(1, &JingYingQuest::fill);
}

void JingYingQuest::setVisible(bool on) {
    constexpr int eliteNpc = 312, guideThatNeedsTheScreen = 40;
    if (on) {
        const guide::guideManager& guide = guide::guideManager::getme();
        if (guide.isGuiding() && guide.CurGuideId == guideThatNeedsTheScreen) return;
        playOpenDialogSound(*this);
        anchor.dropAt(eliteNpc);
    }
    Q8Dialog::setVisible(on);
}

void JingYingQuest::fill(const Json& data) {
    buyNote.hide();
    showRewards(data);
    if (const State* named = stateNamed(data.text("plane", ""))) enter(*named, data);
    oneKey.refresh(main, state && state->kind == State::running, Price::namedIn(data));
    show();
}

void JingYingQuest::showRewards(const Json& data) {
    rewardCells.show(data.has("extra") ? items::readRewards(data["extra"]) : items::Rewards{});

    std::vector<items::TaskItem> listed = items::parseTaskItem(data.text("jl", ""));
    std::erase_if(listed, [](const items::TaskItem& entry) { return !items::getItemBase(entry.id); });
    listed.resize(rewardTexts.size());
    for (std::size_t i = 0; i < rewardTexts.size(); ++i) rewardTexts[i]->setText(listed[i].co);
}

void JingYingQuest::enter(const State& next, const Json& data) {
    if (next.kind == State::running && state && state->kind == State::buying) // he may be about to buy another
        for (const int button : {42, 86}) dropTapsUntilRest(get<Q8Button>(button));
    state = &next;
    const bool buying = next.kind == State::buying;
    main.setText(next.caption);
    mainArea.setVisible(next.kind != State::claiming);
    claimArea.setVisible(next.kind == State::claiming);
    countCaption.setText(buying ? "今日剩余购买次数：" : "今日剩余任务次数：");
    count.setText(data.text(buying ? "canBuyNum" : "shenyu", ""));
    buyNote.setVisible(buying);
    if (next.guide != 0) guide::guideManager::getme().SetStudyByID(next.guide);
}

}
