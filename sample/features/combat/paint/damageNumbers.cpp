/*
 * Lists the pictures for the numbers and words that appear in a fight, to be put into one atlas.
 * Each entry joins a name, its characters or caption, a size and a style of fill and outline. The
 * red set has a minus sign, the green one both signs, and the large gold one digits alone.
 */
#include "kit.h"

namespace {
Pictures damageNumbers() {
    using namespace kit;
    // Brighter than the kit's materials: small digits must be easy to read on grass and fire.
    const Ramp scarlet{{0, rgb(0xb01208)}, {0.5, rgb(0xff3c24)}, {0.8, rgb(0xff7a48)}, {1, rgb(0xffe0b0)}};
    // The stops run from a dark shade at 0 to an almost white one at 1, like those of the red
    // ramp.
    const Ramp green{{0, rgb(0x0c8a2c)}, {0.5, rgb(0x3ce858)}, {0.8, rgb(0x9cff8c)}, {1, rgb(0xf2fff0)}};
    return {
        digits("icon/bloodAtlas", "bldsubnumgp_1", "0123456789-", 18, 24, {scarlet, outline::blood}),
        digits("icon/bloodAtlas", "bldaddnumgp_1", "0123456789-+", 18, 24, {green, outline::forest}),
        digits("icon/bloodAtlas", "bldsuperhitgp_1", "0123456789", 36, 54, {material::gold, outline::blood}),
        caption("icon/bloodAtlas", "bldcirtnm_1", "暴击", 92, 54, {material::gold, outline::blood}),
        caption("icon/bloodAtlas", "bldmissnm_1", "闪避", 60, 34, {material::silver, outline::night}),
        caption("icon/bloodAtlas", "bldwithstand_1", "格挡", 60, 34, {material::blue, outline::deep}),
        caption("icon/bloodAtlas", "blddgnm_1", "龙威", 92, 54, {material::violet, outline::night}),
        caption("icon/bloodAtlas", "bldscarenm_1", "震慑", 92, 54, {material::red, outline::blood}),
    };
}

// Nothing here calls damageNumbers; it is handed over to this object instead.
const Painter paintsDamageNumbers{damageNumbers};
}
