/*
 * Paints the large scenes and the frames of a drifting cloud layer, all 1624 by 768. A scene takes
 * its colours and light from one Mood and is painted from back to front: sky, ridges with a
 * falling `far`, mist between them, then what stands nearest. Later paint covers earlier paint, so
 * the order of the calls is the depth of the scene. The cloud frames use no Mood; they compute
 * each pixel from noise and leave the rest transparent. `backgrounds` lists all of them with their
 * pack names.
 */
#include "Picture.h"
#include "landscape.h"
#include "ornaments.h"

#include <cmath>

namespace {
const Mood moonlight{.sky = {{0, rgb(0x070d22)}, {0.35, rgb(0x11284c)}, {0.7, rgb(0x2c5c86)}, {1, rgb(0x7fa6b8)}},
                     .light = {1080, 190},
                     .radius = 84,
                     .glow = rgb(0xffe2ae),
                     .disc = rgb(0xfff8e2),
                     .haze = rgb(0x7fa3bd),
                     .rock = rgb(0x14263f),
                     .horizon = 560,
                     .stars = 1};

// The light is at x = 812, half of 1624, which is also the centre of the terrace. Move both
// together.
const Mood dreamlight{.sky = {{0, rgb(0x0b0d26)}, {0.4, rgb(0x232a5c)}, {0.75, rgb(0x55598f)}, {1, rgb(0xa99bb8)}},
                      .light = {812, 290},
                      .radius = 168,
                      .glow = rgb(0xffe3c4),
                      .disc = rgb(0xf3dfcc),
                      .haze = rgb(0x7f84b4),
                      .rock = rgb(0x1a2145),
                      .horizon = 600,
                      .stars = 1};
const Mood sunset{
    .sky = {{0, rgb(0x161230)}, {0.35, rgb(0x4a2246)}, {0.68, rgb(0xb4523c)}, {0.88, rgb(0xf0a052)}, {1, rgb(0xffd48a)}},
    .light = {560, 330},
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
    ridge(c, m, {.foot = 560, .height = 380, .width = 130, .far = 0.85, .seed = 5});
    cranes(c, {850, 236}, 30, rgb(0xe8f0f6, 0.9));
    ridge(c, m, {.foot = 575, .height = 440, .width = 190, .far = 0.6, .seed = 23, .gapFrom = 900, .gapTo = 1200});
    mistBand(c, m, 480, 100, 0.7, 71);
    // Named because two calls need the same values: `peak` reads the height of this ridge for the
    // pagoda, and `ridge` paints it afterwards, over the foot of the pagoda, which is set 22 lower
    // than the peak.
    const Ridge middle{.foot = 590, .height = 400, .width = 250, .far = 0.32, .seed = 37, .gapFrom = 620, .gapTo = 1160};
    pagoda(c, {1318, peak(middle, 1318) + 22}, 150, 7, wall, lamp);
    ridge(c, m, middle);
    mistBand(c, m, 555, 70, 0.8, 73);
    const Ridge shore{.foot = 604, .height = 170, .width = 230, .far = 0.06, .seed = 51, .gapFrom = 480, .gapTo = 1130};
    ridge(c, m, shore);
    hall(c, {1374, 594}, 210, wall, lamp);
    // The first entry fixes the tuple type for the others, so keep its decimal points. With 11
    // instead of 11.0 the sizes would be int, and 4.5 would become 4.
    for (const auto& [x, y, size] : {std::tuple{330.0, 150.0, 11.0},
                                     {430.0, 262.0, 7.0},
                                     {238.0, 246.0, 6.0},
                                     {540.0, 120.0, 6.0},
                                     {610.0, 205.0, 9.0},
                                     {700.0, 92.0, 5.0},
                                     {742.0, 286.0, 4.5},
                                     {520.0, 330.0, 4.0},
                                     {1330.0, 120.0, 6.0},
                                     {1430.0, 205.0, 8.0},
                                     {1520.0, 90.0, 5.0},
                                     {390.0, 60.0, 4.0}})
        lantern(c, {x, y}, size);
    water(c, m, 596);
    boat(c, {610, 660}, 92);
    const Color dark = rgb(0x060b14), rimLight = rgb(0x4f7088);
    pine(c, {96, 712}, 480, dark, rimLight);
    // The banks run past the sides and the bottom of the picture, to x = -10 and 1640 and y = 775,
    // so that no gap shows at the border.
    bank(c, {{1190, 775}, {1330, 748}, {1480, 722}, {1640, 690}}, dark, rimLight);
    bank(c, {{-10, 668}, {120, 690}, {260, 728}, {400, 775}}, dark, rimLight);
}

// A round terrace above a sea of clouds: the light stands right behind whoever is shown on it.
void terrace(Canvas& c) {
    const Mood& m = dreamlight;
    sky(c, m);
    ridge(c, m, {.foot = 640, .height = 330, .width = 150, .far = 0.8, .seed = 105, .gapFrom = 560, .gapTo = 1060});
    ridge(c, m, {.foot = 660, .height = 430, .width = 230, .far = 0.45, .seed = 123, .gapFrom = 430, .gapTo = 1190});
    mistBand(c, m, 560, 140, 0.85, 171);
    ridge(c, m, {.foot = 700, .height = 300, .width = 260, .far = 0.15, .seed = 131, .gapFrom = 330, .gapTo = 1290});
    mistBand(c, m, 640, 130, 0.95, 173);
    mistBand(c, m, 720, 110, 0.9, 174);
    for (const auto& [x, y, size] : {std::tuple{280.0, 190.0, 9.0},
                                     {410.0, 110.0, 6.0},
                                     {150.0, 320.0, 6.0},
                                     {1260.0, 130.0, 7.0},
                                     {1390.0, 250.0, 10.0},
                                     {1500.0, 120.0, 5.0}})
        lantern(c, {x, y}, size);

    const double x = c.width / 2, y = 655;
    const Color stone = rgb(0x2a3154), dark = rgb(0x0c1024);
    // The side of the terrace: the same oval, 24 lower. The top painted next covers all but a
    // strip along the front.
    c.oval(x, y + 24, 480, 82)
        .shadow(faded(paint::black, 0.6), 16, 0, 10)
        .fill(Paint::line({x - 500, 0}, {x + 500, 0}, {{0, dark}, {0.5, mix(dark, stone, 0.5)}, {1, dark}}));
    c.oval(x, y, 480, 82)
        .fill(Paint::around({x, y - 30}, 500, {{0, rgb(0x6d74a8)}, {0.5, stone}, {1, rgb(0x171c38)}}))
        .stroke(faded(paint::gold, 0.8), 2.5);
    // Inside this block the terrace is seen from straight above, as a circle of radius 500: 500 *
    // 0.96 = 480 and 500 * 0.164 = 82 are the radii of the oval above. The ring of 470 therefore
    // lies just within the edge, at about 451 by 77.
    c.moved(x, y, 0, 0.96, 0.164, [&] {
        for (const double r : {470.0, 330.0, 318.0, 190.0})
            c.circle(0, 0, r).stroke(faded(paint::brightGold, r == 470 ? 0.4 : 0.6), r == 330 ? 5 : 2.5);
        for (int sign = 0; sign < 8; ++sign)
            c.moved(0, 0, sign * 45, 1, 1, [&] {
                for (int line = 0; line < 3; ++line) {
                    const double from = -298 + line * 28;
                    if (sign >> line & 1) c.box(-50, from, 42, 13).box(8, from, 42, 13);
                    else c.box(-50, from, 100, 13);
                }
                // The boxes of all three lines are still one path here, so one call paints them.
                c.fill(faded(paint::brightGold, 0.75));
                c.polygon({{0, -350}, {14, -400}, {0, -450}, {-14, -400}}).fill(faded(paint::gold, 0.5));
            });
        // The glow reaches alpha 0 exactly at the edge of its circle, so no border shows.
        c.circle(0, 0, 400).fill(Paint::around(
            {0, 0}, 400, {{0, faded(paint::amber, 0.5)}, {0.5, faded(paint::amber, 0.14)}, {1, faded(paint::amber, 0)}}));
    });
}

void journey(Canvas& c) {
    const Mood& m = sunset;
    const Color wall = rgb(0x1a0f1e), lamp = rgb(0xffdf92);
    sky(c, m);
    ridge(c, m, {.foot = 580, .height = 300, .width = 160, .far = 0.82, .seed = 205, .gapFrom = 480, .gapTo = 640});
    cranes(c, {760, 220}, 44, rgb(0x2a1428, 0.9));
    const Ridge middle{.foot = 600, .height = 430, .width = 240, .far = 0.45, .seed = 227, .gapFrom = 380, .gapTo = 760};
    pagoda(c, {1040, peak(middle, 1040) + 20}, 130, 7, wall, lamp);
    ridge(c, m, middle);
    mistBand(c, m, 530, 100, 0.8, 271);
    ridge(c, m, {.foot = 612, .height = 230, .width = 250, .far = 0.1, .seed = 239, .gapFrom = 300, .gapTo = 900});
    water(c, m, 604);
    boat(c, {640, 668}, 84);
    const Color dark = rgb(0x100814), light = rgb(0x8a5048);
    // Written as if for the left side: the pine at x = 110 ends up at 1624 - 110 = 1514.
    c.mirrored([&] {
        pine(c, {110, 716}, 470, dark, light);
        bank(c, {{-10, 672}, {140, 696}, {300, 735}, {430, 775}}, dark, light);
    });
}

// Ten frames that end where they begin: each cloud drifts on while its successor fades in behind it.
void drift(Canvas& c, double phase) {
    c.shade([&](double x, double y, Color) {
        // Two soft belts of cloud, the main one around y = 470 and one half as strong around y =
        // 250. Pixels far from both return early, which saves the costly noise and loses an alpha
        // of at most 0.0124.
        const double band = std::exp(-std::pow((y - 470) / 95, 2)) + 0.5 * std::exp(-std::pow((y - 250) / 60, 2));
        if (band < 0.02) return Color{0, 0, 0, 0};
        // Subtracting `moved` shifts the pattern to the right. The smaller factor for x stretches
        // the clouds about 3.6 times in width.
        auto body = [&](double moved) { return noise((x - moved) * 0.0042, y * 0.015, 5, 91); };
        // At phase 0 this is `body(0)` alone. Towards phase 1 the first part fades out and the
        // second arrives at `body(0)` too, so the loop closes. Halfway, both count half, moved by
        // 13 and -13.
        const double dense = body(phase * 26) * (1 - phase) + body((phase - 1) * 26) * phase;
        // Noise below 0.46 is clear sky and above 0.76 full cloud. The cubic in the return line
        // softens both ends of that range.
        const double cover = std::clamp((dense - 0.46) / 0.3, 0.0, 1.0);
        return faded(rgb(0xc4d8e6), band * cover * cover * (3 - 2 * cover) * 0.62);
    });
}
}

Pictures backgrounds() {
    Pictures all{
        {"login_dlbg", "login_dlbg", 1624, 768, login, 1},
        {"login_dlbgc", "login_dlbgc", 1624, 768, terrace, 1},
        {"ui_bgimg", "ui_bgimg", 1624, 768, journey, 1},
    };
    // The phase stops at 0.9, because phase 1 would repeat the first frame and the motion would
    // halt for a moment. Names count from 1, so frame 9 is `ui_cloud_10`.
    for (int frame = 0; frame < 10; ++frame) {
        const std::string name = "ui_cloud_" + std::to_string(frame + 1);
        all.push_back({name, name, 1624, 768, [frame](Canvas& c) { drift(c, frame / 10.0); }, 1});
    }
    return all;
}
