/*
 * Paints the pictures of the launcher: a dialog with two states of its button, and a loading bar
 * made of a ground, a fill and five frames of a spark. launcherPictures lists each picture with
 * its folder, name, size and drawing function, and a Painter receives that list function.
 */
#include "kit.h"

#include <cmath>

namespace {

constexpr const char* folder = "launcher"; // beside the assets, where no update changes it

void question(Canvas& c) {
    kit::dialog(c);
    c.moved(20, 18, 0, 1, 1, [&] { kit::banner(c, c.width - 40, 0); });
    c.text(serif, 26, {c.width / 2, 51}, "提　示").relief(material::gold, 2, 0.7);
}

void barGround(Canvas& c) {
    const Area a{7, 12, c.width - 14, c.height - 24, 8};
    c.box(a).shadow(faded(paint::black, 0.8), 4, 0, 1);
    c.box(a).fill(Paint::down(a.y, a.y + a.h, {{0, rgb(0x04070d)}, {1, rgb(0x16203a)}}));
    rim(c, a, 3);
}

// The client puts x = 90 of this picture at the end of the bar's fill.
void spark(Canvas& c, int frame) {
    // The sine keeps the flicker between 0.6 and 1, so the spark shrinks and grows but never
    // vanishes.
    const double middle = c.height / 2, flicker = 0.8 + 0.2 * std::sin(frame * 2.4);
    c.adding([&] {
        c.oval(58, middle, 42, 11 * flicker)
            .fill(Paint::around({80, middle}, 60, {{0, faded(paint::amber, 0.5)}, {1, faded(paint::flame, 0)}}));
        c.circle(90, middle, 26 * flicker)
            .fill(Paint::around({90, middle}, 26 * flicker,
                                {{0, paint::white}, {0.25, faded(paint::brightGold, 0.7)}, {1, faded(paint::flame, 0)}}));
        for (int ray = 0; ray < 5; ++ray) {
            // The five rays stand 72 degrees apart and turn 31 degrees with each frame; 0.01745
            // converts degrees to radians. Their distance cycles through 10, 15 and 20, and adding
            // the frame passes these lengths on from ray to ray.
            const double turn = (ray * 72 + frame * 31) * 0.01745, far = 10 + 5 * ((ray + frame) % 3);
            c.circle(88 + far * std::cos(turn), middle + far * std::sin(turn), 1.6).fill(faded(paint::brightGold, 0.9));
        }
    });
}

Pictures launcherPictures() {
    Pictures all{
        {folder, "alertbg.png", 480, 300, question},
        {folder, "alert_btn_1.png", 160, 58, [](Canvas& c) { kit::button(c, kit::amberFace, kit::up); }},
        {folder, "alert_btn_21.png", 160, 58, [](Canvas& c) { kit::button(c, kit::amberFace, kit::down); }},
        {folder, "char_loding_bbg_1.png", 645, 62, barGround},
        {folder, "char_loding_b_1.png", 617, 22, [](Canvas& c) { kit::barFill(c, material::gold); }},
    };
    // The names count from 1 but the frames from 0. The frame is captured by value because the
    // drawing outlives the loop.
    for (int frame = 0; frame < 5; ++frame)
        all.push_back(
            {folder, "char_loding_" + std::to_string(frame + 1) + "_1.png", 120, 60, [frame](Canvas& c) { spark(c, frame); }});
    return all;
}

const Painter paintsLauncher{launcherPictures};
}
