/*
 * Builds a four-legged beast and a stone giant out of tubes, balls and rough sheets. For the
 * beast, `prowlAt` turns the moment into offsets and `wolf` sets the body, which carries head, fur
 * and tail; the paws are placed on their own and joined to the body by `reach`. The two beasts
 * differ just in their Coat. The giant takes a human pose, reshapes it, and puts rocks where a
 * Skeleton has its limbs.
 */
#include "beasts.h"

#include "Canvas.h"

namespace {
using Finish = Stuff::Finish;

struct Prowl {
    double forward = 0, crouch = 0, rear = 0; // of the body; `rear` lifts the chest
    double nod = 0, jaw = 0, wag = 0;
    std::array<Vec, 4> paws{}; // offsets from a standing paw: fore right, fore left, hind right, hind left
};

Prowl prowlAt(const Moment& moment) {
    const int n = moment.picture;
    Prowl prowl;
    switch (moment.action) {
    case Action::walk:
        prowl = {.crouch = 2.5 + 0.8 * cosine(n * 120), .nod = 6, .jaw = 8, .wag = 3 * sine(n * 60)};
        // Fore right and hind left step together, the other two paws three pictures later. A paw
        // is planted for three of six pictures, so one pair is always down.
        for (int paw = 0; paw < 4; ++paw) prowl.paws[paw] = footfall(n + (paw == 0 || paw == 3 ? 0 : 3), 3, moment.advance, 6, 2);
        return prowl;
    case Action::run:
        prowl = {.crouch = 2 + 2 * cosine(n * 60), .rear = -8 * cosine(n * 60), .nod = 10, .jaw = 18};
        // The phases 0, 1, 3, 4 put fore paws on the ground in pictures 5, 0, 1 and hind paws in
        // 2, 3, 4. `rear` lowers the chest during the former and lifts it during the latter.
        for (int paw = 0; paw < 4; ++paw) prowl.paws[paw] = footfall(n + (paw < 2 ? paw : paw + 1), 2, moment.advance, 9, 9);
        return prowl;
    case Action::attack: {
        // Crouch back, rear up, leap with all paws off the ground, land, recover. Paws left out of
        // a row have no offset, and `n` must be 0 to 4.
        const Prowl leap[] = {{-6, 7, -7, 8, 12},
                              {4, 0, 22, -8, 38, 0, {{{0, 19, 12}, {0, 15, 15}}}},
                              {16, 0, 10, 6, 44, 0, {{{0, 13, 28}, {0, 10, 30}, {0, 2, 4}, {0, 2, 4}}}},
                              {15, 5, -8, 16, 4, 0, {{{0, 0, 19}, {0, 0, 21}, {0, 0, 6}, {0, 0, 6}}}},
                              {5, 3, -2, 6, 12, 0, {{{0, 3, 8}, {0, 0, 8}}}}};
        return leap[n];
    }
    case Action::beaten:
        return {
            .forward = -8.0 + 3 * n, .crouch = 5.0 - 2 * n, .rear = 10.0 - 4 * n, .nod = -24.0 + 10 * n, .jaw = 28.0 - 10 * n};
    case Action::die: return {.nod = 20, .jaw = 16, .paws = {{{0, 4, 8}, {-6, 3, 0}, {0, 3, -8}, {-6, 5, 2}}}};
    default:
        return {
            .crouch = 1 + 0.6 * sine(n * 90), .nod = 3 * cosine(n * 90), .jaw = 7 + 4 * sine(n * 90), .wag = 4 * sine(n * 90)};
    }
}

constexpr Section lying{1, {0, 1, 0}}, slim{1.2, {0, 1, 0}}; // with these, u = 0.25 is the top of a tube, as `Coat::pelt` expects

struct Coat {
    Color back, flank, belly, eye;

