/*
 * Paints the wide scenes behind the login screens and the ten frames of clouds that drift over
 * them. A scene takes its colours and its light from one Mood and is painted from back to front,
 * since each call covers what earlier calls have drawn: sky, ridges and mist first, then whatever
 * stands nearest. The positions are pixels of a picture of 1366 by 768, so they must be revised if
 * that size changes. backgrounds lists all the pictures for the Painter.
 */
#include "Picture.h"
#include "landscape.h"
#include "ornaments.h"

#include <cmath>

namespace {
const Mood moonlight{.sky = {{0, rgb(0x070d22)}, {0.35, rgb(0x11284c)}, {0.7, rgb(0x2c5c86)}, {1, rgb(0x7fa6b8)}},
                     .light = {1160, 150},
                     .radius = 72,
                     .glow = rgb(0xffe2ae),
                     .disc = rgb(0xfff8e2),
                     .haze = rgb(0x7fa3bd),
                     .rock = rgb(0x14263f),
                     .horizon = 560,
                     .stars = 1};

// The light stands at x = 683, half of 1366, which puts it straight above the middle of the
// terrace.
const Mood dreamlight{.sky = {{0, rgb(0x0b0d26)}, {0.4, rgb(0x232a5c)}, {0.75, rgb(0x55598f)}, {1, rgb(0xa99bb8)}},
                      .light = {683, 290},
                      .radius = 168,
                      .glow = rgb(0xffe3c4),
                      .disc = rgb(0xf3dfcc),
                      .haze = rgb(0x7f84b4),
                      .rock = rgb(0x1a2145),
                      .horizon = 600,
                      .stars = 1};
const Mood sunset{
    .sky = {{0, rgb(0x161230)}, {0.35, rgb(0x4a2246)}, {0.68, rgb(0xb4523c)}, {0.88, rgb(0xf0a052)}, {1, rgb(0xffd48a)}},
    .light = {470, 330},
    .radius = 74,
    .glow = rgb(0xffc37a),
    .disc = rgb(0xfff0c0),
    .haze = rgb(0xc98468),
    .rock = rgb(0x2a1830),
    .horizon = 590};

void login(Canvas& c) {
    const Mood& m = moonlight;
    const Color wall = rgb(0x10182a), lamp = rgb(0xffd27a);
    sky(c, m);
    // From here on `.far` falls from ridge to ridge, 0.85, 0.6, 0.32 and 0.06, in step with the
    // painting order. A ridge that is moved in this order needs a matching value.
    ridge(c, m, {.foot = 560, .height = 380, .width = 130, .far = 0.85, .seed = 5});
    cranes(c, {1270, 262}, 30, rgb(0xe8f0f6, 0.9));
    ridge(c, m, {.foot = 575, .height = 440, .width = 190, .far = 0.6, .seed = 23, .gapFrom = 760, .gapTo = 1030});
    mistBand(c, m, 480, 100, 0.7, 71);
    // This ridge has a name because the pagoda needs its height too. The pagoda is set 22 pixels
    // below the peak at x = 1108 and painted before the ridge, which then covers its foot. With
    // the two calls swapped, the building would stand in front of the mountain.
    const Ridge middle{.foot = 590, .height = 400, .width = 250, .far = 0.32, .seed = 37, .gapFrom = 520, .gapTo = 980};
    pagoda(c, {1108, peak(middle, 1108) + 22}, 150, 7, wall, lamp);
    ridge(c, m, middle);
    mistBand(c, m, 555, 70, 0.8, 73);
    const Ridge shore{.foot = 604, .height = 170, .width = 230, .far = 0.06, .seed = 51, .gapFrom = 400, .gapTo = 950};
    ridge(c, m, shore);
    hall(c, {1156, 594}, 210, wall, lamp);
    for (const auto& [x, y, size] : {std::tuple{278.0, 150.0, 11.0},
                                     {362.0, 262.0, 7.0},
                                     {200.0, 246.0, 6.0},
                                     {454.0, 120.0, 6.0},
                                     {513.0, 205.0, 9.0},
                                     {589.0, 92.0, 5.0},
                                     {624.0, 286.0, 4.5},
                                     {437.0, 330.0, 4.0},
                                     {1040.0, 70.0, 6.0},
                                     {1310.0, 185.0, 8.0},
                                     {1278.0, 90.0, 5.0},
                                     {328.0, 60.0, 4.0}})
        lantern(c, {x, y}, size);
    // The water has to come after the shore and before the boat, the pine and the banks, which lie
    // in front of it.
    water(c, m, 596);
    boat(c, {380, 650}, 92);
    const Color dark = rgb(0x060b14), rimLight = rgb(0x4f7088);
    pine(c, {70, 712}, 480, dark, rimLight);
    // The outlines of both banks run past the picture, to x = 1380 and -10 and to y = 775, so that
    // no gap shows at its borders.
    bank(c, {{1000, 775}, {1120, 748}, {1245, 722}, {1380, 690}}, dark, rimLight);
    bank(c, {{-10, 668}, {120, 690}, {260, 728}, {400, 775}}, dark, rimLight);
}

// The client shows a character on this terrace, in front of the light.
void terrace(Canvas& c) {
    const Mood& m = dreamlight;
    sky(c, m);
    // The gaps of the three ridges widen towards the viewer, 470 to 890, 360 to 1000 and 280 to
    // 1085. All of them contain x = 683, so the view behind the character stays open.
    ridge(c, m, {.foot = 640, .height = 330, .width = 150, .far = 0.8, .seed = 105, .gapFrom = 470, .gapTo = 890});
    ridge(c, m, {.foot = 660, .height = 430, .width = 230, .far = 0.45, .seed = 123, .gapFrom = 360, .gapTo = 1000});
    mistBand(c, m, 560, 140, 0.85, 171);
    ridge(c, m, {.foot = 700, .height = 300, .width = 260, .far = 0.15, .seed = 131, .gapFrom = 280, .gapTo = 1085});
    mistBand(c, m, 640, 130, 0.95, 173);
    mistBand(c, m, 720, 110, 0.9, 174);
    for (const auto& [x, y, size] : {std::tuple{235.0, 190.0, 9.0},
                                     {345.0, 110.0, 6.0},
                                     {126.0, 320.0, 6.0},
                                     {1060.0, 130.0, 7.0},
                                     {1169.0, 250.0, 10.0},
                                     {1262.0, 120.0, 5.0}})
        lantern(c, {x, y}, size);

    const double x = c.width / 2, y = 655;
    const Color stone = rgb(0x2a3154), dark = rgb(0x0c1024);
    // This darker oval lies 24 pixels below the next one, which has the same size. What remains
    // visible of it looks like the thickness of the stone.
    c.oval(x, y + 24, 420, 82)
        .shadow(faded(paint::black, 0.6), 16, 0, 10)
        .fill(Paint::line({x - 440, 0}, {x + 440, 0}, {{0, dark}, {0.5, mix(dark, stone, 0.5)}, {1, dark}}));
    c.oval(x, y, 420, 82)
        .fill(Paint::around({x, y - 30}, 440, {{0, rgb(0x6d74a8)}, {0.5, stone}, {1, rgb(0x171c38)}}))
        .stroke(faded(paint::gold, 0.8), 2.5);
    // Everything in here is drawn as if seen from above, around the origin, and then squeezed to
    // lie on the terrace. The outermost circle, with a radius of 470, becomes an oval of about 395
    // by 77 and so stays within the stone's 420 by 82.
    c.moved(x, y, 0, 0.84, 0.164, [&] {
        for (const double r : {470.0, 330.0, 318.0, 190.0})
            c.circle(0, 0, r).stroke(faded(paint::brightGold, r == 470 ? 0.4 : 0.6), r == 330 ? 5 : 2.5);
        for (int sign = 0; sign < 8; ++sign)
            c.moved(0, 0, sign * 45, 1, 1, [&] {
                for (int line = 0; line < 3; ++line) {
                    const double from = -298 + line * 28;
                    if (sign >> line & 1) c.box(-50, from, 42, 13).box(8, from, 42, 13);
                    else c.box(-50, from, 100, 13);
                }
                // One fill paints the boxes of all three lines, which the loop has only gathered.
                c.fill(faded(paint::brightGold, 0.75));
                c.polygon({{0, -350}, {14, -400}, {0, -450}, {-14, -400}}).fill(faded(paint::gold, 0.5));
            });
        c.circle(0, 0, 400).fill(Paint::around(
            {0, 0}, 400, {{0, faded(paint::amber, 0.5)}, {0.5, faded(paint::amber, 0.14)}, {1, faded(paint::amber, 0)}}));
    });
}

void journey(Canvas& c) {
    const Mood& m = sunset;
    const Color wall = rgb(0x1a0f1e), lamp = rgb(0xffdf92);
    sky(c, m);
    ridge(c, m, {.foot = 580, .height = 300, .width = 160, .far = 0.82, .seed = 205, .gapFrom = 400, .gapTo = 540});
    cranes(c, {650, 220}, 44, rgb(0x2a1428, 0.9));
    const Ridge middle{.foot = 600, .height = 430, .width = 240, .far = 0.45, .seed = 227, .gapFrom = 320, .gapTo = 640};
    pagoda(c, {1000, peak(middle, 1000) + 20}, 130, 7, wall, lamp);
    ridge(c, m, middle);
    mistBand(c, m, 530, 100, 0.8, 271);
    ridge(c, m, {.foot = 612, .height = 230, .width = 250, .far = 0.1, .seed = 239, .gapFrom = 250, .gapTo = 760});
    water(c, m, 604);
    boat(c, {250, 632}, 84);
    const Color dark = rgb(0x100814), light = rgb(0x8a5048);
    // The pine and the bank are given in coordinates of the left side and appear on the right: x =
    // 84 lands at 1366 - 84 = 1282.
    c.mirrored([&] {
        pine(c, {84, 716}, 470, dark, light);
        bank(c, {{-10, 672}, {140, 696}, {300, 735}, {430, 775}}, dark, light);
    });
}

// Drifting clouds, in half the screen's size. The phases 0 and 1 give the same picture, so that the animation can repeat.
void drift(Canvas& c, double phase) {
    c.shade([&](double column, double row, Color) {
        // The picture has half the screen's size, so doubling the coordinates lets the numbers
        // below be read as pixels of the full scene.
        const double x = column * 2, y = row * 2;
        // Clouds gather around two heights, at full strength near y = 470 and at half strength
        // near y = 250, and fade smoothly above and below.
        const double band = std::exp(-std::pow((y - 470) / 95, 2)) + 0.5 * std::exp(-std::pow((y - 250) / 60, 2));
        // Where next to nothing would be visible, the costly noise is skipped.
        if (band < 0.02) return Color{0, 0, 0, 0};
        auto body = [&](double moved) { return noise((x - moved) * 0.0042, y * 0.015, 5, 91); };
        // Two copies of the noise, 26 pixels apart, are blended. At phase 0 only body(0) counts;
        // at phase 0.5 body(13) and body(-13) count half each; at phase 1 only body(0) is left
        // again. Both weights must add up to 1, and the shift in the second copy must be that of
        // the first less a whole cycle, or the animation jumps when it repeats.
        const double dense = body(phase * 26) * (1 - phase) + body((phase - 1) * 26) * phase;
        // Noise up to 0.46 is clear sky and from 0.76 on full cloud. The cubic curve in the return
        // softens both ends: noise of 0.61 gives a cover of 0.5, which stays 0.5, while a cover of
        // 0.1 drops to 0.028.
        const double cover = std::clamp((dense - 0.46) / 0.3, 0.0, 1.0);
        return faded(rgb(0xc4d8e6), band * cover * cover * (3 - 2 * cover) * 0.62);
    });
}

// The client stretches these pictures over the whole window.
Pictures backgrounds() {
    Pictures all{
        {"login_dlbg", "login_dlbg", 1366, 768, login, 1},
        // The splash screen looks like the login screen, so that the change isn't noticed.
        {"assets/res_and/textures", "background.jpg", 1366, 768, login, 1},
        {"login_dlbgc", "login_dlbgc", 1366, 768, terrace, 1},
        {"ui_bgimg", "ui_bgimg", 1366, 768, journey, 1},
    };
    // The phases run from 0 to 0.9. Phase 1 is left out because it equals phase 0 and would show
    // the same picture twice in a row.
    for (int frame = 0; frame < 10; ++frame) {
        const std::string name = "ui_cloud_" + std::to_string(frame + 1);
        all.push_back({name, name, 683, 384, [frame](Canvas& c) { drift(c, frame / 10.0); }, 1});
    }
    return all;
}

const Painter paintsBackgrounds{backgrounds};
}
