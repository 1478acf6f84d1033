/*
 * Collects captions, frames, buttons and decorations under the pack `ui_shops`. Simple ones come
 * straight from the kit, the others from the functions before `shopWindowPictures`, whose list a
 * `Painter` constant takes at the end.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

// Pictures for the mall, the players' market, and the dialog that sells premium currency.
namespace {

// The ribbon comes first, because the disc, which starts at y = 21, must cover its lower end at y
// = 30.
void honourMedal(Canvas& c) {
    c.polygon({{18, 4}, {46, 4}, {40, 30}, {24, 30}});
    kit::carve(c, material::red, 2);
    c.circle(32, 40, 19);
    kit::carve(c, material::gold, 4);
    gem(c, {32, 40}, 8, material::red);
}

void honourHall(Canvas& c) {
    c.box(kit::whole(c, 0, 6)).fill(Paint::down(0, 532, {{0, rgb(0x18233b)}, {1, rgb(0x0a0f1c)}}));
    c.circle(500, 185, 60).glow(paint::amber, 40, 0.6);
    // Three times as large, the medal is 192 points wide, so a left edge at 404 centres it on x =
    // 500, the middle of the hall and of the glow.
    c.moved(404, 85, 0, 3, 3, [&] { honourMedal(c); });
}

void chargeCard(Canvas& c) {
    kit::row(c, false);
    c.circle(112, 88, 26).glow(paint::amber, 20, 0.7);
    // The upper ingot is drawn first, so the two lower ones stand in front of it.
    constexpr std::pair<double, double> heap[] = {{76, 40}, {48, 66}, {104, 66}};
    for (const auto& [x, y] : heap) c.moved(x, y, 0, 1.15, 1.15, [&] { kit::ingot(c); });
}

void rebateRibbon(Canvas& c) {
    c.polygon({{1, 2}, {148, 2}, {138, 16}, {148, 30}, {1, 30}});
    kit::carve(c, material::red, 2, 0.4);
}

void paymentSpinner(Canvas& c) {
    constexpr int dots = 10;
    c.circle(48, 48, 46).fill(faded(paint::black, 0.75));
    for (int i = 0; i < dots; ++i) {
        const double turn = 2 * std::numbers::pi * i / dots;
        // The dots stand 36 degrees apart and grow from a tenth of the opacity to the full one,
        // clockwise as y points down. The added 1 keeps the first dot visible.
        c.circle(48 + 28 * std::cos(turn), 48 + 28 * std::sin(turn), 6).fill(faded(paint::brightGold, (i + 1.0) / dots));
    }
}

// An arrow is lit while there is a page in its direction.
void addPageArrows(Pictures& all, const std::string& name, double tipX, double baseX) {
    // The arrow points to the side where `tipX` lies from `baseX`: 7 and 24 point left, 25 and 8
    // are their mirror image in 32 points.
    for (const bool isLit : {true, false})
        all.push_back({"ui_shops", name + (isLit ? "_1" : "_21"), 32, 32, [=](Canvas& c) {
                           c.polygon({{baseX, 5}, {tipX, 16}, {baseX, 27}}).fill(isLit ? paint::gold : faded(paint::mist, 0.25));
                       }});
}

Pictures shopWindowPictures() {
    using namespace kit;
    const std::string pack = "ui_shops";
    const Lettering title{material::gold, outline::brown};
    Pictures all{
        caption(pack, "shop_malltitle_1", "商城", 96, 40, title),
        caption(pack, "shop_markettitle_1", "交易市场", 168, 40, title),
        caption(pack, "shop_chargetitle_1", "充值", 96, 40, title),
        {pack, "shop_tex_h_1", 82, 82, inset},
        {pack, "stall_itemBg_1", 82, 82, inset},
        {pack, "stallType_1", 231, 90, [](Canvas& c) { row(c, true); }},
        {pack, "substallType_1", 228, 70, [](Canvas& c) { row(c, false); }},
        {pack, "shop_honour_1", 32, 32, [](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { honourMedal(c); }); }, 4},
        {pack, "shop_honourhall_1", 1000, 532, honourHall, 1},
        {pack, "shop_offer_1", 225, 249, chargeCard},
        {pack, "shop_rebate_1", 150, 32, rebateRibbon},
        {pack, "shop_spinner_1", 96, 96, paymentSpinner},
    };
    addPageArrows(all, "shop_previous", 7, 24);
    addPageArrows(all, "shop_next", 25, 8);
    inStates(all, pack, "shop_tab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    inStates(all, pack, "shop_buy", 110, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "shop_collect", 110, 58, [](Canvas& c, State s) { button(c, amberFace, s); });
    return all;
}

const Painter paintsShopWindows{shopWindowPictures};

}
