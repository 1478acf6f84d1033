/*
 * Draws the pictures of the siege: a wide dusk scene, a sheet of rules, a small medal, a caption
 * and the states of a tab. Shapes are painted back to front, since later ones cover earlier ones.
 * One table pairs the drawing functions with file names and sizes, and the constant at the end
 * hands it to the Painter. Many coordinates are fixed for those sizes, so a new size needs new
 * numbers too.
 */
#include "kit.h"
#include "landscape.h"

namespace {

// Only the wall and its battlements follow `top`; the gate has fixed coordinates that fit the
// caller's 436.
void cityWall(Canvas& c, double top, Color stone, Color light) {
    c.box(0, top, c.width, c.height - top).fill(Paint::down(top, c.height, {{0, stone}, {1, paint::black}}));
    // A height of 13 from `top - 12` reaches 1 into the wall, so no seam shows.
    for (double x = 8; x < c.width; x += 34) c.box(x, top - 12, 22, 13).fill(stone);
    c.path("M 226 520 L 226 482 C 226 446 282 446 282 482 L 282 520 Z").glow(faded(light, 0.5), 10).fill(faded(light, 0.85));
    for (double x = 235; x < 280; x += 12) c.box(x, 450, 3, 70).fill(stone);
    for (const double y : {476, 498}) c.box(226, y, 56, 3).fill(stone);
}

// The palace stands on the left, because the client shows the list of guilds over the right part.
void siegeWindow(Canvas& c) {
    const Mood dusk{.sky = {{0, rgb(0x0d1226)}, {0.45, rgb(0x4a1c2c)}, {0.8, rgb(0xb8502c)}, {1, rgb(0xf0a458)}},
                    .light = {254, 330},
                    .radius = 84,
                    .glow = rgb(0xffb070),
                    .disc = rgb(0xffe6b0),
                    .haze = rgb(0xa85a44),
                    .rock = rgb(0x1c1020),
                    .horizon = 470};
    const Color stone = rgb(0x24141e);
    sky(c, dusk);
    ridge(c, dusk, {.foot = 480, .height = 230, .width = 150, .far = 0.65, .seed = 411, .gapFrom = 150, .gapTo = 360});
    mistBand(c, dusk, 440, 70, 0.7, 413);
    pagoda(c, {84, 440}, 170, 4, stone, paint::amber);
    pagoda(c, {424, 440}, 170, 4, stone, paint::amber);
    // The hall, the light and the gate share the centre line x = 254, so move them together.
    hall(c, {254, 432}, 250, stone, paint::amber);
    cityWall(c, 436, stone, paint::amber);
    rim(c, {0, 0, c.width, c.height}, 6);
    inCorners(c, [&] { fretCorner(c, 2, 2, 48); });
}

void siegeRules(Canvas& c) {
    const char* const lines[]{"加入帮会后，即可为本帮报名",   "攻城于公告之日 20:00 开始",  "交战期间不能切换攻击模式",
                              "击败敌人，本人与帮会都得积分", "阵亡后可以回到本方的复活点", "21:00 时守住皇宫的帮会获胜",
                              "获胜帮会的帮主成为龙城之主"};
    c.box(kit::whole(c, 1, 4)).fill(paint::ink);
    kit::panel(c);
    c.text(serif, 32, {c.width / 2, 52}, "攻城规则").fill(paint::brightGold);
    // Seven lines from 126 in steps of 60 end at 486; an eighth at 546 would hardly fit the height
    // of 550.
    for (double y = 126; const char* line : lines) {
        c.text(sans, 24, {c.width / 2, y}, line).fill(paint::cream);
        y += 60;
    }
}

void achievementMedal(Canvas& c) {
    c.polygon({{18, 4}, {46, 4}, {38, 28}, {26, 28}});
    kit::carve(c, material::red, 2);
    // The disc begins at y 20 and the ribbon ends at 28, so the disc must come second to cover
    // that end.
    c.circle(32, 40, 20);
    kit::carve(c, material::gold, 3);
    c.star(32, 40, 13, 5.5, 5).relief(material::red, 1.5, 0.6);
}

Pictures siegePictures() {
    const std::string pack = "ui_hvd";
    Pictures all{
        {"assets/icon/picture", "pic_hvdbg.jpg", 1080, 690, siegeWindow, 1},
        {"assets/icon/picture", "pic_hvddesc.png", 560, 550, siegeRules},
        kit::caption(pack, "hvdtitle_1", "龙城争霸", 160, 40, {material::gold, kit::outline::brown}),
        {"itemicons", "itemicon_20010", 64, 64, achievementMedal},
    };
    kit::inStates(all, pack, "hvd_tab", 128, 46, [](Canvas& c, kit::State state) { kit::tab(c, state, false); });
    return all;
}

const Painter paintsSiege{siegePictures};

}
