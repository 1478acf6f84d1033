/*
 * Turns a touch on the dialog into a row number and shows that row's explanation near the finger.
 * `see` reacts only when a touch begins: `rowUnder` finds the row, and `show` fills, sizes and
 * places the box.
 */
#include "ui/widgets/AttributeTip.h"

AttributeTip::AttributeTip(Q8Dialog& dialog, Rules given) : dialog(dialog), rules(std::move(given)) {
    area.clipRect = Rect{0, 0, area.width(), area.height()};
    area.addChild(box); // in front of the area's other controls
    box.hide();
    box.touchable = false; // else it would take the touches on the names that it covers
    for (const List& list : rules.lists) dialog.get<Q8Panel>(list.panel).touchGroup = true;
    scope.listen(dialog.touched, [this](const Touch& touch) { see(touch); });
}

void AttributeTip::see(const Touch& touch) {
    if (touch.phase != Touch::began) return;
    if (const int row = rowUnder(touch)) show(row, touch.in(area));
    else box.hide();
}

// The number runs on across the lists. With rows {0, 24} and {46, 72} in the first list and {0,
// 26} in the second, y = 50 in the first gives 2 and y = 10 in the second gives 3.
int AttributeTip::rowUnder(const Touch& touch) const {
    constexpr float nameWidth = 100;
    int row = 0;
    for (const List& list : rules.lists) {
        const Q8Panel& panel = dialog.get<Q8Panel>(list.panel);
        const Point at = touch.in(panel);
        const bool isOnNames = touch.isTouchingQ8component(panel) && at.x >= 0 && at.x <= nameWidth;
        for (const Band band : list.rows) {
            ++row;
            if (isOnNames && at.y >= band.top && at.y <= band.bottom) return row;
        }
    }
    return 0;
}

void AttributeTip::show(int row, Point at) {
    words.setText(rules.explain(row));
    box.setHeight(words.height() + 2 * words.y());
    const float lowest = area.height() - box.height(); // below that, the area would clip the tip
    // In an area 400 high, a box of 100 may start at 300 at most, so a touch at 290 with
    // `belowFinger` 70 gives 300, not 360.
    box.setPosition(at.x, std::min(at.y + rules.belowFinger, lowest));
    box.show();
}
