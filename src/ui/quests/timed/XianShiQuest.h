/*
 * Lays goals out in two columns on a board, each as a row with its own reward box and button. The
 * dialog also owns the countdown for the label that shows the time left.
 */
#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "ui/widgets/itembox.h"

namespace quests {

// The board of limited-time quests, with up to eight goals.
class XianShiQuest final : public Q8Dialog {
public:
    XianShiQuest();

private:
    struct questInfo : Row {
        using Row::Row;
        void faceColumn(bool isLeft);
        void fill(const Json& goal);
        void clear();

        Q8Panel &rewardPanel = get<Q8Panel>(6), &claimedMark = get<Q8Panel>(40);
        Q8Button& button = get<Q8Button>(7);
        Q8Label& name = get<Q8Label>(8);
        // Must stay below `rewardPanel`: members are initialised in the order of their
        // declaration, and this one takes that reference.
        itembox reward{rewardPanel};
        bool isComplete = false;
        std::string travel; // a script command
    };

    void onShow() override;
    void fill(const Json&);
    void press(const questInfo&, int position);
    void showProgress(int completeGoals);
    void count(int seconds);
    void writeTime(int seconds);

    Q8Panel &board = get<Q8Panel>(4), &pattern = get<Q8Panel>(5);
    // The step across is the board's width less one pattern, so the second column ends at the
    // board's right edge if the first begins at its left.
    Rows<questInfo> goals{board, pattern, {.columns = 2, .pitch = {board.width() - pattern.width(), 114}}};
    Q8Label &timeLeft = get<Q8Label>(51), &explanation = get<Q8Label>(57);
    Countdown countdown{*this};
};

}
