/*
 * Supplies the hero page's gold title caption and its tab, drawn once for each button state.
 */
#include "kit.h"

namespace {

Pictures heroFrame() {
    using namespace kit;
    Pictures all{caption("ui_hero", "herotitle_1", "角色", 96, 40, {material::gold, outline::brown})};
    inStates(all, "ui_hero", "herotab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    return all;
}

const Painter paintsHeroFrame{heroFrame};

}
