/*
 * Lists the HUD's digit strips and word captions for the `ui_control` pack and hands the list to a
 * Painter. All but one entry only name a text, a size and a lettering for the kit's helpers; the
 * remaining strip has its own drawing function, which adds a shape to the digits.
 */
#include "kit.h"

namespace {
// The last glyph is an arrow. The client's texts write it as ",".
void gainDigits(Canvas& c) {
    kit::digitStrip(c, "0123456789+ ", material::jade, kit::outline::forest);
    // The strip has 12 cells of 22 points, 264 in all. The space that ends its string leaves the
    // last cell blank, from 242 to 264, and the arrow fits there.
    c.polygon({{253, 6}, {262, 19}, {257, 19}, {257, 31}, {249, 31}, {249, 19}, {244, 19}});
    kit::carve(c, material::jade, 1.4, 0.7);
}

Pictures hudNumbers() {
    using namespace kit;
    return {
        digits("ui_control", "fpnumgp_1", "0123456789", 15, 22, {material::gold, outline::brown}),
        digits("ui_control", "fpnumgphero_1", "0123456789", 15, 22, {material::gold, outline::brown}),
        digits("ui_control", "lvlnumgp_1", "0123456789", 15, 23, {material::silver, outline::night}),
        digits("ui_control", "expnum_1", "0123456789/", 13, 20, {material::silver, outline::night}),
        digits("ui_control", "zdl_1", "0123456789", 22, 38, {material::gold, outline::brown}),
        {"ui_control", "fpaddnumgp_1", 12 * 22, 38, gainDigits},
        digits("ui_control", "godnumgp_1", "0123456789-+", 22, 28, {material::gold, outline::brown}),
        caption("ui_control", "control_spgold_1", "金币", 56, 28, {material::gold, outline::brown}),
        caption("ui_control", "control_spexp_1", "经验", 56, 28, {material::silver, outline::night}),
        caption("ui_control", "control_sphexp_1", "英雄经验", 108, 28, {material::silver, outline::night}),
        caption("ui_control", "control_spng_1", "内功", 56, 28, {material::jade, outline::forest}),
    };
}

const Painter paintsHudNumbers{hudNumbers};
}
