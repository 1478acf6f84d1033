/*
 * Turns the server's replies about online time into four reward cells, two claim buttons, a
 * running clock and an item preview. A code 3 reply reaches fill, which first stores the needed
 * seconds in the shared HallAwards, then sets the cells, and only then the claim button, because
 * that reads the result of the cells. A cell whose countdown ends asks for the data again, and the
 * next reply decides its new state.
 */
#include "ui/events/hall/OnlinePage.h"

#include "engine/display/Q8Filter.h"
#include "game/events/hall/HallAwards.h"
#include "game/events/rewards.h"
#include "game/script/orders.h"

namespace events {

namespace {

// The request that claims a reward. Index 0 only asks for the page's data.
std::string onlineReward(int index) { return "zaixiangjiangli_minbandakai," + toText(index); }

// Units that are zero are left out: 7205 seconds give 2 hours and 5 seconds without minutes, and a
// time under one second gives an empty text.
std::string onlineDuration(Milliseconds time) {
    constexpr int secondsText = 25, minutesText = 26, hoursText = 27;
    const std::chrono::hh_mm_ss parts{time};
    const auto part = [](i64 number, int unit) { return number == 0 ? std::string{} : toText(number) + text("system", unit); };
    return part(parts.hours().count(), hoursText) + part(parts.minutes().count(), minutesText) +
           part(parts.seconds().count(), secondsText);
}

// Hours are not cut at 24, so 90000 seconds read 25:00:00.
std::string onlineCountdown(int seconds) {
    const std::chrono::hh_mm_ss parts{std::chrono::seconds{seconds}};
    return formatText("%.2d:%.2d:%.2d", parts.hours().count(), parts.minutes().count(), parts.seconds().count());
}

}

YunRewardHallOnLineCell::YunRewardHallOnLineCell(const Q8Component& pattern) : Row(pattern) {
    addChildAt(glow, 0);
    glow.touchable = false;
    timeLeft.setNativeFilter(Q8Filter::nameNativeFilter);
    setState(ClaimState::notYet);
}

void YunRewardHallOnLineCell::setState(ClaimState state) {
    shown = state;
    // An earlier countdown has to end here, or it would go on writing into timeLeft and call its
    // old handler.
    countdown.stop();
    const bool claimed = state == ClaimState::claimed, waits = state == ClaimState::notYet;
    setBgImage(claimed ? "rewardHall_onLine_awardGrayBg" : "rewardHall_onLine_awardBg", "1");
    claimedView.setVisible(claimed);
    closedView.setVisible(!claimed);
    stateIcon.setVisible(!waits);
    stateIcon.setBgImage(claimed ? "rewardHall_onLine_got" : "rewardHall_onLine_canGet", "1");
    timeLeft.setVisible(waits);
    timeLeft.setText("");
    if (state == ClaimState::claimable) glow.start();
    else glow.stop();
}

void YunRewardHallOnLineCell::countDown(int seconds, std::function<void()> ended) {
    // With no time left, ended runs at once, inside this call, and no countdown starts.
    if (seconds <= 0) return ended();
    timeLeft.setText(onlineCountdown(seconds));
    countdown.start(seconds, [this, ended = std::move(ended)](int left) {
        timeLeft.setText(onlineCountdown(left));
        if (left == 0) ended();
    });
}

OnlinePage::OnlinePage(Q8Dialog& hall) : Page(hall) {
    constexpr int heading = 35, rules = 97, rulesText = 2;
    for (Q8Label* label : {&get<Q8Label>(heading), &clock}) label->setNativeFilter(Q8Filter::nameNativeFilter);
    get<Q8Label>(rules).wrap("topleft").setText(text("rewardHall", rulesText));
    for (Q8Label* figure : {&firstFigure, &secondFigure}) figure->growRight();
    for (const int unused : {141, 142})
        if (Q8Component* label = find(unused)) label->hide();

    for (int index = 1; index <= MAX_ONLINE; ++index) addCell(index);
    claim.onTap([this] { order(onlineReward(firstClaimable)); });
    // The weekly reward's number is one past the list's end, so four timed rewards make it 5. The
    // size is read at the tap, since a reply may have changed the list.
    weekly.onTap([] { order(onlineReward(int(HallAwards::getme().onlineSeconds.size()) + 1)); });
    onCode(3, &OnlinePage::fill);
    onCode(14, &OnlinePage::showPreview);
}

void OnlinePage::addCell(int index) {
    YunRewardHallOnLineCell& cell = cells.add();
    cell.onTap([&cell, index] {
        if (cell.state() == ClaimState::claimable) order(onlineReward(index));
    });
    for (Q8Panel* view : {&cell.closedView, &cell.claimedView})
        view->onTap([this, &cell, index] {
            // A claimable cell shows no preview; its own tap handler above sends the claim
            // instead.
            if (cell.state() == ClaimState::claimable) return;
            preview.panel.setPosition(cell.x(), preview.panel.y());
            ask(preview.panel, "getzaixianjiangliitem," + toText(index));
        });
}

void OnlinePage::refresh() { ask(*this, onlineReward(0)); }

void OnlinePage::fill(const Fields<'+'>& elements) {
    enum Element { week = 1, second, online, firstState };
    constexpr int firstFigureText = 3, secondFigureText = 4;
    const HallMessage message{elements};
    std::vector<int>& needed = HallAwards::getme().onlineSeconds;
    // A reply without awards leaves the list from an earlier one in place.
    if (message.hasAwards()) {
        needed.clear();
        for (const HallMessage::AwardList& list : message.awards('-')) needed.push_back(std::max(list.head, 0));
    }
    const int secondsOnline = std::max(message.number(online), 0);
    fillCells(message.statesFrom(firstState), secondsOnline);
    const bool allClaimed = std::ranges::all_of(cells, [](const auto& cell) { return cell.state() == ClaimState::claimed; });
    claim.show(firstClaimable != 0 ? ClaimState::claimable : allClaimed ? ClaimState::claimed : ClaimState::notYet);
    runClock(secondsOnline);

    const Fields<'-'> ofWeek{message[week]};
    firstFigure.setText(formatText(text("rewardHall", firstFigureText), ofWeek[0]));
    secondFigure.setText(formatText(text("rewardHall", secondFigureText), message[second]));
    // The request for the weekly reward uses the size of `needed`, so that list must be known first.
    weekly.show(needed.empty() ? ClaimState::notYet : readings::claimableAtZero(ofWeek.number(1)));
}

void OnlinePage::fillCells(const std::vector<std::string>& states, int secondsOnline) {
    const std::vector<int>& needed = HallAwards::getme().onlineSeconds;
    // Both are reset before the loop, since this reply answers any waiting question, while a
    // countdown with no time left can call askAgain inside the loop and set the flag anew.
    firstClaimable = 0;
    asksAfterPause = false;
    for (std::size_t i = 0; i < std::min(states.size(), cells.size()); ++i) {
        const ClaimState state = readings::claimableAtZero(leadingInt(states[i]));
        cells[i].setState(state);
        if (state == ClaimState::claimable && firstClaimable == 0) firstClaimable = int(i) + 1;
        if (state == ClaimState::notYet && i < needed.size())
            cells[i].countDown(needed[i] - secondsOnline, [this] { askAgain(); });
    }
}

void OnlinePage::runClock(int secondsOnline) {
    constexpr int onlineText = 24;
    // The start moment is worked out once and each tick subtracts it from the current time, so
    // late ticks add up to no error.
    const auto write = [this, began = Clock::getme().now() - std::chrono::seconds{secondsOnline}] {
        clock.setText(text("system", onlineText) + onlineDuration(Clock::getme().now() - began));
    };
    write();
    ticker.stop();
    ticker = every(1s, write);
}

// Asks at most once a second, because each reply may lead to the next question.
void OnlinePage::askAgain() {
    // While the pause runs, a question is only noted; however many come, one is sent when it ends.
    asksAfterPause = pause.running();
    if (asksAfterPause) return;
    ask(*this, onlineReward(0));
    pause = after(1s, [this] {
        // The pause must count as stopped before askAgain checks it, or the question would only be
        // noted again.
        pause.stop();
        if (asksAfterPause) askAgain();
    });
}

void OnlinePage::showPreview(const Json& list) {
    constexpr float pitch = 100, margin = 10;
    previewItems.show(readRewards(list.sequence(), {.binding = "bing"}));
    // Two items give 2 * 100 + 10 = 210.
    preview.panel.setWidth(pitch * float(previewItems.size()) + margin);
    preview.show();
}

}
