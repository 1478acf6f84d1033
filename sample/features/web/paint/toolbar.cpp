/*
 * Draws the back, forward, refresh and close buttons as pictures of 64 by 64 and hands their list
 * to a Painter.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

// The buttons below a web page.
namespace {
namespace toolbar {

// Traces one closed outline: 28 points along the outer arc from -300 to -30 degrees, three corners
// for the arrowhead, then the inner arc backwards. Without the reversal the outline would cross
// itself.
void reload(Canvas& c) {
    const auto on = [](double radius, double degrees) {
        const double angle = degrees * std::numbers::pi / 180;
        return Point{radius * std::cos(angle), radius * std::sin(angle)};
    };
    constexpr double from = -300, to = -30;
    std::vector<Point> outline;
    for (double angle = from; angle <= to; angle += 10) outline.push_back(on(8.8, angle));
    for (const Point corner : {on(12, to), on(7, to + 52), on(2.4, to)}) outline.push_back(corner);
    for (double angle = to; angle >= from; angle -= 10) outline.push_back(on(5.4, angle));
    c.polygon(outline);
}

Pictures pictures() {
    struct Button {
        const char* name;
        kit::Sign sign;
        double turn;
        const kit::Face& look;
    };
    Pictures all;
    // The drawing function copies `button`, because this list is gone when the picture is painted.
    for (const Button& button :
         {Button{"web_btnBack_1", kit::arrow, 180, kit::blueFace}, Button{"web_btnForward_1", kit::arrow, 0, kit::blueFace},
          Button{"web_btnRefresh_1", reload, 0, kit::blueFace}, Button{"web_btnClose_1", kit::cross, 0, kit::redFace}})
        all.push_back({"ui_control", button.name, 64, 64,
                       [button](Canvas& c) { kit::iconButton(c, button.sign, button.turn, true, button.look, kit::up); }});
    return all;
}

}
const Painter paintsToolbar{toolbar::pictures};
}
