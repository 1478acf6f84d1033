#pragma once

#include "engine/display/Image.h"
#include "ui/widgets/ActingCount.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The panel on the cross-server battlefield. It is dimmed and takes no taps while the player waits to revive.
class KuaFuZhanChangXinxi final : public Q8Dialog {
public:
    KuaFuZhanChangXinxi();

private:
    void fill(const Json&);
    void setmbshow(bool dimmed) { cover.setVisible(dimmed); }

    Q8Panel cover;
    Box shade;
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    LeaveButton leave;
    Countdown clock{*this};
};

// Counts down to the dead player's revival.
class KuaFuZhanChangFuhuo final : public Q8Dialog {
public:
    KuaFuZhanChangFuhuo();

private:
    void onShow() override;
    void onHide() override;
    void onClose() override { onHide(); }
    void beginWait(const Fields<'+'>& code);

    ActingCount wait{*this, [this](int left) { get<Q8Label>(3).formatText(left); }, [this] { Close(); }};
};

// The outcome of a battle. The rewards are claimed by a tap, or automatically after half a minute.
class KuaFuZhanChangJieshu final : public Q8Dialog {
public:
    KuaFuZhanChangJieshu();

private:
    void fill(const Json&);
    void showFullRewardsLeft(int had);
    void claim();
    void onClose() override;

    itembox experience{get<Q8Panel>(2)}, battlePoints{get<Q8Panel>(4)};
    RewardRow rewards{get<Q8Panel>(6)};
    ActingCount claimsItself{*this, [this](int left) { get<Q8Label>(9).formatText(left); }, [this] { claim(); }};
};

}
