#include "kit.h"
#include "landscape.h"

// Pictures for the dialogs of NPCs, of teleporters and of the book shop, and for the welcome dialog.
namespace {

// Faint enough to lie behind text.
void hillsWatermark(Canvas& c) {
    for (const Ridge& row : {Ridge{160, 130, 110, 0, 3}, Ridge{160, 76, 80, 0, 8}}) {
        std::vector<Point> outline{{double(c.width), row.foot}, {0, row.foot}};
        for (double x = 0; x <= c.width; x += 2) outline.push_back({x, peak(row, x)});
        c.layer(0.09, [&] { c.polygon(outline).fill(paint::sky); });
    }
}

Pictures talkPictures() {
    const std::string pack = "ui_talk";
    const kit::Lettering title{material::gold, kit::outline::brown};
    Pictures all{
        {pack, "hills_1", 500, 160, hillsWatermark},
        {pack, "widehills_1", 604, 160, hillsWatermark},
        {pack, "bookmark_1", 64, 64, kit::book},
        kit::caption(pack, "transfertitle_1", "传送", 88, 40, title),
        kit::caption(pack, "booktitle_1", "书店", 88, 40, title),
        kit::caption(pack, "welcometitle_1", "欢迎", 88, 40, title),
    };
    kit::inStates(all, pack, "transf_btn", 227, 58, [](Canvas& c, kit::State state) { kit::button(c, kit::blueFace, state); });
    return all;
}

const Painter paintsTalk{talkPictures};

}
