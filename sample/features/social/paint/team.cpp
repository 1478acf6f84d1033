#include "kit.h"

namespace {

// A bust in the colour of its job; a woman wears her hair long.
void teamHead(Canvas& c, const Ramp& cloth, bool woman) {
    c.box(1, 1, 74, 74, 10).fill(rgb(0x1b2944));
    if (woman) c.path("M 22 30 L 54 30 L 58 58 L 18 58 Z").fill(rgb(0x4a2f20));
    c.path("M 11 71 L 15 57 L 30 49 L 46 49 L 61 57 L 65 71 Z");
    kit::carve(c, cloth, 2.5);
    c.path("M 31 49 L 38 60 L 45 49").stroke(rgb(0xf2c766), 1.6);
    if (!woman) c.circle(38, 12, 6).fill(rgb(0x4a2f20));
    c.circle(38, 30, 16).fill(rgb(0x4a2f20));
    c.circle(38, 36, 12.5).fill(rgb(0xeecba4));
    for (const double x : {33.0, 43.0}) c.circle(x, 35, 1.4).fill(rgb(0x2a1204));
    if (woman) c.circle(50, 20, 4).fill(rgb(0xf08aa0));
    c.box(1, 1, 74, 74, 10).stroke(rgb(0xb8934a), 1.5);
}

Pictures teamPictures() {
    Pictures all{
        kit::caption("ui_team", "teamtitle_1", "组队", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_team", "team_chosen_1", 706, 104, [](Canvas& c) { kit::row(c, true); }},
        {"ui_team", "team_captain_1", 64, 32, [](Canvas& c) { kit::button(c, kit::redFace, kit::up); }},
    };
    int number = 0;
    for (const Ramp& cloth : {material::red, material::blue, material::jade})
        for (const bool woman : {false, true})
            all.push_back(
                {"ui_team", "teamicon_" + std::to_string(++number), 76, 76, [=](Canvas& c) { teamHead(c, cloth, woman); }});
    kit::inStates(all, "ui_team", "team_yes", 96, 44, [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    kit::inStates(all, "ui_team", "team_no", 96, 44, [](Canvas& c, kit::State state) { kit::button(c, kit::blueFace, state); });
    return all;
}

const Painter paintsTeam{teamPictures};

}
