// 幽影洞: chambers around a lake, lit by crystals.
#include "maps.h"
#include "nature.h"
#include "props.h"

namespace {

constexpr Daylight gloom{.toSun{-0.7, 0.35, 1},
                         .sun{0.36, 0.47, 0.6},
                         .sky{0.2, 0.25, 0.37},
                         .bounce{0.12, 0.13, 0.22},
                         .water = hue(0x186878),
                         .mirroredSky = hue(0x30587c)};
constexpr Vec bareRock = hue(0x747488), ice = hue(0x48c0ff), amethyst = hue(0xb068ff), jade = hue(0x48f0b8);
// The shore, the paving and the furniture all follow these two points, but the chambers around
// them are listed separately in `CaveLand` and have to be moved by hand.
constexpr Vec lake{20.5, 19.5}, altar{30.5, 11.5};

struct CaveLand {
    Field chambers =
        bands({rounded({{7.5, 29.5, 4.8}, {14, 29.5, 3.4}, {22, 29, 3.8}, {31, 27.5, 6}, {32.5, 19, 2.4}, {30.5, 12, 6.4}}),
               rounded({{10, 27, 3}, {8, 20, 2.2}, {9.5, 12.5, 5.4}, {18, 11, 2.4}, {29, 11.5, 3.2}}),
               {{20, 13, 3}, {20.5, 19.5, 7}, {21, 26, 3}}});
    // How deep a place is in the rock: above 0 in the walls, below 0 in the chambers. The noise
    // roughens the chambers' outlines. `chambers` is declared first, so it is initialised before
    // this refers to it.
    Field rock{[this](Vec at) { return chambers(at) + 2 * mottle(at, 0.35, 2, 5); }};
    Field shore{[](Vec at) { return fromEllipse(at, lake, 7.4, 3.9) + 1.6f * mottle(at, 0.4, 2); }};

    // The first term raises the walls over the first 1.8 cells of rock, to about 2.5. The second
    // digs the lake up to 1.4 deep, and fades out at the rock so that it doesn't cut into the
    // walls.
    float height(Vec at) const {
        return eased(0, 1.8, rock(at)) * (2.5f + 1.8f * mottle(at, 0.6, 3)) -
               1.4f * eased(0.3, -1.8, shore(at)) * eased(0.5, -0.3, rock(at));
    }
};

Material darkening(const CaveLand& land) {
    return [rock = land.rock](const Spot& spot) {
        Look look = made::rock(spot);
        // Full colour at the rock's edge, a tenth of it from 4 cells inwards.
        look.color = look.color * (0.1f + 0.9f * eased(4, 0, rock(spot.at)));
        look.gloss = 0;
        return look;
    };
}

Material ground(const CaveLand& land) {
    return [land, wall = darkening(land), carving = lotusCarving(altar, 2.1)](const Spot& spot) {
        const Vec at = spot.at;
        if (at.z > 0.08f) return wall({at, spot.normal, bareRock * 0.8, 0, 0});
        // The slab's middle decides, so a slab is there or missing as a whole. Up to 3.45 cells
        // from the altar all are kept; at 3.85 a slab needs a lot above about 0.22, and past 5.3
        // none is left.
        if (const Slab slab = inRings(at, altar, 0.7); slab.lot > length(slab.middle - altar) * 0.55f - 1.9f)
            return carving(at, paving(at, slab, hue(0x8c8c98), hue(0x282834)));
        const Vec warped = at + Vec{mottle(at, 1.2, 3, 81), mottle(at, 1.2, 3, 85)} * 0.45;
        const Slab plate = inCobbles(warped, 1.3);
        Look bedrock = paving(at, plate, hue(0x82808c) * (0.72f + 0.35f * eased(0, 0.3, plate.inside)), hue(0x383644));
        bedrock.tilt += bumps(at, 3.5, 4) * 1.3 + plate.outwards * (0.45f * eased(0.2, 0, plate.inside));
        const Look floor = blend(bedrock, earth(at, hue(0x787068)), eased(-0.06, 0.1, mottle(at, 0.3, 4, 83)));
        // Low near the water and at the foot of the walls, where the floor turns green.
        const float damp = std::min(land.shore(at), -land.rock(at)) + 4 * mottle(at, 0.6, 4, 87);
        return blend(floor, turf(at, hue(0x3c6c60)), eased(0.9, 0.1, damp) * 0.8f);
    };
}

void furnish(Scene& s) {
    s.place(lake + Vec{0, 0.3}, 28, 0.8, [&] { plankBridge(s, {}, 0, 10.4); });
    lanternPost(s, {20.5, 14.5});
    stele(s, {4.5, 28.5}, "落霞原");
    for (const Vec at : {Vec{6.5, 26.5}, {14.5, 26.5}, {27.5, 9.5}, {33.5, 9.5}, {28.5, 23.5}, {10.5, 17.5}}) brazier(s, at);
    goods(s, {12.6, 30.6});
    for (const int degrees : {10, 60, 130, 240, 300}) ruinedPillar(s, altar + heading(degrees) * 4.4, s.roll(1.2, 3.2));
    crystals(s, altar - Vec{0, 3.4}, 1.7, amethyst);
    for (const Vec at : {Vec{16, 17.4}, {25, 20.6}, {6.4, 11}, {35.4, 26}, {19, 9.4}})
        crystals(s, at + up(s.heights(at)), s.roll(0.95, 1.3), ice);
    for (const Vec at : {Vec{12.4, 9.4}, {24.6, 30.2}, {34.6, 18.6}})
        crystals(s, at + up(s.heights(at)), s.roll(0.8, 1.1), amethyst);
    for (const Vec at : {Vec{9.5, 13.5}, {31.5, 28.5}, {17.5, 29.5}}) stalagmites(s, at, 2.4, bareRock * 1.3);
}

void roughen(Scene& s, const CaveLand& land) {
    const Finish wall{s.keep(darkening(land)), bareRock};
    s.scatter(0.55, [&](Vec at) {
        // Boulders line the water's edge, but not on free cells, which keeps them off the bridge.
        // So `furnish` has to run first.
        if (std::abs(land.shore(at) + 0.45f) < 0.3f && !s.isFree(at)) boulder(s, at, Vec{1, 0.8, 0.7} * s.roll(0.2, 0.5), wall);
    });
    s.scatter(1.15, [&](Vec at) {
        // One roll decides between the cases below. At `in` -0.2, far from lake and altar, 0.2
        // gives stalagmites, 0.5 a small boulder, 0.7 nothing and 0.9 mushrooms.
        const float in = land.rock(at), chance = s.roll(0, 1);
        if (in > 0.3f && in < 4.2f) boulder(s, at - up(0.5), Vec{0.95, 0.8, s.roll(0.8, 1.7)} * s.roll(0.7, 1.2), wall);
        else if (in > 0.3f || land.shore(at) < 0.3f || length(at - altar) < 3.5f) return;
        else if (in > -0.4f && land.shore(at) > 2.5f && chance < 0.3f) stalagmites(s, at, s.roll(1.2, 2.6), bareRock * 1.2);
        else if (in > -1.1f && chance > 0.84f) mushrooms(s, at, jade);
        else if (chance < (in > -1.5f ? 0.6f : 0.12f)) boulder(s, at, Vec{1, 0.8, 0.7} * s.roll(0.1, 0.36), wall);
    });
}

}

Scene cave() {
    const CaveLand land;
    Scene scene{40, 36, gloom, Field{[&](Vec at) { return land.height(at); }}, ground(land)};
    furnish(scene);
    roughen(scene, land);
    return scene;
}
