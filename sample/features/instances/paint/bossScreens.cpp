/*
 * Draws the pictures of the boss screens: two wide backdrops, a rune ring, badges, captions and
 * the states of tabs, rows and buttons. Both backdrops go through `bossValley`, which paints one
 * landscape in the colours of the mood it gets, and end with `bossFrame`, so that the rim lies on
 * top. `bossScreenPictures` lists each picture with its pack, name, size and drawing function, and
 * the `Painter` at the end takes that function.
 */
#include "kit.h"
#include "landscape.h"

namespace {

// Paints from back to front, so the order of the calls decides what covers what. Both ridges leave
// a gap around the middle, the nearer one a wider gap: on a canvas 730 wide they run from 215 to
// 515 and from 175 to 555.
void bossValley(Canvas& c, const Mood& mood) {
    const double middle = c.width / 2, ground = mood.horizon;
    sky(c, mood);
    ridge(c, mood,
          {.foot = ground, .height = 190, .width = 70, .far = 0.7, .seed = 8, .gapFrom = middle - 150, .gapTo = middle + 150});
    mistBand(c, mood, ground - 30, 50, 0.5, 4);
    ridge(c, mood,
          {.foot = ground + 50,
           .height = 170,
           .width = 90,
           .far = 0.25,
           .seed = 21,
           .gapFrom = middle - 190,
           .gapTo = middle + 190});
    // The box is as high as the whole canvas but starts 40 above the horizon, so it runs past the
    // lower edge and leaves no strip there without the dark fade.
    c.box(0, ground - 40, c.width, c.height)
        .fill(Paint::down(ground - 40, ground + 60, {{0, faded(paint::night, 0)}, {1, paint::night}}));
}

void bossFrame(Canvas& c) { rim(c, kit::whole(c, 1, 2), 2, material::bronze); }

void bossLair(Canvas& c) {
    const double middle = c.width / 2, feet = 366;
    bossValley(c, {.sky = {{0, rgb(0x060814)}, {0.6, rgb(0x10142a)}, {1, rgb(0x3c2c4c)}},
                   .light = {middle, 196},
                   .radius = 122,
                   .glow = rgb(0x34203a),
                   .disc = rgb(0xd88a5c),
                   .haze = rgb(0x3a2a48),
                   .rock = rgb(0x120c1a),
                   .horizon = feet - 30,
                   .stars = 0.4});
    // The platform is two ovals. The lower one lies 6 pixels further down and shows as the
    // platform's thickness. The upper one's gradient runs from 338 to 386, just its own height of
    // 24 above and below 362.
    c.oval(middle, feet + 2, 168, 26).shadow(faded(paint::black, 0.8), 8, 0, 4).fill(rgb(0x1a1220));
    c.oval(middle, feet - 4, 168, 24)
        .fill(Paint::down(feet - 28, feet + 20, {{0, rgb(0x35232f)}, {1, rgb(0x5c3c44)}}))
        .stroke(paint::gold, 1.6);
    c.oval(middle, feet - 4, 138, 18).stroke(faded(paint::flame, 0.6), 1);
    bossFrame(c);
}

void realmSky(Canvas& c) {
    bossValley(c, {.sky = {{0, rgb(0x0a0c24)}, {0.6, rgb(0x221a4c)}, {1, rgb(0x4a3a8a)}},
                   .light = {c.width - 70, 56},
                   .radius = 30,
                   .glow = rgb(0x6a54c0),
                   .disc = rgb(0xd0c4f4),
                   .haze = rgb(0x453a80),
                   .rock = rgb(0x0e0e26),
                   .horizon = 336,
                   .stars = 0.8});
    bossFrame(c);
}

void realmRuneRing(Canvas& c) {
    const double r = c.width / 2;
    c.circle(r, r, r - 4).fill(faded(paint::night, 0.8));
    c.circle(r, r, r - 4).drawn(4).relief(material::gold, 2);
}

// The closure captures by value and so owns a copy of the word. A captured reference would dangle
// as soon as the temporary string made from a literal in the list is gone.
std::function<void(Canvas&)> bossBadge(const std::string& word, Color ground, Color ink) {
    return [=](Canvas& c) {
        c.box(1, 1, c.width - 2, c.height - 2, 6).fill(ground).stroke(faded(ink, 0.7), 1.2);
        c.text(serif, 18, {c.width / 2, c.height / 2}, word).fill(ink);
    };
}

Pictures bossScreenPictures() {
    using namespace kit;
    const std::string pack = "ui_bosses", marks = "ui_bossmarks";
    const Lettering title{material::gold, outline::brown};
    Pictures all{
        caption(pack, "hubtitle_1", "首领", 96, 40, title),
        caption(pack, "realmtitle_1", "秘境", 96, 40, title),
        {pack, "lair_1", 730, 400, bossLair, 1},
        {pack, "realmsky_1", 730, 400, realmSky, 1},
        {pack, "runering_1", 340, 340, realmRuneRing},
        {pack, "runehub_1", 56, 56, [](Canvas& c) { dot(c, material::violet, 6); }},
        {pack, "vip_itemBg_1", 91, 91, [](Canvas& c) { c.box(3, 3, 84, 84, 6).fill(faded(paint::black, 0.5)); }},
        {pack, "ft_ketiaozhan_1", 88, 30, bossBadge("可挑战", rgb(0x14452c), rgb(0x9cf0a8))},
        {pack, "fb_weishuaxin_1", 88, 30, bossBadge("未刷新", rgb(0x262c3a), rgb(0xa8b4c8))},
        {marks, "beaten_1", 84, 32, bossBadge("已击败", paint::lacquer, paint::brightGold)},
        {"itemicons", "itemicon_8101", 64, 64, scroll, 4},
    };
    inStates(all, pack, "bosstab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    // A row is told only whether it is `down`; the other states pass the same value.
    inStates(all, pack, "bossrow", 320, 74, [](Canvas& c, State s) { row(c, s == down); });
    inStates(all, marks, "half_blue", 136, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, marks, "half_red", 136, 58, [](Canvas& c, State s) { button(c, redFace, s); });
    return all;
}

const Painter paintsBossScreens{bossScreenPictures};
}
