// 青石镇: a town with a round plaza and a canal.
#include "maps.h"
#include "nature.h"
#include "props.h"

namespace {

// The sun is in the west and a little south, so walls that face the eye are lit. Its z must stay
// 1, because the renderer follows the beam down to the ground by height alone.
constexpr Daylight morning{.toSun{-0.72, 0.42, 1},
                           .sun{1.68, 1.38, 0.98},
                           .sky{0.42, 0.5, 0.66},
                           .bounce{0.46, 0.42, 0.36},
                           .water = hue(0x246660),
                           .mirroredSky = hue(0x90bcd4),
                           .lamps = 0.5};
// The ground and some of the props are placed from these points. Most houses, lanterns and trees
// have fixed coordinates, so they stay behind when a point is moved.
constexpr Vec plaza{30.5, 30.5}, pond{20.4, 27.2}, gate{49.4, 11.1};
constexpr Vec lawn = hue(0x436c3a), worn = hue(0x7f904c);
constexpr float plazaRadius = 6.3, canalHalf = 2.1, wallDegrees = 39;

// The third number is half the width. The path begins and ends outside the 60 cells of the map, so
// the canal shows no end.
Path canal() {
    return rounded({{-8, 38, canalHalf},
                    {10, 39, canalHalf},
                    {24, 43.5, canalHalf},
                    {38, 43, canalHalf},
                    {52, 39, canalHalf},
                    {70, 42, canalHalf}});
}

// Tells how far a place is from streets, water and plaza, with values below 0 inside them. The
// same answers shape the ground, colour it and keep plants off, so the three agree.
struct TownLand {
    Field streets = bands({{{30.5, 23, 2.7}, {30.5, 36, 2.1}, {30.2, 50, 1.9}},
                           {{26, 23.6, 1.8}, {35, 23.6, 1.8}},
                           rounded({{33, 31, 2.4}, {41, 31, 2.2}, {41.5, 21, 2}, {47, 14, 2.4}, {56, 3, 2}}),
                           rounded({{40, 31, 1.8}, {48, 32, 1.8}, {56, 31, 1.6}}),
                           rounded({{29, 32, 2.6}, {22, 35.5, 2.6}, {13, 33, 1.7}, {4, 31, 1.6}}),
                           rounded({{5, 50, 1.4}, {16, 52.5, 1.6}, {30, 51, 2.2}, {44, 52.5, 1.6}, {56, 51, 1.5}})});
    Field lanes = bands({rounded({{12.5, 33, 1}, {11.5, 26, 0.9}, {14, 20, 0.9}, {10.5, 15, 1.2}}),
                         rounded({{14, 20, 0.9}, {20, 17, 0.8}, {22, 11, 0.8}, {32, 11.5, 0.8}, {39, 14, 0.8}, {42, 20, 0.9}}),
                         {{12, 33, 1.1}, {9.4, 44, 1.2}, {9, 50, 1}},
                         {{47, 32, 1.1}, {49.8, 44, 1.2}, {50.5, 51, 1}}});
    Field quay = bands({canal()});
    Field shore{[](Vec at) { return fromEllipse(at, pond, 5, 3.6) + 1.1f * mottle(at, 0.45); }};

