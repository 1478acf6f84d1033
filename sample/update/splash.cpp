/*
 * Draws a single picture, the launcher's logo, and offers it to the painting kit through the
 * constant `paintsSplash`.
 */
#include "kit.h"
#include "landscape.h"

namespace {

// The logo of the game's maker, which the launcher shows first.
void emblem(Canvas& c) {
    c.box(0, 0, c.width, c.height)
        .fill(Paint::around({c.width / 2, c.height / 2}, c.width / 2, {{0, paint::slate}, {1, paint::black}}));
    // Moves the emblem up by 40: at 1366 by 768 its middle is (683, 344), and the name below it
    // goes to y 494.
    const Point middle{c.width / 2, c.height / 2 - 40};
    c.circle(middle.x, middle.y, 92).drawn(5).relief(material::gold, 4, 0.55);
    for (const double side : {-1.0, 1.0}) c.moved(middle.x, middle.y, 0, side, 1, [&] { cloud(c, {62, 34}, 62); });
    cranes(c, {middle.x + 4, middle.y - 26}, 40, paint::cream);
    c.text(serif, 54, {c.width / 2, middle.y + 150}, "ORVANE").relief(material::gold, 3, 0.6);
}

Pictures splashPictures() { return {{"splash", "1.png", 1366, 768, emblem, 1}}; }

const Painter paintsSplash{splashPictures};

}
