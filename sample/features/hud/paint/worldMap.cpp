/*
 * Paints the world map as one large scroll and, for each of three regions, a medallion in a plain
 * and a lit form. The scroll's terrain is computed: `land` tells land from sea, `groundAt` colours
 * each point by it, and `isFree` uses it to keep scattered mountains and trees out of the water
 * and away from the river and the road. The medallions don't use this terrain; `medallion` clips a
 * small scene to a disc and frames it.
 */
#include "kit.h"
#include "landscape.h"

#include <cmath>

// The world page of the map dialog: a painted scroll, and a medallion for each region.
namespace worldMap {
namespace {

constexpr int width = 1068, height = 608;
constexpr Color inkLine = rgb(0x3a2c1c), paper = rgb(0xe6d3a3), deepWater = rgb(0x3f7f8c), shallows = rgb(0x9cc7b8);
constexpr Point town{250, 400}, field{540, 290}, cave{830, 170}; // the middles of the medallions in minimap.Xml

const std::vector<Point> river{{455, -10}, {432, 60},  {415, 140}, {440, 215}, {400, 300},
                               {440, 390}, {540, 450}, {600, 520}, {700, 580}};
const std::vector<Point> road{town, {340, 385}, {420, 335}, field, {650, 275}, {730, 205}, cave};

// A repeatable number for an index. The factor 97 and the fraction break up the smoothness of the
// noise. Each property has its own seed; a shared one would tie two together, such as place and
// size.
double scatter(int index, unsigned seed) { return std::fmod(noise(index * 7.31, seed * 3.17, 1, seed) * 97, 1); }
double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

// The result is above 0 on land, and below 0 in the sea.
double land(double x, double y) {
    const double coast = (1075 - (0.62 * x + 1.05 * y)) / 260;
    // Two round islands, with the radii 0.3 * 130 = 39 and 0.2 * 130 = 26 before the noise frays
    // them.
    const double islands = std::max(0.3 - distance({x, y}, {900, 500}) / 130, 0.2 - distance({x, y}, {1000, 440}) / 130);
    return std::max(coast - 0.25, islands) + (noise(x / 90, y / 70, 4, 3) - 0.5) * 0.62;
}

bool isFree(Point p, double room) {
    const auto near = [&](const std::vector<Point>& line) {
        // Measures from five points on each segment instead of the whole line. These are at most
        // about 26 apart, so a room of 20 can shrink to about 15 between two of them.
        for (std::size_t i = 1; i < line.size(); ++i)
            for (double t = 0; t < 1; t += 0.2)
                if (distance(p, {std::lerp(line[i - 1].x, line[i].x, t), std::lerp(line[i - 1].y, line[i].y, t)}) < room)
                    return true;
        return false;
    };
    return land(p.x, p.y) > 0.12 && !near(river) && !near(road);
}

Color groundAt(double x, double y) {
    const double above = land(x, y);
    if (above < 0) {
        // The cosine peaks each time `above` falls by about 0.1, the power of 8 narrows the peaks
        // to thin wave lines, and the last factor ends them at about -0.42.
        const double ripple = std::pow(0.5 + 0.5 * std::cos(above * 62), 8) * std::max(0.0, 1 + above * 2.4);
        return mix(mix(shallows, deepWater, -above * 1.5), paint::cream, ripple * 0.5);
    }
    const Color meadow = mix(rgb(0xb9bd7c), rgb(0x7fa56e), noise(x / 120, y / 90, 3, 8) * 2 - 0.5);
    // The autumn colour centres 30 to the right of the field's medallion. It is full within 21
    // points, since 1.1 - 21 / 210 = 1, and gone at 231. The factor 1.3 flattens the circle.
    const Color autumn = mix(meadow, rgb(0xe0b062), 1.1 - distance({x, y * 1.3}, {field.x + 30, field.y * 1.3}) / 210);
    const Color inland = mix(autumn, paper, noise(x / 170, y / 130, 3, 21) * 2.2 - 0.9);
    // Draws the coast in ink: the share of the ground colour is 0.25 at the water's edge and
    // reaches 1 when `above` is 0.0125.
    return mix(inkLine, mix(paper, inland, above * 5), 0.25 + above * 60);
}

void stream(Canvas& c) {
    c.layer(1, [&] {
        c.curve(river, false).stroke(faded(inkLine, 0.6), 13);
        c.curve(river, false).stroke(mix(shallows, deepWater, 0.35), 10.5);
        c.curve(river, false).stroke(faded(paint::cream, 0.35), 2);
    });
    // This repaints every sea pixel, so `scroll` must draw the stream before the scenery, the boat
    // and the compass.
    c.shade([](double x, double y, Color under) { return land(x, y) < 0 ? groundAt(x, y) : under; }); // no river in the sea
}

void mountain(Canvas& c, Point foot, double size, int index) {
    const double lean = (scatter(index, 31) - 0.5) * 0.3, side = scatter(index, 32) < 0.5 ? -1 : 1;
    // The mountain is designed 100 high with its foot at the origin, then scaled and perhaps
    // mirrored. Widths such as 130 / size cancel the scale: at size 50 the line is 2.6 wide and
    // shrinks by half to 1.3.
    c.moved(foot.x, foot.y, 0, side * size / 100, size / 100, [&] {
        const double top = lean * 100, shoulder = -46 - 22 * scatter(index, 33);
        const std::vector<Point> line{{-66, 0},        {-46, -20},  {-36, shoulder}, {-24, shoulder + 2},
                                      {top - 12, -88}, {top, -100}, {top + 13, -84}, {top + 22, -54},
                                      {38, -42},       {48, -18},   {68, 0}};
        // The last colour has no opacity, so the foot melts into the ground instead of ending in
        // an edge.
        c.curve(line, false)
            .fill(Paint::down(-100, 0,
                              {{0, rgb(0x1f5a7a)},
                               {0.35, rgb(0x3a8a86)},
                               {0.65, rgb(0x7fae7c)},
                               {0.85, rgb(0xc4bd86)},
                               {1, rgb(0xc4bd86, 0)}}));
        const Paint fading = Paint::down(-100, 0, {{0, rgb(0x14303a)}, {0.7, faded(inkLine, 0.7)}, {1, faded(inkLine, 0)}});
        c.curve(line, false).stroke(fading, 130 / size);
        c.curve({{top, -98}, {top + 2, -70}, {top - 6, -48}, {top + 4, -16}}, false).stroke(fading, 80 / size);
        c.curve({{-32, shoulder}, {-24, -32}, {-28, -12}}, false).stroke(fading, 70 / size);
        c.curve({{top - 4, -92}, {top - 12, -70}, {top - 16, -50}}, false).stroke(faded(paint::brightGold, 0.5), 110 / size);
    });
}

void tree(Canvas& c, Point foot, double size, Color leaves) {
    c.oval(foot.x + 2, foot.y, size * 0.7, size * 0.22).fill(faded(inkLine, 0.18));
    c.polygon({foot, {foot.x, foot.y - size}}).stroke(inkLine, 1.4);
    const auto crown = [&]() -> Canvas& {
        return c.circle(foot.x - size * 0.4, foot.y - size * 0.85, size * 0.45)
            .circle(foot.x + size * 0.4, foot.y - size * 0.85, size * 0.45)
            .circle(foot.x, foot.y - size * 1.25, size * 0.52);
    };
    // The outline goes first, so that the filled circles cover its inner arcs and only the outer
    // edge remains.
    crown().stroke(faded(inkLine, 0.8), 1.6);
    crown().fill(Paint::down(foot.y - size * 1.8, foot.y - size * 0.4, {{0, mix(leaves, paint::cream, 0.35)}, {1, leaves}}));
}

void scenery(Canvas& c) {
    // The painters wait here with the y of their foot, because they must run from back to front,
    // whatever order they are found in.
    std::vector<std::pair<double, std::function<void()>>> things;
    for (int i = 0; i < 520; ++i) {
        const Point p{scatter(i, 1) * width, 60 + scatter(i, 2) * (height - 40)};
        // Mountains belong to the north, the west and the surroundings of the cave; the largest of
        // the three values counts. At (500, 95) it is 1 - 95 / 190 = 0.5, which gives a size of 61
        // if the scatter is 0.5.
        const double range = std::max({1 - p.y / 190, 1 - p.x / 120, 1.05 - distance(p, {cave.x + 50, cave.y - 10}) / 190});
        if (range > 0.12 && scatter(i, 4) < 0.62 && isFree(p, 44))
            things.emplace_back(p.y, [&c, p, i, range] { mountain(c, p, 38 + 46 * range * (0.5 + scatter(i, 3)), i); });
    }
    for (int i = 0; i < 1500; ++i) {
        const Point p{110 + scatter(i, 5) * (width - 110), 190 + scatter(i, 6) * (height - 190)};
        // The noise gathers the trees in groves. They may stand closer to the river and the road
        // than the mountains, 20 instead of 44.
        if (noise(p.x / 70, p.y / 55, 2, 12) < 0.56 || !isFree(p, 20)) continue;
        const Color leaves = distance(p, field) < 190 ? mix(rgb(0xc2452a), rgb(0xdf9a2c), scatter(i, 7))
                                                      : mix(rgb(0x2f6a4c), rgb(0x5f9450), scatter(i, 7));
        things.emplace_back(p.y, [&c, p, leaves, i] { tree(c, p, 8 + 4 * scatter(i, 8), leaves); });
    }
    things.emplace_back(510, [&c] { mountain(c, {900, 508}, 44, 3); });
    std::ranges::stable_sort(things, {}, [](const auto& thing) { return thing.first; });
    for (const auto& [depth, draw] : things) draw();
}

void compass(Canvas& c, Point at) {
    c.circle(at.x, at.y, 27).stroke(faded(paint::cream, 0.8), 1.5);
    c.star(at.x, at.y, 24, 6, 4, 45).fill(faded(paint::cream, 0.7));
    c.star(at.x, at.y, 36, 8, 4);
    kit::carve(c, material::gold, 2);
    c.text(serif, 18, {at.x, at.y - 50}, "北").fill(paint::cream);
}

void scroll(Canvas& c) {
    c.shade([](double x, double y, Color) { return groundAt(x, y); });
    stream(c);
    c.curve(road, false).stroke(faded(inkLine, 0.55), 9);
    c.curve(road, false).stroke(rgb(0xf3e2b2), 6.5);
    scenery(c);
    boat(c, {815, 568}, 46);
    compass(c, {1000, 548});
    c.shade([](double x, double y, Color under) { // the grain of the paper, and its brown edges
        const double edge = std::min({x, y, width - x, height - y});
        const Color grained = mix(under, inkLine, 0.1 * noise(x / 2.5, y / 2.5, 2, 40));
        return mix(grained, paint::bronze, 0.55 * std::exp(-edge / 26));
    });
    rim(c, kit::whole(c, 1, 3), 3);
    inCorners(c, [&] { fretCorner(c, 9, 9, 26); });
}

// A medallion shows only the part of a scene within a radius of 72 around the origin.

void townScene(Canvas& c) {
    // The boxes reach 80 to each side, past the visible radius of 72, so no gap shows at the rim.
    c.box(-80, -80, 160, 160).fill(Paint::down(-72, 30, {{0, rgb(0x4f93cf)}, {1, rgb(0xe4f0e4)}}));
    mountain(c, {-40, 30}, 74, 1);
    mountain(c, {46, 30}, 58, 2);
    c.box(-80, 28, 160, 60).fill(Paint::down(28, 72, {{0, rgb(0xb4b8ae)}, {1, rgb(0x6c7478)}}));
    pagoda(c, {34, 32}, 92, 5, rgb(0x24404c), paint::amber);
    hall(c, {-14, 42}, 96, rgb(0x24404c), paint::amber);
    tree(c, {-58, 46}, 15, rgb(0xe58aa6));
    tree(c, {54, 50}, 14, rgb(0x3f8450));
}

void fieldScene(Canvas& c) {
    c.box(-80, -80, 160, 160).fill(Paint::down(-72, 14, {{0, rgb(0x8a4a7c)}, {0.55, rgb(0xf08a4a)}, {1, rgb(0xffe09a)}}));
    c.circle(6, -10, 17).glow(paint::brightGold, 10).fill(rgb(0xfff4d0));
    c.path("M -80 -6 C -50 -30 -30 -4 0 6 C 30 -2 50 -26 80 -10 L 80 80 L -80 80 Z").fill(rgb(0x9a5a58));
    c.path("M -80 14 C -40 2 30 6 80 14 L 80 80 L -80 80 Z").fill(Paint::down(6, 72, {{0, rgb(0xc0a844)}, {1, rgb(0x4f6e2c)}}));
    c.path("M 2 7 C -16 20 16 28 -22 76 L 26 76 C 40 34 -2 22 9 7 Z")
        .fill(Paint::down(6, 72, {{0, rgb(0xffe6b0)}, {1, rgb(0x4f8fb0)}}));
    tree(c, {36, 22}, 13, rgb(0xdf9a2c));
    tree(c, {-40, 44}, 28, rgb(0xc8362a));
    tree(c, {52, 46}, 19, rgb(0xd9542a));
}

void caveScene(Canvas& c) {
    c.box(-80, -80, 160, 160).fill(Paint::down(-72, 30, {{0, rgb(0x0e1234)}, {1, rgb(0x44387c)}}));
    c.circle(40, -42, 9).glow(paint::sky, 6).fill(paint::snow);
    c.polygon({{-84, 50}, {-62, -8}, {-44, -16}, {-22, -54}, {-2, -44}, {10, -48}, {32, -16}, {52, -12}, {84, 50}})
        .relief(material::iron, 9);
    c.box(-80, 44, 160, 40).fill(Paint::down(44, 72, {{0, rgb(0x3c3462)}, {1, rgb(0x15152c)}}));
    c.path("M -27 46 C -30 10 -18 -12 -2 -14 C 16 -12 28 10 25 46 Z")
        .glow(paint::violet, 7)
        .fill(Paint::around({0, 44}, 52, {{0, rgb(0xd5b2ff)}, {0.35, rgb(0x6a34c0)}, {1, rgb(0x0c0620)}}));
    for (const Point foot : {Point{-42, 50}, Point{-51, 48}, Point{40, 51}})
        c.polygon({{foot.x - 5, foot.y},
                   {foot.x - 6, foot.y - 14},
                   {foot.x, foot.y - 24},
                   {foot.x + 6, foot.y - 13},
                   {foot.x + 4, foot.y}})
            .glow(paint::sky, 4)
            .relief(material::blue, 3, 0.65);
}

void medallion(Canvas& c, void (*scene)(Canvas&), bool lit) {
    constexpr double radius = 72;
    const Point middle{c.width / 2, 92};
    const Area disc{middle.x - radius, middle.y - radius, 2 * radius, 2 * radius, radius}, plaque{26, 144, 132, 62, 10};
    if (lit) c.box(disc).box(plaque).glow(rgb(0xfff3b0), 8, 2.6);
    else c.box(disc).box(plaque).shadow(faded(paint::black, 0.6), 5, 0, 3);
    // The scene is clipped to the disc, with its origin in the disc's middle. The plaque must come
    // later, because it starts at y = 144 and overlaps the disc, which ends at 164.
    c.box(disc).inside([&] { c.moved(middle.x, middle.y, 0, 1, 1, [&] { scene(c); }); });
    rim(c, disc, 5, lit ? material::gold : material::bronze);
    ground(c, plaque, inkGround);
    rim(c, plaque, 2.5, lit ? material::gold : material::bronze);
}

Pictures pictures() {
    Pictures all{{"ui_minimap", "map_world_1", width, height, scroll}};
    // Six pictures, from `map_btn1001_1` to `map_btn1003h_1`; the h marks the lit form.
    for (const auto& region : {std::pair{"1001", &townScene}, std::pair{"1002", &fieldScene}, std::pair{"1003", &caveScene}})
        for (const bool lit : {false, true})
            all.push_back({"ui_minimap", std::string{"map_btn"} + region.first + (lit ? "h_1" : "_1"), 184, 224,
                           [=](Canvas& c) { medallion(c, region.second, lit); }});
    return all;
}

const Painter paints{pictures};

}
}
