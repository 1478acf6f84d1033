/*
 * Paints the marks of the minimap: people, bosses, doors, road points, the player in several poses
 * and the pin, besides the title and the tabs. `pictures` lists them with their sizes. Some
 * drawing functions centre on the canvas they get, but `boss` and `pin` have fixed coordinates, so
 * their sizes can't be changed alone.
 */
#include "kit.h"

namespace mapMarks {
namespace {

Point middleOf(const Canvas& c) { return {c.width / 2, c.height / 2}; }

void npc(Canvas& c) {
    // Three discs with the radii 8.5, 7 and 5.5 leave a dark and a white border of 1.5 each.
    c.circle(c.width / 2, c.height / 2, 8.5).fill(kit::outline::night);
    c.circle(c.width / 2, c.height / 2, 7).fill(paint::white);
    c.circle(c.width / 2, c.height / 2, 5.5).relief(material::blue, 3, 0.6);
}

void boss(Canvas& c) {
    c.path("M 3 3 L 10 8 C 13 6 15 6 18 8 L 25 3 L 23 13 C 24 20 19 25 14 25 C 9 25 4 20 5 13 Z").glow(paint::cream, 1.2, 3);
    kit::carve(c, material::red, 2.5, 0.58);
    c.polygon({{8, 13}, {13, 16}, {9, 17}}).polygon({{20, 13}, {15, 16}, {19, 17}}).fill(paint::brightGold);
}

// The client writes the door's name into the empty top of the picture.
void door(Canvas& c) {
    const auto [x, y] = middleOf(c);
    c.circle(x, y, 12)
        .glow(paint::sky, 3)
        .fill(Paint::around({x, y}, 12, {{0, paint::white}, {0.4, paint::azure}, {1, kit::outline::deep}}));
    // The same arm drawn at three turns, 120 degrees apart, makes a whirl.
    for (const double turn : {0, 120, 240})
        c.moved(x, y, turn, 1, 1, [&] { c.path("M 0 0 C 5 -2 8 3 4 9").stroke(paint::snow, 1.4); });
    c.circle(x, y, 12).stroke(paint::brightGold, 2);
}

void dot(Canvas& c) {
    c.circle(c.width / 2, c.height / 2, 5.5).fill(kit::outline::brown);
    c.circle(c.width / 2, c.height / 2, 4).fill(rgb(0xfff08a));
}

// `limbs` contains a path for each of two frames.
struct Pose {
    const char* name;
    // A reference, which the painters keep after `pictures` has returned, so it must name a ramp
    // that lives on, not a temporary.
    const Ramp& stone;
    // The coordinates count from the middle of the picture, since `player` moves the origin there.
    // The head reaches down to y = -4, so the body starts at -3.
    std::array<const char*, 2> limbs;
};

void player(Canvas& c, const Pose& pose, std::size_t frame) {
    const auto [x, y] = middleOf(c);
    // The halo pulses: it is small and strong in frame 0, wide and faint in frame 1. Its radius of
    // 22 just fits into the 46 points of the picture.
    c.circle(x, y, frame == 0 ? 19 : 22).fill(faded(paint::brightGold, frame == 0 ? 0.5 : 0.3));
    c.circle(x, y, 16.5).fill(kit::outline::night);
    c.circle(x, y, 14).relief(pose.stone, 4, 0.42).stroke(paint::brightGold, 2);
    c.moved(x, y, 0, 1, 1, [&] {
        c.circle(0, -7, 3).fill(paint::white);
        c.path(pose.limbs[frame]).stroke(paint::white, 2.4);
    });
}

void pin(Canvas& c) {
    c.path("M 24 62 C 16 46 6 38 6 24 C 6 0 42 0 42 24 C 42 38 32 46 24 62 Z");
    kit::carve(c, material::red, 5, 0.58);
    c.text(serif, 20, {24, 24}, "我").fill(paint::cream);
}

Pictures pictures() {
    using namespace kit;
    const std::string pack = "ui_minimap";
    Pictures all{caption(pack, "maptitle_1", "地图", 96, 40, {material::gold, outline::brown}),
                 {pack, "map_npc_1", 20, 20, npc, 4},
                 {pack, "map_boss_1", 28, 34, [](Canvas& c) { c.moved(0, 6, 0, 1, 1, [&] { boss(c); }); }, 4},
                 {pack, "map_mapgen_1", 40, 72, door, 4},
                 {pack, "map_roadpoint_1", 12, 12, mapMarks::dot, 4},
                 {pack, "map_here_1", 48, 68, pin}};
    inStates(all, pack, "maptab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });

    const char* standing = "M 0 -3 L 0 3 M -5 2 L 0 -3 L 5 2 M -3 9 L 0 3 L 3 9";
    // 4 poses with 2 frames each give 8 pictures, from `map_player_1_1` to `map_playerStart_2_1`.
    // The painter copies the pose, because it outlives the loop.
    for (const Pose& pose : {Pose{"map_player_", material::jade, {standing, standing}},
                             Pose{"map_playerRun_",
                                  material::jade,
                                  {"M 0 -3 L -1 3 M -6 0 L -3 -3 L 0 -3 L 3 0 L 7 -1 M -7 7 L -3 7 L -1 3 L 4 4 L 4 9",
                                   "M 0 -3 L -1 3 M -4 2 L 0 -3 L 4 2 M -4 9 L -1 3 L 2 5 L 0 9"}},
                             Pose{"map_playerOver_",
                                  material::jade,
                                  {"M 0 -3 L 0 3 M -7 -7 L 0 -2 L 7 -7 M -4 9 L 0 3 L 4 9",
                                   "M 0 -3 L 0 3 M -8 -3 L 0 -2 L 8 -3 M -3 9 L 0 3 L 3 9"}},
                             Pose{"map_playerStart_",
                                  material::red,
                                  {"M 0 -3 L 0 3 M -8 -3 L -5 0 L 0 -3 L 5 0 L 8 -3 M -3 9 L 0 3 L 3 9", standing}}})
        for (const std::size_t frame : {0u, 1u})
            all.push_back(
                {pack, pose.name + std::to_string(frame + 1) + "_1", 46, 46, [=](Canvas& c) { player(c, pose, frame); }, 4});
    return all;
}

const Painter paints{pictures};

}
}
