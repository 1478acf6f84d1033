/*
 * Paints the bag's title, its tab and buttons, and two tip buttons, with a picture for each state
 * of a button.
 */
#include "kit.h"

namespace {

Pictures bagButtons() {
    using namespace kit;
    Pictures all{caption("ui_bag", "bagtitle_1", "背包", 96, 40, {material::gold, outline::brown})};
    inStates(all, "ui_bag", "bagtab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    inStates(all, "ui_bag", "recyclebtn", 380, 62, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, "ui_itemtip", "tipbtn1", 158, 56, [](Canvas& c, State s) { button(c, amberFace, s); });
    inStates(all, "ui_itemtip", "tipbtn2", 158, 56, [](Canvas& c, State s) { button(c, blueFace, s); });
    return all;
}

// Built during program start, as a namespace-scope object, so nothing has to call bagButtons.
const Painter paintsBagButtons{bagButtons};

}
