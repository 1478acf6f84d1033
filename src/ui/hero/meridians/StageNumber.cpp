/*
 * Writes a stage number as a vertical row of pictures. signsOf turns the number into picture names
 * with their offsets, and show puts these on four panels that the constructor has added to the
 * holder. No form needs more than four signs, which is what the panels allow.
 */
#include "ui/hero/meridians/StageNumber.h"

#include "engine/runtime/text.h"

namespace hero {

std::vector<StageNumber::Sign> StageNumber::signsOf(int stage) {
    const auto numeral = [](int n) { return "zhNum" + toText(n); };
    const std::string ten = numeral(10), closing = "zhNum";
    if (stage <= 10) return {{numeral(stage), 0}, {closing, 90}};
    if (stage < 20) return {{ten, 0}, {numeral(stage % 10), 44}, {closing, 88}};
    // Has to precede the cases below, which would build picture names from tens above nine.
    if (stage > 100) return {{closing, 0}};
    if (stage == 100) return {{numeral(1), 0}, {"zhhundred", 44}, {closing, 88}};
    if (stage % 10 == 0) return {{numeral(stage / 10), 0}, {ten, 44}, {closing, 88}};
    // Stage 37 gives 3 at 0, ten at 30, 7 at 60 and the closing sign at 90.
    return {{numeral(stage / 10), 0}, {ten, 30}, {numeral(stage % 10), 60}, {closing, 90}};
}

StageNumber::StageNumber(Q8Component& holder) {
    for (Q8Panel& panel : panels) holder.addChild(panel);
}

void StageNumber::show(int stage) {
    constexpr Point first{10, 8};
    const std::vector<Sign> signs = signsOf(stage);
    for (std::size_t i = 0; i < panels.size(); ++i) {
        // Panels left over from a longer number are hidden, since the holder keeps all four.
        panels[i].setVisible(i < signs.size());
        if (i >= signs.size()) continue;
        panels[i].setBgImage(signs[i].picture, "1", true);
        panels[i].setPosition(first.x, first.y + signs[i].y);
    }
}

}
