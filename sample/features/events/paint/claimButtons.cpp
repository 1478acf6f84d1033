/*
 * Collects the claim buttons, status words and rank badges in one pack. The words and buttons come
 * from the shared kit, while placeBadge draws its medals itself.
 */
#include "kit.h"

// Claim buttons, marks and medals for ranks, which several event dialogs use.
namespace {

// Shared by both button loops, so the amber and grey forms have equal size.
constexpr int claimWidth = 140, claimHeight = 56;

void claimedStamp(Canvas& c) { kit::word(c, "已领取", material::jade, kit::outline::forest); }

// The client expects smaller medals for the ranks 4 and 5.
Picture placeBadge(const std::string& pack, int place) {
    // One metal for each place from 1 to 5; the last two are both iron.
    const Ramp* const metals[] = {&material::gold, &material::silver, &material::bronze, &material::iron, &material::iron};
    const bool isLow = place >= 4;
    return {pack, "kfjjpm" + std::to_string(place) + "_1", isLow ? 50 : 80, isLow ? 60 : 80,
            [place, &metal = *metals[place - 1]](Canvas& c) {
                // Star and number are measured by the canvas width, so the same code fits 80 by 80
                // and 50 by 60. `metal` refers to the material itself and not to the local array,
                // so it is still valid when the picture is drawn later.
                const Point centre{c.width / 2, c.height / 2};
                c.star(centre.x, centre.y, c.width * 0.46, c.width * 0.38, 12);
                kit::carve(c, metal, 4, 0.62);
                c.text(serif, c.width * 0.48, centre, std::to_string(place)).fill(pick(metal, 0));
            }};
}

Pictures claimPictures() {
    const std::string pack = "ui_events";
    const kit::Lettering usable{material::gold, kit::outline::brown}, unusable{material::silver, kit::outline::night};
    Pictures all{
        {pack, "yilingqu_1", 96, 34, claimedStamp},
        kit::caption(pack, "lingqu_1", "领取", 66, 34, usable),
        kit::caption(pack, "weidacheng_1", "未达成", 96, 34, unusable),
        kit::caption(pack, "goumai_1", "购买", 66, 34, usable),
        kit::caption(pack, "yigoumai_1", "已购买", 96, 34, unusable),
    };
    for (int place = 1; place <= 5; ++place) all.push_back(placeBadge(pack, place));
    // Amber buttons can be used; the next loop draws grey ones.
    for (const char* name : {"kfan2", "anniu", "buyBtn2"})
        kit::inStates(all, pack, name, claimWidth, claimHeight,
                      [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    for (const char* name : {"kfan1", "anniu2", "buyBtn1"})
        kit::inStates(all, pack, name, claimWidth, claimHeight,
                      [](Canvas& c, kit::State state) { kit::button(c, kit::greyFace, state); });
    return all;
}

const Painter paintsClaims{claimPictures};

}
