/*
 * Makes the pictures of the ranking window: a caption, a row, three medals, ten digits and the
 * tab's states. `rankingPictures` collects them for a static `Painter`.
 */
#include "kit.h"

namespace {

// The client draws the rank's digit over the medal, around (34, 37).
void placeMedal(Canvas& c, const Ramp& metal) {
    // The ribbon comes first, since it reaches down to y = 24 and the medal, whose top is at 15,
    // must cover its end.
    c.path("M 16 4 L 52 4 L 43 24 L 25 24 Z");
    kit::carve(c, material::red, 1.6);
    c.circle(34, 37, 22);
    kit::carve(c, metal, 3, 0.62);
    c.circle(34, 37, 16).fill(rgb(0x18223a));
}

Pictures rankingPictures() {
    Pictures all{
        kit::caption("ui_rank", "ranktitle_1", "排行榜", 132, 40, {material::gold, kit::outline::brown}),
        {"ui_rank", "rank_chosen_1", 930, 63, [](Canvas& c) { kit::row(c, true); }},
        {"ui_rank", "rank_num3_1_1", 68, 63, [](Canvas& c) { placeMedal(c, material::gold); }},
        {"ui_rank", "rank_num3_2_1", 68, 63, [](Canvas& c) { placeMedal(c, material::silver); }},
        {"ui_rank", "rank_num3_3_1", 68, 63, [](Canvas& c) { placeMedal(c, material::bronze); }},
    };
    // Gives `rank_num1_0_1` to `rank_num1_9_1`, one picture for each digit.
    for (char digit = '0'; digit <= '9'; ++digit)
        all.push_back(kit::digits("ui_rank", std::string{"rank_num1_"} + digit + "_1", {digit}, 18, 29,
                                  {material::gold, kit::outline::brown}));
    kit::inStates(all, "ui_rank", "ranktab", 100, 70, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });
    return all;
}

const Painter paintsRankings{rankingPictures};

}
