#include "kit.h"

namespace {

// The common check box is 36 points wide. This one is larger, so that a finger can hit it.
void largeCheckBox(Canvas& c, bool ticked) {
    kit::checkBox(c, false, false, true);
    if (!ticked) return;
    const double scale = c.width / 36.0;
    c.moved(0, 0, 0, scale, scale, [&] {
        c.path("M 8 17 L 12 14.4 L 16 20.4 C 20 13 25 8 31.5 4.4 C 25.4 11 20.4 19 17.2 28 L 15 28 Z");
        c.shadow(faded(paint::black, 0.9), 1, 0, 1).relief(material::gold, 1.4, 0.7);
    });
}

// The pictures of the revive dialog and the settings dialog.
Pictures optionPictures() {
    using namespace kit;
    const Lettering title{material::gold, outline::brown};
    return {
        caption("ui_revive", "revivetitle_1", "复活", 96, 40, title),
        caption("ui_auxiliary", "auxtitle_1", "设置", 96, 40, title),
        {"ui_auxiliary", "aux_itemnull_1", 82, 82, inset},
        {"ui_auxiliary", "aux_check_1", 48, 48, [](Canvas& c) { largeCheckBox(c, false); }},
        {"ui_auxiliary", "aux_check_11", 48, 48, [](Canvas& c) { largeCheckBox(c, true); }},
        {"ui_auxiliary", "aux_down_1", 40, 40, [](Canvas& c) { iconButton(c, arrow, 90, false, blueFace, up); }},
        {"ui_auxiliary", "aux_up_1", 40, 40, [](Canvas& c) { iconButton(c, arrow, 270, false, blueFace, up); }},
    };
}

const Painter paintsOptionPictures{optionPictures};

}
