#pragma once

#include "game/script/LeftTimeTicker.h"
#include "ui/instances/valley/FastFinish.h"
#include "ui/instances/valley/GuardShop.h"
#include "ui/instances/valley/ValleyTutorial.h"
#include "ui/widgets/ActingCount.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/InnerPanel.h"

namespace instances {

// The valley's panel. The player doesn't fight there: he chooses a kind of guard, then taps a post on the map to place it.
class DravelGu final : public Q8Dialog, public One<DravelGu> {
public:
    DravelGu();

private:
    void onShow() override {
        keepBarAtBottom(); // not before: showing the dialog centres it
        result.hide();
    }
    void onClose() override;
    void keepBarAtBottom();
    void wireChatButton();

    void chooseKind(int kind);
    void JiHuoShouWei(CreatureId post);
    void startWavesOrFinish();

    void showProgress(const Json&);
    void offerFastFinish(bool offered);
    void endRun();
    void leaveValley();

    InnerPanel leaveQuestion{*this, 103, {105}};
    Q8Panel &result = get<Q8Panel>(108), &marker = get<Q8Panel>(122);
    Q8Button &waves = get<Q8Button>(41), &collect = get<Q8Button>(113), &chat = get<Q8Button>(127);
    const std::string wavesCaption = waves.text();
    FoldButton fold{get<Q8Button>(59), get<Q8Panel>(52), FoldButton::rightWhileOpen};
    QuestAreaHold tracker{*this};
    LeftTimeTicker timeLeft{get<Q8Label>(70), LeftTimeTicker::untilEnded()};
    ActingCount leaving{*this, [this](int left) { collect.setText(formatText("领奖%ds", left)); }, [this] { leaveValley(); }};
    ValleyTutorial tutorial{*this};
    GuardShop shop{*this};
    FastFinish fastFinish{*this};

    int chosenKind = 0; // 1 to 4; 0 before the first choice
    bool mayFinishFast = false;
};

}
