/*
 * Declares the page that shows seven login rewards as a row of cells, with one claim button, one
 * row of reward items and two panels shared by the days. The page turns a server message into cell
 * states and keeps one selected day.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Rows.h"
#include "ui/events/hall/hallLooks.h"
#include "ui/widgets/RewardRow.h"

namespace events {

class YunRewardHallLoginCell final : public Row {
public:
    using Row::Row;

    void setDay(int day);
    void setState(ClaimState);
    ClaimState state() const { return shown; }
    void setSelected(bool);

    Q8Button& button = get<Q8Button>(28);

private:
    void centreOnButton(Q8Panel&);

    Q8Label& title = get<Q8Label>(30);
    Q8Panel icon, stamp;
    ClaimState shown = ClaimState::notYet;
};

// Rewards for the first seven days on which the player logs in.
class LoginDaysPage final : public Page {
public:
    static constexpr int MAX_LOGIN = 7;

    explicit LoginDaysPage(Q8Dialog&);
    void refresh();

private:
    void fill(const Fields<'+'>&);
    int dayToSelect(int daysLoggedIn) const;
    void select(int day);
    // Days count from 1 and cells from 0, so day 7 is cells[6]. A day of 0 would wrap to a huge
    // index.
    YunRewardHallLoginCell& cellOf(int day) const { return cells[std::size_t(day - 1)]; }

    Rows<YunRewardHallLoginCell> cells{get<Q8Panel>(16), get<Q8Panel>(25), {.columns = MAX_LOGIN, .pitch = {111, 0}}};
    ClaimButton claim{get<Q8Button>(24), HallButton{.unusableSkin = "rewardHall_btn1"}.look()};
    RewardRow rewards{get<Q8Panel>(17), {.at = {330, 230}, .pitch = {100, 100}}};
    Q8Panel& picture = get<Q8Panel>(226);
    Q8Panel& heading = get<Q8Panel>(228);

    std::optional<int> selected;
};

}
