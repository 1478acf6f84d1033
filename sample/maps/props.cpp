/*
 * Builds the objects that people leave about a map, from lanterns and stalls to boats and ruins,
 * mostly out of outlines turned around an upright axis, with boxes, tubes and sheets added. The
 * small builders at the top are shared: `goods` picks among containers, `well` uses a barrel as
 * its bucket, and both fires call `flames`. Those helpers block no cells, so the function that
 * calls them has to. Materials made for one object, such as lettering, go through `s.keep` before
 * they enter a finish.
 */
#include "props.h"

#include "nature.h"

namespace {

const Finish bronze{made::metal, hue(0x7c6840)};
const Finish paleWood{made::timber, tint::paleWood};

void crate(Scene& s, Vec foot) {
    s.place(foot, s.roll(0, 90), s.roll(0.8, 1), [&] {
        for (int i = -1; i <= 1; ++i) s.box({0, i * 0.25}, {0.75, 0.23, 0.7}, paleWood);
        for (const float x : {-0.3f, 0.3f}) s.box({x, 0}, {0.1, 0.8, 0.74}, darkWood);
    });
}

void barrel(Scene& s, Vec foot) {
    // The outline climbs the outside, crosses the rim and drops to 0.84, so the lid lies 0.06
    // below the rim.
    s.lathe(foot, {{0.29, 0}, {0.36, 0.3}, {0.36, 0.6}, {0.29, 0.9}, {0.26, 0.9}, {0.26, 0.84}, {0, 0.84}}, 12, paleWood);
    // The hoops have a radius of 0.37 against 0.36 for the widest staves, so they stay visible.
    for (const float z : {0.22f, 0.62f}) s.lathe(foot + up(z), {{0.37, 0}, {0.37, 0.07}}, 12, {made::plain, hue(0x38342f)});
}

void jar(Scene& s, Vec foot) {
    s.place(foot, 0, s.roll(0.75, 1.1), [&] {
        s.lathe({}, {{0.18, 0}, {0.33, 0.25}, {0.37, 0.5}, {0.28, 0.7}, {0.15, 0.78}}, 12, {made::lacquer, hue(0x70462c)});
        s.lathe({}, {{0.23, 0.72}, {0.16, 0.8}, {0.18, 0.88}, {0, 0.92}}, 9, {made::plain, tint::vermilion});
    });
}

void flames(Scene& s, Vec foot, float size) {
    s.lamp(foot + up(0.7 * size), tint::firelight * 3.4, 6.5);
    for (int i = 0; i < 8; ++i) {
        // The middle flame is the tallest, and the last one reaches 0.44 of `size`. Tips lean
        // inwards to half the distance of their roots.
        const Vec out = heading(i * 137.5f) * (0.035f * i * size), tip = foot + out * 0.5 + up(size * (1 - 0.08f * i));
        s.tube({foot + out, blend(foot + out, tip, 0.5) + s.anyWay() * 0.07, tip + s.anyWay() * 0.1}, 0.15f * size, 0,
               {made::shining, blend(hue(0xffc040), hue(0xff5010), i / 7.f) * 1.4});
    }
}

}

void stoneLantern(Scene& s, Vec foot) {
    s.block(foot, 0.4, 0.4);
    s.lathe(foot, {{0.46, 0}, {0.46, 0.16}, {0.3, 0.28}, {0.17, 0.34}, {0.15, 0.85}, {0.4, 1}, {0.4, 1.1}, {0, 1.1}}, 6, granite);
    s.lathe(foot, {{0.22, 1.1}, {0.22, 1.65}}, 6, {made::shining, tint::firelight});
    // The posts stand around the glowing core, their middles at 0.25 against its radius of 0.22.
    for (int i = 0; i < 6; ++i) s.box(foot + heading(i * 60 + 30) * 0.25 + up(1.1), {0.07, 0.07, 0.55}, granite);
    s.lathe(foot, {{0.48, 1.64}, {0.48, 1.7}, {0.24, 1.82}, {0.07, 2}, {0.12, 2.1}, {0, 2.26}}, 6, granite);
    s.lamp(foot + Vec{0, 0.3, 1.35}, tint::firelight * 1.2, 2.4);
}

void lanternPost(Scene& s, Vec foot) {
    s.block(foot, 0.3, 0.3);
    s.lathe(foot, {{0.32, 0}, {0.28, 0.35}, {0, 0.35}}, 4, granite);
    s.tube({foot, foot + up(3.5)}, 0.085, 0.065, darkWood);
    s.box(foot + up(3.15), {1.4, 0.09, 0.1}, darkWood);
    for (const float side : {-1, 1}) lantern(s, foot + Vec{side * 0.55, 0, 2.62});
}

