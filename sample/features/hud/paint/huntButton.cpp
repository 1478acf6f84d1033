/*
 * Supplies the round amber hunt button in each state that `inStates` draws.
 */
#include "kit.h"

namespace {
Pictures huntButton() {
    using namespace kit;
    Pictures all;
    inStates(all, "ui_control", "control_hunt", 84, 84, [](Canvas& c, State s) { face(c, {2, 1, 80, 80, 40}, amberFace, s); });
    return all;
}

const Painter paintsHuntButton{huntButton};
}
