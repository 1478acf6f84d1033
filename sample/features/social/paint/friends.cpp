#include "kit.h"

namespace {

void friendHead(Canvas& c, int job, bool isWoman) {
    const Color grounds[]{rgb(0x4a1d1a), rgb(0x1a2f58), rgb(0x173d30)}, robes[]{rgb(0xc8503a), rgb(0x4f8fe0), rgb(0x4cb783)};
    const Color hair = rgb(0x0b0a12), skin = rgb(0xf0cfa8), gold = rgb(0xd9b25c);
    c.circle(32, 32, 30).fill(grounds[job - 1]);
    if (isWoman) {
        c.box(19, 17, 26, 33, 11).fill(hair);
        c.circle(21, 16, 5.5).fill(hair);
        c.circle(43, 16, 5.5).fill(hair);
    } else {
        c.circle(32, 11, 5).fill(hair);
    }
    c.path("M 12 54 L 17 47 L 27 43 L 37 43 L 47 47 L 52 54 L 43 60 L 32 62 L 21 60 Z").fill(robes[job - 1]);
    c.path("M 28 38 L 36 38 L 37 43 L 32 51 L 27 43 Z").fill(skin);
    c.path("M 26 43 L 32 52 L 38 43").stroke(rgb(0xf5ecd6), 1.8);
    c.circle(32, 26, 12).fill(hair);
    c.circle(32, 31, 9.5).fill(skin);
    c.path("M 21 30 L 23 20 L 41 20 L 43 30 L 37 26 L 32 23 L 27 26 Z").fill(hair);
    c.circle(28, 31, 1.2).fill(hair);
    c.circle(36, 31, 1.2).fill(hair);
    if (isWoman) c.circle(41, 20, 2.4).fill(rgb(0xf08aa0));
    else c.box(28, 13, 8, 3, 1).fill(gold);
    c.circle(32, 32, 30).stroke(gold, 2);
}

Pictures friendPictures() {
    Pictures all{
        kit::caption("ui_friends", "friendtitle_1", "好友", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_friends", "friend_row_1", 936, 76, [](Canvas& c) { kit::row(c, false); }},
        {"ui_friends", "friend_chosen_1", 936, 76, [](Canvas& c) { kit::row(c, true); }},
    };
    for (const int job : {1, 2, 3})
        for (const int sex : {1, 2})
            all.push_back({"ui_friends", "face" + std::to_string(job) + "_" + std::to_string(sex), 64, 64,
                           [=](Canvas& c) { friendHead(c, job, sex == 2); }});
    for (const auto& [name, turn] : {std::pair{"friend_previous", 180}, std::pair{"friend_next", 0}})
        kit::inStates(all, "ui_friends", name, 56, 56,
                      [turn](Canvas& c, kit::State state) { kit::iconButton(c, kit::arrow, turn, false, kit::blueFace, state); });
    return all;
}

const Painter paintsFriends{friendPictures};

}
