/*
 * Draws the sign-in calendar and runs its award tabs from two server replies. Code 1 only stores
 * the signed days; code 2 updates the award lists and states, then draws the month with those
 * stored days and picks an award. refresh therefore asks for the days first. Late signing, signing
 * in and claiming are sent as orders from tap handlers.
 */
#include "ui/events/hall/SignInPage.h"

#include "game/events/hall/HallAwards.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace events {

namespace {

struct AwardTab {
    int button, count;
};
constexpr AwardTab awardTabs[] = {{40, 2}, {41, 5}, {42, 10}, {43, 18}, {44, 26}};

constexpr Colour COLOR_HAVE{0xFFA94F};
constexpr Colour unsignedDayColours[] = {Colour{0x493C33}, Colour{0x201815}, Colour{0x805F40}}; // by CalendarDay::Type

}

YunCalendarCell::YunCalendarCell(const Q8Component& pattern) : Row(pattern) {
    // Reads day at the tap, because showDay can give the cell another day later.
    signLate.onTap([this] { order("qiandao_buqian", day); });
}

void YunCalendarCell::showDay(CalendarDay shown, int today, bool isSigned) {
    day = shown.day;
    // Days outside the shown month can carry the same number as today, so they must be ruled out
    // first.
    const bool inMonth = shown.type == CalendarDay::TYPE_CUR, isToday = inMonth && day == today;
    number.setText(toText(day), isSigned ? COLOR_HAVE : unsignedDayColours[shown.type]);
    if (isSigned) setBgImage("rewardHall_signIn_cellBg2", "1");
    else if (isToday) setBgImage("rewardHall_signIn_cellBg1", "1");
    else setBgImage("");
    todayIcon.setVisible(isToday);
    // If today is 5, an unsigned 3 can still be signed, but 5 itself cannot be signed late.
    signLate.setVisible(inMonth && !isSigned && day < today);
}

SignInPage::SignInPage(Q8Dialog& hall) : Page(hall) {
    signIn.onTap([this] {
        // The flag is set only when order returns true, so fill announces a sign-in only after one
        // was requested here.
        if (order("QianDao_ZengJia")) awaitsSignIn = true;
    });
    claim.onTap([this] {
        if (selectedCount) order("qiandaolingqu," + toText(*selectedCount));
    });
    for (const AwardTab& tab : awardTabs) get<Q8Button>(tab.button).onTap([this, tab] { selectAward(tab.count); });
    onCode(1, &SignInPage::keepSignedDays);
    onCode(2, &SignInPage::fill);
}

void SignInPage::refresh() {
    hasAsked = true;
    ask(*this, "QianDao_QianDaoData");
    ask(*this, "QianDao_DaKai");
}

void SignInPage::keepSignedDays(const Fields<'+'>& days) {
    signedDays.clear();
    // An empty field 1 stands for no signed days at all, so the list stays empty.
    if (days[1].empty()) return;
    for (std::size_t i = 1; i < days.size(); ++i) signedDays.push_back(days.number(i));
}

void SignInPage::fill(const Fields<'+'>& elements) {
    enum Element { year = 1, month, today, count, signedToday, firstState };
    constexpr int signedInText = 23;
    const HallMessage message{elements};
    const bool isSignedToday = message.number(signedToday) != 0;
    // The flag is cleared only when today counts as signed, so a late reply to an earlier request
    // leaves it set.
    if (isSignedToday && std::exchange(awaitsSignIn, false)) notice(text("system", signedInText));

    if (message.hasAwards()) HallAwards::getme().signIn = message.awardsByHead('=');
    for (const std::string& state : message.statesFrom(firstState)) {
        const Fields<'='> parts{state};
        // For example, 5=1 stores a state for five sign-ins; counts that the reply does not list
        // keep their earlier state.
        awardStates[parts.number(0)] = readings::usualElseNotYet(parts.number(1));
    }
    if (hasAsked) {
        drawMonth(message.number(year), message.number(month), message.number(today));
        chooseAward();
    }
    drawNumber(countDigits, toText(std::max(message.number(count), 0)));
    signIn.show(isSignedToday ? ClaimState::claimed : ClaimState::claimable);
}

void SignInPage::drawMonth(int year, int month, int today) {
    const std::vector<CalendarDay> days = calendarOf(year, month);
    if (days.empty()) return;
    drawNumber(monthDigits, formatText("%.2d", month));
    while (cells.size() < days.size()) cells.add();
    for (std::size_t i = 0; i < days.size(); ++i) {
        const bool isSigned = days[i].type == CalendarDay::TYPE_CUR && std::ranges::count(signedDays, days[i].day) > 0;
        cells[i].showDay(days[i], today, isSigned);
    }
}

// Selects the first claimable award from the selected one on.
void SignInPage::chooseAward() {
    const int from = selectedCount.value_or(awardTabs[0].count);
    const AwardTab* next = std::ranges::find_if(awardTabs, [&](const AwardTab& tab) {
        // With 5 selected and already claimed, a claimable 10 is chosen, while a claimable 2 is
        // passed over and 5 stays if nothing later is claimable.
        return tab.count >= from && awardStates.contains(tab.count) && awardStates.at(tab.count) == ClaimState::claimable;
    });
    selectAward(next != std::end(awardTabs) ? next->count : from);
}

void SignInPage::selectAward(int count) {
    selectedCount = count;
    for (const AwardTab& tab : awardTabs) get<Q8Button>(tab.button).setSelected(tab.count == count);
    claim.show(awardStates.contains(count) ? awardStates.at(count) : ClaimState::notYet);
    award.show(HallAwards::getme().signIn[count]);
}

void SignInPage::drawNumber(Digits& pictures, const std::string& number) {
    pictures.setText(number);
    lastNumber.setText(number);
}

}
