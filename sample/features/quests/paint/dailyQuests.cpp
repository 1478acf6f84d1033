/*
 * Supplies the pictures of the `ui_dailyquests` pack: a plate, two forms of a star, the frames of
 * a glow that runs along a row of stars, and four buttons in their states. `dailyQuestPictures`
 * pairs names and sizes with painters, and `paintsDailyQuests` is given that function.
 */
#include "kit.h"

#include <cmath>

namespace {

constexpr int starCount = 10, sweepFrames = 8;

void starSweep(Canvas& c, int frame) {
    // The glow's centre, counted in stars, goes from 0.33 in frame 1 to 9.67 in frame 8. It fades
    // out 3 stars away: in frame 1, star 0 gets 1 - 0.33 / 3 = 0.89 and star 4 gets nothing.
    const double head = frame * (starCount + 2.0) / (sweepFrames + 1) - 1;
    for (int star = 0; star < starCount; ++star) {
        const double strength = 1 - std::abs(star - head) / 3;
        if (strength > 0) spark(c, {36.0 + 41 * star, 32}, 30 * strength, paint::brightGold);
    }
}

Pictures dailyQuestPictures() {
    const std::string pack = "ui_dailyquests";
    Pictures all{
        {pack, "plate_1", 420, 66, [](Canvas& c) { kit::banner(c, c.width, 0); }},
        {pack, "char_star1_1", 36, 36, [](Canvas& c) { kit::star(c, true); }},
        {pack, "char_star2_1", 36, 36, [](Canvas& c) { kit::star(c, false); }},
    };
    for (int frame = 1; frame <= sweepFrames; ++frame)
        all.push_back({pack, "fullstars_" + std::to_string(frame), 440, 64, [frame](Canvas& c) { starSweep(c, frame); }});

    // These widths fit the positions that the client's code gives the buttons.
    const auto addButton = [&](const std::string& name, int width, const kit::Face& face) {
        kit::inStates(all, pack, name, width, 58, [face](Canvas& c, kit::State state) { kit::button(c, face, state); });
    };
    addButton("onekey", 154, kit::blueFace);
    addButton("wide", 250, kit::amberFace);
    addButton("narrow", 135, kit::blueFace);
    addButton("narrowgold", 135, kit::amberFace);
    return all;
}

const Painter paintsDailyQuests{dailyQuestPictures};

}