void banner(Scene& s, Vec foot, const std::string& words, Vec color) {
    s.block(foot, 0.3, 0.3);
    s.tube({foot, foot + up(4.1)}, 0.07, 0.05, darkWood);
    s.box(foot + Vec{0.45, 0, 3.8}, {1.2, 0.06, 0.07}, darkWood);
    const auto cloth = [&](float u, float v) {
        // The sway is multiplied by `v`, so the cloth stays fixed to the bar at the top and moves
        // most at the hem. Its 0.85 by 2 must match the size given to `lettering`.
        return foot + Vec{0.14 + u * 0.85 + 0.08 * v * v, 0.1 * v * std::sin(v * 8 + u * 3), 3.8 - 2 * v};
    };
    s.sheet(4, 12, cloth, {s.keep(lettering(words, 0.85, 2)), color});
}

void censer(Scene& s, Vec foot) {
    s.block(foot, 1.4, 1.4);
    s.lathe(foot, {{1.15, 0}, {1.15, 0.16}, {0.95, 0.16}, {0.95, 0.3}, {0, 0.3}}, 8, granite);
    for (const int leg : {90, 210, 330})
        s.tube({foot + heading(leg) * 0.55 + up(0.3), foot + heading(leg) * 0.42 + up(0.95)}, 0.08, 0.16, bronze);
    s.lathe(foot, {{0, 0.7}, {0.5, 0.8}, {0.7, 1.1}, {0.66, 1.35}, {0.55, 1.48}, {0.7, 1.6}, {0.7, 1.65}, {0.55, 1.62}}, 18,
            bronze);
    // The ash lies a little below the bowl's rim, and the incense sticks start at its middle
    // height of 1.6.
    s.lathe(foot, {{0.58, 1.56}, {0, 1.6}}, 9, {made::stone, hue(0x80786c)});
    for (const float side : {-1, 1})
        s.tube(rounded({foot + Vec{side * 0.6, 0, 1.2}, foot + Vec{side * 0.95, 0, 1.4}, foot + Vec{side * 0.8, 0, 1.8},
                        foot + Vec{side * 1, 0, 2.05}}),
               0.08, 0.06, bronze);
    for (int i = -1; i <= 1; ++i) {
        s.tube({foot + Vec{i * 0.14, 0, 1.6}, foot + Vec{i * 0.22, 0, 2.3}}, 0.022, 0.022, {made::plain, tint::vermilion});
        s.ball(foot + Vec{i * 0.22, 0, 2.3}, {0.035, 0.035, 0.05}, {made::shining, tint::firelight});
    }
}

void stall(Scene& s, Vec at, float degrees, Vec awning) {
    constexpr std::array wares{hue(0xe88428), hue(0x84b040), hue(0xc83028), hue(0xe8cc60), hue(0x7c4890)};
    s.place(at, degrees, 1, [&] {
        s.block({}, 2.6, 1.6);
        for (const float x : {-1.35f, 1.35f})
            for (const float y : {-0.9f, 0.4f}) s.tube({{x, y}, {x, y, 2.55 - 0.3 * y}}, 0.055, 0.05, darkWood);
        const auto cloth = [](float u, float v) {
            // The cloth reaches its front edge at v = 0.87, before the last of the 8 rows. That
            // row, where `v` must be exactly 1, keeps the same `y` and drops by `hem`, which makes
            // a hanging border with four scallops.
            const float y = std::min(v * 1.15f, 1.f) * 1.5f - 1,
                        hem = v == 1 ? 0.22f + 0.05f * std::abs(std::sin(u * 4 * pi)) : 0;
            // The slope of 0.3 matches the posts, which end 0.05 below it; the sine lets the
            // middle sag.
            return Vec{u * 2.9 - 1.45, y, 2.6 - 0.3 * y - 0.22 * std::sin(u * pi) - hem};
        };
        s.sheet(32, 8, cloth, {made::cloth, awning});
        s.box({0, 0.45}, {2.4, 0.8, 0.7}, darkWood);
        s.box({0, 0.5, 0.7}, {2.6, 1, 0.08}, paleWood);
        for (int basket = -1; basket <= 1; ++basket) {
            // The cast cuts off the fraction, so rolls from 0 to just under 5 give indices 0 to 4.
            // A roll of exactly 5 would read past the end.
            const Vec middle{basket * 0.82, 0.58, 0.78}, color = wares[int(s.roll(0, wares.size()))];
            s.lathe(middle, {{0.26, 0}, {0.37, 0.16}, {0.33, 0.16}, {0, 0.05}}, 12, {made::timber, hue(0xc0a060)});
            // The square root packs the balls evenly, the last at 0.24 from the middle and so
            // inside the rim. Each lies 0.012 lower than the one before, which heaps them up.
            for (int i = 0; i < 11; ++i)
                s.ball(middle + heading(i * 137.5f) * (0.075f * std::sqrt(float(i))) + up(0.28 - 0.012 * i),
                       {0.085, 0.085, 0.085}, {made::lacquer, color * s.roll(0.8, 1.1)});
        }
    });
}

