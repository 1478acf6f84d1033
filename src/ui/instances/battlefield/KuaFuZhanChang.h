#pragma once

#include "game/instances/BattlefieldQueue.h"
#include "ui/instances/battlefield/WinPointsRanking.h"

#include <optional>

namespace instances {

// The lobby of the cross-server battlefield, with its queue and ranking.
class KuaFuZhanChang final : public Q8Dialog, public One<KuaFuZhanChang> {
public:
    KuaFuZhanChang();

    bool back() override;

private:
    void onShow() override { WinPointsRanking::askForFiftieth(*this); }
    void endQueue(const Fields<','>& code);
    void showQueue();
    void showMyPoints(const Fields<','>& code);
    void toggleRanking();

    Q8Panel& rankingPanel = get<Q8Panel>(8);
    Q8Label& secondsLeft = get<Q8Label>(39);
    RewardRow forTakingPart{get<Q8Panel>(5)};
    WinPointsRanking ranking{*this};
    BattlefieldQueue& queue = BattlefieldQueue::getme();
    std::optional<Scope> question; // whether to leave the queue
};

// Shown when the queue has found a match.
class KuaFuZhanChangJinggao final : public Q8Dialog {
public:
    KuaFuZhanChangJinggao();
};

}
