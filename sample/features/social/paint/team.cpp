#include "kit.h"

namespace {

// The heads are painted with the other portraits, in sample/figures/heroes.cpp.
Pictures teamPictures() {
    Pictures all{
        kit::caption("ui_team", "teamtitle_1", "组队", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_team", "team_chosen_1", 706, 104, [](Canvas& c) { kit::row(c, true); }},
        {"ui_team", "team_captain_1", 64, 32, [](Canvas& c) { kit::button(c, kit::redFace, kit::up); }},
    };
    kit::inStates(all, "ui_team", "team_yes", 96, 44, [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    kit::inStates(all, "ui_team", "team_no", 96, 44, [](Canvas& c, kit::State state) { kit::button(c, kit::blueFace, state); });
    return all;
}

const Painter paintsTeam{teamPictures};

}