void goods(Scene& s, Vec foot) {
    // `jar` is listed twice, so it takes half of the range. Entries must share one signature to
    // fit in the array.
    constexpr std::array kinds{crate, barrel, jar, jar};
    s.block(foot, 1, 0.8);
    for (int i = 0; i < 3; ++i) kinds[int(s.roll(0, kinds.size()))](s, foot + heading(i * 120 + s.roll(20, 40)) * 0.48);
}

void well(Scene& s, Vec foot) {
    s.block(foot, 1.4, 1.4);
    s.lathe(foot, {{0.85, 0}, {0.85, 0.66}}, 8, {made::masonry, tint::granite});
    s.lathe(foot, {{0.92, 0.64}, {0.92, 0.78}, {0.6, 0.78}, {0.6, 0.1}}, 8, granite);
    s.lathe(foot, {{0.6, 0.2}, {0, 0.2}}, 8, {made::lacquer, hue(0x18343c)});
    for (const float side : {-1, 1}) s.box(foot + Vec{side * 0.95, 0}, {0.14, 0.14, 2}, darkWood);
    s.tube({foot + Vec{-1.15, 0, 1.8}, foot + Vec{1.15, 0, 1.8}}, 0.09, 0.09, paleWood);
    s.tube({foot + up(1.8), foot + up(1.2)}, 0.02, 0.02, paleWood);
    // At this scale the barrel's lid is at about 1.23, so the rope, which ends at 1.2, reaches
    // into it.
    s.place(foot + up(0.85), 0, 0.45, [&] { barrel(s, {}); });
}

void boat(Scene& s, Vec at, float degrees) {
    s.place({at.x, at.y, waterLevel}, degrees, 1, [&] {
        const auto beam = [](float u) { return 0.2f + 0.5f * std::sin(u * pi); };
        // `u` runs along the boat and `v` from one side to the other. The rail is 0.3 high
        // amidships and about 0.68 at the ends; hull, deck and roof are all derived from it, so a
        // change here moves them together.
        const auto rail = [&](float u, float v) {
            return Vec{4.4 * (u - 0.5), beam(u) * std::cos(v * pi), 0.3 + 1.5 * (u - 0.5) * (u - 0.5)};
        };
        s.sheet(
            12, 6, [&](float u, float v) { return rail(u, v) - up(0.45 * std::sin(v * pi)); }, darkWood);
        // A single step across gives a flat deck, drawn in to 0.9 of the width to fit between the
        // rails.
        s.sheet(
            12, 1,
            [&](float u, float v) {
                return rail(u, v) * Vec{1, 0.9, 1} - up(0.1);
            },
            paleWood);
        // Each strip of the roof ends 0.04 higher at its crown than the next one begins, so they
        // look like overlapping mats.
        for (int i = 0; i < 6; ++i)
            s.sheet(
                1, 8,
                [&](float u, float v) { return rail(0.32f + (i + u) * 0.055f, v) + up((0.75 + 0.04 * u) * std::sin(v * pi)); },
                {made::timber, hue(0x4c4438) * s.roll(0.8, 1.3)});
        s.tube({{1.7, 0, 0.4}, {1.9, 0, 1.9}}, 0.035, 0.03, darkWood);
        s.place({1.9, 0.1, 1.45}, 0, 0.7, [&] { lantern(s, {}); });
    });
}