    // The canal drops to -1.3 within 0.3 cells, like a wall; the pond takes 1.7 cells, like a
    // beach. Using the larger share keeps the bed from sinking twice where both apply. At 0.15
    // inside the canal z is -0.65, already under water.
    float height(Vec at) const { return -1.3f * std::max(eased(0, -0.3, quay(at)), eased(0.2, -1.5, shore(at))); }
    float fromPlaza(Vec at) const { return fromEllipse(at, plaza, plazaRadius, plazaRadius); }
    float fromPaving(Vec at) const { return std::min({streets(at), lanes(at), fromPlaza(at), quay(at) - 0.5f}); }
};

Material ground(const TownLand& land) {
    // The land is copied into the returned function, which is called after `ground` has ended. The
    // first test that fits wins: plaza, canal, street, lane, then earth and grass. Streets run
    // into the plaza, so the plaza must be tested before them.
    return [land, carving = lotusCarving(plaza, 2.8)](const Spot& spot) {
        const Vec at = spot.at, joints = blend(hue(0x484840), hue(0x4c6430), 0.5f + 3 * mottle(at, 0.5, 2));
        if (land.fromPlaza(at) < 0) {
            const Slab slab = inRings(at, plaza, 0.7);
            // Rings 4 and 8 are dark: one begins at 2.8, the size given to the carving, and the
            // other ends at 6.3, the plaza's edge. Measuring at the slab's middle gives a whole
            // slab one colour.
            const int ring = whole(length(slab.middle - plaza) / 0.7f);
            return carving(at, paving(at, slab, ring == 4 || ring == 8 ? hue(0x707c84) : hue(0x9a9b92), joints));
        }
        if (land.quay(at) < 0.1f) return made::masonry({at, spot.normal, hue(0x687468), 0, 0});
        // Asks about the slab's middle, so a slab is laid whole or not at all. `lot` frays the
        // edge: at 0 the middle must be more than 0.2 inside the street, at 1 it may be almost 0.2
        // outside.
        if (const Slab slab = inCourses(at, 0.95, 0.6); land.streets(slab.middle) < slab.lot * 0.4f - 0.2f)
            return paving(at, slab, hue(0x879092), joints);
        if (land.lanes(at) < 0.5f)
            if (const Slab slab = inCobbles(at, 0.55); land.lanes(slab.middle) < 0)
                return paving(at, slab, hue(0x908e82), joints);
        // Grass gives way to earth near paving and water. Without the noise, a place 0.2 cells
        // away is half earth and half grass.
        const float grown = eased(-0.1, 0.5, std::min(land.fromPaving(at), land.shore(at)) + 1.3f * mottle(at, 1.2, 4));
        const Look grass = turf(at, grassColor(at, lawn, worn));
        return grown < 1 ? blend(earth(at, hue(0x847456)), grass, grown) : grass;
    };
}

void plazaAndHall(Scene& s) {
    house(s, {30.5, 19.6}, 0, {9.5, 5, 2, tint::teal, tint::vermilion, "青石镇"});
    censer(s, {30.5, 25.5});
    for (const Vec at : {Vec{27.5, 25.5}, {33.5, 25.5}, {27.5, 37.5}, {33.5, 37.5}}) stoneLantern(s, at);
    tree(s, {38.1, 27.1}, 0.85, leaves::blossom);
    tree(s, {24.3, 24.2}, 1, leaves::blossom);
    stall(s, {23.2, 33.7}, -20, hue(0x983c30));
    goods(s, {21, 33.6});
    stall(s, {38, 36.2}, 22, hue(0x3c5878));
    goods(s, {35.6, 37.6});
    bush(s, {35.4, 24.6}, 1, leaves::green);
    bush(s, {38.4, 27.9}, 0.8, leaves::deep);
    bush(s, {24.5, 37.4}, 0.9, leaves::blossom);
}

void garden(Scene& s, const TownLand& land) {
    along(ellipse(pond, 4.9, 3.55), 0.7, [&](Vec at, float) {
        // `shore` contains noise and is no exact distance, so one step could miss. Repeated steps
        // draw the stone towards -0.1, just inside the water; from 0.4 the first step is 0.5
        // inwards.
        for (int i = 0; i < 4; ++i) at = at - unit(at - pond) * (land.shore(at) + 0.1f);
        const float size = s.roll(0.28, 0.52);
        if (land.fromPlaza(at) > 0.7f) boulder(s, at - up(0.2), Vec{1.2, 1, 0.85} * size, {made::mossyRock, tint::granite});
    });
    // Follows the north-western arc of the plaza, where the pond's ellipse reaches x 25.4 and
    // touches the paving.
    balustrade(s, rounded({plaza + heading(180) * 6.1, plaza + heading(200) * 6.1, plaza + heading(220) * 6.1,
                           plaza + heading(234) * 6}));
    for (const Vec at : {Vec{22.9, 28.4}, {23.2, 26.6}, {21.2, 29.2}, {18, 28.6}, {17.3, 27.2}, {20.6, 26.2}}) lotus(s, at);
    for (const Vec at : {Vec{22.2, 27.3}, {21.5, 27.7}, {19.6, 27.6}}) carp(s, at);
    pavilion(s, {17.2, 21.6}, -28);
    // Here z is the rock's height and not part of its place, so the position is built from x and y
    // alone.
    for (const Vec rock : {Vec{21.4, 22.8, 1.5}, {22.2, 23.2, 0.9}, {20.7, 23.4, 0.7}})
        boulder(s, {rock.x, rock.y}, {0.65, 0.6, rock.z}, {made::mossyRock, tint::granite * 0.8});
    willow(s, {14.3, 28.6}, 1);
    pagoda(s, {9, 13}, -24);
    for (const Vec at : {Vec{9.5, 18.5}, {14.5, 16.5}}) stoneLantern(s, at);
    gardenWall(s, {14, 9.4}, {24.5, 7.4});
    gardenWall(s, {24.5, 7.4}, {35, 8.4});
    for (const Vec at : {Vec{22, 19.5}, {23.6, 17}, {17.5, 14.6}, {37.4, 18.6}, {37.2, 21.5}, {4, 19.5}, {25, 9.2}, {27, 9.6}})
        bamboo(s, at);
    for (const Vec at : {Vec{4, 14.5}, {13.5, 12}, {35.6, 10.4}}) pine(s, at, 1.1);
    tree(s, {18.8, 11.4}, 1, leaves::blossom);
}

void quarters(Scene& s) {
    house(s, {47.5, 27}, 14, {7, 4.4, 2, tint::slate, tint::vermilion, "悦来栈"});
    house(s, {56.4, 27.4}, -16, {5.5, 3.8, 1, tint::slate, tint::wood, "铁匠铺"});
    house(s, {6, 26.6}, 14, {6.4, 4, 1, tint::teal, tint::wood, "回春堂"});
    house(s, {22, 48.4}, -8, {6, 3.2});
    house(s, {38.6, 48.2}, 8, {6.5, 3.2, 1, tint::slate, tint::vermilion, "清茶坊"});
    house(s, {55.6, 46.6}, -14, {5.5, 3.6});
    house(s, {3.8, 45.6}, 18, {5.5, 3.6});
    house(s, {13, 59}, 10, {});
    house(s, {47, 59.4}, -10, {});
    banner(s, {42.5, 29.5}, "客栈", hue(0x9c2c20));
    banner(s, {43.5, 49.5}, "茶", hue(0x24486c));
    well(s, {16.8, 49.2});
    stall(s, {44.6, 35.8}, -8, hue(0xb08c50));
    stall(s, {15.4, 37.2}, 12, hue(0x4c6c58));
    for (const Vec at : {Vec{52.2, 29.6}, {33.6, 48.4}, {26.4, 49}, {2.5, 29}, {52.6, 34.6}, {52.4, 17.8}}) goods(s, at);
    for (const Vec at : {Vec{38.5, 22.5}, {41.5, 15.5}, {18.5, 32.5}, {9.5, 30.5}, {27.5, 53.5}, {33.5, 53.5}, {54.5, 33.5}})
        lanternPost(s, at);
    for (const Vec at : {Vec{46.4, 48.2}, {5.4, 35}, {24, 56.6}}) tree(s, at, 0.95, leaves::blossom);
    tree(s, {56, 21.6}, 1, leaves::green);
    fence(s, {{17, 55.4}, {22, 55}});
    fence(s, {{35, 55}, {42, 55.6}});
}

void waterside(Scene& s) {
    constexpr std::array<std::pair<Vec, float>, 3> bridges{{{{30.4, 43.2}, 9}, {{10.5, 39.7}, 13}, {{48.9, 40.3}, -13}}};
    // Measures along the canal only, which marks a strip 4 cells wide on both banks. Kerb stones
    // are left out there, as they would lie across the way onto the bridge.
    const auto byBridge = [&](Vec at) {
        return std::ranges::any_of(bridges,
                                   [&](auto bridge) { return std::abs(dot(at - bridge.first, heading(bridge.second))) < 2; });
    };
    for (const float side : {-1, 1})
        along(beside(canal(), side * (canalHalf + 0.05f)), 1, [&](Vec at, float degrees) {
            if (byBridge(at)) return;
            s.place(at, degrees, 1, [&] {
                s.box(up(-0.2), {0.97, 0.6, s.roll(0.28, 0.32)}, {made::stone, tint::granite * s.roll(0.8, 1.15)});
            });
        });
    for (const auto& [at, degrees] : bridges) stoneBridge(s, at, degrees, 6.2);
    // The canal runs from {38, 43} to {52, 39} here, a heading of about -16 degrees, so the boat
    // lies along it.
    boat(s, {44, 41.1}, -16);
    boat(s, {15.6, 40.7}, 195);
    for (const Vec at : {Vec{25, 43.4}, {26.2, 42.6}, {34, 42.6}, {4, 38.4}, {55, 40.4}}) lotus(s, at);
    for (const Vec at : {Vec{21.6, 39.6}, {41.6, 39.2}, {55.4, 36.8}, {13.6, 47.4}}) willow(s, at, 0.9);
}

void walls(Scene& s) {
    const Vec way = heading(wallDegrees);
    gateTower(s, gate, wallDegrees, "落霞原");
    // The two walls stop 4.5 cells from the gate, which leaves 9 for the tower. Their far ends,
    // about {32.3, -2.7} and {64.9, 23.7}, lie outside the map.
    townWall(s, gate - way * 22, gate - way * 4.5);
    townWall(s, gate + way * 4.5, gate + way * 20);
    for (const Vec at : {Vec{43.5, 11.5}, {50.5, 16.5}}) brazier(s, at);
}

void greenery(Scene& s, const TownLand& land) {
    const auto isOpen = [&](Vec at, float room) { return land.fromPaving(at) > room && land.shore(at) > room; };
    s.scatter(3.5, [&](Vec at) {
        // The angle is a quarter turn from the wall, so the value is positive on its north-eastern
        // side: {55, 5} gives about 8, the plaza about -27.
        const float beyondWall = dot(at - gate, heading(wallDegrees - 90));
        const bool edge = at.y < 5.5f || at.y > 61 || at.x < 0.5f || at.x > 59.5f;
        // Keeps trees off the wall and out of the rows where houses stand near the side edges.
        const bool built = std::abs(beyondWall) < 3.5f || (at.y > 21 && at.y < 32) || (at.y > 43 && at.y < 50);
        if (!(beyondWall > 0 || edge) || built || !isOpen(at, 1)) return;
        const float kind = s.roll(0, 1), size = s.roll(0.9, 1.25);
        kind < 0.25f ? pine(s, at, size) : tree(s, at, size, kind < 0.65f ? leaves::deep : leaves::green);
    });
    s.scatter(2.6, [&](Vec at) {
        if (!s.isFree(at) || !isOpen(at, 1.3) || s.roll(0, 1) > 0.42f) return;
        if (s.roll(0, 1) < 0.25f) boulder(s, at, Vec{1, 0.8, 0.7} * s.roll(0.35, 0.8), {made::mossyRock, tint::granite});
        else bush(s, at, s.roll(0.7, 1.1), s.roll(0, 1) < 0.5f ? leaves::green : leaves::deep);
    });
    s.scatter(0.27, [&](Vec at) {
        if (!isOpen(at, s.roll(0.1, 0.6))) return;
        // The same slow noise decides on flowers and on the height of tufts, so flowers come in
        // patches where the grass is tall.
        const float wild = mottle(at, 0.5, 2, 61);
        if (wild > 0.17f && s.roll(0, 1) < 0.16f) flowers(s, at, mottle(at, 0.2, 1, 63) > 0 ? hue(0xfff4dc) : hue(0xf0a0c8));
        else tuft(s, at, 0.19f + 0.3f * wild, grassColor(at, lawn, worn));
    });
}

}

Scene town() {
    const TownLand land;
    Scene scene{60, 60, morning, Field{[&](Vec at) { return land.height(at); }}, ground(land)};
    plazaAndHall(scene);
    garden(scene, land);
    quarters(scene);
    waterside(scene);
    walls(scene);
    // Comes last because it asks the scene which places are free, and the props must be standing
    // by then.
    greenery(scene, land);
    return scene;
}
