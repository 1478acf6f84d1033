/*
 * Paints large pictures of people, swords, a shield and wings on canvases of 1024 by 1200. all()
 * lists them and gives each a closure that draws one frame. When a closure runs, it takes the pose
 * from breathing(), builds a Model around it and renders that through view(). People, weapons and
 * wings share this pose and view, so pictures of the same frame line up when laid over each other.
 */
#include "gear.h"
#include "glows.h"
#include "jobs.h"
#include "outfits.h"
#include "render.h"

namespace {
namespace doll {

constexpr int frameWidth = 1024, frameHeight = 1200;
constexpr Point ground{512, 822};
constexpr double pointsAUnit = 3.3, turn = 8;
constexpr int breathFrames = 4, wingFrames = 8;

Place view() { return Place{}.scaled(pointsAUnit).bowed(5).turned(turn); }

// Projects a single model point for lights painted straight onto the canvas. Canvas y grows
// downwards: a point 10 units up lands about 33 points above the ground, near y 789.
Point seen(Vec at) {
    const Vec p = view()(at);
    return {ground.x + p.x, ground.y - p.y};
}

void paintModel(Canvas& c, const Model& model, const Model* cover = nullptr) {
    render(model, {view(), 3, 0.8, 3.5, rgb(0xcfe2ff, 0.5)}, cover).paint(c, ground);
}

// Frames are 90 degrees apart, so breath runs 0, 1, 0, -1 and frame 4 would equal frame 0, which
// closes the loop. On frame 1 the hips rise from 52.8 to 53 and the hands by 0.35.
Pose breathing(int frame) {
    const double breath = sine(frame * 90), lift = 0.35 * breath;
    return {.hips = {0, 52.8 + 0.2 * breath, 0},
            .twist = 3,
            .lean = -3 - 0.6 * breath,
            .look = -6,
            .nod = 1,
            .feet = {{{-10.5, 0, 3}, {10, 0, -2}}},
            .hands = {{{-19, 56 + lift, 7}, {18.5, 60 + lift, 9}}},
            .blade = {-0.42, -0.86, 0.28},
            .wind = {9 + 1.5 * cosine(frame * 90), 3, -5},
            .ripple = frame * 90.0,
            .wings = breath};
}

Person wearerOf(const Outfit& outfit) { return {outfit.looks, outfit.costume, Person::Scale::portrait}; }

// The model's patterns refer to the person, which must outlive it.
Model bodyOf(const Person& person, int frame, double fineness) {
    Model model{fineness};
    person.build(model, person.skeleton(breathing(frame)));
    return model;
}

// The game draws the weapon over the body, so the part behind the hand is left out.
void sword(Canvas& c, const Ramp& steel, int frame) {
    const Pose pose = breathing(frame);
    // The hand comes from the same pose as the body's, which keeps the hilt in the fist. The -8
    // degrees cancel the turn that view() adds.
    const Place grip = Place::pointing(pose.hands[0], pose.blade, Place{}.turned(-turn).z);
    Model model{3};
    buildSword(model, grip, {46, 3.2, steel, paint::cinnabar});
    const Person bearer = wearerOf(outfits().front());
    const Model body = bodyOf(bearer, frame, 1);
    paintModel(c, model, &body);
}

void shield(Canvas& c, int frame) {
    constexpr double radius = 11.5;
    // The bow by 90 degrees makes y the shield's thickness: the disc below is 11.5 in radius but
    // 2.2 deep along y.
    const Place boss = Place{breathing(frame).hands[1] + Vec{1, 1, 4}}.turned(20).bowed(90);
    const Stuff gilt = metal(material::gold);
    Model model{3};
    model.ball({rgb(0x24508f), Stuff::Finish::silk}, boss, {radius, 2.2, radius});
    model.hoop(gilt, boss, {0, radius, radius}, 1.1);
    model.hoop(gilt, boss, {2, 4, 4}, 0.7);
    model.ball(gemstone(material::red), boss.moved({0, 2.2, 0}), {2.8, 1.8, 2.8});
    for (int ray = 0; ray < 8; ++ray)
        model.tube(gilt, boss.turned(ray * 45), {{{0, 2.1, 4.2}, 0.9}, {{0, 1.9, 6.5}, 1}, {{0, 1.2, ray % 2 ? 8.5 : 10.5}, 0}});
    paintModel(c, model);
}

// Copies share the ramp behind `light`, so it must outlive the closures that hold a Plumage.
struct Plumage {
    int look;
    Color down, tip;
    const Ramp& light;
    double size;
};

// Builds one wing in the axes of `root`, which the caller mirrors. Later rows lie 0.7 further
// forward and are shorter: the last feather measures 29 in row 0 and 9.86 in row 3.
void buildWing(Model& model, const Place& root, const Plumage& plumage, double spread) {
    constexpr int rows = 4, feathers = 13;
    const std::vector<Vec> bone{{0, 0, 0}, {8, 7, 0}, {15, 17, 0}, {27, 22, 0}};
    for (int row = 0; row < rows; ++row) {
        const Color tip = mix(plumage.tip, plumage.down, row * 0.27);
        // The colours are captured by value because the pattern is used after these locals are
        // gone.
        const Stuff feather{.finish = Stuff::Finish::down,
                            .pattern = [tip, down = plumage.down](double, double v) { return mix(down, tip, ease(0.3, 1, v)); }};
        for (int i = 0; i < feathers; ++i) {
            const double t = (i + 1.0) / feathers, length = (20 + 9 * t) * (1 - row * 0.22);
            // The angle falls with t squared, so the first feather hangs at about 175 degrees and
            // the last stands out at 76. A spread of 1 moves the last by 3 degrees and the first
            // by almost nothing.
            const Place quill = root.moved(spline(bone, t) + Vec{0, 0, row * 0.7}).tilted(176 - (100 + 3 * spread) * t * t);
            model.tube(feather, quill,
                       {{{}, 0.9}, {{0.8, length * 0.4, 0}, 2}, {{0.4, length * 0.78, 0}, 1.7}, {{-1.4, length, 0}, 0}}, {0.2});
        }
    }
    model.tube(metal(material::gold), root.moved({0, 0, 2.6}),
               {{bone[0], 1.4}, {bone[1], 1.6}, {bone[2], 1.5}, {bone[3], 1}, {{36, 27, 0}, 0}});
    model.ball(gemstone(plumage.light), root(bone[2] + Vec{0, 0, 3.8}), 1.7);
}

void wings(Canvas& c, const Plumage& plumage, int frame) {
    const Skeleton bones{breathing(frame), 9, 4};
    const double spread = bones.pose.wings;
    Model model{2};
    for (const double side : sides) {
        const Place root = bones.chest.sided(side).moved({2.5, 11, -9}).turned(16 - 4 * spread).tilted(-1.5 * spread);
        buildWing(model, root.scaled(plumage.size), plumage, spread);
    }
    paintModel(c, model);
    // Eight frames make two breaths but one cycle of the motes. The cast keeps the division from
    // giving 0.
    for (const double side : sides) motes(c, seen({side * 34, 82, -9}), 70, plumage.light, double(frame) / wingFrames);
}

Jobs all() {
    Pictures pictures;
    // `draw` and `frame` are copied into the closure, which outlives this function. Frames count
    // from 0 but names from 1: four frames end in 1 to 4.
    const auto add = [&](const std::string& pack, int look, const std::string& name, int frames, auto draw) {
        for (int frame = 0; frame < frames; ++frame)
            pictures.push_back({"insights/" + pack + std::to_string(look), name + std::to_string(frame + 1), frameWidth,
                                frameHeight, [=](Canvas& c) { draw(c, frame); }, 1});
    };
    for (const Outfit& outfit : outfits())
        add("humIns_", outfit.dress, "hum_insight_", breathFrames,
            [person = wearerOf(outfit)](Canvas& c, int frame) { paintModel(c, bodyOf(person, frame, 3)); });
    for (const Blade& blade : blades())
        add("mweaponIns_", blade.weapon, "mweapon_insight_", breathFrames,
            [blade](Canvas& c, int frame) { sword(c, blade.steel, frame); });
    add("DunIns_", 1, "Dun_insight_", breathFrames, shield);

    // While the city has no lord, this statue is shown instead of him.
    add("humIns_", 1122004, "hum_insight_", breathFrames, [person = wearerOf(outfits()[2])](Canvas& c, int) {
        // Frame 0 is used for all four pictures, so the statue does not breathe.
        Model model = bodyOf(person, 0, 3);
        model.castIn(material::iron);
        paintModel(c, model);
    });
    add("mweaponIns_", 1122001, "mweapon_insight_", breathFrames, [](Canvas& c, int) { sword(c, material::iron, 0); });

    const Plumage plumages[] = {{1, rgb(0xfffdf6), rgb(0x59b4f5), material::blue, 0.92},
                                {2, rgb(0xfff4cf), rgb(0xf0661e), material::red, 0.94},
                                {3, rgb(0xf0fff4), rgb(0x2fc48c), material::jade, 0.94},
                                {10001, rgb(0xfffdf6), rgb(0x59b4f5), material::blue, 0.92},
                                {10002, rgb(0xfff4cf), rgb(0xf0661e), material::red, 1.05}};
    for (const Plumage& plumage : plumages)
        add("mwingIns_", plumage.look, "mwing_insight_", wingFrames,
            [plumage](Canvas& c, int frame) { wings(c, plumage, frame); });
    return jobsFor(std::move(pictures));
}

// all() is local to this unit, so without this object none of the pictures above would be listed.
const Painter paintsDolls{all};

}
}
