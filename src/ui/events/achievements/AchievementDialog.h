#pragma once

#include "ui/events/achievements/AchievementList.h"
#include "ui/events/achievements/FamePanel.h"
#include "ui/events/achievements/MedalPage.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/TabColumn.h"

namespace events {

// Achievements, the medal and fame. A wish for the page "fame" opens it even if its tab is locked.
class AchievementDialog final : public Q8Dialog {
public:
    AchievementDialog();
    bool showsPage(std::string_view name) const override;

private:
    void onWish(const Wish&) override;
    void onShow() override;
    std::optional<int> showHints(); // returns the first category that has a hint
    void openAtMedal();
    void openAtFame();

    Q8Tab& tabs = get<Q8Tab>(5);
    Q8TabButton& listTab = get<Q8TabButton>(8);
    Q8TabButton& medalTab = get<Q8TabButton>(9);
    Q8TabButton& fameTab = get<Q8TabButton>(202);
    TabColumn column{
        *this,
        tabs,
        {.gates = hud::GateBase::achievements, .tabs = {{listTab.ID}, {medalTab.ID}, {fameTab.ID}}, .noticeAtButton = true}};
    Popup help{get<Q8Panel>(299)}, fameTips{get<Q8Panel>(286)};

    AchievementList list{*this};
    MedalPage medal{*this};
    FamePanel fame{*this};
};

}
