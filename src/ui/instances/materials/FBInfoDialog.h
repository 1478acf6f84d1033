#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Animation.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/itembox.h"

namespace instances {

// The panel inside a material dungeon or the elite realm. The HUD opens it with the page "running".
class FBInfoDialog final : public Q8Dialog {
public:
    FBInfoDialog();
    bool showsPage(std::string_view name) const override;

private:
    enum View { running, claiming, over };
    enum Kind { doubles = 1, multiplies = 2 }; // material dungeons, where the reward can be doubled, or multiplied by 2 to 5

    void onWish(const Wish&) override;
    void onShow() override;

    void setView(View);
    void showRun(const ScriptMsg&);
    void showRewards(const Json&);
    void writeTime(int seconds);
    void offerClaim();
    void finish() { setView(over); }
    void setHighlighted(bool);
    void claim(int multiple);
    void claimMore();
    void leave();

    Q8Panel &runView = get<Q8Panel>(15), &claimView = get<Q8Panel>(17), &overView = get<Q8Panel>(26);
    Q8Panel& endMark = get<Q8Panel>(25);
    Q8Panel& multiples = get<Q8Panel>(29);
    Q8Panel& rewardPanel = get<Q8Panel>(11);
    Q8Label &kills = get<Q8Label>(8), &timeLeft = get<Q8Label>(14);
    Q8Button& moreButton = get<Q8Button>(22);
    Q8Animation& highlight = get<Q8Animation>(39);
    std::array<itembox, 3> rewards{itembox{rewardPanel}, itembox{rewardPanel}, itembox{rewardPanel}};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leaveRun{get<Q8Button>(16), [this] { leave(); }, LeaveButton::warnsOfLoss()};
    Countdown countdown{*this};
    SingleOrder reward;

    int kind = 0; // a Kind; any other number: not a material dungeon
    std::string dungeon;
    i64 doublePrice = 0;
};

}
