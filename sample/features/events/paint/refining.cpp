/*
 * Lists the pictures for the refining and the prayers and passes the listing function to a
 * Painter. The four large pictures share one glowing background that takes a colour and a callback
 * for the emblem in its middle. Furnace and coupon are drawn in a square of 64 units, which the
 * background enlarges.
 */
#include "kit.h"

// Pictures for two events: the refining of experience, and the prayers.
namespace {

const kit::Lettering refiningGold{material::gold, kit::outline::brown};

void refiningGlow(Canvas& c, Color light, const std::function<void()>& emblem) {
    const Area all = kit::whole(c, 0, 8);
    // The height is fixed at 102, so the emblem sits at the same spot in pictures 210 and 230
    // high.
    const Point middle{c.width / 2, 102};
    c.box(all).fill(
        Paint::around(middle, 260, {{0, mix(paint::night, light, 0.55)}, {0.5, mix(paint::night, light, 0.2)}, {1, paint::ink}}));
    c.star(middle.x, middle.y, 96, 40, 14)
        .fill(Paint::around(middle, 96, {{0, faded(paint::cream, 0.35)}, {1, faded(light, 0)}}));
    for (const Point at : {Point{60, 74}, {c.width - 64, 90}, {104, 132}, {c.width - 110, 60}})
        spark(c, at, 7, paint::brightGold);
    // Scales 64 units to 104, a factor of 1.625, and shifts by half of 104 to centre. The decimal
    // point matters: 104 / 64 in integers would be 1.
    c.moved(middle.x - 52, middle.y - 52, 0, 104.0 / 64, 104.0 / 64, emblem);
}

void furnace(Canvas& c, const Ramp& metal, Color fire) {
    // The legs start at 44 and the pot reaches down to 52, so drawing them first hides their tops
    // behind it. The fire below follows the same rule.
    for (const double x : {17, 32, 47}) {
        c.box(x - 3, 44, 6, 16, 2);
        kit::carve(c, metal, 1);
    }
    c.oval(32, 56, 12, 5).glow(fire, 4).fill(fire);
    c.path("M 10 26 L 54 26 C 56 44 46 52 32 52 C 18 52 8 44 10 26 Z");
    kit::carve(c, metal, 3);
    c.box(7, 22, 50, 7, 3);
    kit::carve(c, metal, 2, 0.66);
    c.path("M 16 21 C 18 11 46 11 48 21 Z");
    kit::carve(c, metal, 2);
    c.circle(32, 10, 4);
    kit::carve(c, metal, 1.5, 0.7);
    c.circle(32, 38, 6).glow(fire, 3).fill(faded(paint::cream, 0.9));
}

void giftCoupon(Canvas& c) {
    // (32, 32) is the middle of the icon square, so the coupon tilts about its centre.
    c.moved(32, 32, -12, 1, 1, [&] {
        c.box(-27, -16, 54, 32, 4);
        kit::carve(c, material::red, 2);
        c.box(-22, -11, 44, 22, 2).stroke(paint::brightGold, 1.5);
        c.text(serif, 18, {0, 0}, "礼券").fill(paint::brightGold);
    });
}

Pictures refiningPictures() {
    const std::string refining = "ui_yunexplvl", prayer = "ui_qifu";
    Pictures all{
        kit::caption(refining, "refiningtitle_1", "经验炼制", 160, 40, refiningGold),
        {refining, "refiningplayer_1", 421, 210,
         [](Canvas& c) { refiningGlow(c, paint::flame, [&] { furnace(c, material::gold, paint::flame); }); }},
        {refining, "refininghero_1", 421, 210,
         [](Canvas& c) { refiningGlow(c, paint::azure, [&] { furnace(c, material::silver, paint::sky); }); }},
        kit::digits(refining, "shuzidouhao_1", ",", 35, 54, refiningGold),
        kit::caption(prayer, "prayertitle_1", "每日祈福", 160, 40, refiningGold),
        {prayer, "prayergold_1", 421, 230, [](Canvas& c) { refiningGlow(c, paint::amber, [&] { kit::coins(c); }); }},
        {prayer, "prayercoupon_1", 421, 230, [](Canvas& c) { refiningGlow(c, paint::cinnabar, [&] { giftCoupon(c); }); }},
    };
    // Zero is filed under 10, as shuzi1_10_1, while the other digits keep their own number, as in
    // shuzi1_7_1.
    for (int digit = 0; digit <= 9; ++digit)
        all.push_back(kit::digits(refining, "shuzi1_" + std::to_string(digit == 0 ? 10 : digit) + "_1", std::to_string(digit), 35,
                                  46, refiningGold));
    return all;
}

const Painter paintsRefining{refiningPictures};

}
