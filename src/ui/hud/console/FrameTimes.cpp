/*
 * Lets the console change the picture times of the human attack and spell motions. The inputs hold
 * durations, while MotionTiming keeps the end of each picture, and fill converts from one to the
 * other. Apply passes on the six durations of one motion, and reset restores the times and fills
 * the inputs again.
 */
#include "ui/hud/console/FrameTimes.h"

#include "engine/component/Q8Edit.h"
#include "game/script/notice.h"

namespace hud {

namespace {

struct EditedMotion {
    MotionTiming stMotionInfo::*timing;
    int firstInput; // the first of six inputs with consecutive ids
    int applyButton, resetButton;
};
constexpr EditedMotion editedMotions[] = {{&stMotionInfo::fight, 107, 120, 119}, {&stMotionInfo::spell1, 122, 128, 129}};

void tellOfNewTimes() { notice("修改成功"); }

}

FrameTimes::FrameTimes(Q8Dialog& frame) : Page(frame) {
    for (const EditedMotion& motion : editedMotions) {
        get<Q8Button>(motion.applyButton).onTap([this, &motion] { apply(motion.timing, motion.firstInput); });
        get<Q8Button>(motion.resetButton).onTap([this] { reset(); });
    }
    fill();
}

void FrameTimes::apply(MotionTiming stMotionInfo::*motion, int firstInput) {
    std::array<int, 6> times;
    // Reads six consecutive ids, for the attack 107 to 112. The inputs are not refilled afterwards
    // and keep what was typed.
    for (int input = firstInput; int& time : times) time = leadingInt(get<Q8Edit>(input++).text());
    stMotionInfo::setHumanTimes(motion, times);
    tellOfNewTimes();
}

void FrameTimes::reset() {
    stMotionInfo::resetHumanTimes();
    // The reset names no motion, so the inputs of both are refilled, whichever button was tapped.
    fill();
    tellOfNewTimes();
}

void FrameTimes::fill() {
    const stMotionInfo& human = stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX);
    for (const EditedMotion& motion : editedMotions) {
        int input = motion.firstInput, start = 0;
        // The exchange yields the previous end and stores the new one: the ends 80, 200 and 300
        // become the durations 80, 120 and 100.
        for (const int end : (human.*motion.timing).boundaries)
            get<Q8Edit>(input++).setText(toText(end - std::exchange(start, end)));
    }
}

}
