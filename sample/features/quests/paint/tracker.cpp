#include "kit.h"

// The HUD's list of current quests, and the item that a quest of the sample world asks the player to collect.
namespace {
namespace trackerArt {
using namespace kit;

void plate(Canvas& c, double opacity) {
    c.layer(opacity, [&] { ground(c, whole(c, 1, 7), inkGround); });
    rim(c, whole(c, 1, 7), 1.2, material::bronze);
}

void tabFace(Canvas& c, bool chosen) {
    const Area area = whole(c, 2, 8);
    if (chosen) return face(c, area, amberFace, up);
    c.layer(0.86, [&] { ground(c, area, inkGround); });
    rim(c, area, 2, material::bronze);
}

// This picture is larger than its row: by 10 points on the left and right, and by 9 above and below.
void chosenRow(Canvas& c) {
    c.box(12, 11, c.width - 24, c.height - 22, 6).stroke(faded(paint::amber, 0.35), 5).stroke(paint::brightGold, 2);
}

void pointer(Canvas& c, double turn, double size) {
    c.moved(c.width / 2, c.height / 2, turn, size, size, [&] {
        arrow(c);
        carve(c, material::gold, 1.2, 0.66);
    });
}

void nextGroup(Canvas& c) {
    face(c, whole(c, 2, 12), blueFace, up);
    pointer(c, 90, 0.9);
}

void wolfFang(Canvas& c) {
    c.path("M 18 12 C 26 6 38 7 44 12 C 49 28 42 47 22 58 C 29 42 27 26 18 12 Z");
    carve(c, material::silver, 5, 0.7);
}

Pictures all() {
    const std::string pack = "ui_control";
    return {{pack, "main_taskTab_1", 92, 46, [](Canvas& c) { tabFace(c, false); }},
            {pack, "main_taskTab_21", 92, 46, [](Canvas& c) { tabFace(c, true); }},
            {pack, "main_taskBg_scale9", 48, 48, [](Canvas& c) { plate(c, 0.8); }},
            {pack, "main_taskBg1_scale9", 102, 102, [](Canvas& c) { plate(c, 0.96); }},
            {pack, "main_taskSelect_scale9", 64, 64, chosenRow},
            {pack, "main_taskArrow_1", 36, 30, [](Canvas& c) { pointer(c, 180, 1.3); }},
            {pack, "main_taskNext_1", 120, 32, nextGroup},
            {"itemicons", "itemicon_7101", 64, 64, wolfFang, 4},
            kit::onTheGround(7101, wolfFang)};
}

const Painter paintsTracker{all};
}
}
