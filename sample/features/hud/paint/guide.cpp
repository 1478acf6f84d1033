/*
 * Draws the signs that point at something on the screen, and the medals, shade, rays and caption
 * for announcing a new function. Two tables describe the signs, and guidePictures() turns their
 * rows into named pictures with a drawing function that keeps its own copy of the row. An arrow
 * row yields two pictures, the sign and its glow, which share the outline made by guidePointer().
 * A bubble row yields one.
 */
#include "kit.h"

#include <cmath>

namespace {

// A plate for the text, with a pointer from `foot` to `tip`.
struct GuideSign {
    const char* direction;
    int width, height;
    Area plate;
    Point foot, tip;
    Point glowOffset{}; // top left corner of the glow's picture, in the sign's coordinates
};

const GuideSign guideArrows[] = {
    {"top", 200, 120, {7, 16, 186, 57, 12}, {100, 70}, {100, 114}},
    {"bottom", 200, 112, {7, 44, 186, 57, 12}, {100, 47}, {100, 5}},
    {"left", 230, 80, {7, 12, 182, 57, 12}, {186, 40}, {224, 40}},
    {"right", 230, 80, {41, 12, 182, 57, 12}, {44, 40}, {5, 40}},
    {"ltop", 210, 92, {7, 3, 196, 48, 12}, {168, 48}, {168, 86}},
    {"rbottom", 210, 92, {7, 33, 196, 48, 12}, {168, 36}, {168, 2}, {-21, -18}},
    {"lbottom", 210, 92, {7, 34, 196, 48, 12}, {130, 37}, {130, 2}},
    {"rtop", 210, 132, {7, 3, 196, 48, 12}, {65, 48}, {65, 126}, {-6, -6}},
};

const GuideSign guideBubbles[] = {
    {"ltop", 172, 88, {2, 1, 166, 52, 14}, {138, 50}, {160, 84}},
    {"rbottom", 172, 88, {2, 30, 166, 52, 14}, {98, 33}, {90, 3}},
    {"lbottom", 172, 88, {2, 31, 166, 52, 14}, {112, 34}, {123, 2}},
    {"rtop", 172, 126, {2, 1, 166, 52, 14}, {36, 50}, {4, 120}},
};

// Lays the arrow out along the line from foot to tip, so one shape serves any direction, and
// leaves it as the current shape for the caller to carve or glow. Foot and tip must differ,
// because the length is a divisor. For the "top" arrow the length is 44, so the head begins 20
// below the foot, at y 90, and is 40 wide there.
Canvas& guidePointer(Canvas& c, const GuideSign& sign) {
    constexpr double shaft = 8, wing = 20, head = 24;
    const double length = std::hypot(sign.tip.x - sign.foot.x, sign.tip.y - sign.foot.y);
    const Point along{(sign.tip.x - sign.foot.x) / length, (sign.tip.y - sign.foot.y) / length};
    const auto at = [&](double forward, double aside) {
        return Point{sign.foot.x + along.x * forward - along.y * aside, sign.foot.y + along.y * forward + along.x * aside};
    };
    const double neck = length - head;
    return c.polygon({at(0, -shaft), at(neck, -shaft), at(neck, -wing), sign.tip, at(neck, wing), at(neck, shaft), at(0, shaft)});
}

// The pointer goes first, because its foot lies inside the plate and has to be covered by it.
void guideArrow(Canvas& c, const GuideSign& sign) {
    guidePointer(c, sign);
    kit::carve(c, material::gold, 3, 0.62);
    kit::face(c, sign.plate, kit::redFace, kit::up);
}

void guideGlow(Canvas& c, const GuideSign& sign) {
    // Moves the sign's coordinates into the larger picture: with an offset of {-21, -18} the
    // sign's corner lands at (21, 18), which leaves room for the glow.
    c.moved(-sign.glowOffset.x, -sign.glowOffset.y, 0, 1, 1, [&] {
        c.box(sign.plate).glow(paint::amber, 3, 2.5);
        guidePointer(c, sign).glow(paint::amber, 3, 2.5);
    });
}

void guideBubble(Canvas& c, const GuideSign& sign) {
    constexpr double halfFoot = 12;
    const Point left{sign.foot.x - halfFoot, sign.foot.y}, right{sign.foot.x + halfFoot, sign.foot.y};
    c.polygon({left, sign.tip, right}).stroke(paint::gold, 4);
    c.box(sign.plate.shrunk(1)).stroke(paint::gold, 4).fill(paint::slate);
    // Filling the pointer a second time hides the plate's gold outline where the two meet, so they
    // look like one shape.
    c.polygon({left, sign.tip, right}).fill(paint::slate);
}

void functionMedal(Canvas& c, void (*emblem)(Canvas&)) {
    kit::face(c, {2, 1, 80, 80, 40}, kit::blueFace, kit::up);
    // The emblem's 64 units shrink to 57.6, which centres it on the disc of 80.
    c.moved(13, 12, 0, 0.9, 0.9, [&] { emblem(c); });
}

// The dark ground behind the popup that announces a new function.
void functionShade(Canvas& c) {
    const Ramp shade{{0, faded(paint::night, 0.96)}, {0.55, faded(paint::night, 0.9)}, {1, faded(paint::night, 0)}};
    // Scaling a circle of radius 1 by half the width and half the height gives an oval that fills
    // the picture, and its gradient stretches with it.
    c.moved(c.width / 2, c.height / 2, 0, c.width / 2, c.height / 2, [&] {
        c.circle(0, 0, 1).fill(Paint::around({0, 0}, 1, shade));
    });
}

void functionRays(Canvas& c) {
    constexpr Point icon{180, 142};
    const Paint light = Paint::around(icon, 118, {{0, faded(paint::brightGold, 0.95)}, {1, faded(paint::amber, 0)}});
    c.star(icon.x, icon.y, 118, 46, 16).fill(light);
    c.circle(icon.x, icon.y, 118).fill(Paint::around(icon, 90, {{0, paint::amber}, {1, faded(paint::amber, 0)}}));
}

Pictures guidePictures() {
    using namespace kit;
    const std::string pack = "ui_control";
    Pictures all{
        {pack, "newfun_recycle_1", 84, 84, [](Canvas& c) { functionMedal(c, armour); }},
        {pack, "newfun_heroskill_1", 84, 84, [](Canvas& c) { functionMedal(c, book); }},
        {pack, "newfun_shade_1", 520, 380, functionShade, 1},
        {pack, "newfun_rays_1", 360, 264, functionRays},
        caption(pack, "newfun_caption_1", "新功能开启", 240, 50, {material::gold, outline::brown}),
    };
    for (const GuideSign& sign : guideArrows) {
        const std::string name = std::string{"lead_"} + sign.direction;
        all.push_back({pack, name + "_arrow_1", sign.width, sign.height, [sign](Canvas& c) { guideArrow(c, sign); }});
        // The offset is negative, so subtracting it twice adds a margin on both sides: "rbottom"
        // grows from 210 x 92 to 252 x 128. With a zero offset the glow has the sign's own size.
        all.push_back({pack, name + "_arrowmc_1", sign.width - 2 * int(sign.glowOffset.x),
                       sign.height - 2 * int(sign.glowOffset.y), [sign](Canvas& c) { guideGlow(c, sign); }});
    }
    for (const GuideSign& sign : guideBubbles)
        all.push_back({pack, sign.direction, sign.width, sign.height, [sign](Canvas& c) { guideBubble(c, sign); }});
    return all;
}

const Painter paintsGuide{guidePictures};

}
