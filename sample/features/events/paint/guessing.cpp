/*
 * Draws the stage, digit cards, title and help button of the guessing event. guessingPictures
 * gives each a name and size and passes the list to the Painter.
 */
#include "kit.h"

namespace {

// Painted from back to front: ground, rays, clouds, then rim and corners, which must stay
// uncovered. The rays fade out at their full length of 250.
void guessingStage(Canvas& c) {
    const Point centre{c.width / 2, 150};
    c.box(kit::whole(c, 1, 8)).fill(Paint::around(centre, 520, {{0, rgb(0x8a3220)}, {0.45, rgb(0x36131a)}, {1, paint::night}}));
    c.star(centre.x, centre.y, 250, 110, 20)
        .fill(Paint::around(centre, 250, {{0, faded(paint::amber, 0.3)}, {1, faded(paint::amber, 0)}}));
    // One layer fades the clouds together.
    c.layer(0.3, [&] {
        for (const Point at : {Point{80, 80}, {150, 200}, {720, 74}, {650, 204}}) cloud(c, at, 36);
    });
    rim(c, kit::whole(c, 1, 8), 2, material::bronze);
    inCorners(c, [&] { fretCorner(c, 8, 8, 28); });
}

void digitCard(Canvas& c, int digit) {
    const Area card = kit::whole(c, 4, 8);
    ground(c, card, inkGround);
    rim(c, card, 3);
    c.text(serif, 66, {c.width / 2, c.height / 2}, std::to_string(digit))
        .glow(kit::outline::brown, 2, 3)
        .relief(material::gold, 2.4, 0.78);
}

Pictures guessingPictures() {
    const std::string pack = "ui_quanmingjingcai";
    Pictures all{
        kit::caption(pack, "jctitle_1", "全民竞猜", 160, 40, {material::gold, kit::outline::brown}),
        {pack, "jcstage_1", 800, 260, guessingStage},
    };
    // Names run from qmjcsz0_1 to qmjcsz9_1. The digit is copied because the card is drawn after
    // the loop.
    for (int digit = 0; digit <= 9; ++digit)
        all.push_back({pack, "qmjcsz" + std::to_string(digit) + "_1", 80, 110, [digit](Canvas& c) { digitCard(c, digit); }});
    kit::inStates(all, pack, "jchelp", 56, 56,
                  [](Canvas& c, kit::State state) { kit::face(c, kit::whole(c, 3, 25), kit::blueFace, state); });
    return all;
}

const Painter paintsGuessing{guessingPictures};

}
