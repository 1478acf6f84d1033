/*
 * Declares the page for online-time rewards and the cell it repeats four times. The page gives
 * each cell a state and, while the cell waits, the seconds left; the cell shows them and calls the
 * page back when they run out. Two timers belong to the page: one rewrites the clock, the other
 * spaces out requests.
 */
#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Rows.h"
#include "game/events/hall/HallMessage.h"
#include "ui/events/hall/hallLooks.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/RewardRow.h"

namespace events {

class YunRewardHallOnLineCell final : public Row {
public:
    explicit YunRewardHallOnLineCell(const Q8Component& pattern);

    void setState(ClaimState); // stops the countdown
    ClaimState state() const { return shown; }
    // Call it after setState, which would stop it and clear its text. ended runs at zero, or
    // immediately when seconds is 0 or less.
    void countDown(int seconds, std::function<void()> ended);

    Q8Panel& closedView = get<Q8Panel>(89);
    Q8Panel& claimedView = get<Q8Panel>(116);

private:
    Q8Panel& stateIcon = get<Q8Panel>(148);
    Q8Animation& glow = get<Q8Animation>(129);
    Q8Label& timeLeft = get<Q8Label>(91);
    Countdown countdown{*this};
    ClaimState shown = ClaimState::notYet;
};

// Rewards for the time spent online, and a weekly reward.
class OnlinePage final : public Page {
public:
    explicit OnlinePage(Q8Dialog&);
    void refresh();

private:
    static constexpr int MAX_ONLINE = 4;

    void addCell(int index);
    void fill(const Fields<'+'>&);
    void fillCells(const std::vector<std::string>& states, int secondsOnline);
    void runClock(int secondsOnline);
    void askAgain();
    void showPreview(const Json&);

    Q8Label& clock = get<Q8Label>(36);
    Q8Label& firstFigure = get<Q8Label>(139);
    Q8Label& secondFigure = get<Q8Label>(140);
    ClaimButton claim{get<Q8Button>(92), HallButton{}.look()};
    ClaimButton weekly{get<Q8Button>(94), HallButton{}.look()};
    Rows<YunRewardHallOnLineCell> cells{get<Q8Panel>(86), get<Q8Panel>(87), {.columns = MAX_ONLINE, .pitch = {186, 0}}};
    Popup preview{get<Q8Panel>(230)};
    // Built on the panel of preview, which therefore has to be declared first.
    RewardRow previewItems{preview.panel, {.at = {10, 10}, .pitch = {100, 100}}};

    int firstClaimable = 0; // the index of a reward, from 1; 0: none
    Timer ticker, pause;
    bool asksAfterPause = false;
};

}