void tent(Scene& s, Vec at, float degrees, Vec color) {
    s.place(at, degrees, 1, [&] {
        s.block({}, 3, 3);
        const Finish canvas{made::plaster, hue(0xd8c8a0)};
        s.lathe({}, {{1.85, 0}, {1.7, 1.5}}, 8, canvas);
        s.lathe({}, {{1.9, 1.5}, {0.9, 2.1}, {0.3, 2.75}}, 8, canvas);
        s.lathe({}, {{1.92, 1.25}, {1.92, 1.52}, {1.7, 1.65}}, 8, {made::lacquer, color});
        s.lathe({}, {{0.5, 2.56}, {0.06, 3.05}, {0, 3.6}}, 8, {made::lacquer, color});
        // The dark doorway leans back by 0.1, as the wall also narrows towards the top.
        s.panel({-0.42, 1.73}, {0.84, 0}, {0, -0.1, 1.3}, {made::plain, hue(0x281c14)});
        for (int i = 0; i < 8; ++i)
            s.tube({heading(i * 45 + 22.5f) * 1.9 + up(1.5), heading(i * 45 + 22.5f) * 2.5}, 0.02, 0.02, paleWood);
    });
}

void campfire(Scene& s, Vec foot) {
    s.block(foot, 1, 1);
    s.lathe(foot, {{0.65, 0.02}, {0, 0.08}}, 12, {made::stone, hue(0x282420)});
    // Stones this low block nothing in `boulder`; the fire's own `block` covers its place.
    for (int i = 0; i < 10; ++i) boulder(s, foot + heading(i * 36) * 0.7, {0.2, 0.2, 0.17}, granite);
    for (int i = 0; i < 5; ++i) s.tube({foot + heading(i * 72) * 0.55, foot + up(0.4)}, 0.08, 0.06, {made::bark, hue(0x38281c)});
    flames(s, foot + up(0.15), 1);
}

void brazier(Scene& s, Vec foot) {
    s.block(foot, 0.4, 0.4);
    s.lathe(foot, {{0.42, 0}, {0.42, 0.15}, {0.22, 0.25}, {0.18, 0.9}}, 6, granite);
    s.lathe(foot, {{0.15, 0.85}, {0.4, 1}, {0.5, 1.25}, {0.42, 1.25}}, 12, bronze);
    s.lathe(foot, {{0.43, 1.2}, {0, 1.25}}, 9, {made::rock, hue(0x30201c)});
    // The flames start below the coals, which hides their roots.
    flames(s, foot + up(1.15), 0.85);
}

void stele(Scene& s, Vec foot, const std::string& words) {
    s.block(foot, 1, 0.6);
    s.box(foot, {1.4, 0.9, 0.3}, granite);
    s.box(foot, {1, 0.34, 2.5}, granite);
    s.box(foot + up(2.5), {1.16, 0.46, 0.16}, granite);
    // The slab's front is at 0.17, half its depth, so the panel at 0.18 lies just before it and
    // the two surfaces don't coincide.
    s.panel(foot + Vec{-0.38, 0.18, 2.38}, {0.76, 0}, up(-1.95), {s.keep(lettering(words, 0.76, 1.95)), hue(0x384048)});
}

void ruinedPillar(Scene& s, Vec foot, float height) {
    const Finish worn{made::mossyRock, tint::granite};
    s.block(foot, 0.7, 0.7);
    s.box(foot, {1.1, 1.1, 0.28}, granite);
    // Drums are 0.7 high and are not cut to fit, so the pillar can rise above `height`: for 2,
    // they start at 0.28, 0.98 and 1.68 and end at 2.38. A height of 0.28 or less leaves the base
    // alone.
    for (float z = 0.28; z < height; z += 0.7f)
        s.lathe(foot + Vec{s.roll(-0.03, 0.03), 0, z}, {{0.37, 0}, {0.41, 0.05}, {0.41, 0.65}, {0.37, 0.7}, {0, 0.7}}, 8, worn);
    boulder(s, foot + heading(s.roll(0, 180)) * 0.95, {0.35, 0.3, 0.25}, worn);
}

void gateMark(Scene& s, Vec centre) {
    constexpr float radius = 1.45;
    s.lathe(centre, {{radius + 0.2, 0}, {radius + 0.17, 0.09}, {radius + 0.14, 0.1}, {radius, 0.1}}, 32, granite);
    // The disc of signs lies 0.01 below the inner edge of the stone ring and takes the same
    // `radius`, so the two meet without a gap.
    s.lathe(centre, {{radius, 0.09}, {0, 0.09}}, 32, {s.keep(gateSigns(centre, radius)), hue(0x2c3c54)});
    s.lamp(centre + up(0.7), hue(0x60c8ff) * 2, 4.2);
    s.open(centre, 2.2, 2.2);
}
