/*
 * Paints the pictures of the buying panel: small currency icons, the knob of the count slider in
 * two states, and the buttons for less and more. `buyPanelPictures` collects them as names, sizes
 * and drawing functions, and is handed to a `Painter`.
 */
#include "kit.h"

namespace {

// An item icon at half its size.
Picture currencyPicture(const std::string& name, const std::function<void(Canvas&)>& icon) {
    // The icon is captured by value, because the stored function outlives the reference. Half of a
    // 64-point icon fills the 32 points.
    return {"ui_buy", name + "_1", 32, 32, [icon](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { icon(c); }); }, 4};
}

void giftCoupon(Canvas& c) {
    c.box(4, 14, 56, 36, -6);
    kit::carve(c, material::red, 3);
    c.text(serif, 26, {32, 32}, "礼").fill(paint::brightGold);
}

void boundCoins(Canvas& c) {
    // The square lies within the circle and is centred on the same point (25 + 14 / 2 = 32), so
    // `cut` leaves a coin with a square hole.
    c.circle(32, 32, 24).box(25, 25, 14, 14).cut();
    kit::carve(c, material::silver, 4);
}

Pictures buyPanelPictures() {
    using namespace kit;
    const auto knob = [](bool pressed) {
        return [pressed](Canvas& c) {
            c.circle(28, 28, 17).shadow(paint::black, 3, 0, 2).relief(material::gold, 8, pressed ? 0.7 : 0.55);
        };
    };
    Pictures all{
        currencyPicture("shop_pic_texj", coins),         currencyPicture("shop_pic_texk", ingot),
        currencyPicture("shop_pic_texbk", giftCoupon),   currencyPicture("shop_pic_texbj", boundCoins),
        currencyPicture("shop_pic_sd", crystal),         {"ui_buy", "count_knob_1", 56, 56, knob(false)},
        {"ui_buy", "count_knob_21", 56, 56, knob(true)},
    };
    inStates(all, "ui_buy", "count_less", 56, 56, [](Canvas& c, State s) { iconButton(c, minus, 0, false, blueFace, s); });
    inStates(all, "ui_buy", "count_more", 56, 56, [](Canvas& c, State s) { iconButton(c, plus, 0, false, blueFace, s); });
    return all;
}

const Painter paintsBuyPanel{buyPanelPictures};
}
