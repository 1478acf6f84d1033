/*
 * Paints the art of the timed quests: a title, an hourglass, a strip of numbered medals with a
 * cover for one medal, a stamp, hand-in buttons and the token of item 28. The medal constants tie
 * the strip and the cover together, so change them with both in mind. `pictures` lists the results
 * under two packs, and `paintsTimedQuests` is given that function.
 */
#include "kit.h"

#include <cmath>

namespace timedQuests {
namespace {

constexpr int medalSide = 72, medals = 8;
constexpr double medalPitch = 95.5, medalRadius = 30;

void hourglass(Canvas& c) {
    const char* glass =
        "M 34 24 L 106 24 C 108 62 78 72 76 85 C 78 98 108 108 106 146 L 34 146 C 32 108 62 98 64 85 C 62 72 32 62 34 24 Z";
    c.circle(70, 85, 68).fill(Paint::around({70, 85}, 68, {{0, faded(paint::amber, 0.35)}, {1, faded(paint::amber, 0)}}));
    c.path(glass).fill(faded(paint::sky, 0.16)).innerGlow(faded(paint::sky, 0.7), 4);
    // The sand's shapes are wider than the glass, and the clip cuts them to its curves. One fill
    // covers all three, so the colour runs on from the upper sand through the stream to the heap.
    c.path(glass).inside([&] {
        c.box(30, 52, 80, 34).box(68.5, 84, 3, 44).path("M 26 148 C 44 136 58 118 70 118 C 82 118 96 136 114 148 Z");
        c.fill(Paint::down(50, 148, {{0, rgb(0xffe2a0)}, {1, rgb(0xd08a2c)}}));
    });
    c.box(20, 20, 6, 130, 3).box(114, 20, 6, 130, 3);
    kit::carve(c, material::bronze, 2);
    // Painted after the posts, whose ends at 20 and 150 these plates cover.
    c.box(12, 10, 116, 15, 6).box(12, 145, 116, 15, 6);
    kit::carve(c, material::gold, 3);
    for (const double y : {17.5, 152.5}) gem(c, {70, y}, 5, material::red);
    spark(c, {48, 38}, 8);
}

// Medal N is where the progress bar ends when N goals are complete.
void goalMedals(Canvas& c) {
    for (int number = 1; number <= medals; ++number) {
        // Rounding keeps the centres whole: 95.5 becomes 96 and 286.5 becomes 287. Medal 8 is at
        // 764 and its rim reaches 793, inside the picture's width of 800.
        const Point at{std::round(medalPitch * number), medalSide / 2.0};
        c.circle(at.x, at.y, medalRadius - 1);
        kit::carve(c, material::gold, 3);
        c.circle(at.x, at.y, medalRadius - 7).fill(Paint::down(12, 60, lacquerGround));
        c.text(serif, 28, at, std::to_string(number)).fill(rgb(0xffe9b0));
    }
}

// One point wider in radius than a medal's rim, so that it hides the medal when their centres
// meet.
void goalCover(Canvas& c) { c.circle(medalSide / 2.0, medalSide / 2.0, medalRadius).fill(rgb(0x272e3b)); }

void claimedStamp(Canvas& c) {
    const Color ink = rgb(0x66e07a);
    // With the origin in the middle, the turn leaves the stamp centred. Its corners reach about 56
    // by 24 from there, within the 65 by 27 available.
    c.moved(c.width / 2, c.height / 2, -6, 1, 1, [&] {
        c.box(-54, -18, 108, 36, 6).fill(faded(ink, 0.12)).stroke(ink, 2);
        c.text(serif, 24, {0, 0}, "已领取").fill(ink);
    });
}

void demonToken(Canvas& c) {
    c.polygon({{32, 4}, {50, 15}, {47, 59}, {17, 59}, {14, 15}});
    kit::carve(c, material::gold, 3);
    c.polygon({{32, 11}, {45, 19}, {43, 54}, {21, 54}, {19, 19}}).fill(Paint::down(10, 54, lacquerGround));
    c.text(serif, 21, {32, 35}, "令").fill(rgb(0xffe9b0));
}

Pictures pictures() {
    const kit::Lettering title{material::gold, kit::outline::brown};
    Pictures all{
        kit::caption("ui_timedquests", "xianshititle_1", "限时任务", 176, 40, title),
        {"ui_timedquests", "hourglass_1", 140, 170, hourglass, 2},
        {"ui_timedquests", "goal_medals_1", 800, medalSide, goalMedals, 2},
        {"ui_timedquests", "goal_cover_1", medalSide, medalSide, goalCover},
        {"ui_timedquests", "goal_claimed_1", 130, 54, claimedStamp, 2},
        {"itemicons", "itemicon_28", 64, 64, demonToken, 4},
        kit::onTheGround(28, demonToken),
    };
    kit::inStates(all, "ui_timedquests", "handin", 134, 56, [](Canvas& c, kit::State s) { kit::button(c, kit::blueFace, s); });
    return all;
}

const Painter paintsTimedQuests{pictures};

}
}
