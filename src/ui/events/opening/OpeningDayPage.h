/*
 * Declares the page for the contests of the first seven days, which shows one day at a time.
 * Between answers it remembers the day on screen, a day the player may have chosen and the time of
 * the last claim; fill combines these to decide which day an answer is about. The component
 * references are bound once, at construction, through the frame of the base class.
 */
#pragma once

#include "engine/component/Page.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// Each of a server's first seven days has its own contest with a ranking.
class OpeningDayPage final : public Page {
public:
    static constexpr int DAYS = 7;

    explicit OpeningDayPage(Q8Dialog&);
    void followToday();

private:
    struct Place {
        Place(Q8Dialog&, int row, int name, int score);
        Q8Panel& row;
        Q8LabelButton& name;
        Q8Label& score;
        std::string player; // empty while nobody has taken the place
    };
    struct Goal {
        Goal(Q8Dialog&, int row, int condition, int button, int cells, int claimedMark);
        Q8Panel& row;
        Q8Label& condition;
        ClaimButton claim;
        RewardRow rewards;
    };

    RewardRow prizesIn(int panel) { return RewardRow{get<Q8Panel>(panel), {.pitch = {100, 0}, .limit = 3, .framed = true}}; }
    void chooseDay(int day);
    void fill(const Json&);
    void runClock(int seconds);
    void askForMyPlace(int day);
    void showDays(int today);
    void markDay(int day);
    void showPlaces(const std::vector<Json>&);
    void showGoals(const std::vector<Json>&);
    void openMenu(const Place&);
    void showHints(const Json&);

    // The ids follow the constructor's order: row, name, score.
    std::array<Place, 4> places{{{frame, 113, 116, 117}, {frame, 123, 125, 126}, {frame, 128, 130, 131}, {frame, 133, 135, 136}}};
    std::array<Goal, 4> goals{{{frame, 94, 143, 144, 141, 145},
                               {frame, 146, 149, 150, 147, 151},
                               {frame, 152, 155, 156, 153, 157},
                               {frame, 158, 161, 162, 159, 163}}};
    std::array<RewardRow, 3> prizes{prizesIn(106), prizesIn(109), prizesIn(112)};
    Q8Label& clock = get<Q8Label>(79);
    // Holds the clock label, which therefore has to be declared before it.
    LeftTimeTicker timeLeft{clock, {.finishedText = "已结束", .face = secondtofulltime, .running = {}, .finished = {}}};
    Popup menu{get<Q8Panel>(167)}, help{get<Q8Panel>(176)};

    LastAnswer told;
    // Empty while the page follows today.
    std::optional<int> chosenDay;
    // The minimum stands for no claim since the tab was opened.
    Milliseconds claimedAt = Milliseconds::min();
    // shownDay is 0 until the first answer; rankType is the ranking whose place the player sees.
    int shownDay = 0, rankType = 0;
    // Compared with the tapped place to tell a second tap from a tap on another player.
    std::string menuPlayer;
};

}
