/*
 * Declares the sign-in page and its calendar cell. The page keeps the signed days and the award
 * states between messages, so that one message can be drawn with what another brought. Cells are
 * reused: drawing a month gives each one its day, whether it is signed and which day is today.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Rows.h"
#include "game/events/hall/HallMessage.h"
#include "game/events/hall/calendar.h"
#include "ui/events/hall/hallLooks.h"
#include "ui/widgets/RewardRow.h"

namespace events {

class YunCalendarCell final : public Row {
public:
    explicit YunCalendarCell(const Q8Component& pattern);
    void showDay(CalendarDay, int today, bool isSigned);

private:
    Q8Label& number = get<Q8Label>(51);
    Q8Panel& todayIcon = get<Q8Panel>(52);
    Q8Panel& signLate = get<Q8Panel>(144);
    // The day last drawn, which the late-signing request sends.
    int day = 0;
};

// The month's sign-in calendar, and the awards for certain numbers of sign-ins.
class SignInPage final : public Page {
public:
    explicit SignInPage(Q8Dialog&);
    void refresh();

private:
    void keepSignedDays(const Fields<'+'>&);
    void fill(const Fields<'+'>&);
    void drawMonth(int year, int month, int today);
    void chooseAward();
    void selectAward(int count);
    void drawNumber(Digits&, const std::string&);

    static constexpr DigitStyle digits{.pattern = "rewardHall_signIn_num%s", .pitch = 27};
    Digits monthDigits{get<Q8Panel>(63), digits}, countDigits{get<Q8Panel>(62), digits};
    Q8Label& lastNumber = get<Q8Label>(147);
    Rows<YunCalendarCell> cells{get<Q8Panel>(57), get<Q8Panel>(49), {.columns = MAX_COL, .pitch = {118, 53}}};
    ClaimButton signIn{get<Q8Button>(47), HallButton{.claimCaption = 13, .claimedCaption = 14}.look()};
    ClaimButton claim{get<Q8Button>(48), HallButton{}.look()};
    RewardRow award{get<Q8Panel>(38), {.at = {40, 40}, .pitch = {100, 100}}};

    std::vector<int> signedDays;
    std::map<int, ClaimState> awardStates; // by the count of sign-ins
    // Empty until an award is chosen, by a tap or by a reply after refresh.
    std::optional<int> selectedCount;
    // hasAsked holds back the month and the award choice until refresh has run; awaitsSignIn lasts
    // from a sent sign-in to the reply that confirms it.
    bool hasAsked = false, awaitsSignIn = false;
};

}
