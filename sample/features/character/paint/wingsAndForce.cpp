/*
 * Draws the pictures of the wing pages and the inner force page, from large stages down to digits
 * and animation frames. The stages go through cloudSea, which paints stars, clouds and darkness
 * and calls back for the light in the sky. The emblem scales itself to the picture, so one
 * function serves the large emblem, the item icons and the skill icon. Glowing effects take a
 * phase between 0 and 1, which the list function derives from the frame number. That function
 * collects everything for the Painter at the end.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

namespace {

Point onCircle(Point centre, double radius, double degrees) {
    // Angles start at the right and, as y grows downwards, run clockwise: 90 is below the centre
    // and 270 above it.
    const double angle = degrees * std::numbers::pi / 180;
    return {centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)};
}

void softLight(Canvas& c, Point centre, double radius, Color light) {
    // The outer stop is the same colour with no opacity, so the light dies away without changing
    // its hue.
    c.circle(centre.x, centre.y, radius).fill(Paint::around(centre, radius, {{0, light}, {1, faded(light, 0)}}));
}

// The picture is dark below the clouds, where the page has its controls.
void cloudSea(Canvas& c, double horizon, Color high, Color low, const std::function<void()>& inTheSky) {
    const Area whole = kit::whole(c, 1, 8);
    c.box(whole).fill(Paint::down(0, horizon, {{0, rgb(0x0a1228)}, {0.55, high}, {1, low}}));
    // Everything up to the darkness is clipped to the rounded card, so clouds and boxes may run
    // over its edge.
    c.box(whole).inside([&] {
        // Gives a fraction for a position, the same on every run for the same i and step. Callers
        // use different steps for x and y, otherwise the two would be equal and the dots would
        // line up on a diagonal.
        const auto scatter = [](int i, double step) { return std::fmod(i * step + noise(i * 3.7, step), 1.0); };
        // Stars keep to the upper 80 percent of the sky. Their radius cycles through 0.6, 0.9 and
        // 1.2 and their opacity through four values from 0.25 to 0.61, so the two cycles of 3 and
        // 4 repeat together after 12 stars.
        for (int i = 0; i < 60; ++i)
            c.circle(scatter(i, 0.7549) * c.width, scatter(i, 0.5698) * horizon * 0.8, 0.6 + i % 3 * 0.3)
                .fill(faded(paint::snow, 0.25 + i % 4 * 0.12));
        // Placed between stars and clouds, so that the light lies over the stars and behind the
        // clouds.
        inTheSky();
        // A round light of radius 30 is stretched 3.4 times in width to make a flat puff. The
        // centres lie between 34 pixels above the horizon and 10 below it, and the overlapping
        // faint puffs build up a bank.
        for (int i = 0; i < 26; ++i)
            c.moved(scatter(i, 0.618) * c.width, horizon - 34 + scatter(i, 0.414) * 44, 0, 3.4, 1, [&] {
                softLight(c, {0, 0}, 30, faded(paint::mist, 0.24));
            });
        // The night covers the lower part of the clouds, so it has to come after them. The box is
        // taller than the space left and is cut by the clip.
        c.box(0, horizon - 30, c.width, c.height)
            .fill(Paint::down(horizon - 30, horizon + 40, {{0, faded(paint::night, 0)}, {1, paint::night}}));
    });
    // Drawn outside the clip, which would cut off the outer half of the line.
    rim(c, whole, 2, material::bronze);
}

void wingStage(Canvas& c) {
    cloudSea(c, 370, rgb(0x1c3260), rgb(0x46689c), [&] { softLight(c, {c.width / 2, 250}, 330, faded(paint::azure, 0.3)); });
}

void wingCard(Canvas& c) {
    cloudSea(c, 256, rgb(0x1c3260), rgb(0x46689c), [&] { softLight(c, {c.width / 2, 180}, 200, faded(paint::azure, 0.35)); });
}

void wingEmblem(Canvas& c, const Ramp& metal) {
    constexpr int quills = 7;
    // The shape is laid out for a width of 420, so the scale is 1 for the large emblem and about
    // 0.15 for an icon of 64 pixels.
    const double scale = c.width / 420;
    // A negative side flips the right wing into the left one. The roots stand 14 units to either
    // side of the middle, and the gem is painted over them at the end.
    for (const double side : {-1, 1})
        c.moved(c.width / 2 + side * 14 * scale, c.height / 2 + 40 * scale, 0, side * scale, scale, [&] {
            // Quills are painted from the last to the first, so the longest and highest lies on
            // top. It points 44 degrees upwards at full length; the seventh points 34 degrees
            // downwards at 0.49 of the length.
            for (int i = quills - 1; i >= 0; --i)
                c.moved(0, 0, -44 + i * 13, 1 - i * 0.085, 1, [&] {
                    c.path("M 0 0 C 50 -30 160 -26 226 -12 C 180 16 70 20 0 0 Z");
                    // The fixed 0.6 keeps the relief visible on small icons: the amount is 4.6 at
                    // a width of 420 and still about 1.2 at 64.
                    kit::carve(c, metal, 4 * scale + 0.6, 0.66 - i * 0.03);
                });
        });
    gem(c, {c.width / 2, c.height / 2 + 40 * scale}, 24 * scale, material::blue);
}

void riseArrow(Canvas& c) {
    // The arrow is 22 wide and keeps to the right edge. It fills wingrise_1 and starts at x = 18
    // in the 40 wide winggain_1.
    c.moved(c.width - 22, 0, 0, 1, 1, [&] {
        c.path("M 11 2 L 20 13 L 15 13 L 15 22 L 7 22 L 7 13 L 2 13 Z")
            .fill(Paint::down(2, 22, {{0, rgb(0xc4ff8a)}, {1, rgb(0x3fb81e)}}));
    });
}

void nextTierArrow(Canvas& c) {
    for (const double x : {8, 26}) {
        c.polygon({{x, 5}, {x + 9, 5}, {x + 22, 20}, {x + 9, 35}, {x, 35}, {x + 12, 20}});
        kit::carve(c, material::gold, 1.5, 0.65);
    }
}

void topSeal(Canvas& c) {
    c.circle(100, 100, 84).glow(faded(paint::amber, 0.5), 7).fill(Paint::down(16, 184, lacquerGround)).stroke(paint::gold, 4);
    c.circle(100, 100, 72).stroke(faded(paint::brightGold, 0.6), 1.2);
    c.text(serif, 56, {100, 98}, "圆满").glow(kit::outline::brown, 2, 4).relief(material::gold, 2, 0.75);
}

void sourceLink(Canvas& c) {
    c.box(kit::whole(c, 1, 8)).fill(faded(paint::steel, 0.3)).stroke(faded(paint::sky, 0.4), 1.2);
    const double x = c.width - 30, y = c.height / 2;
    c.polygon({{x, y - 8}, {x + 10, y}, {x, y + 8}}).fill(paint::sky);
}

void sourceHint(Canvas& c, double phase) {
    // The light swings but doesn't go out: frame 1 has an opacity of about 0.58 and frame 3 about
    // 0.98.
    const Color light = faded(paint::amber, 0.25 + 0.75 * std::sin(phase * std::numbers::pi));
    // A margin of 9 in 320 by 74 leaves 302 by 56, the same box that sourceLink draws in 304 by 58
    // with a margin of 1. Centred over the link, the glow follows its edge, and the wider margin
    // gives it room.
    c.box(kit::whole(c, 9, 8)).drawn(3).glow(light, 3).fill(light);
}

void levelBurst(Canvas& c, double phase) {
    const Point centre{c.width / 2, c.height / 2};
    // The root lets the ring spread fast and then slow down, from radius 64 in the first frame to
    // 137 in the tenth, inside the 160 available. The strength falls slowly at first, from 0.99 to
    // 0.17.
    const double radius = 30 + 112 * std::sqrt(phase), strength = 1 - phase * phase;
    softLight(c, centre, radius, faded(paint::brightGold, 0.7 * strength));
    c.circle(centre.x, centre.y, radius).drawn(4).glow(faded(paint::amber, strength), 5).fill(faded(paint::cream, strength));
    // Sparks 30 degrees apart alternate between 0.6 and 0.9 of the radius and turn by about 3.6
    // degrees from one frame to the next.
    for (int i = 0; i < 12; ++i)
        spark(c, onCircle(centre, radius * (i % 2 ? 0.6 : 0.9), i * 30 + phase * 40), 4 + 10 * strength,
              faded(paint::white, strength));
}

void wingSkillIcon(Canvas& c) {
    // The field and the edge are made for 64 pixels and need scaling to 70. The emblem reads the
    // width itself, so it stays outside the scaling, and the edge comes last to lie over the
    // quills.
    c.moved(0, 0, 0, c.width / 64, c.height / 64, [&] { kit::field(c, rgb(0x0e2248), paint::azure); });
    wingEmblem(c, material::silver);
    c.moved(0, 0, 0, c.width / 64, c.height / 64, [&] { kit::edge(c); });
}

// The layout juese_neigong.Xml puts ten lights on the circles of this arc.
void forceStage(Canvas& c) {
    constexpr Point centre{364, 318};
    // The arc runs from 160 to 380 degrees, evenly to both sides of 270, and leaves its opening at
    // the bottom.
    constexpr double radius = 176, firstAngle = 160, sweep = 220;
    cloudSea(c, 462, rgb(0x16334e), rgb(0x2f6a78), [&] { softLight(c, centre, 250, faded(paint::jade, 0.45)); });
    for (const double ring : {104, 132}) c.circle(centre.x, centre.y, ring).stroke(faded(paint::brightGold, 0.2), 1.2);
    c.arc(centre.x, centre.y, radius, firstAngle, firstAngle + sweep).stroke(faded(paint::gold, 0.6), 2);
    for (int i = 0; i < 10; ++i) {
        // Ten places have nine gaps of about 24.4 degrees, hence the 9: the first is at 160 and
        // the last at 380. The product with sweep comes first and is a double, so the division
        // keeps its fraction.
        const Point at = onCircle(centre, radius, firstAngle + sweep * i / 9);
        c.circle(at.x, at.y, 15).fill(paint::night).stroke(paint::deepGold, 2.5);
    }

    // The figure is drawn around 0, 0 and moved to the centre of the circles as a whole. Its body
    // is filled before the lines and the light, which would otherwise be hidden.
    c.moved(centre.x, centre.y, 0, 1, 1, [&] {
        c.path("M 0 -122 C 12 -122 13 -108 8 -102 C 30 -94 30 -60 12 -46 L 13 -36 C 30 -28 50 -28 56 -10 C 62 14 66 40 78 58 "
               "C 90 68 104 72 112 84 C 132 96 126 122 96 124 C 60 130 30 126 0 128 C -30 126 -60 130 -96 124 "
               "C -126 122 -132 96 -112 84 C -104 72 -90 68 -78 58 C -66 40 -62 14 -56 -10 C -50 -28 -30 -28 -13 -36 L -12 -46 "
               "C -30 -60 -30 -94 -8 -102 C -13 -108 -12 -122 0 -122 Z")
            .glow(faded(rgb(0x93e6bd), 0.8), 9)
            .fill(Paint::down(-120, 128, {{0, rgb(0x14324a)}, {1, rgb(0x081220)}}))
            .innerGlow(faded(rgb(0x93e6bd), 0.6), 4);
        // The lines are written for one half and flipped for the other; those ending at x = 0 meet
        // on the middle axis.
        for (const double side : {-1, 1})
            c.moved(0, 0, 0, side, 1, [&] {
                c.path("M 13 -36 L 0 -6 M 38 4 C 42 40 52 70 84 86 M 100 96 C 60 92 30 100 0 114")
                    .stroke(faded(paint::jade, 0.5), 1.5);
            });
        softLight(c, {0, 52}, 44, faded(paint::amber, 0.9));
        spark(c, {0, 52}, 18);
    });
}

void forceLight(Canvas& c) {
    softLight(c, {32, 32}, 32, paint::amber);
    // The gem has the radius 15 of the dark discs on the stage, so a light centred on a disc fills
    // it.
    gem(c, {32, 32}, 15, material::gold);
    spark(c, {32, 32}, 17);
}

Pictures wingAndForcePictures() {
    using namespace kit;
    const Lettering gilded{material::gold, outline::brown};
    Pictures all{
        {"ui_hero", "wingstage_1", 728, 626, wingStage, 1},
        {"ui_hero", "wingemblem_1", 420, 260, [](Canvas& c) { wingEmblem(c, material::silver); }},
        {"ui_hero", "wingrow_1", 304, 64, [](Canvas& c) { c.box(whole(c, 0, 6)).fill(faded(paint::steel, 0.22)); }},
        {"ui_hero", "wingrise_1", 22, 24, riseArrow},
        {"ui_hero", "winggain_1", 40, 24, riseArrow},
        {"ui_hero", "wingnext_1", 56, 40, nextTierArrow},
        {"ui_hero", "wingsocket_1", 220, 64,
         [](Canvas& c) { c.box(1, 1, 62, 62, 6).fill(paint::ink).stroke(paint::steel, 1.5); }},
        {"ui_hero", "wingdrawer_1", 330, 226,
         [](Canvas& c) { c.box(whole(c, 1, 6)).fill(paint::night).stroke(paint::deepGold, 1.5); }},
        {"ui_hero", "starBg_1", 32, 32, [](Canvas& c) { star(c, false); }},
        {"ui_hero", "topseal_1", 200, 200, topSeal},
        {"ui_hero", "sourcelink_1", 304, 58, sourceLink},
        caption("ui_hero", "jie_1", "阶", 44, 48, gilded),
        // The sample's wings have three tiers, each with its own icon.
        {"itemicons", "itemicon_20057", 64, 64, [](Canvas& c) { wingEmblem(c, material::silver); }, 4},
        {"itemicons", "itemicon_20058", 64, 64, [](Canvas& c) { wingEmblem(c, material::gold); }, 4},
        {"itemicons", "itemicon_20059", 64, 64, [](Canvas& c) { wingEmblem(c, material::jade); }, 4},
        {"ui_control", "rectSkill_7000_1", 70, 70, wingSkillIcon, 4},

        {"chibang", "wingcard_1", 420, 440, wingCard, 1},
        {"chibang", "wingprice_1", 36, 36, [](Canvas& c) { c.moved(0, 0, 0, 36. / 64, 36. / 64, [&] { ingot(c); }); }, 4},
        caption("chibang", "wingoffertitle_1", "光翼开启", 160, 40, gilded),

        {"juese_neigong", "forcestage_1", 728, 626, forceStage},
        {"juese_neigong", "forcelight_1", 64, 64, forceLight},
        {"juese_neigong", "forcemark_1", 60, 28,
         [](Canvas& c) { c.box(whole(c, 1, 13)).fill(paint::lacquer).stroke(paint::gold, 1); }},
        caption("juese_neigong", "neigongchong_1", "重", 48, 52, gilded),
    };
    inStates(all, "ui_hero", "winghandle", 304, 56, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, "ui_hero", "wingswap", 74, 60, [](Canvas& c, State s) { face(c, whole(c, 2, 8), blueFace, s); });

    int tier = 0;
    for (const char* numeral : {"一", "二", "三", "四", "五", "六", "七", "八", "九", "十"}) {
        // Raised once per numeral and kept, because both captions below need the same number.
        const std::string ending = std::to_string(++tier) + "_1";
        all.push_back(caption("ui_hero", "jie" + ending, numeral, 44, 48, gilded));
        all.push_back(caption("juese_neigong", "neigongjiezi" + ending, numeral, 84, 72, gilded));
    }
    for (char digit = '0'; digit <= '9'; ++digit)
        all.push_back({"ui_hero", std::string{"afpnumg"} + digit + "_1", 20, 28, [digit](Canvas& c) {
                           // The braces make a string of one character. Stroke and fill have the
                           // same colour, which thickens the digit.
                           c.text(serif, 28, {10, 14}, {digit}).stroke(rgb(0x66ff00), 1).fill(rgb(0x66ff00));
                       }});
    for (int frame = 1; frame <= 6; ++frame)
        all.push_back(
            {"ui_hero", "sourcehint_" + std::to_string(frame), 320, 74, [=](Canvas& c) { sourceHint(c, frame / 7.); }, 1});
    // The phase stops at 10/11, since at 1 the strength would be 0 and the last frame empty.
    for (int frame = 1; frame <= 10; ++frame)
        all.push_back(
            {"ui_hero", "levelburst_" + std::to_string(frame), 320, 320, [=](Canvas& c) { levelBurst(c, frame / 11.); }, 1});
    return all;
}

const Painter paintsWingsAndForce{wingAndForcePictures};

}