    // The pattern captures a copy of the coat, so it can still be called when the Coat itself is
    // gone.
    Stuff pelt() const {
        return {.pattern = [*this](double u, double v) {
            // Without the noise, `up` is 1 at u = 0.25 (back) and -1 at u = 0.75 (belly). Both
            // mixes give plain flank at 0.2, so no edge shows where they meet.
            const double up = sine(u * 360) + 0.5 * (noise(u * 26, v * 7, 2) - 0.5);
            return up > 0.2 ? mix(flank, back, ease(0.45, 0.95, up)) : mix(flank, belly, ease(0.1, -0.5, up));
        }};
    }
};
constexpr Coat greyCoat{rgb(0x303548), rgb(0x7f869c), rgb(0xece8e0), rgb(0xffd23c)};
constexpr Coat fieryCoat{rgb(0xb8401c), rgb(0xf0a23c), rgb(0xfff4dc), rgb(0x6ef0ff)};

void wolfHead(Model& model, const Coat& coat, const Place& head, double jaw) {
    model.tube(
        coat.pelt(), head,
        {{{0, 0, -7}, 0}, {{0, 0, -4}, 6}, {{0, 0, 2}, 6.2}, {{0, -1.2, 7}, 3.5}, {{0, -1.6, 13}, 2.4}, {{0, -1.6, 14.5}, 0}},
        {0.9, {0, 1, 0}});
    model.ball({rgb(0x17151c), Finish::silk}, head({0, -0.6, 14}), 1.6);
    // The hinge of the jaw. The tongue is placed from `chin`, so it drops with the jaw.
    const Place chin = head.moved({0, -3.4, 2}).bowed(jaw);
    model.tube({coat.belly}, chin, {{{}, 3.4}, {{0, -0.6, 6}, 2.2}, {{0, -0.4, 11}, 1}}, {0.6, {0, 1, 0}});
    model.ball({rgb(0xc23b45)}, chin.moved({0, 0.7, 5}), {1.6, 0.7, 4.6});
    for (double side : sides) {
        const Place half = head.sided(side);
        model.tube({coat.back}, half, {{{3.2, 3, -2}, 2.8}, {{4.3, 7.5, -2.4}, 2.2}, {{4.8, 12, -2}, 0}}, {0.55});
        model.ball({coat.eye, Finish::light}, half.moved({3.2, 2.2, 5.2}).tilted(-20), {1.4, 0.95, 1.3});
        model.tube({paint::white}, half, {{{1.8, -2.6, 11}, 0.75}, {{1.8, -5.8, 11.2}, 0}});
        model.tube({coat.belly}, half, {{{3, -1.5, 1}, 3}, {{6.5, -2.8, -2}, 2.2}, {{9.5, -4, -6}, 0}});
    }
}

void rock(Model& model, const Place& place, Vec radii, unsigned seed) {
    // Moss needs a radius above 10, which here means the chest and the shoulders. It covers the
    // upper part, as v = 0 is the top.
    const Stuff stone{.finish = Finish::stone, .pattern = [seed, mossy = radii.x > 10](double u, double v) {
                          const Color bare = mix(rgb(0x7d5238), rgb(0xd09c62), noise(u * 9, v * 6, 3, seed));
                          return mossy && v + 0.4 * noise(u * 12, v * 8, 2, seed) < 0.47 ? rgb(0x6f9a45) : bare;
                      }};
    model.sheet(stone, 7, 5, [&](double u, double v) {
        // The square root makes the ball blocky: at v = 1/6 the ring's radius is 0.71 instead of
        // 0.5. `abs` keeps a rounding error at v = 1 from making the root invalid.
        const Vec round =
            Ring{cosine(v * 180), std::sqrt(std::abs(sine(v * 180))), std::sqrt(std::abs(sine(v * 180)))}.at(u * 360 + seed * 40);
        // The noise is taken at the point in space, not at u and v, so it agrees at u = 0 and u =
        // 1 and the sheet closes.
        const double rough = 0.82 + 0.34 * noise(round.x * 2 + round.y * 3 + 9, round.z * 2 + 9, 1, seed);
        return place(Vec{round.x * radii.x, round.y * radii.y, round.z * radii.z} * rough);
    });
}

void wolf(Model& model, const Moment& moment, const Coat& coat) {
    const Stuff pelt = coat.pelt();
    const Prowl prowl = prowlAt(moment);
    // Going back 16, bowing and going forward 16 again puts the pivot near the hind legs, so
    // `rear` lifts the chest and leaves the hindquarters low.
    const Place body = Place{{0, 34 - prowl.crouch, prowl.forward - 16}}.bowed(-prowl.rear).moved({0, 0, 16});
    model.tube(pelt, body,
               {{{0, 1, -24}, 0}, {{0, 1, -19}, 6.8}, {{0, 2, -6}, 6.3}, {{0, 0, 8}, 9}, {{0, 3, 17}, 8.6}, {{0, 9, 25}, 5}},
               slim);
    for (int i = 0; i < 18; ++i) { // the long fur around the neck
        const Place tuft = body.moved({0, 5 - i % 2 * 2.0, 21 - i % 2 * 6.0}).bowed(-25).tilted(i * 20);
        model.tube({mix(coat.belly, coat.back, ease(-0.7, 0.8, cosine(i * 20)))}, tuft,
                   {{{0, 4.5, 2}, 3}, {{0, 8.6, -3}, 2.8}, {{0, 11.5, -10}, 0}}, lying);
    }
    const double wag = prowl.wag;
    model.tube(pelt, body, {{{0, 4, -21}, 2}, {{wag * 0.4, 3, -29}, 3.6}, {{wag, -2, -37}, 4.2}, {{wag * 1.7, -3, -47}, 0}},
               lying);
    wolfHead(model, coat, body.moved({0, 13, 27}).bowed(prowl.nod - 6).scaled(1.2), prowl.jaw);
    const Stuff leg{.pattern = [coat](double, double v) { return mix(coat.flank, coat.belly, ease(0.4, 1, v)); }};
    for (int paw = 0; paw < 4; ++paw) {
        const bool fore = paw < 2;
        const double x = sides[paw % 2] * 5, z = fore ? 13 : -17;
        // Paws are not measured from the body, so they stay planted while it bobs. The height 2
        // equals the upright radius of the paw's ball, which therefore rests on the ground.
        const Vec foot = Vec{x, 2, z} + prowl.paws[paw], ankle = foot + Vec{0, 7, fore ? -0.5 : -3.5};
        const Limb limb = reach(body({x, -1, z}), ankle, 13, {0, 0, fore ? -1.0 : 1.0});
        model.tube(
            leg, {{limb.root + Vec{-x * 0.4, 5, 0}, 1}, {limb.root, fore ? 4.6 : 5.6}, {limb.joint, 3.2}, {ankle, 2}, {foot, 2}});
        model.ball({coat.belly}, Place{foot + Vec{0, 0, 1.4}}, {2.6, 2, 3.6});
    }
}
}

