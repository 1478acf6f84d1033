/*
 * Makes the pictures of the team window, from the caption to the buttons for yes and no, and
 * passes `teamPictures` to a static `Painter`.
 */
#include "kit.h"

namespace {

// The middle figure must come last: at size 1.5 its shoulders reach from x = 46 to 130 and cover
// the inner edges of the others, which end at 64 and begin at 112.
void threeCompanions(Canvas& c) {
    const auto bust = [&](double x, double y, double size, Color colour) {
        c.moved(x, y, 0, size, size, [&] {
            c.circle(0, -16, 15);
            c.path("M -28 36 C -28 14 -16 3 0 3 C 16 3 28 14 28 36 Z").fill(colour);
        });
    };
    bust(36, 78, 1, rgb(0x33445f));
    bust(140, 78, 1, rgb(0x33445f));
    bust(88, 60, 1.5, rgb(0x53698f));
}

// sample/figures/heroes.cpp paints the members' portraits.
Pictures teamPictures() {
    Pictures all{
        kit::caption("ui_team", "teamtitle_1", "组队", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_team", "team_chosen_1", 706, 104, [](Canvas& c) { kit::row(c, true); }},
        {"ui_team", "team_none_1", 176, 120, threeCompanions},
        {"ui_team", "team_captain_1", 64, 32, [](Canvas& c) { kit::button(c, kit::redFace, kit::up); }},
    };
    kit::inStates(all, "ui_team", "team_yes", 96, 44, [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    kit::inStates(all, "ui_team", "team_no", 96, 44, [](Canvas& c, kit::State state) { kit::button(c, kit::blueFace, state); });
    return all;
}

const Painter paintsTeam{teamPictures};

}
