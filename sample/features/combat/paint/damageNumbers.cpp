#include "kit.h"

namespace {
Pictures damageNumbers() {
    using namespace kit;
    return {
        digits("icon/bloodAtlas", "bldsubnumgp_1", "0123456789-", 18, 24, {material::red, outline::blood}),
        digits("icon/bloodAtlas", "bldaddnumgp_1", "0123456789-+", 18, 24, {material::jade, outline::forest}),
        digits("icon/bloodAtlas", "bldsuperhitgp_1", "0123456789", 36, 54, {material::gold, outline::blood}),
        caption("icon/bloodAtlas", "bldcirtnm_1", "暴击", 92, 54, {material::gold, outline::blood}),
        caption("icon/bloodAtlas", "bldmissnm_1", "闪避", 60, 34, {material::silver, outline::night}),
        caption("icon/bloodAtlas", "bldwithstand_1", "格挡", 60, 34, {material::blue, outline::deep}),
        caption("icon/bloodAtlas", "blddgnm_1", "龙威", 92, 54, {material::violet, outline::night}),
        caption("icon/bloodAtlas", "bldscarenm_1", "震慑", 92, 54, {material::red, outline::blood}),
    };
}

const Painter paintsDamageNumbers{damageNumbers};
}
