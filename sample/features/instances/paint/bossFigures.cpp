/*
 * Paints the standing pictures of the bosses by building a model and rendering it at a fixed point
 * of the frame. `standingBeast` and `armedDemon` return builders, functions that fill a model;
 * `bossPicture` stores a builder with its size and turn and runs it only when the picture is
 * drawn. Whatever a builder points to must therefore live until then.
 */
#include "Person.h"
#include "beasts.h"
#include "gear.h"
#include "kit.h"
#include "render.h"

namespace {

// All figures have pictures of the same size and stand on the same point, so they share one anchor in clientdb_boss_tbl.txt.
constexpr int bossFrameWidth = 400, bossFrameHeight = 340;
constexpr Point bossFeet{200, 312};

using BossBuilder = std::function<void(Model&)>;

// Binds a beast's build function to one fixed moment of standing, because a boss picture shows a
// single frame.
BossBuilder standingBeast(void (*build)(Model&, const Moment&)) {
    return [build](Model& model) { build(model, {Action::stand, 0, 0}); };
}

// Without `staffGem` the figure holds a sword. The builder keeps the pointer, not a copy of the
// ramp.
BossBuilder armedDemon(const Looks& looks, const Costume& costume, const Ramp* staffGem = nullptr) {
    // The lambda keeps `person`, because the model refers to it until it is rendered.
    return [staffGem, person = Person{looks, costume, Person::Scale::portrait}](Model& model) {
        // The first hand holds the weapon. For a staff it is at height 66 instead of 56 and points
        // almost straight up; a sword points down and aside.
        const Pose pose{.hips = {0, 52.5, 0},
                        .feet = {{{-12, 0, 4}, {11, 0, -3}}},
                        .hands = {{{-22, staffGem ? 66. : 56., 7}, {20, 70, 14}}},
                        .open = {false, true},
                        .blade = staffGem ? Vec{-0.1, 1, 0} : Vec{-0.58, -0.78, 0.25},
                        .wind = {17, 7, -6}};
        person.build(model, person.skeleton(pose));
        const Place grip = Place::pointing(pose.hands[0], pose.blade);
        if (staffGem) buildStaff(model, grip, 62, 30, *staffGem);
        else buildSword(model, grip, {52, 4.2, material::violet, paint::violet});
    };
}

Picture bossPicture(int dress, const BossBuilder& build, double size, double turn, bool isShadow = false) {
    const auto draw = [=](Canvas& c) {
        Model model{2};
        build(model);
        const Camera camera{
            .view = Place{}.scaled(size).bowed(8).turned(turn), .line = 1, .gap = 8, .rim = faded(paint::flame, 0.5)};
        // Drawn first, so that the figure stands on its shadow. The silhouette has none, since the
        // recolouring below would change it too.
        if (!isShadow)
            c.oval(bossFeet.x, bossFeet.y - 2, 96, 12).glow(faded(paint::black, 0.5), 6).fill(faded(paint::black, 0.3));
        render(model, camera).paint(c, bossFeet);
        if (!isShadow) return;
        // Green stands in for brightness and picks a dark violet; the alpha stays, so the outline
        // is unchanged. The question mark comes afterwards, or it would be recoloured as well.
        c.shade([](double, double, Color under) { return faded(mix(rgb(0x140a26), rgb(0x3a2466), under.g), under.a); });
        c.text(serif, 110, {bossFeet.x, 170}, "?").glow(paint::violet, 10).fill(paint::snow);
    };
    return {"uishow/bossStandTex", "stand_" + std::to_string(dress) + "_1", bossFrameWidth, bossFrameHeight, draw, 1};
}

Pictures bossFigures() {
    const BossBuilder general =
        armedDemon({.skin = rgb(0x8fa8b0), .eyes = paint::flame, .hairdo = Hairdo::ponytail, .stern = 1, .beard = true},
                   {.robe = rgb(0x2c2440),
                    .hem = rgb(0x14101f),
                    .trim = rgb(0x5b3aa8),
                    .sash = rgb(0x7a4ad8),
                    .gem = &material::violet,
                    .armour = &material::iron,
                    .cape = rgb(0x43287e)});
    const BossBuilder witch = armedDemon(
        {.woman = true,
         .skin = rgb(0xf4e4ec),
         .hair = rgb(0xe8e4f0),
         .eyes = paint::cinnabar,
         .hairdo = Hairdo::flowing,
         .stern = 0.8},
        {.robe = rgb(0xa01828), .hem = rgb(0x2a060e), .trim = rgb(0x1a0a10), .sash = rgb(0x1a0a10), .length = 0.95, .sleeves = 8},
        &material::red);
    const BossBuilder sorcerer =
        armedDemon({.skin = rgb(0xc8d0c0), .hair = rgb(0xf2f0ee), .eyes = paint::leaf, .stern = 1, .beard = true},
                   {.robe = rgb(0xdcd8c8),
                    .hem = rgb(0x24443c),
                    .trim = rgb(0x10221e),
                    .sash = rgb(0x1f6f6a),
                    .length = 0.97,
                    .sleeves = 9,
                    .gem = &material::jade,
                    .coat = rgb(0x1c302c)},
                   &material::jade);
    // The golem appears twice: 2 shows it plainly, 66666 only as a silhouette. The number becomes
    // part of the picture's name, so two entries mustn't share one.
    return {
        bossPicture(1, standingBeast(buildWolf), 3.4, 48),
        bossPicture(2, standingBeast(buildGolem), 2.3, 18),
        bossPicture(3, standingBeast(buildSpiritBeast), 3.2, -48),
        bossPicture(11, general, 2.45, 12),
        bossPicture(12, witch, 2.45, -10),
        bossPicture(13, sorcerer, 2.45, 10),
        bossPicture(66666, standingBeast(buildGolem), 2.3, 0, true),
    };
}

const Painter paintsBossFigures{bossFigures};
}
