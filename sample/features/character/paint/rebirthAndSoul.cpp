/*
 * Draws the pictures of the rebirth page and the fight soul page with canvas calls. Two list
 * functions pair a pack, a picture name and a pixel size with a drawing function, and the Painter
 * constants at the end take those two list functions. The large stages share nightScene, which
 * paints sky, rock and darkness and calls back for what stands in front of them. Several drawing
 * functions use fixed coordinates that suit the sizes in the lists, so a size and its drawing have
 * to change together.
 */
#include "kit.h"
#include "landscape.h"

#include <cmath>

namespace {

const kit::Lettering soulGilding{material::gold, kit::outline::brown};

// The picture is dark below y = `dusk`, where the page has its texts.
void nightScene(Canvas& c, Color tint, Point light, double dusk, const std::function<void()>& centrepiece) {
    // One tint colours the lower sky, the glow, the disc and the haze, so a stage sets its whole
    // mood with a single colour. The horizon lies 40 pixels below dusk, where the darkening has
    // already begun.
    const Mood mood{.sky = {{0, paint::night}, {1, mix(paint::night, tint, 0.55)}},
                    .light = light,
                    .radius = 60,
                    .glow = tint,
                    .disc = mix(tint, paint::white, 0.3),
                    .haze = mix(paint::night, tint, 0.5),
                    .rock = paint::night,
                    .horizon = dusk + 40,
                    .stars = 0.7};
    sky(c, mood);
    // The gap from x = 230 to 470 has to contain the light. It stands at x = 334 on the 669 wide
    // rebirth stage, 356 on the hero's 712 wide one and 364 on the soul stage.
    ridge(c, mood, {.foot = dusk + 60, .height = 190, .width = 80, .far = 0.5, .seed = 8, .gapFrom = 230, .gapTo = 470});
    // Darkness grows from clear at dusk to full night 70 pixels lower, which hides the foot of the
    // ridge at dusk + 60.
    c.box(0, dusk, c.width, c.height - dusk).fill(Paint::down(dusk, dusk + 70, {{0, faded(paint::night, 0)}, {1, paint::night}}));
    // Called after the darkening, so the centrepiece isn't covered by it. The soul stage's gold
    // line at y = 532, far below its dusk of 330, would otherwise vanish.
    centrepiece();
    rim(c, kit::whole(c, 1, 3), 2, material::bronze);
}

void rebirthStage(Canvas& c) {
    // Rounded down to a whole pixel: a width of 669 gives 334, not 334.5.
    const Point hub{std::floor(c.width / 2), 102};
    nightScene(c, rgb(0xb0602c), hub, 190, [&] {
        // Eight blades, 45 degrees apart, reach from 12 to 88 pixels from the hub. The ring and
        // the hub disc are painted afterwards, so the disc of radius 21 covers the inner ends
        // while the tips stand out beyond the ring.
        for (int spoke = 0; spoke < 8; ++spoke)
            c.moved(hub.x, hub.y, spoke * 45, 1, 1, [&] {
                // The polygon sets the shape and carve gives it its metal, so the two calls must
                // stay together.
                c.polygon({{0, -12}, {7, -44}, {0, -88}, {-7, -44}});
                kit::carve(c, material::gold, 2);
            });
        c.circle(hub.x, hub.y, 68).drawn(9).glow(faded(paint::amber, 0.7), 8).relief(material::gold, 3, 0.6);
        c.circle(hub.x, hub.y, 21).relief(material::gold, 3, 0.6);
        gem(c, hub, 14, material::red);
    });
}

void darkCard(Canvas& c) { c.box(kit::whole(c, 1, 8)).fill(paint::ink).stroke(paint::deepGold, 1.5); }

void rebirthTop(Canvas& c) {
    darkCard(c);
    // The gradient spans exactly the disc: in a picture 256 high the centre is at 128, and 128 -
    // 92 = 36 and 128 + 92 = 220.
    c.circle(c.width / 2, c.height / 2, 92).fill(Paint::down(36, 220, lacquerGround)).stroke(paint::gold, 3);
    c.circle(c.width / 2, c.height / 2, 83).stroke(faded(paint::gold, 0.5), 1);
    c.text(serif, 36, {c.width / 2, c.height / 2}, "转生圆满").relief(material::gold, 1.4, 0.75);
}

void rebirthLight(Canvas& c, double phase) {
    // Half a sine wave. Frame 1 has phase 1/11 and strength 0.28, frames 5 and 6 reach 0.99, and
    // frame 10 is back at 0.28, so the light swells and sinks evenly.
    const double strength = std::sin(phase * M_PI);
    const Ramp light{{0, faded(paint::cream, strength)}, {1, faded(paint::amber, 0)}};
    c.circle(160, 102, 100).fill(Paint::around({160, 102}, 100, light));
    // Fourteen sparks stand at x = 30 to 290 and climb from y = 220 as the phase grows. The noise
    // depends on i and not on the phase, so a spark keeps its own speed from frame to frame.
    for (int i = 0; i < 14; ++i)
        spark(c, {30.0 + 20 * i, 220 - phase * (110 + 90 * noise(i * 3.7, 0))}, 4 + 9 * strength, faded(paint::white, strength));
}

Picture currencyIcon(const std::string& name, void (*icon)(Canvas&), bool isBound) {
    // The lambda outlives this call inside the returned Picture, so it captures copies.
    return {"juese_zhuansheng", name + "_1", 32, 32, [=](Canvas& c) {
                // Icons are drawn on a field of 64 pixels; half of that fills the 32 pixel
                // picture. The gem for bound currency is placed outside the scaling, in picture
                // pixels.
                c.moved(0, 0, 0, 0.5, 0.5, [&] { icon(c); });
                if (isBound) gem(c, {25, 25}, 5, material::blue);
            }};
}

Pictures rebirthPictures() {
    using namespace kit;
    const std::string pack = "juese_zhuansheng";
    Pictures all{
        {pack, "rebirthstage_1", 669, 626, rebirthStage},
        {pack, "rebirthcard_1", 320, 256, darkCard},
        {pack, "rebirthdrawer_1", 389, 550, darkCard},
        {pack, "rebirthtop_1", 320, 256, rebirthTop},
        {pack, "rebirthplate_1", 310, 62, [](Canvas& c) { c.box(whole(c, 0, 5)).fill(Paint::down(0, 62, lacquerGround)); }},
        {pack, "rebirthpower_1", 320, 56,
         [](Canvas& c) {
             c.text(serif, 28, {86, 29}, "战斗力").relief(material::gold, 1.2, 0.75);
         }},
        {pack, "rebirtharrow_1", 42, 40,
         [](Canvas& c) {
             c.polygon({{4, 13}, {20, 13}, {20, 4}, {38, 20}, {20, 36}, {20, 27}, {4, 27}});
             carve(c, material::gold, 2, 0.65);
         }},
        currencyIcon("hero_tq", coins, false),
        currencyIcon("hero_tqlock", coins, true),
        currencyIcon("hero_rmbicon", ingot, false),
        currencyIcon("hero_rmblockicon", ingot, true),
    };
    inStates(all, pack, "rebirthhandle", 365, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    // The hero, the player's companion, has the same page in other sizes.
    all.push_back({pack, "herorebirthstage_1", 712, 626, rebirthStage});
    all.push_back({pack, "herorebirthdrawer_1", 346, 554, [](Canvas& c) {
                       constexpr double top = 2; // the closed drawer's first row of points stays in sight
                       // The height leaves one pixel at the bottom: 554 - 1 - 2 = 551, so the box
                       // ends at 553.
                       c.box(1, top, c.width - 2, c.height - 1 - top, 8).fill(paint::ink).stroke(paint::deepGold, 1.5);
                   }});
    inStates(all, pack, "herorebirthhandle", 322, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    // The order of the numerals gives the names, from prop_num1_1_1 to prop_num1_10_1.
    for (int n = 1; const char* numeral : {"壹", "贰", "叁", "肆", "伍", "陆", "柒", "捌", "玖", "拾"})
        all.push_back(caption(pack, "prop_num1_" + std::to_string(n++) + "_1", numeral, 50, 52, soulGilding));
    // Dividing by 11. leaves out phases 0 and 1, where the strength would be nil and the frame
    // blank.
    for (int frame = 1; frame <= 10; ++frame)
        all.push_back(
            {pack, "rebirthlight_" + std::to_string(frame), 320, 240, [=](Canvas& c) { rebirthLight(c, frame / 11.); }, 1});
    return all;
}

void soulStage(Canvas& c) {
    nightScene(c, rgb(0x6a48c0), {364, 214}, 330, [&] { c.box(20, 532, c.width - 40, 1.5).fill(faded(paint::gold, 0.45)); });
}

void soulEmblem(Canvas& c, const Ramp& metal, const std::string& name) {
    // The star, the glow and the sign all take their colours from the one ramp, so a grade needs
    // no other colour. The disc comes second and covers the middle of the star.
    c.star(130, 130, 120, 88, 12).glow(faded(pick(metal, 0.6), 0.6), 4).relief(metal, 5);
    c.circle(130, 130, 84).fill(Paint::down(46, 214, inkGround)).innerGlow(pick(metal, 0.55), 14);
    c.circle(130, 130, 84).drawn(5).relief(material::gold, 2, 0.6);
    c.text(serif, 84, {130, 112}, "魂").glow(faded(pick(metal, 0.6), 0.8), 8).relief(metal, 2, 0.8);
    c.text(serif, 26, {130, 180}, name).fill(paint::brightGold);
}

void soulBracelet(Canvas& c) {
    c.oval(32, 32, 23, 17, -20).drawn(8);
    kit::carve(c, material::jade, 3);
}

void soulBelt(Canvas& c) {
    c.box(4, 24, 56, 16, 4);
    kit::carve(c, material::wood, 2);
    c.box(21, 19, 22, 26, 5);
    kit::carve(c, material::gold, 3);
    gem(c, {32, 32}, 6, material::red);
}

void soulPosition(Canvas& c, void (*icon)(Canvas&), bool isOpen) {
    c.circle(52, 47, 41).fill(Paint::down(6, 88, inkGround));
    if (isOpen) c.circle(52, 47, 41).innerGlow(paint::violet, 12);
    c.circle(52, 47, 41).drawn(4).relief(isOpen ? material::gold : material::iron, 2, 0.6);
    // At scale 0.9 an icon is 57.6 pixels wide, so starting at 23, 18 puts its middle at about 52,
    // 47, the centre of the disc. A position that isn't open shows the same icon at 0.35 opacity.
    c.layer(isOpen ? 1 : 0.35, [&] { c.moved(23, 18, 0, 0.9, 0.9, [&] { icon(c); }); });
    c.box(5, 92, 94, 26, 13).fill(faded(paint::black, 0.85)).stroke(isOpen ? paint::deepGold : paint::steel, 1);
}

void soulMarker(Canvas& c) {
    c.polygon({{4, 14}, {24, 3}, {19, 14}, {24, 25}});
    kit::carve(c, material::gold, 2, 0.7);
}

Pictures soulPictures() {
    using namespace kit;
    const std::string pack = "juese_zhanhun";
    // The picture soulchosen_1 has the size and centre of soulPosition and a radius of 42 against
    // 41, so it lies on the ring when both are placed at the same spot.
    Pictures all{
        {pack, "soulstage_1", 728, 626, soulStage},
        {pack, "souldrawer_1", 320, 276, darkCard},
        {pack, "soulmarkleft_1", 28, 28, soulMarker},
        {pack, "soulmarkright_1", 28, 28, [](Canvas& c) { c.mirrored([&] { soulMarker(c); }); }},
        {pack, "soulchosen_1", 104, 120,
         [](Canvas& c) { c.circle(52, 47, 42).drawn(3).glow(paint::amber, 2).fill(paint::cream); }},
        caption(pack, "soultop_1", "已满级", 200, 58, soulGilding),
    };
    inStates(all, pack, "soulhandle", 320, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "soulhelp", 56, 56, [](Canvas& c, State s) {
        face(c, whole(c, 4, 24), blueFace, s);
        c.text(sans, 30, {28, 28}, "?").fill(paint::cream);
    });
    // The first entry spells out std::pair so that the loop can deduce the element type; the plain
    // braces after it convert to that.
    for (const auto& [name, words] : {std::pair{"fwlgj_1", "物理攻击"}, {"fmfgj_1", "魔法攻击"}, {"fdsgj_1", "道术攻击"}})
        all.push_back({pack, name, 100, 34, [words](Canvas& c) {
                           c.text(sans, 20, {41, 17}, words, CAIRO_FONT_WEIGHT_NORMAL).fill(rgb(0x9fb3d4));
                       }});

    const std::pair<Ramp, const char*> grades[] = {
        {material::silver, "初阶"}, {material::jade, "一阶"}, {material::blue, "二阶"}, {material::violet, "三阶"},
        {material::bronze, "四阶"}, {material::red, "五阶"},  {material::gold, "六阶"}};
    // Names count from zidj0_1 to zidj6_1 in the order of the table. Each lambda copies its grade
    // because the table is local and gone once the list is returned.
    for (int n = 0; const auto& grade : grades)
        all.push_back({pack, "zidj" + std::to_string(n++) + "_1", 260, 260,
                       [grade](Canvas& c) { soulEmblem(c, grade.first, grade.second); }});

    void (*const icons[])(Canvas&) = {
        [](Canvas& c) { sword(c, material::silver); }, armour, helmet, necklace, soulBracelet, ring, boots, soulBelt};
    // Closed and open pictures differ by a 2 after the number: fsicon1_1 and fsicon12_1. The list
    // must therefore stay shorter than twelve, since the closed picture of a twelfth icon would be
    // named fsicon12_1 too.
    for (int n = 1; const auto icon : icons) {
        const std::string name = "fsicon" + std::to_string(n++);
        all.push_back({pack, name + "_1", 104, 120, [icon](Canvas& c) { soulPosition(c, icon, false); }});
        all.push_back({pack, name + "2_1", 104, 120, [icon](Canvas& c) { soulPosition(c, icon, true); }});
    }
    return all;
}

const Painter paintsRebirth{rebirthPictures};
const Painter paintsFightSoul{soulPictures};

}
