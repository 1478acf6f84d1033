/*
 * Draws the icons of items and skills on a grid of 64 by 64 units. The functions add a path to the
 * canvas and then paint it, so a paint call works on the path added just before it, and later
 * shapes cover earlier ones. `carve` turns such a path into a solid-looking part. The skill icons
 * put `field` below their sign and `edge` above it, and `slash` can reuse `sword` because that
 * draws no ground of its own. `icons` lists the drawings with their names and sizes, while
 * `onTheGround` shrinks one for the map.
 */
#include "kit.h"

#include <cmath>

// The icons of items have no background, because the cells that show them have one.
namespace kit {
// Works on the path that the caller has just added and leaves the choice of shape to it, so call
// it right after the shape. The outline takes the ramp's colour at 0, which ties it to the
// material instead of plain black.
void carve(Canvas& c, const Ramp& metal, double depth, double tone) {
    c.shadow(faded(paint::black, 0.85), 2, 0, 1.5).stroke(faded(pick(metal, 0), 0.9), 1.4).relief(metal, depth, tone);
}

// Paints from the back to the front: the glass, the liquid, bubbles, the shine on the glass, then
// the gold collar and the stopper. The shine must follow the liquid, or the liquid would cover it.
void potion(Canvas& c, const Ramp& liquid) {
    c.path("M 26 12 L 38 12 L 38 24 C 50 29 54 37 54 44 C 54 54 45 59 32 59 C 19 59 10 54 10 44 C 10 37 14 29 26 24 Z");
    c.shadow(faded(paint::black, 0.85), 2.5, 0, 1.5).fill(rgb(0x9fc0dc, 0.45)).innerGlow(faded(paint::snow, 0.9), 2.5);
    c.path("M 14.5 39 C 22 36 28 42 36 39 C 42 37 46 38 49.5 40 C 52 50 44 56 32 56 C 20 56 12 50 14.5 39 Z");
    c.fill(Paint::around({32, 54}, 24, {{0, pick(liquid, 0.85)}, {0.5, pick(liquid, 0.55)}, {1, pick(liquid, 0.3)}}));
    // The first entry fixes the type of all three. Writing 25.0 and not 25 keeps x and y doubles
    // in each of them.
    for (auto [x, y, r] : {std::tuple{25.0, 48.0, 2.4}, {37.0, 45.0, 1.7}, {33.0, 51.0, 1.3}})
        c.circle(x, y, r).fill(faded(paint::white, 0.6));
    c.path("M 17 42 C 17 35 21 31 26 29 C 22 34 20 39 20 46 Z").fill(faded(paint::white, 0.7));
    c.box(23.5, 19, 17, 5, 2);
    carve(c, material::gold, 1.2);
    c.path("M 26 6 L 38 6 L 37 18 L 27 18 Z");
    carve(c, material::wood, 2);
}

void sword(Canvas& c, const Ramp& steel) {
    // The sword is drawn upright around the centre and then turned by 45 degrees. Upright, its tip
    // at 37 above the centre would leave the canvas, since 32 - 37 is -5. Turned, the tip is 37 *
    // 0.707 = 26 away on each axis and stays inside.
    c.moved(32, 32, 45, 1, 1, [&] {
        c.polygon({{-4.6, 13}, {-4.6, -28}, {0, -37}, {4.6, -28}, {4.6, 13}});
        carve(c, steel, 2.4);
        c.polygon({{0, 13}, {0, -34}, {-3.6, -27.6}, {-3.6, 13}}).fill(faded(paint::white, 0.28));
        c.box(-0.5, -28, 1, 40).fill(faded(pick(steel, 0), 0.7));
        c.path("M -14 11 C -8 14 8 14 14 11 C 13 17 8 18.5 4 18 L -4 18 C -8 18.5 -13 17 -14 11 Z");
        carve(c, material::gold, 1.6);
        c.box(-2.6, 18, 5.2, 13, 1.5);
        carve(c, material::red, 1.6, 0.4);
        c.circle(0, 33.5, 3.6);
        carve(c, material::gold, 1.5);
        c.circle(0, 14.5, 2).fill(pick(material::jade, 0.7));
    });
}

void staff(Canvas& c) {
    // The same method as in `sword`: the staff is longer than half the canvas on both sides of the
    // centre, and fits only because it is turned.
    c.moved(32, 32, 40, 1, 1, [&] {
        c.box(-2.2, -20, 4.4, 56, 2);
        carve(c, material::wood, 1.6);
        c.path("M 0 -14 C -13 -17 -14 -31 -5 -36 C -9 -29 -6 -22 0 -20 C 6 -22 9 -29 5 -36 C 14 -31 13 -17 0 -14 Z");
        carve(c, material::gold, 1.8);
        // The glow belongs below the gem, so it is painted first, on a circle slightly larger than
        // the stone (5.4 against 4.6).
        c.circle(0, -28.5, 5.4).glow(faded(paint::sky, 0.9), 4, 1.6);
        gem(c, {0, -28.5}, 4.6, material::blue);
        for (const double y : {-9.0, 24.0}) c.box(-3.2, y, 6.4, 4, 1).relief(material::gold, 1.2, 0.55);
    });
}

void fan(Canvas& c) {
    // The origin is the fan's pivot, at the bottom of the canvas, so that the ribs need nothing
    // but a turn.
    c.moved(32, 54, 0, 1, 1, [&] {
        c.path("M 0 0 L -29 -22 C -22 -44 22 -44 29 -22 Z");
        carve(c, material::paper, 1.2, 0.56);
        // Nine ribs, 12.2 degrees apart, reach 48.8 degrees to each side. The paper's straight
        // edges lie at about 52.8 degrees (29 across, 22 up), so the outer ribs stay just within
        // them. If you change the step, compare it with that angle.
        for (int rib = -4; rib <= 4; ++rib)
            c.moved(0, 0, rib * 12.2, 1, 1, [&] { c.box(-0.5, -38, 1, 38).fill(rgb(0x6b4a26, 0.8)); });
        c.path("M -20 -24 C -10 -36 -4 -24 4 -32 C 10 -38 16 -30 21 -25").stroke(faded(paint::jade, 0.85), 3);
        c.path("M 0 4 L -15 -12 C -8 -17 8 -17 15 -12 Z");
        carve(c, material::wood, 1.4);
        c.circle(0, -1, 2.6).relief(material::gold, 1, 0.6);
    });
}

void robe(Canvas& c, const Ramp& cloth) {
    c.path("M 24 7 L 40 7 C 48 11 56 24 62 41 L 51 47 L 45 33 L 49 60 C 38 63 26 63 15 60 L 19 33 L 13 47 L 2 41 C 8 24 16 11 24 "
           "7 Z");
    carve(c, cloth, 3.2, 0.46);
    // The same line is painted twice. The bronze one is 5 wide and the gold one 3.2, so 0.9 of
    // bronze remains on each side as a border. Both strings must stay equal.
    c.path("M 24 7 L 35 34 L 35 60 M 40 7 L 30 26").stroke(paint::bronze, 5);
    c.path("M 24 7 L 35 34 L 35 60 M 40 7 L 30 26").drawn(3.2).relief(material::gold, 1, 0.55);
    c.path("M 18.6 35 C 26 38 38 38 45.4 35 L 46.2 41 C 38 44 26 44 18 41 Z");
    carve(c, material::gold, 1.4, 0.45);
    gem(c, {32, 40}, 3, material::jade);
}

void armour(Canvas& c) {
    c.path("M 20 10 C 26 16 38 16 44 10 L 54 15 C 56 24 52 29 49 31 L 49 50 C 42 58 22 58 15 50 L 15 31 C 12 29 8 24 10 15 Z");
    carve(c, material::iron, 3, 0.6);
    // Rows of scales, laid like roof tiles. Even rows have five scales and odd rows four, shifted
    // by 3.1, half of the distance between scales. Row 0 runs from x = 19.5 to 44.3 and row 1 from
    // 22.6 to 41.2, so both have their middle at 31.9.
    for (int row = 0; row < 4; ++row)
        for (int scale = 0; scale < 5 - row % 2; ++scale) {
            const double x = 19.5 + scale * 6.2 + row % 2 * 3.1, y = 27 + row * 6.6;
            // A scale is 7 high but the rows are 6.6 apart, so each row covers the lower 0.4 of
            // the one above and no gap shows.
            c.box(x - 2.9, y - 3, 5.8, 7, 2.9).stroke(faded(paint::black, 0.7), 0.8).relief(material::silver, 1.2, 0.42);
        }
    // Follows the points of the breastplate's upper edge, so change both paths together.
    c.path("M 10 15 L 20 10 C 26 16 38 16 44 10 L 54 15").drawn(3).relief(material::gold, 1.2, 0.58);
    gem(c, {32, 20}, 4, material::red);
}

void ring(Canvas& c) {
    // The second oval is the hole. Its centre is 0.5 lower than the outer one's, which makes the
    // band 6 thick at the top, below the stone, and 5 at the bottom.
    c.oval(32, 38, 17, 18).oval(32, 38.5, 11.4, 12.5).cut();
    carve(c, material::gold, 2.2);
    c.polygon({{32, 27}, {20, 15}, {25, 7}, {39, 7}, {44, 15}}).glow(faded(paint::azure, 0.7), 4, 1.2);
    carve(c, material::blue, 2.2, 0.55);
    c.polygon({{25, 7}, {29, 15}, {20, 15}}).polygon({{39, 7}, {35, 15}, {29, 15}}).fill(faded(paint::white, 0.45));
}

void necklace(Canvas& c) {
    // The beads lie on an arc that is open at the top. `t` runs from -1 to 1 and the angle from
    // -2.1 to 2.1 radians. Bead 0 is the lowest, at (32, 41), and beads -6 and 6 end near (12, 15)
    // and (52, 15).
    for (int bead = -6; bead <= 6; ++bead) {
        const double t = bead / 6.0;
        c.circle(32 + 23 * std::sin(t * 2.1), 24 - 17 * std::cos(t * 2.1) * -1, 3.3);
        // Every third bead is gold: -6, -3, 0, 3 and 6. The remainder of a negative number may be
        // negative, but only zero matters here.
        carve(c, bead % 3 ? material::jade : material::gold, 1.3);
    }
    // The pendant starts at y = 42, within the lowest bead, and is painted after it, so it seems
    // to hang from the chain.
    c.polygon({{32, 42}, {41, 50}, {32, 61}, {23, 50}});
    carve(c, material::gold, 2);
    gem(c, {32, 50.5}, 4, material::red);
}

void crystal(Canvas& c) {
    c.polygon({{32, 5}, {50, 22}, {45, 46}, {32, 60}, {19, 46}, {14, 22}}).glow(faded(paint::violet, 0.7), 4, 1.1);
    c.stroke(rgb(0x16062e), 1.6).fill(Paint::down(5, 60, {{0, rgb(0xe3c6ff)}, {0.5, rgb(0x8d4fe6)}, {1, rgb(0x43188c)}}));
    // The facets are translucent layers over one gradient, lightest at the upper left and dark at
    // the lower right. Two facets get no layer: the upper right one and the long one in the
    // middle. The facets share corners with the outline, so move a corner in all polygons that use
    // it.
    c.polygon({{32, 5}, {14, 22}, {26, 24}}).fill(rgb(0xffffff, 0.65));
    c.polygon({{32, 5}, {26, 24}, {38, 24}}).fill(rgb(0xffffff, 0.35));
    c.polygon({{14, 22}, {26, 24}, {32, 60}, {19, 46}}).fill(rgb(0xffffff, 0.16));
    c.polygon({{38, 24}, {50, 22}, {45, 46}, {32, 60}}).fill(rgb(0x1c0644, 0.4));
    spark(c, {24, 18}, 9);
}

// The inner radius is 84% of the outer one, which gives a lumpy stone and not a pointed star. The
// relief grows with the size: a radius of 24 gives notches at about 20 and a depth of 8.
void nugget(Canvas& c, const Ramp& stuff, double radius, int corners) {
    c.star(32, 32, radius, radius * 0.84, corners);
    carve(c, stuff, radius / 3, 0.55);
    spark(c, {25, 24}, 6);
}

void feather(Canvas& c, const Ramp& vane) {
    c.oval(35, 28, 28, 10, -50);
    carve(c, vane, 4, 0.7);
    // The quill has the vane's angle but its centre is about 9 further down the axis. It therefore
    // sticks out about 13 at the lower end and stops inside the vane at the upper one.
    c.oval(29, 35, 32, 1.4, -50).fill(paint::cream);
}

void rebirthPill(Canvas& c, const Ramp& stuff) {
    c.circle(32, 32, 22).glow(pick(stuff, 0.6), 4, 1).relief(stuff, 10, 0.55);
    c.text(serif, 24, {32, 32}, "转").shadow(paint::black, 1.5, 0, 1).fill(paint::cream);
}

void scroll(Canvas& c) {
    c.moved(32, 32, -24, 1, 1, [&] {
        c.box(-20, -15, 40, 30, 1);
        carve(c, material::paper, 1.2, 0.56);
        // Four columns of writing at x = -13, -6, 1 and 8, by turns 20 and 15 long.
        for (int line = 0; line < 4; ++line) c.box(-13 + line * 7, -10, 2, line % 2 ? 15 : 20, 1).fill(rgb(0x3a2a18, 0.75));
        c.box(9, 4, 6, 6, 1).fill(paint::cinnabar);
        // The rollers come after the paper because they have to cover its ends: the paper stops at
        // 20 and a roller spans 17 to 25. The knobs overlap the roller's ends in the same way.
        for (const double x : {-21.0, 21.0}) {
            c.box(x - 4, -18, 8, 36, 3);
            carve(c, material::red, 2.4, 0.42);
            for (const double y : {-21.0, 17.0}) c.box(x - 2.6, y, 5.2, 4.4, 1.5).relief(material::gold, 1.4, 0.55);
        }
    });
}

void book(Canvas& c) {
    c.moved(32, 32, 8, 1, 1, [&] {
        // The pages are as large as the cover but lie 3 to the right and 3 down. The cover is
        // painted over them, so only a strip of paper shows at those two sides.
        c.box(-18, -21, 39, 46, 2);
        carve(c, material::paper, 1, 0.5);
        c.box(-21, -24, 39, 46, 2);
        carve(c, material::blue, 2, 0.34);
        c.box(-9, -18, 14, 28, 1).relief(material::paper, 1, 0.56);
        c.text(serif, 11, {-2, -10}, "秘").fill(rgb(0x2a1a0c));
        c.text(serif, 11, {-2, 2}, "籍").fill(rgb(0x2a1a0c));
        for (int stitch = 0; stitch < 5; ++stitch) c.box(-21, -20 + stitch * 9, 6, 1.6).fill(paint::cream);
        c.box(-15.6, -24, 1.4, 46).fill(paint::cream);
    });
}

void coin(Canvas& c, double x, double y, double r) {
    // All sizes are multiples of `r`, so a coin looks alike at any radius. The hole's half side is
    // 0.27 r and the inner circle is at 0.8 r. The characters are centred at 0.52 r and 0.42 r
    // high, so they fill about 0.31 r to 0.73 r, between the two.
    c.circle(x, y, r).box(x - r * 0.27, y - r * 0.27, r * 0.54, r * 0.54).cut();
    carve(c, material::gold, r * 0.1);
    c.circle(x, y, r * 0.8).stroke(faded(paint::bronze, 0.7), r * 0.06);
    for (const auto& [dx, dy, sign] : {std::tuple{0.0, -0.52, "天"}, {0.0, 0.52, "下"}, {0.52, 0.0, "太"}, {-0.52, 0.0, "平"}})
        c.text(serif, r * 0.42, {x + dx * r, y + dy * r}, sign).fill(faded(paint::bronze, 0.95));
}

void coins(Canvas& c) {
    // The smaller coin goes first, because the large one lies in front and overlaps it.
    coin(c, 42, 22, 17);
    coin(c, 24, 38, 22);
    spark(c, {14, 24}, 9);
}

void ingot(Canvas& c) {
    c.path("M 3 24 C 8 20 16 24 20 30 L 44 30 C 48 24 56 20 61 24 C 60 40 50 53 32 53 C 14 53 4 40 3 24 Z");
    carve(c, material::gold, 4, 0.52);
    c.oval(32, 29, 15, 12);
    carve(c, material::gold, 4, 0.66);
    c.path("M 12 34 C 16 44 24 48 32 48").stroke(faded(paint::white, 0.5), 2);
    spark(c, {50, 18}, 10);
}

void key(Canvas& c) {
    c.moved(32, 32, 45, 1, 1, [&] {
        c.circle(0, -17, 11).circle(0, -17, 5).cut();
        carve(c, material::gold, 2);
        // The shaft starts at y = -7, one unit above the lower end of the bow at -6, so that the
        // two parts join without a gap.
        c.path("M -2.4 -7 L 2.4 -7 L 2.4 16 L 11 16 L 11 20 L 7 20 L 7 24 L 11 24 L 11 28 L -2.4 28 Z");
        carve(c, material::gold, 1.6);
    });
}

void chest(Canvas& c) {
    c.path("M 8 28 C 8 14 14 10 20 10 L 44 10 C 50 10 56 14 56 28 Z");
    carve(c, material::wood, 4, 0.52);
    c.box(8, 28, 48, 26, 3);
    carve(c, material::wood, 3, 0.45);
    for (const double x : {13.0, 45.0}) c.box(x, 10.5, 6, 43, 1).relief(material::gold, 1.4, 0.55);
    // The lid ends and the body begins at y = 28. This band, from 26 to 31, hides the joint and
    // must come after both. The lock lies over the band in turn.
    c.box(7, 26, 50, 5, 1.5);
    carve(c, material::gold, 1.4);
    c.box(25, 23, 14, 16, 3);
    carve(c, material::gold, 2, 0.6);
    c.circle(32, 30, 2.4).box(31, 30, 2, 5).fill(paint::bronze);
}

void helmet(Canvas& c) {
    c.path("M 32 4 C 26 10 38 10 32 18");
    // `drawn` makes a shape 5 wide out of the open curve, since a relief needs an area. The plume
    // is painted first, and the bowl, whose top is at 14, then covers its lower end at 18.
    c.drawn(5);
    c.shadow(faded(paint::black, 0.8), 2).relief(material::red, 1.6, 0.5);
    c.path("M 10 42 C 8 20 20 14 32 14 C 44 14 56 20 54 42 L 57 56 L 45 50 L 42 40 L 22 40 L 19 50 L 7 56 Z");
    carve(c, material::silver, 3.4, 0.46);
    c.path("M 9 41 C 22 34 42 34 55 41").drawn(4.4);
    carve(c, material::gold, 1.5);
    gem(c, {32, 30}, 4, material::red);
}

void boots(Canvas& c) {
    // Both boots have one drawing. The second is shifted to the right and 5 lower, and overlaps
    // the first, which makes it the nearer one.
    for (const double x : {-10.0, 9.0})
        c.moved(x, x > 0 ? 3 : -2, 0, 1, 1, [&] {
            c.path("M 22 10 L 36 10 L 36 36 C 42 40 50 41 51 50 L 22 50 C 20 40 22 28 22 10 Z");
            carve(c, material::wood, 3, 0.42);
            c.box(21, 9, 16, 6, 2).relief(material::gold, 1.5, 0.55);
            c.box(20.5, 48, 31, 4, 2).relief(material::iron, 1.4, 0.4);
        });
}

void shield(Canvas& c) {
    c.path("M 32 4 C 40 9 50 11 56 10 C 58 34 50 50 32 60 C 14 50 6 34 8 10 C 14 11 24 9 32 4 Z");
    carve(c, material::gold, 3);
    // A smaller copy of the outline, so that the gold below remains visible as a rim around the
    // blue.
    c.path("M 32 10 C 39 14 46 16 51 15.6 C 52 34 45 46 32 54 C 19 46 12 34 13 15.6 C 18 16 25 14 32 10 Z");
    c.fill(Paint::down(10, 54, {{0, rgb(0x3f78b8)}, {1, rgb(0x12284a)}})).innerGlow(faded(paint::black, 0.8), 3);
    cloud(c, {32, 33}, 20);
}

void field(Canvas& c, Color dark, Color light) {
    const Area a{2, 2, 60, 60, 9};
    c.box(a).fill(Paint::around({32, 36}, 40, {{0, light}, {0.55, mix(dark, light, 0.35)}, {1, dark}}));
    c.innerGlow(faded(paint::black, 0.75), 5);
}
// Comes last in a skill's icon, so that it lies over glows and signs that reach the border.
void edge(Canvas& c) { rim(c, {1, 1, 62, 62, 10}, 2.6); }

void flame(Canvas& c, double k, Color color) {
    // The scale works from the flame's foot at (32, 54), so flames of different sizes stand on the
    // same point. The height is 48 * k: 48, 35.5, 22 and 9.6 for the four in `fire`, which have to
    // be painted from the largest to the smallest.
    c.moved(32, 54, 0, k, k, [&] {
        c.path("M 0 0 C -17 -1 -21 -16 -13 -27 C -12 -21 -9 -19 -7 -20 C -10 -32 -1 -38 2 -48 C 4 -38 15 -32 17 -19 C 18 -10 13 "
               "0 0 0 Z")
            .fill(color);
    });
}

void fire(Canvas& c) {
    field(c, rgb(0x2c0804), rgb(0xa8320c));
    c.path("M 32 54 C 15 53 11 38 19 27 C 20 33 23 35 25 34 C 22 22 31 16 34 6 C 36 16 47 22 49 35 C 50 44 45 54 32 54 Z")
        .glow(faded(paint::flame, 0.9), 6, 1.5);
    flame(c, 1, rgb(0xf0481a));
    flame(c, 0.74, rgb(0xff9a2e));
    flame(c, 0.46, rgb(0xffe27a));
    flame(c, 0.2, rgb(0xfffbe8));
    edge(c);
}

void ice(Canvas& c) {
    field(c, rgb(0x051430), rgb(0x2f7fc8));
    // Two rounds, first the glow of all six arms and then their bodies. In a single round the glow
    // of an arm would fall on the arms before it.
    for (const bool light : {true, false})
        for (int arm = 0; arm < 6; ++arm)
            c.moved(32, 32, arm * 60, 1, 1, [&] {
                c.path("M 0 0 L 0 -22 M 0 -14 L -6 -20 M 0 -14 L 6 -20 M 0 -7 L -5 -12 M 0 -7 L 5 -12").drawn(2.6);
                light ? c.glow(faded(paint::sky, 0.5), 3) : c.relief(material::blue, 1, 0.86);
            });
    edge(c);
}

void thunder(Canvas& c) {
    field(c, rgb(0x120a34), rgb(0x5a3fc4));
    // The return type is written out because plain `auto` would return a copy of the canvas, and
    // the paint calls would then go to the copy.
    auto bolt = [&]() -> Canvas& { return c.polygon({{38, 5}, {17, 35}, {29, 35}, {22, 59}, {48, 25}, {35, 25}, {44, 5}}); };
    bolt().glow(faded(paint::amber, 0.9), 5, 1.6);
    bolt().relief(material::gold, 2, 0.84);
    edge(c);
}

void heal(Canvas& c) {
    field(c, rgb(0x032318), rgb(0x2a9c64));
    // From the outside to the middle, so that petal 3, which stands upright, lies on top and the
    // others overlap evenly on both sides. The turns go from -78 to 78 degrees.
    for (const int petal : {0, 6, 1, 5, 2, 4, 3})
        c.moved(32, 47, (petal - 3) * 26, 0.88, 0.98, [&] {
            c.path("M 0 0 C -9 -10 -8 -24 0 -32 C 8 -24 9 -10 0 0 Z")
                .stroke(rgb(0x0b3a22, 0.8), 1.2)
                .relief(petal % 2 ? material::jade : material::paper, 3, 0.66);
        });
    c.circle(32, 42, 5).glow(faded(paint::cream, 0.9), 4, 1.6);
    c.circle(32, 43, 4).relief(material::gold, 2, 0.7);
    edge(c);
}

void slash(Canvas& c) {
    field(c, rgb(0x1c0606), rgb(0x8d2a1c));
    auto sweep = [&]() -> Canvas& { return c.path("M 10 56 C 0 22 30 2 59 9 C 36 13 18 28 18 55 Z"); };
    sweep().glow(faded(paint::flame, 0.9), 5, 1.6);
    sweep().fill(Paint::line({8, 50}, {57, 12}, {{0, rgb(0xff8a4a)}, {0.5, rgb(0xfff0cc)}, {1, rgb(0xffffff)}}));
    sword(c, material::silver);
    edge(c);
}

void talisman(Canvas& c) {
    field(c, rgb(0x1d1204), rgb(0x9a6a1c));
    c.moved(32, 32, 12, 1, 1, [&] {
        c.box(-11, -23, 22, 46, 1).glow(faded(paint::amber, 0.8), 5, 1.4);
        c.fill(Paint::down(-23, 23, {{0, rgb(0xffe59a)}, {1, rgb(0xe0a840)}})).stroke(rgb(0x6a3a10), 1);
        c.path("M -6 -18 L 6 -18 M 0 -18 L 0 -10 C -8 -8 -8 -2 0 -3 C 8 -4 8 4 0 4 C -8 4 -8 11 0 11 L 0 18 M -5 16 L 5 16")
            .stroke(paint::cinnabar, 2.4);
    });
    edge(c);
}

void ward(Canvas& c) {
    field(c, rgb(0x06182c), rgb(0x2f7aa0));
    for (const double r : {23.0, 17.0}) c.circle(32, 32, r).stroke(faded(paint::brightGold, 0.8), 1.6);
    // The eight signs of three lines each are the numbers 0 to 7 in binary. A bit of 0 gives a
    // whole line and a bit of 1 a broken one: sign 5 has bits 0 and 2 set, so its first and third
    // lines are broken. A whole bar is 8 wide, and a broken one is two of 3.4 with a gap of 1.2.
    // The lines lie between the two circles.
    for (int sign = 0; sign < 8; ++sign)
        c.moved(32, 32, sign * 45, 1, 1, [&] {
            for (int line = 0; line < 3; ++line) {
                const bool whole = (sign >> line & 1) == 0;
                c.box(-4, -22 + line * 1.9, whole ? 8 : 3.4, 1.1).fill(paint::brightGold);
                if (!whole) c.box(0.6, -22 + line * 1.9, 3.4, 1.1).fill(paint::brightGold);
            }
        });
    c.circle(32, 32, 12).glow(faded(paint::sky, 0.8), 4, 1.4);
    c.fill(rgb(0x0b0f18));
    // One long curve down the right side, then two half-size curves back up as an S. Such a curve
    // goes three quarters as far as its handles: 32 + 0.75 * 16.5 is 44.4, about the disc's edge
    // at 44. The dots at 26 and 38 are the middles of the two halves.
    c.path("M 32 20 C 48.5 20 48.5 44 32 44 C 24 44 24 32 32 32 C 40 32 40 20 32 20 Z").fill(paint::snow);
    c.circle(32, 26, 2.2).fill(paint::snow);
    c.circle(32, 38, 2.2).fill(rgb(0x0b0f18));
    edge(c);
}

void beast(Canvas& c) {
    field(c, rgb(0x0a1a14), rgb(0x3f8c74));
    c.path("M 12 16 L 22 20 C 28 16 36 16 42 20 L 52 16 C 52 26 50 30 49 35 C 46 48 38 55 32 56 C 26 55 18 48 15 35 C 14 30 12 "
           "26 12 16 Z")
        .glow(faded(paint::jade, 0.8), 4);
    carve(c, material::silver, 3.6, 0.5);
    for (const double side : {1.0, -1.0})
        c.moved(side > 0 ? 0 : 64, 0, 0, side, 1, [&] {
            c.path("M 18 31 L 28 35 C 25 39 20 37 18 31 Z").glow(faded(paint::amber, 0.9), 2, 1.6);
            c.fill(paint::amber);
            c.path("M 22 25 L 29 29 M 20 42 L 26 44").stroke(rgb(0x16202e, 0.8), 1.6);
        });
    c.path("M 28 44 L 36 44 L 32 49 Z M 32 49 L 32 52").fill(rgb(0x10161f)).stroke(rgb(0x10161f), 1.2);
    edge(c);
}

// As high as a cell, or a tap on the lower part would miss the item. The item's name covers the upper part. The width is that of
// the icon, for `Canvas::mirrored`.
Picture onTheGround(int icon, const std::function<void(Canvas&)>& draw) {
    // `draw` is copied into the function, because the picture is painted after this call has
    // returned. At 0.4 the icon is 25.6 wide and spans x = 19 to 44.6, the middle of the canvas,
    // and y from 15 down to the lower edge.
    const auto small = [draw](Canvas& c) { c.moved(19, 15, 0, 0.4, 0.4, [&] { draw(c); }); };
    return {"grounditem", "dropout_" + std::to_string(icon), 64, 40, small, 4};
}

Pictures icons() {
    struct Icon {
        const char* name;
        std::function<void(Canvas&)> draw;
    };
    const std::vector<Icon> items{
        {"potion", [](Canvas& c) { potion(c, material::red); }},
        {"elixir", [](Canvas& c) { potion(c, material::blue); }},
        {"sword", [](Canvas& c) { sword(c, material::silver); }},
        {"staff", staff},
        {"fan", fan},
        {"armour", armour},
        {"robe", [](Canvas& c) { robe(c, material::blue); }},
        {"taorobe", [](Canvas& c) { robe(c, material::jade); }},
        {"helmet", helmet},
        {"boots", boots},
        {"ring", ring},
        {"necklace", necklace},
        {"shield", shield},
        {"gem", crystal},
        {"scroll", scroll},
        {"book", book},
        {"coins", coins},
        {"ingot", ingot},
        {"key", key},
        {"chest", chest},
    };
    const std::vector<Icon> skills{{"slash", slash}, {"fire", fire},         {"ice", ice},   {"thunder", thunder},
                                   {"heal", heal},   {"talisman", talisman}, {"ward", ward}, {"beast", beast}};
    // These two are drawn on the usual grid and halved to fit 32 by 32.
    Pictures all{
        {"ui_base", "gold_1", 32, 32, [](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { coin(c, 32, 31, 27); }); }, 4},
        {"ui_base", "yuanbao_1", 32, 32, [](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { ingot(c); }); }, 4},
    };
    // The pack and the name become the job's name, such as "ui_base/icon_potion". It must differ
    // from all others, or `runJobs` stops with an error.
    for (const Icon& icon : items) all.push_back({"ui_base", std::string{"icon_"} + icon.name, 64, 64, icon.draw, 4});
    for (const Icon& icon : skills) all.push_back({"ui_base", std::string{"icon_"} + icon.name, 64, 64, icon.draw, 4});
    return all;
}
}