void buildWolf(Model& model, const Moment& moment) { wolf(model, moment, greyCoat); }
void buildSpiritBeast(Model& model, const Moment& moment) { wolf(model, moment, fieryCoat); }

void buildGolem(Model& model, const Moment& moment) {
    Pose pose = poseAt(moment);
    // Changes to the pose must come before the Skeleton is made, since it works out its joints
    // from them.
    pose.hips.y -= 9, pose.lean += moment.action == Action::die ? 0 : 10;
    for (int i : {0, 1}) {
        pose.feet[i].x += sides[i] * 7;
        // Heights are stretched about 54, which becomes 34: low hands hang far down, but one
        // raised to 99 stays at about 99.
        pose.hands[i] = {pose.hands[i].x + sides[i] * 15, 34 + (pose.hands[i].y - 54) * 1.45, pose.hands[i].z * 1.2 + 5};
    }
    Skeleton bones{pose, 21, 9};
    const Stuff fire{moment.action == Action::die ? rgb(0x3a302c) : rgb(0xffa82e), Finish::light};
    rock(model, bones.hips.moved({0, 2, 0}), {9.9, 9, 9}, 1);
    model.ball(fire, bones.chest.moved({0, 1, 0}), {9, 4, 7.6});
    rock(model, bones.chest.moved({0, 14, 0}), {19, 15, 13}, 2);
    model.ball(fire, bones.chest.moved({0, 13, 12}), {3.8, 4.6, 2.6});
    for (int crack = 0; crack < 5; ++crack)
        model.tube(fire, bones.chest.moved({0, 13, 0}).tilted(crack * 72 + 30),
                   {{{0, 3, 13.4}, 0.9}, {{1.5, 7, 13}, 0.7}, {{0, 11, 11}, 0.2}});
    const Place head = bones.head.moved({0, 7, 6}).bowed(-10);
    rock(model, head, {8, 8, 7.5}, 3);
    rock(model, head.moved({0, 3.4, 5}), {8.4, 2.2, 4}, 4);
    for (int i : {0, 1}) {
        const double side = sides[i];
        model.ball(fire, head.moved({side * 3.4, 0, 7}), {2, 1.3, 1.4});
        // Just the ends of the Skeleton's limbs are used. The joints are found again, for bones of
        // 19 in the arms and 21 in the legs.
        const Limb arm = reach(bones.arms[i].root, pose.hands[i], 19, {side, -0.3, -0.8});
        const Limb leg = reach(bones.legs[i].root, bones.legs[i].end, 21, {side * 0.4, 0, 1});
        auto block = [&](Vec from, Vec to, double radius, unsigned seed) {
            // The rock reaches 0.62 of the length from its middle instead of half, so that
            // neighbours overlap at the joints: 12.4 for a length of 20.
            rock(model, Place::pointing(between(from, to, 0.5), from - to), {radius, length(from - to) * 0.62, radius},
                 seed + 20 * i);
        };
        rock(model, bones.chest.moved({side * 21, 22, 0}).tilted(side * 20), {11.5, 10, 11}, 5 + i);
        // `at` runs on in a straight line past 1, so the fist lies mostly beyond the end of the
        // forearm.
        block(arm.root, arm.joint, 6.4, 7), block(arm.joint, arm.end, 8.2, 8), block(arm.at(0.95), arm.at(1.3), 8.8, 9);
        block(leg.root, leg.joint, 7.4, 10), block(leg.joint, leg.end, 8, 11);
        rock(model, bones.feet[i].moved({0, 0.5, 3}), {8, 5, 10.5}, 12);
        for (int shard = 0; shard < 2; ++shard)
            model.tube(gemstone(material::jade),
                       bones.chest.moved({side * (20 - shard * 11), 27, -3 - shard * 5.0}).tilted(side * (26 - shard * 12)),
                       {{{}, 2.4}, {{0, 8, 0}, 2.8}, {{0, 14, 0}, 0}});
    }
}
