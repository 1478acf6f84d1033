#include "kit.h"

namespace {
Pictures hudNumbers() {
    using namespace kit;
    return {
        digits("ui_control", "fpnumgp_1", "0123456789", 15, 22, {material::gold, outline::brown}),
        digits("ui_control", "fpnumgphero_1", "0123456789", 15, 22, {material::gold, outline::brown}),
        digits("ui_control", "lvlnumgp_1", "0123456789", 15, 23, {material::silver, outline::night}),
        digits("ui_control", "expnum_1", "0123456789/", 13, 20, {material::silver, outline::night}),
        digits("ui_control", "zdl_1", "0123456789", 22, 38, {material::gold, outline::brown}),
        digits("ui_control", "fpaddnumgp_1", "0123456789+,", 22, 38, {material::jade, outline::forest}),
        digits("ui_control", "godnumgp_1", "0123456789-+", 22, 28, {material::gold, outline::brown}),
        caption("ui_control", "control_spgold_1", "金币", 56, 28, {material::gold, outline::brown}),
        caption("ui_control", "control_spexp_1", "经验", 56, 28, {material::silver, outline::night}),
        caption("ui_control", "control_sphexp_1", "英雄经验", 108, 28, {material::silver, outline::night}),
        caption("ui_control", "control_spng_1", "内功", 56, 28, {material::jade, outline::forest}),
    };
}

const Painter paintsHudNumbers{hudNumbers};
}
