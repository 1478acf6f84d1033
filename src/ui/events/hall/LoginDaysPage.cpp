/*
 * Shows the login rewards as a row of days with a detail view for the selected one. `refresh` asks
 * for the data, `fill` stores the awards and sets the days' states, and `select` then draws the
 * chosen day from both. Rewards live in the shared HallAwards, so they outlast a message that
 * brings states alone.
 */
#include "ui/events/hall/LoginDaysPage.h"

#include "game/events/hall/HallAwards.h"
#include "game/events/hall/HallMessage.h"
#include "game/script/orders.h"

namespace events {

namespace {

// The request that claims a day's reward. Day 0 only asks for the page's data.
std::string loginReward(int day) { return "leijidenglu_minbandakai," + toText(day); }

}

void YunRewardHallLoginCell::setDay(int day) {
    constexpr int titlesText = 28, namePicture = 88;
    constexpr Point stampSize{93, 66};
    // Days count from 1 and the fields from 0, so day 1 takes field 0.
    title.setText(Fields<'#'>{text("system", titlesText)}[std::size_t(day - 1)]);
    get<Q8Panel>(namePicture).setBgImage("rewardHall_login_name" + toText(day), "1");
    for (Q8Panel* panel : {&icon, &stamp}) addChild(*panel);
    icon.setBgImage("rewardHall_login_icon" + toText(day), "1", /*takeItsSize=*/true);
    stamp.setBgImage("rewardHall_login_got", "1");
    stamp.setSize(stampSize.x, stampSize.y);
    // Centring uses the panels' sizes, so it has to follow the steps that set them. A stamp 93
    // wide on a button 133 wide starts 20 to the right of the button's edge.
    for (Q8Panel* panel : {&icon, &stamp}) centreOnButton(*panel);
    setState(ClaimState::notYet);
    setSelected(false);
}

void YunRewardHallLoginCell::centreOnButton(Q8Panel& panel) {
    panel.touchable = false;
    panel.setPosition(button.position() + Point{button.width() - panel.width(), button.height() - panel.height()} * 0.5f);
}

void YunRewardHallLoginCell::setState(ClaimState state) {
    shown = state;
    stamp.setVisible(state == ClaimState::claimed);
}

void YunRewardHallLoginCell::setSelected(bool selected) {
    constexpr Colour lit{0xE4CE95}, dim{0x81672C};
    button.setSelected(selected);
    title.setTextColor(selected ? lit : dim);
}

LoginDaysPage::LoginDaysPage(Q8Dialog& hall) : Page(hall) {
    for (int day = 1; day <= MAX_LOGIN; ++day) {
        YunRewardHallLoginCell& cell = cells.add();
        cell.setDay(day);
        cell.button.onTap([this, day] { select(day); });
    }
    claim.onTap([this] {
        // Until a day has been selected there is nothing to claim, and the tap does nothing.
        if (selected) order(loginReward(*selected));
    });
    onCode(4, &LoginDaysPage::fill);
}

void LoginDaysPage::refresh() { ask(*this, loginReward(0)); }

void LoginDaysPage::fill(const Fields<'+'>& elements) {
    enum Element { daysLoggedIn = 1, firstState };
    const HallMessage message{elements};
    if (message.hasAwards()) HallAwards::getme().login = message.awardsByHead('-');
    const std::vector<std::string> states = message.statesFrom(firstState);
    // Stops at the shorter of the two lists, so surplus states are ignored and cells without a
    // state keep theirs.
    for (std::size_t i = 0; i < std::min(states.size(), cells.size()); ++i)
        cells[i].setState(readings::claimableAtZero(leadingInt(states[i])));
    // Has to come last, because the choice reads the new states and `select` reads the new awards.
    select(dayToSelect(message.number(daysLoggedIn)));
}

// Searches from the selected day onwards, not from the start. With day 4 selected and only day 2
// claimable, it stays at 4; with none selected it finds 2. If nothing is selected or claimable, 0
// days logged in gives day 1.
int LoginDaysPage::dayToSelect(int daysLoggedIn) const {
    for (int day = selected.value_or(1); day <= MAX_LOGIN; ++day)
        if (cellOf(day).state() == ClaimState::claimable) return day;
    return selected.value_or(std::clamp(daysLoggedIn, 1, MAX_LOGIN));
}

void LoginDaysPage::select(int day) {
    selected = day;
    for (YunRewardHallLoginCell& cell : cells) cell.setSelected(&cell == &cellOf(day));
    claim.show(cellOf(day).state());
    picture.setBgImage("darewardHall_login_icon" + toText(day), "1");
    heading.setBgImage("dengluzi" + toText(day), "1");
    rewards.show(HallAwards::getme().login[day]);
}

}
