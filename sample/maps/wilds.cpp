// 落霞原: autumn meadows at sunset.
#include "maps.h"
#include "nature.h"
#include "props.h"

namespace {

// The sun is about 41 degrees high, so a post 1 cell tall throws a shadow of about 1.1 cells,
// eastwards and a little north.
constexpr Daylight evening{.toSun{-1.05, 0.45, 1},
                           .sun{2, 1.45, 0.88},
                           .sky{0.4, 0.44, 0.62},
                           .bounce{0.5, 0.4, 0.32},
                           .water = hue(0x255c68),
                           .mirroredSky = hue(0xb4b4cc),
                           .lamps = 0.5};
constexpr Vec lush = hue(0x4a6a3a), dry = hue(0x948e4c), cliff = hue(0x868078);
constexpr Vec camp{12, 49.5}, ruin{45.5, 43.5}, mouth{50.5, 8.6};

// The fields build on one another: `shore` frays the river's edge, `hills` keeps its distance from
// `shore`, and height and bare ground follow from them. Distances are below 0 inside roads and
// water.
struct FieldLand {
    Field roads = bands({rounded({{-4, 44, 1.2},
                                  {3, 49, 1.3},
                                  {7, 55.5, 2},
                                  {13, 47, 1.5},
                                  {21, 42, 1.3},
                                  {25, 35, 2.3},
                                  {35, 27.8, 2.3},
                                  {42, 26, 1.3},
                                  {48, 18, 1.3},
                                  {50.5, 9, 1.9}}),
                         rounded({{21, 42, 0.7}, {17, 34, 0.6}, {18, 26, 0.6}, {11, 19, 0.7}}),
                         rounded({{39, 27, 0.7}, {45, 33, 0.6}, {45.5, 41, 0.8}}),
                         {{10.5, 49, 2.6}, {13.5, 50, 2.8}}});
    Field river = bands({rounded({{20, -8, 1.6},
                                  {24, 8, 1.8},
                                  {21, 17, 3.2},
                                  {26.5, 26.5, 2},
                                  {33.5, 36, 2},
                                  {32, 46, 2.6},
                                  {38, 56, 3.4},
                                  {37, 72, 2.5}})});
    Field shore{[this](Vec at) { return river(at) + 1.2f * mottle(at, 0.4, 2); }};
    // Above 0 where there are hills.
    Field hills{[this](Vec at) {
        // Hills line the northern, western and eastern edges. The western ones fade between y 38
        // and 45 to let the road in: at x 0 the value falls from 1.5 to -7.5.
        const float edge = std::max({8 - at.y, 1.5f - at.x - eased(38, 45, at.y) * 9, at.x - 58});
        // The noise is 0 within 3 cells of the cave mouth and full from 9, so the slope around the
        // opening stays even.
        const float rough = 6 * mottle(at, 0.13, 2, 3) * eased(3, 9, length(at - mouth));
        return std::min(edge + rough, shore(at) - 0.5f);
    }};

