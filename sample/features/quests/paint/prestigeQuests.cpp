/*
 * Paints the `ui_fametask` pack. Each table row gives a quest's name and two sky colours, from
 * which `prestigeLandscape` makes the scene behind both a wide banner and a larger view.
 * `prestigePictures` adds these to a fixed set of status words, chests and a tick, so a new row is
 * enough to get a quest's pictures.
 */
#include "kit.h"
#include "landscape.h"

namespace {

struct PrestigeScene {
    int quest;
    const char* name;
    Color zenith, horizon;
    // A row that leaves this out gets the large picture as well as the banner.
    bool hasLargePicture = true;
};
const PrestigeScene prestigeScenes[] = {
    {18001, "清剿狼群", rgb(0x2a1a3c), rgb(0xe8904e)},        {18002, "巡守古镇", rgb(0x0b1838), rgb(0x6f9cb8)},
    {18003, "探查幽洞", rgb(0x120d2c), rgb(0x8468b8), false}, // shows the picture of 18005
    {18004, "寻访灵药", rgb(0x0c2a2c), rgb(0x8cc8a0)},        {18005, "讨伐石魔", rgb(0x1c0c1c), rgb(0xb8504a)},
};

void prestigeLandscape(Canvas& c, const PrestigeScene& scene) {
    // Heights and radii follow the canvas, so one scene suits both shapes: the light's radius is
    // 0.12 * 82 = 9.84 in the banner and 0.12 * 190 = 22.8 in the view.
    const Mood mood{.sky = {{0, scene.zenith}, {1, scene.horizon}},
                    .light = {c.width * 0.68, c.height * 0.3},
                    .radius = c.height * 0.12,
                    .glow = scene.horizon,
                    .disc = paint::cream,
                    .haze = scene.horizon,
                    .rock = mix(scene.zenith, paint::black, 0.4),
                    .horizon = c.height};
    const auto seed = unsigned(scene.quest);
    sky(c, mood);
    // The far ridge comes first, so that the lower, near one is painted over it. Both pictures of
    // a quest use the same seeds, and the factor 3 gives the near ridge a different one.
    ridge(c, mood, {.foot = c.height, .height = c.height * 0.8, .width = 60, .far = 0.65, .seed = seed});
    ridge(c, mood, {.foot = c.height + 4, .height = c.height * 0.55, .width = 90, .far = 0.15, .seed = seed * 3});
}

void prestigeBanner(Canvas& c, const PrestigeScene& scene) {
    prestigeLandscape(c, scene);
    // Darkest at the left, behind the name, and faint at the right, so that the scene still shows
    // there.
    c.box(kit::whole(c)).fill(Paint::line({0, 0}, {c.width, 0}, {{0, faded(paint::night, 0.92)}, {1, faded(paint::night, 0.2)}}));
    c.text(serif, 30, {100, c.height / 2}, scene.name).shadow(paint::black, 3, 0, 2).fill(paint::cream);
    rim(c, kit::whole(c), 1.5, material::iron);
}

void prestigeView(Canvas& c, const PrestigeScene& scene) {
    prestigeLandscape(c, scene);
    pine(c, {36, c.height + 6}, c.height * 0.8, paint::black, scene.horizon);
    rim(c, kit::whole(c), 2.5);
}

void prestigeStatus(Canvas& c, const char* words, const Ramp& metal) {
    c.box(kit::whole(c, 2, 18)).fill(faded(paint::night, 0.9)).stroke(pick(metal, 0.6), 2);
    c.text(sans, 20, {c.width / 2, c.height / 2}, words).fill(pick(metal, 0.8));
}

void prestigeChest(Canvas& c, bool reached) {
    c.moved(4, 4, 0, 1, 1, [&] { kit::chest(c); });
    if (reached) return;
    // This works on what is already painted, so it must follow the chest. Blue stays strongest:
    // (0.9, 0.6, 0.3) averages 0.6 and becomes (0.48, 0.51, 0.6). Alpha is kept.
    c.shade([](double, double, Color under) {
        const double grey = (under.r + under.g + under.b) / 3;
        return Color{grey * 0.8, grey * 0.85, grey, under.a};
    });
}

void claimedTick(Canvas& c) {
    c.path("M 7 19 L 16 28 L 33 8").drawn(7);
    kit::carve(c, material::jade, 2.5, 0.62);
}

Pictures prestigePictures() {
    const std::string pack = "ui_fametask";
    Pictures all{
        kit::caption(pack, "fametitle_1", "威望任务", 160, 40, {material::gold, kit::outline::brown}),
        {pack, "doing_1", 100, 40, [](Canvas& c) { prestigeStatus(c, "进行中", material::blue); }},
        {pack, "done_1", 100, 40, [](Canvas& c) { prestigeStatus(c, "已完成", material::jade); }},
        {pack, "fameGet1_1", 72, 72, [](Canvas& c) { prestigeChest(c, false); }},
        {pack, "fameGet2_1", 72, 72, [](Canvas& c) { prestigeChest(c, true); }},
        {pack, "claimed_1", 40, 36, claimedTick},
    };
    // The painters hold a reference to the row and outlive this loop, so iterate by reference over
    // a table with static lifetime; a copied row would be gone when they run.
    for (const PrestigeScene& scene : prestigeScenes) {
        const std::string name = std::to_string(scene.quest) + "_1";
        all.push_back({pack, name, 514, 82, [&scene](Canvas& c) { prestigeBanner(c, scene); }});
        if (scene.hasLargePicture) all.push_back({pack, "m" + name, 384, 190, [&scene](Canvas& c) { prestigeView(c, scene); }});
    }
    return all;
}

const Painter paintsPrestigeQuests{prestigePictures};

}
