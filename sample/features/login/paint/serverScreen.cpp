/*
 * Paints the game's logo and icon, a poster and the parts of the screen for choosing a server. The
 * logo and the icon share the jade ring and the gold letters, and the poster uses the same letters
 * over a landscape of its own. The buttons and plates are each one function, which gets its
 * colours as arguments and so yields all states. serverScreen lists everything for the Painter,
 * and its drawings keep their own copies of the colours they need.
 */
#include "Picture.h"
#include "kit.h"
#include "landscape.h"
#include "ornaments.h"

namespace {

void glowAt(Canvas& c, Point at, double rx, double ry, Color light) {
    // A circle of radius 1 is stretched to rx by ry, and the gradient is stretched with it. That
    // gives an oval glow that fades evenly to its edge.
    c.moved(at.x, at.y, 0, rx, ry, [&] {
        c.circle(0, 0, 1).fill(Paint::around({0, 0}, 1, {{0, light}, {0.55, faded(light, 0.55)}, {1, faded(light, 0)}}));
    });
}

void goldLetters(Canvas& c, const std::string& words, Point at, double size) {
    // All widths are given for letters of size 100 and scale with the size, so the icon and the
    // poster show the same style.
    const double u = size / 100;
    // Each coat starts from the text anew. The order is from the widest stroke to the narrowest:
    // 12.5, 10 and 3 units. Half of each difference stays visible outside the next stroke, which
    // leaves 1.25 units of deep gold and 3.5 of dark brown around the bright edge. Swapping them
    // would hide the inner ones.
    const auto letters = [&]() -> Canvas& { return c.text(serif, size, at, words); };
    letters().shadow(faded(paint::black, 0.95), 7 * u, 0, 6 * u).stroke(paint::deepGold, 12.5 * u);
    letters().stroke(rgb(0x1c0c04), 10 * u);
    letters().stroke(Paint::down(at.y - size / 2, at.y + size / 2, {{0, paint::brightGold}, {1, rgb(0xa8641c)}}), 3 * u);
    letters().relief(material::gold, 2 * u, 0.7);
    letters().fill(Paint::down(at.y - size / 2, at.y + size / 2,
                               {{0, faded(paint::white, 0.55)},
                                {0.45, faded(paint::brightGold, 0.15)},
                                {0.6, faded(paint::amber, 0.15)},
                                {1, rgb(0xc4500e, 0.55)}}));
}

void jadeRing(Canvas& c, Point at, double r) {
    c.circle(at.x, at.y, r).glow(faded(paint::jade, 0.55), 12).fill(rgb(0x06161c));
    // The second circle is cut out of the first, which leaves a ring from 0.56 r to r. The dark
    // disc painted before shows through the hole.
    c.circle(at.x, at.y, r).circle(at.x, at.y, r * 0.56).cut().relief(material::jade, 7, 0.42);
    // The rows have fewer grains towards the middle, so that the spacing stays even: 36, 32 and 28
    // grains all end up about 0.15 r apart.
    for (const auto& [ring, grains] : {std::pair{0.87, 36}, {0.77, 32}, {0.67, 28}})
        for (int grain = 0; grain < grains; ++grain)
            c.moved(at.x, at.y, 360.0 * grain / grains, 1, 1,
                    [&] { c.circle(0, r * ring, r * 0.028).shadow(faded(paint::black, 0.6), 1, 0, 0).fill(rgb(0x7fdcb4, 0.7)); });
    for (const double edge : {r, r * 0.56})
        c.circle(at.x, at.y, edge).drawn(5).shadow(faded(paint::black, 0.8), 2, 0, 1).relief(material::gold, 2, 0.55);
}

void sword(Canvas& c, Point hilt, double length) {
    // The origin lies at the guard: the blade runs to the right for `length`, and the grip and its
    // gem reach 92 to the left. In the logo this takes the sword from x = 58 to 720 of 760.
    c.moved(hilt.x, hilt.y, 0, 1, 1, [&] {
        c.polygon({{0, -11}, {length - 50, -8}, {length, 0}, {length - 50, 8}, {0, 11}}).glow(faded(paint::sky, 0.5), 6);
        c.fill(Paint::down(-11, 11, {{0, paint::snow}, {0.48, rgb(0xb4c8e4)}, {0.52, rgb(0x4a5f86)}, {1, rgb(0x8aa3c8)}}));
        c.stroke(paint::night, 1);
        c.box(-78, -7, 74, 14, 4).shadow(faded(paint::black, 0.8), 2, 0, 2).relief(material::red, 3, 0.36);
        // Gathers six slanted bands, from x = -70 to -15, before one relief turns them all to
        // gold. The last ends at -7, still on the grip.
        for (double x = -70; x < -10; x += 11) c.polygon({{x, -7}, {x + 3, -7}, {x + 8, 7}, {x + 5, 7}});
        c.relief(material::gold, 1, 0.55);
        c.path("M -10 0 C -10 -12 -12 -20 -4 -29 C 2 -20 8 -14 22 -9 L 28 0 L 22 9 C 8 14 2 20 -4 29 C -12 20 -10 12 -10 0 Z");
        c.shadow(faded(paint::black, 0.8), 2, 0, 2).relief(material::gold, 3, 0.55);
        gem(c, {4, 0}, 6, material::jade);
        gem(c, {-84, 0}, 8, material::red);
    });
}

void logo(Canvas& c) {
    const double x = c.width / 2;
    glowAt(c, {x, 170}, 378, 146, faded(paint::night, 0.7));
    jadeRing(c, {x, 158}, 134);
    // Only the left clouds are listed; each is repeated mirrored, so the one at 208 has a twin at
    // 760 - 208 = 552.
    for (const auto& [at, size] : {std::pair{Point{208, 66}, 74.0}, {{84, 150}, 60.0}}) {
        cloud(c, at, size);
        c.mirrored([&] { cloud(c, at, size); });
    }
    // The sword comes after the ring and before the letters, and so passes between them.
    sword(c, {150, 252}, 570);
    // Every character is placed by itself, because sizes and heights differ: the outer two are
    // larger and stand higher than the inner two.
    goldLetters(c, "青", {x - 196, 150}, 146);
    goldLetters(c, "石", {x - 62, 162}, 126);
    goldLetters(c, "传", {x + 66, 160}, 126);
    goldLetters(c, "说", {x + 202, 152}, 140);
    for (const auto& [at, size] : {std::pair{Point{238, 100}, 22.0}, {{628, 206}, 16.0}, {{672, 246}, 20.0}, {{410, 112}, 13.0}})
        spark(c, at, size);
}

void icon(Canvas& c) {
    jadeRing(c, {128, 128}, 118);
    goldLetters(c, "青", {128, 128}, 168);
}

void enterButton(Canvas& c, const Ramp& face, Color light, const Ramp& metal) {
    const Area a{22, 8, c.width - 44, c.height - 20, -11};
    const double y = a.y + a.h / 2;
    c.box(a).glow(faded(light, 0.6), 4).shadow(faded(paint::black, 0.8), 2.5, 0, 2);
    ground(c, a, face);
    // The glow is centred on the lower edge and clipped to the button, so just its upper half
    // shows, rising from below.
    c.box(a).inside([&] { glowAt(c, {c.width / 2, a.y + a.h}, a.w * 0.5, a.h * 0.8, light); });
    rim(c, a, 4, metal);
    // The stud is described for the left end and drawn a second time mirrored. It comes after the
    // rim, which it overlaps.
    const auto stud = [&] {
        c.polygon({{2, y}, {24, y - 15}, {46, y}, {24, y + 15}}).shadow(faded(paint::black, 0.8), 2, 0, 1).relief(metal, 3, 0.54);
        gem(c, {24, y}, 6, material::jade);
    };
    stud();
    c.mirrored(stud);
}

void plate(Canvas& c, double margin, bool chosen) {
    const Area a{margin, margin, c.width - 2 * margin, c.height - 2 * margin, 5};
    ground(c, a, chosen ? Ramp{{0, rgb(0x8a5422)}, {1, rgb(0x3c1e0b)}} : Ramp{{0, rgb(0x2b3d5e)}, {1, rgb(0x151f34)}});
    rim(c, a, 2, chosen ? material::gold : material::iron);
}

void arrowhead(Canvas& c, Point at, double turn) {
    // The arrow points to the right when `turn` is 0, and it turns around `at`.
    c.moved(at.x, at.y, turn, 1, 1, [&] {
        c.path("M -6 -10 L 9 0 L -6 10 L -2.6 0 Z").shadow(faded(paint::black, 0.8), 1, 0, 1).relief(material::gold, 1.2, 0.66);
    });
}

void selector(Canvas& c) {
    plate(c, 1, false);
    arrowhead(c, {c.width - 28, 31}, 270);
}

void chosenServer(Canvas& c) {
    const Area a{8, 5, c.width - 16, c.height - 12, -8};
    c.box(a).shadow(faded(paint::black, 0.8), 3, 0, 2);
    ground(c, a, inkGround);
    rim(c, a, 3);
    c.star(42, 37, 11, 5, 4).shadow(faded(paint::black, 0.8), 1, 0, 1).relief(material::gold, 1.5, 0.62);
    arrowhead(c, {c.width - 44, 37}, 0);
}

void strip(Canvas& c) {
    const Color dark = faded(paint::black, 0.78);
    // The strip is darkest between a quarter and three quarters of its width, from 115 to 345 of
    // 460, and fades to nothing at both ends.
    c.box(0, 0, c.width, c.height)
        .fill(Paint::line({0, 0}, {c.width, 0}, {{0, faded(dark, 0)}, {0.25, dark}, {0.75, dark}, {1, faded(dark, 0)}}));
}

void removeSign(Canvas& c) {
    gem(c, {20, 20}, 13, material::red);
    c.path("M 15 15 L 25 25 M 25 15 L 15 25").drawn(3).shadow(paint::black, 1).fill(paint::cream);
}

void poster(Canvas& c) {
    const Mood dawn{.sky = {{0, rgb(0x2a0c1c)}, {0.45, rgb(0x8a2420)}, {0.8, rgb(0xe8803c)}, {1, rgb(0xffd48a)}},
                    .light = {480, 440},
                    .radius = 90,
                    .glow = rgb(0xffc37a),
                    .disc = rgb(0xfff0c0),
                    .haze = rgb(0xd08058),
                    .rock = rgb(0x2a1020),
                    .horizon = 600};
    sky(c, dawn);
    // The gaps of both ridges, 380 to 580 and 280 to 680, are centred on x = 480, where the light
    // stands and the words are placed.
    ridge(c, dawn, {.foot = 620, .height = 320, .width = 150, .far = 0.7, .seed = 301, .gapFrom = 380, .gapTo = 580});
    mistBand(c, dawn, 570, 90, 0.8, 303);
    ridge(c, dawn, {.foot = 680, .height = 260, .width = 220, .far = 0.1, .seed = 311, .gapFrom = 280, .gapTo = 680});
    for (const auto& [at, size] : {std::pair{Point{110, 130}, 14.0}, {{190, 300}, 8.0}, {{840, 110}, 10.0}, {{800, 290}, 15.0}})
        lantern(c, at, size);
    goldLetters(c, "全民福利", {480, 160}, 128);
    c.text(serif, 38, {480, 284}, "七日登录　好礼天天领").shadow(paint::black, 3, 0, 2).fill(paint::cream);
    // Dark ground for the line of text that follows, which would otherwise lie directly on the
    // landscape.
    glowAt(c, {480, 616}, 220, 34, faded(dawn.rock, 0.9));
    c.text(sans, 22, {480, 616}, "轻触继续").fill(paint::cream);
    // Frame and corners come last, so that nothing in the scene covers them.
    rim(c, {0, 0, c.width, c.height}, 6);
    inCorners(c, [&] { fretCorner(c, 2, 2, 64); });
}

Pictures serverScreen() {
    const Ramp red{{0, rgb(0xc8442c)}, {0.5, rgb(0x8e2018)}, {1, rgb(0x560e0c)}}, grey{{0, rgb(0x4a5262)}, {1, rgb(0x222833)}};
    Pictures all{
        {".", "gamelogo.png", 760, 320, logo},
        {".", "icon.png", 256, 256, icon},
        {"assets/icon/picture", "ad_qmfl_1.jpg", 960, 660, poster, 1},
        {"ui_login", "server_chosen_1", 560, 76, chosenServer},
        {"ui_login", "server_selector_1", 386, 60, selector},
        {"ui_login", "server_strip_1", 460, 44, strip, 1},
        kit::caption("ui_login", "server_title_1", "选择服务器", 200, 40, {material::gold, kit::outline::brown}),
        kit::caption("ui_login", "notice_title_1", "游戏公告", 160, 40, {material::gold, kit::outline::brown}),
        {"ui_login", "server_des_1", 40, 40, removeSign},
        {"ui_login", "server_shade", 16, 16, [](Canvas& c) { c.box(0, 0, 16, 16).fill(faded(paint::black, 0.6)); }, 1},
    };
    // Both packs get the same three buttons under the same names, so a change to the button
    // reaches either screen.
    for (const char* pack : {"ui_login", "ui_roles"}) {
        const auto enter = [&](std::string state, const Ramp& face, Color glow, const Ramp& rim) {
            // Capturing by value copies the ramps themselves, although the parameters are
            // references. This is needed: `red` and `grey` are gone once serverScreen has
            // returned, and the drawing comes later.
            all.push_back({pack, "server_enter_" + state, 320, 92, [=](Canvas& c) { enterButton(c, face, glow, rim); }});
        };
        // States 1 and 11 differ only in the glow; state 31 swaps in a grey face and iron, with
        // hardly any light.
        enter("1", red, faded(paint::flame, 0.55), material::gold);
        enter("11", red, faded(paint::amber, 0.7), material::gold);
        enter("31", grey, faded(paint::mist, 0.1), material::iron);
    }
    for (const bool chosen : {false, true}) {
        const std::string state = chosen ? "_11" : "_1";
        all.push_back({"ui_login", "server_xzk" + state, 386, 60, [=](Canvas& c) { plate(c, 1, chosen); }});
        all.push_back({"ui_login", "server_range" + state, 270, 64, [=](Canvas& c) { plate(c, 1, chosen); }});
        // The margin of 3 instead of 1 leaves a wider gap around each cell.
        all.push_back({"ui_login", "server_cell" + state, 293, 72, [=](Canvas& c) { plate(c, 3, chosen); }});
    }
    // The position in this list gives the number in the name: red is 1, gold 2, jade 3 and iron 4.
    // The list lasts no longer than the loop, so each drawing must hold its stone by value.
    for (int status = 0; const Ramp& stone : {material::red, material::gold, material::jade, material::iron})
        all.push_back({"ui_login", "server_status" + std::to_string(++status) + "_1", 30, 30,
                       [=](Canvas& c) {
                           gem(c, {15, 15}, 9, stone);
                       },
                       4});
    return all;
}

const Painter paintsServerScreen{serverScreen};
}
