/*
 * Draws the small signs around the characters: a shadow, selection rings, bars, speech bubble,
 * badges and titles. marks() pairs the painters with a pack, a name and a size, and returns the
 * list. Still pictures come from a painter that gets just the canvas; animated ones also get a
 * phase from 0 to below 1, which the loop lambda works out from the frame. Painters share no
 * state, so their order in the list does not affect what they draw.
 */
#include "Picture.h"
#include "ornaments.h"
#include "space.h"

namespace {
void shadow(Canvas& c) {
    const Color dark = rgb(0x0a0c14);
    onGround(c, 0, [&] {
        c.circle(0, 0, 40).fill(Paint::around(
            {0, 0}, 40, {{0, faded(dark, 0.5)}, {0.35, faded(dark, 0.42)}, {0.68, faded(dark, 0.1)}, {1, faded(dark, 0)}}));
    });
}

void ring(Canvas& c, double phase, int points, Color color, Color bright) {
    // The arrowheads reach 1.24 r: a width of 120 gives r = 44.4 and a reach of 55.1, still within
    // the half width of 60.
    const double r = c.width * 0.37;
    // A cycle turns the ring by one space between points, after which it looks the same. With 4
    // points that is 90 degrees, or 9 for each of ten frames.
    onGround(c, phase * 360 / points, [&] {
        c.circle(0, 0, r).fill(Paint::around({0, 0}, r, {{0.45, faded(color, 0)}, {1, faded(color, 0.38)}}));
        c.circle(0, 0, r).drawn(3.4).glow(color, 3).fill(color).stroke(bright, 1.2);
        // Arcs fill the spaces between arrowheads. With 4 points the first runs from -77.5 to
        // -12.5 degrees, which leaves 12.5 free next to the arrowheads at -90 and 0.
        for (int i = 0; i < points; ++i)
            c.moved(0, 0, i * 360.0 / points, 1, 1, [&] {
                c.arc(0, 0, r * 0.8, -90 + 50.0 / points, -90 + 310.0 / points).stroke(faded(bright, 0.75), 1.6);
                c.polygon({{0, -r * 0.84}, {-7, -r * 1.24}, {0, -r * 1.14}, {7, -r * 1.24}})
                    .glow(color, 2)
                    .fill(bright)
                    .stroke(color, 1);
            });
    });
}

void tapMark(Canvas& c, double phase) {
    onGround(c, 0, [&] {
        // Two waves run half a cycle apart. When the phase nears 1, the first has grown to where
        // the second began and the second has almost faded, so the loop shows no jump.
        for (double wave : {phase / 2, phase / 2 + 0.5})
            c.circle(0, 0, 6 + 22 * wave).drawn(2.4).glow(faded(paint::jade, 1 - wave), 2).fill(faded(rgb(0xd8ffe6), 1.1 - wave));
    });
    // Half a sine wave lifts the arrow by 4 points and sets it down again within the cycle; y
    // grows downwards, hence the minus.
    c.moved(c.width / 2, c.height / 2 - 5 - 4 * sine(phase * 180), 0, 1, 1,
            [&] { c.path("M 0 0 L -8 -17 L 0 -13 L 8 -17 Z").stroke(rgb(0x03201a), 2).relief(material::jade, 2, 0.75); });
}

void bubble(Canvas& c) {
    // Fixed to a canvas of 174 by 74, with the tip of the tail at half the width. Another size
    // needs another path.
    c.path("M 9 1 L 165 1 C 170 1 173 4 173 9 L 173 58 C 173 63 170 66 165 66 L 94 66 L 87 73 L 80 66 L 9 66 C 4 66 1 63 1 58 L "
           "1 9 C 1 4 4 1 9 1 Z")
        .fill(faded(paint::night, 0.62))
        .stroke(faded(paint::gold, 0.85), 1.2);
}

void trough(Canvas& c) { c.box(0, 0, c.width, c.height, 1.5).fill(faded(paint::black, 0.85)); }

void bar(Canvas& c, const Ramp& stuff) {
    c.box(0, 0, c.width, c.height)
        .fill(Paint::down(0, c.height, {{0, pick(stuff, 0.78)}, {0.45, pick(stuff, 0.58)}, {1, pick(stuff, 0.45)}}));
}

void chest(Canvas& c) {
    // Later shapes cover earlier ones, so the body comes before the bands, the lock and the gem.
    c.path("M 8 46 L 8 24 C 8 8 56 8 56 24 L 56 46 Z").glow(paint::amber, 4).stroke(paint::bronze, 2).relief(material::red, 4);
    c.box(7, 25, 50, 4).box(14, 14, 5, 33).box(45, 14, 5, 33).box(7, 44, 50, 4).relief(material::gold, 1.5, 0.65);
    c.circle(32, 29, 7).relief(material::gold, 2, 0.65);
    gem(c, {32, 29}, 4, material::jade);
}

void questMark(Canvas& c, const char* sign, double phase) {
    // Movement and glow are a quarter cycle apart. On a canvas 62 high the sign starts at 31 with
    // the fullest glow and is lowest, at 34, when the phase is 0.25.
    const Point at{c.width / 2, c.height / 2 + 3 * sine(phase * 360)};
    c.text(sans, 46, at, sign)
        .glow(faded(paint::amber, 0.75 + 0.25 * cosine(phase * 360)), 5, 2)
        .stroke(rgb(0x3a1a04), 4.5)
        .relief(material::gold, 2.5, 0.78);
}

void badge(Canvas& c, const char* sign, const Ramp& stuff) {
    // Measures follow the width, so the same code serves signs of 32, 20 and 11 points. At 20 the
    // gold disc has radius 9.5 and the coloured one 8.4, leaving a rim of 1.1.
    const double r = c.width / 2;
    c.circle(r, r, r - 0.5).relief(material::gold, 1.5);
    c.circle(r, r, r * 0.84).relief(stuff, 3, 0.42);
    c.text(sans, r * 1.15, {r, r}, sign).stroke(pick(stuff, 0.1), 1.5).fill(paint::white);
}

// The lowest 18 points of a title stay empty, because the game draws the character's name there.
void title(Canvas& c, const char* words, const Ramp& stuff) {
    // The box ends at y = 28, above the strip that starts at 30 in a picture 48 high. It leaves 26
    // points at both ends for the clouds.
    c.box(26, 8, c.width - 52, 20, 10).glow(pick(stuff, 0.4), 4).fill(faded(pick(stuff, 0.15), 0.8));
    cloud(c, {19, 19}, 13);
    c.mirrored([&] { cloud(c, {19, 19}, 13); });
    c.text(serif, 20, {c.width / 2, 17}, words).stroke(pick(stuff, 0.05), 3).relief(material::gold, 1, 0.8);
}

Pictures marks() {
    const std::string atlas = "icon/creature_atlas", heads = "icon/npchead";
    Pictures all{
        {atlas, "shadow", 80, 80, shadow},
        {atlas, "select_talknpc", 174, 74, bubble},
        {atlas, "bloodbg", 43, 9, trough},
        {atlas, "human_bloodbg_1", 43, 6, trough},
        {atlas, "human_bloodhp_1", 41, 4, [](Canvas& c) { bar(c, material::red); }},
        {atlas, "human_bloodng_1", 41, 3, [](Canvas& c) { bar(c, material::gold); }},
        {atlas, "main_headicon1tiem_1", 64, 56, chest},
    };
    // Names count from 1 and phases from 0. The inner lambda copies draw and the counters because
    // it outlives this call, while the outer one can refer to the list since it is used just
    // within marks().
    auto loop = [&](const std::string& pack, const std::string& name, int frames, int width, int height, auto draw) {
        for (int frame = 0; frame < frames; ++frame)
            all.push_back({pack, name + std::to_string(frame + 1) + "_1", width, height,
                           [=](Canvas& c) { draw(c, double(frame) / frames); }});
    };
    loop(atlas, "select_red_", 10, 120, 76, [](Canvas& c, double t) { ring(c, t, 4, rgb(0xf0281e), rgb(0xffc2a8)); });
    loop(atlas, "select_boss_", 8, 200, 120, [](Canvas& c, double t) { ring(c, t, 8, rgb(0xff9a1e), rgb(0xfff3c0)); });
    loop(atlas, "mainclick_", 6, 68, 60, tapMark);
    loop(heads, "npc_start_", 8, 52, 62, [](Canvas& c, double t) { questMark(c, "!", t); });
    loop(heads, "npc_complete_", 8, 52, 62, [](Canvas& c, double t) { questMark(c, "?", t); });

    // Copying a Sign into a lambda copies the reference and the pointer, not what they refer to.
    // Ramp and text must therefore outlive the pictures, as the string literals below do.
    struct Sign {
        std::string pack, name;
        const char* text;
        const Ramp& stuff;
        int size;
    };
    for (const Sign& s :
         {Sign{heads, "biaoji1_1", "仇", material::red, 20}, Sign{heads, "biaoji2_1", "友", material::jade, 20},
          Sign{heads, "biaoji3_1", "队", material::blue, 20}, Sign{heads, "biaoji4_1", "会", material::violet, 20},
          Sign{heads, "npc1_1", "长", material::jade, 32}, Sign{heads, "npc2_1", "商", material::red, 32},
          Sign{atlas, "bufficon_1004", "烈", material::red, 11}, Sign{atlas, "bufficon_2004", "盾", material::blue, 11},
          Sign{atlas, "bufficon_3004", "愈", material::jade, 11}})
        all.push_back({s.pack, s.name, s.size, s.size, [s](Canvas& c) { badge(c, s.text, s.stuff); }, 4});
    for (const Sign& s :
         {Sign{heads, "title_1", "初入江湖", material::jade, 150}, Sign{heads, "title_2", "名震一方", material::blue, 150},
          Sign{heads, "title_3", "天下无双", material::red, 150}})
        all.push_back({s.pack, s.name, s.size, 48, [s](Canvas& c) { title(c, s.text, s.stuff); }, 3});
    return all;
}

const Painter paintsMarks{marks};
}