    // The two terms never overlap: `hills` is at most `shore` - 0.5, so wherever the ground rises
    // the river's term is 0.
    float height(Vec at) const { return 2.6f * eased(0, 1.8, hills(at)) - 1.4f * eased(0.5, -2, shore(at)); }
    float fromBare(Vec at) const {
        return std::min({roads(at), shore(at) - 0.5f, fromEllipse(at, ruin, 3.6, 3.6), 2.4f - 9 * mottle(at, 0.16, 2, 71)});
    }
};

Material ground(const FieldLand& land) {
    return [land](const Spot& spot) {
        const Vec at = spot.at;
        if (at.z > 0.1f && spot.normal.z < 0.75f + mottle(at, 1.5, 3)) return made::rock({at, spot.normal, cliff * 0.45, 0, 0});
        // Slabs thin out from the middle: up to 1.8 cells away the limit is below 0, while at 4
        // cells `lot` must be above 0.65.
        if (fromEllipse(at, ruin, 5, 5) < 0)
            if (const Slab slab = inRings(at, ruin, 0.8); slab.lot > length(slab.middle - ruin) * 0.3f - 0.55f)
                return paving(at, slab, hue(0x949286), hue(0x485428));
        const float grown = eased(-0.35, 0.45, land.fromBare(at) + 1.7f * mottle(at, 1.1, 4));
        const Look grass = turf(at, grassColor(at, lush, dry));
        // `eased` clamps its input, so full grass is exactly 1 and the comparison holds.
        if (grown == 1) return grass;
        // Darkest 0.75 inside the road's edge, which draws two tracks: with a half width of 1.3
        // they run 0.55 to either side of the middle.
        const float rut = eased(0.3, 0, std::abs(land.roads(at) + 0.75f + 0.5f * mottle(at, 0.7, 2)));
        const Vec soil = blend(hue(0x6c6450), hue(0xa48c68), eased(-0.5, 0.9, land.shore(at))) * (1 - 0.16f * rut);
        // Blackens the earth towards the cave mouth, so that it runs into the dark sheet there.
        const float dusk = eased(0, 1.6, fromEllipse(at, mouth, 2.2, 0.5));
        return blend(earth(at, soil * dusk), grass, grown);
    };
}

void campsite(Scene& s) {
    // The road goes from {3, 49} to {7, 55.5} here, a heading of about 58 degrees, so -32 is at a
    // right angle to it.
    archway(s, {4.8, 51.6}, -32, "青石镇");
    tent(s, {10.8, 43.6}, -20, tint::vermilion);
    tent(s, {17.4, 49.4}, 30, hue(0x2c5880));
    campfire(s, {13.5, 51.5});
    for (const Vec at : {Vec{8.4, 45.2}, {18, 52.6}}) goods(s, at);
    banner(s, {13.5, 44.5}, "驿站", hue(0x9c2c20));
    stele(s, {20.5, 45.5}, "落霞原");
    fence(s, rounded({{5.6, 45}, {7, 40.4}, {14.5, 39.8}}));
    fence(s, rounded({{10.5, 56}, {18, 56}, {21.5, 52}, {21.4, 47.6}}));
}

void landmarks(Scene& s) {
    // The river has a heading of about 54 degrees here, and the road crosses it at about -36.
    plankBridge(s, {30, 31.4}, 54, 7.6);
    for (const Vec at : {Vec{24.5, 32.5}, {35.5, 30.5}}) lanternPost(s, at);
    pavilion(s, {10, 16.6}, -26);
    boat(s, {22.6, 18}, 60);
    along(ellipse(ruin, 4.3, 4.3), 3.4, [&](Vec at, float) { ruinedPillar(s, at, s.roll(0.6, 3.2)); });
    stele(s, ruin, "古战场");
    for (const Vec at : {Vec{14, 15}, {19.6, 31}, {37.5, 24.4}, {52, 38}, {25.4, 50}, {41.6, 16.4}, {5, 37.6}, {54, 22}})
        tree(s, at, 1.1, leaves::maple);
    for (const Vec at : {Vec{6, 20}, {38.4, 38}, {29, 19}, {23.4, 55}, {51, 52}}) tree(s, at, 1.1, leaves::ginkgo);
    for (const Vec at : {Vec{26.6, 43}, {18, 22.4}, {42.6, 54}}) willow(s, at, 1);
    for (const Vec at : {Vec{8, 33}, {33.6, 13}, {56, 16}}) pine(s, at, 1.1);
}

void caveMouth(Scene& s) {
    const Finish stone{made::mossyRock, cliff};
    // `u` runs from the eastern foot over the top to the western foot, and `v` scales the arch. At
    // 1 it is the edge of the dark sheet; 1.16 puts the stones just outside, 2.55 cells to either
    // side at the feet.
    const auto dark = [](float u, float v) { return mouth + Vec{2.2 * std::cos(u * pi) * v, 0.2, 3.4 * std::sin(u * pi) * v}; };
    s.sheet(12, 1, dark, {made::plain, hue(0x0c0c18)});
    for (int i = 0; i <= 8; ++i) boulder(s, dark(i / 8.f, 1.16) - up(0.3), Vec{0.95, 0.75, 0.95} * s.roll(0.9, 1.15), stone);
    board(s, mouth + Vec{0, 1.35, 3.75}, 2.4, 0.85, "幽影洞", hue(0x241c30));
    for (const float side : {-1, 1}) brazier(s, mouth + Vec{side * 3, 2.9});
}

void wilds(Scene& s, const FieldLand& land) {
    const auto isClear = [&](Vec at) { return land.roads(at) > 1.6f && length(at - camp) > 10 && length(at - ruin) > 6; };
    s.scatter(1, [&](Vec at) {
        const float in = land.hills(at);
        // Covers the slope, which rises while `hills` goes from 0 to 1.8, but leaves the front of
        // the cave open.
        if (in > 0.1f && in < 1.75f && (std::abs(at.x - mouth.x) > 2.6f || at.y > 12))
            boulder(s, at - up(0.4), Vec{1.1, 0.9, s.roll(0.9, 1.7)} * s.roll(0.75, 1.25), {made::mossyRock, cliff});
        if (in > 1.7f && in < 2.6f && s.roll(0, 1) < 0.4f) bush(s, at, s.roll(0.8, 1.2), leaves::olive);
        // What follows is for a band from 0.8 inside the water's edge to 0.4 outside. Keeping off
        // the roads leaves the bridge clear.
        if (std::abs(land.shore(at) + 0.2f) > 0.6f || land.roads(at) < 1.4f) return;
        if (mottle(at, 0.3, 1, 73) > 0) reeds(s, at);
        else boulder(s, at, Vec{1, 0.8, 0.65} * s.roll(0.25, 0.75), {made::mossyRock, cliff});
    });
    s.scatter(3.3, [&](Vec at) {
        constexpr std::array kinds{leaves::maple, leaves::ginkgo, leaves::olive, leaves::olive};
        // Trees stand on the flat hilltops or below the map's bottom edge, where the part of a
        // tree more than about 1.3 cells up can still reach into the picture.
        if (land.shore(at) < 1 || land.roads(at) < 2.5f || !(land.hills(at) > 1.8f || at.y > 61.3f)) return;
        const float size = s.roll(0.85, 1.2);
        s.roll(0, 1) < 0.3f ? pine(s, at, size) : tree(s, at, size, kinds[int(s.roll(0, kinds.size()))]);
    });
    s.scatter(2.4, [&](Vec at) {
        if (!s.isFree(at) || !isClear(at) || s.roll(0, 1) > (land.hills(at) > -3 ? 0.6f : 0.14f)) return;
        if (s.roll(0, 1) < 0.55f) return bush(s, at, s.roll(0.7, 1.15), s.roll(0, 1) < 0.75f ? leaves::olive : leaves::maple);
        // The first stone stays on the spot, because `size < 0.4f` counts as 0 for it. The two
        // small ones move one cell into the southern half circle, so the large one does not hide
        // them.
        for (const float size : {s.roll(0.5, 1.1), 0.35f, 0.22f})
            boulder(s, at + heading(s.roll(0, 180)) * (size < 0.4f), Vec{1, 0.8, 0.8} * size, {made::mossyRock, cliff});
    });
    s.scatter(0.25, [&](Vec at) {
        if (land.fromBare(at) < s.roll(-0.1, 0.8) || (at.z > 0.2f && at.z < 2.4f)) return;
        const float wild = mottle(at, 0.35, 3, 61);
        if (wild < -0.16f && s.roll(0, 1) < 0.1f) flowers(s, at, mottle(at, 0.12, 1, 63) > 0 ? hue(0xfff0d0) : hue(0xb898f0));
        else
            tuft(s, at, 0.2f + 0.32f * eased(0.03, 0.25, wild),
                 blend(grassColor(at, lush, dry), hue(0xc0a858), 2.5f * wild - 0.15f));
    });
}

}

Scene field() {
    const FieldLand land;
    Scene scene{60, 60, evening, Field{[&](Vec at) { return land.height(at); }}, ground(land)};
    campsite(scene);
    landmarks(scene);
    caveMouth(scene);
    // Needs the camp, landmarks and cave to be in place, because it asks the scene which spots are
    // free.
    wilds(scene, land);
    return scene;
}
