/*
 * Turns a scene into a picture by finding the front triangle at points of each pixel and adding up
 * the light on it. `render` first builds the shadow tables and sorts the triangles into squares,
 * once as seen directly and once as mirrored in water, because the painting jobs read both.
 * Threads then take one square at a time: a `Patch` fills a `View`, shades what is in front, and
 * makes a second `View` when it meets water. Jobs share one buffer of light but write to separate
 * squares, so they need no lock.
 */
#include "render.h"

#include "Skyline.h"

#include <atomic>
#include <future>
#include <optional>
#include <thread>

namespace {

constexpr int patchSize = 128;  // pixels; the picture is painted in squares of this width
constexpr int border = 8;       // pixels around a square that are computed too, because `crevice` and `water` need them
constexpr float golden = 137.5; // degrees; steps of this angle spread points evenly around a circle

// Threads draw job numbers from one counter, so a slow job does not hold up the rest, and the
// order of jobs is open. A job must not write to anything that another one uses.
void inParallel(int count, const std::function<void(int)>& work) {
    std::atomic<int> next = 0;
    std::vector<std::future<void>> painters;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        painters.push_back(std::async(std::launch::async, [&] {
            for (int job; (job = next++) < count;) work(job);
        }));
    for (auto& painter : painters) painter.get();
}

// A place 1 cell higher appears 40 pixels further up. Places that share a pixel have the same y -
// z, so the higher one is also further south and nearer to the eye; that is why z can serve as
// nearness.
Vec onScreen(Vec at) { return {at.x * cellWidth, (at.y - at.z) * cellHeight, at.z}; }
Vec inWater(Vec at) { return onScreen({at.x, at.y, 2 * waterLevel - at.z}); }
using Projection = Vec (*)(Vec); // to pixels, with a z that grows towards the eye

class Shadows {
public:
    explicit Shadows(const Scene& scene) {
        for (int i = 0; i < skyParts; ++i) {
            // Spreads the directions over a disc and lifts them onto the dome of the sky, so they
            // crowd towards the top. The factor 0.93 keeps the lowest about 23 degrees above the
            // horizon.
            const float out = std::sqrt((i + 0.5f) / skyParts) * 0.93f;
            toSky[i] = heading(i * golden) * out + up(std::sqrt(1 - out * out));
        }
        for (int i = 0; i < std::ssize(disc); ++i) disc[i] = heading(i * golden) * std::sqrt((i + 0.5f) / disc.size());
        inParallel(skyParts + 1, [&](int i) {
            if (i == 0) fromSun = {scene, scene.daylight.toSun, 36};
            else fromSky[i - 1] = {scene, toSky[i - 1], 9};
        });
    }

    // How much sunlight reaches the place, from 0 to 1.
    float sun(Vec at, Vec normal, float chance) const {
        at += normal * 0.05;
        // Turns the sample points by an angle that varies between pixels, which breaks up bands at
        // shadow edges.
        const Vec turn = heading(chance * 360), side = unit(cross(normal, {0.1, -1, 0.3})), other = cross(normal, side);
        const Vec a = side * turn.x + other * turn.y, b = other * turn.x - side * turn.y;
        const auto above = [&](int i, float radius) { return fromSun.above(at + (a * disc[i].x + b * disc[i].y) * radius); };
        float farthest = fromSun.above(at), lit = 0;
        for (int i = 7; i < std::ssize(disc); ++i) farthest = std::max(farthest, above(i, 0.13));
        if (farthest <= 0) return 1;
        // Shadow edges soften as `farthest` grows: at 1 the radius is 0.058, and from about 4.7 on
        // it stays at 0.16.
        for (int i = 0; i < std::ssize(disc); ++i) lit += eased(0.12, 0, above(i, std::min(0.16f, 0.03f + farthest * 0.028f)));
        return lit / disc.size();
    }

    float sky(Vec at, Vec normal, float chance) const {
        at += normal * 0.11;
        float seen = 0, all = 0;
        for (int i = 0; i < skyParts; ++i) {
            const float share = std::max(0.02f, dot(normal, toSky[i]));
            const float above = std::max(0.f, fromSky[i].above(at + disc[(i + int(chance * 99)) % disc.size()] * 0.11));
            // A near cover hides a direction almost fully, a distant one less: `above` 0.5 lets
            // about 5 percent through, 10 lets half through.
            seen += share * (1 - std::min(1.f, above * 6) / (1 + 0.1f * above));
            all += share;
        }
        return seen / all;
    }

private:
    static constexpr int skyParts = 20;
    Skyline fromSun;
    std::array<Skyline, skyParts> fromSky;
    std::array<Vec, skyParts> toSky;
    std::array<Vec, 12> disc;
};

// The triangles that reach into each patch of the picture.
using Bins = std::vector<std::vector<const Triangle*>>;

Bins sortIntoPatches(const Scene& scene, Projection project, int across, int down) {
    Bins bins(across * down);
    const auto patch = [](float pixel) { return whole(pixel / patchSize); };
    for (const Triangle& triangle : scene.triangles()) {
        const Vec a = project(triangle.corners[0].at), b = project(triangle.corners[1].at), c = project(triangle.corners[2].at);
        const float left = std::min({a.x, b.x, c.x}), right = std::max({a.x, b.x, c.x});
        const float top = std::min({a.y, b.y, c.y}), bottom = std::max({a.y, b.y, c.y});
        // The border gives a square the triangles just outside it as well: one from x 130 to 140
        // goes into columns 0 and 1. `whole` rounds down, so a triangle that ends left of the
        // border lands in column -1 and is left out.
        for (int y = std::max(0, patch(top - border)); y <= std::min(down - 1, patch(bottom + border)); ++y)
            for (int x = std::max(0, patch(left - border)); x <= std::min(across - 1, patch(right + border)); ++x)
                bins[y * across + x].push_back(&triangle);
    }
    return bins;
}

struct Hit {
    const Triangle* triangle = nullptr;
    float nearness = -100, ofB = 0, ofC = 0;

    Spot spot() const {
        const auto& [a, b, c] = triangle->corners;
        const auto mixed = [&](auto part) { return a.*part * (1 - ofB - ofC) + b.*part * ofB + c.*part * ofC; };
        return {mixed(&Corner::at), unit(mixed(&Corner::normal)), triangle->tint, mixed(&Corner::u), mixed(&Corner::v)};
    }
};

// The triangle that is seen at each point of a patch. Points nearer than `nearest` are left out.
class View {
public:
    View(const std::vector<const Triangle*>& triangles, Projection project, Vec corner, int pointsPerPixel, float nearest)
        : rim(border * pointsPerPixel), side(patchSize * pointsPerPixel + 2 * rim), hits(side * side) {
        for (const Triangle* triangle : triangles) {
            const auto point = [&](int i) {
                return (project(triangle->corners[i].at) - corner) * Vec(pointsPerPixel, pointsPerPixel, 1) + Vec(rim, rim);
            };
            const Vec a = point(0), b = point(1), c = point(2);
            rasterize(a, b, c, side, side, [&](int x, int y, float ofA, float ofB, float ofC) {
                const float nearness = a.z * ofA + b.z * ofB + c.z * ofC;
                Hit& hit = hits[y * side + x];
                if (nearness > hit.nearness && nearness < nearest) hit = {triangle, nearness, ofB, ofC};
            });
        }
    }
    const Hit& at(int x, int y) const { return hits[std::clamp(y + rim, 0, side - 1) * side + std::clamp(x + rim, 0, side - 1)]; }

private:
    // The constructor computes `side` from `rim` and `hits` from `side`, so these members must
    // keep their order.
    int rim, side;
    std::vector<Hit> hits;
};

// One square of the picture, with four points to a pixel for smooth edges.
class Patch {
public:
    Patch(const Scene& of, const Shadows& its, Vec upperLeft, const Bins::value_type& seen, const Bins::value_type& mirrored)
        : scene(of), day(of.daylight), shadows(its), corner(upperLeft), view(seen, onScreen, corner, 2, 100), inMirror(mirrored) {
        for (const Lamp& lamp : scene.lamps()) {
            const Vec off = onScreen(lamp.at) - corner - Vec{patchSize / 2, patchSize / 2};
            // Light spreads at most about 57 pixels per cell of reach, so 60 is enough. A lamp
            // with reach 3 counts up to 180 pixels outside the square.
            if (std::max(std::abs(off.x), std::abs(off.y)) < lamp.reach * 60 + patchSize / 2)
                lamps.push_back({lamp.at, lamp.light * day.lamps, lamp.reach});
        }
    }

    Vec pixel(int x, int y) {
        chance = lot(int(corner.x) + x, int(corner.y) + y);
        std::array<const Hit*, 4> hits;
        std::array<Vec, 4> lights;
        Vec sum;
        for (int i = 0; i < 4; ++i) {
            hits[i] = &view.at(2 * x + i % 2, 2 * y + i / 2);
            int same = 0; // the first of the four points that shows the same triangle
            while (hits[same]->triangle != hits[i]->triangle) ++same;
            // Points that show the same triangle share one result, so a pixel inside a large
            // triangle is shaded once, not four times.
            lights[i] = same < i ? lights[same] : seenAt(*hits[i], x, y);
            sum += lights[i];
        }
        return sum * 0.25 + halos(corner + Vec(x, y));
    }

private:
    Vec seenAt(const Hit& hit, int x, int y) {
        if (!hit.triangle) return {};
        return hit.nearness < waterLevel ? water(hit, x, y) : shade(hit) * crevice(hit, x, y);
    }

    // Darkens what lies deeper than its surroundings.
    float crevice(const Hit& hit, int x, int y) const {
        constexpr std::array<std::array<int, 2>, 8> offsets{
            {{3, 0}, {0, 3}, {4, 4}, {-4, 4}, {8, 3}, {-3, 8}, {6, 11}, {-12, 6}}};
        const auto nearness = [&](int dx, int dy) { return std::max(waterLevel, view.at(2 * x + dx, 2 * y + dy).nearness); };
        float sunk = 0;
        // Compares with the mean of two opposite points, so an even slope stays bright: 0.2 above
        // and 0.2 below cancel out. A groove 0.13 deep counts fully, and when all eight pairs
        // agree the light is halved.
        for (const auto [dx, dy] : offsets) sunk += eased(0.01, 0.13, (nearness(dx, dy) + nearness(-dx, -dy)) / 2 - hit.nearness);
        return 1 - 0.5f * sunk / offsets.size();
    }

    Vec shade(const Hit& hit) const {
        const Spot spot = hit.spot();
        return lit(spot.at, spot.normal, (*hit.triangle->material)(spot));
    }

    Vec lit(Vec at, Vec shape, const Look& look) const {
        const Vec normal = unit(shape + look.tilt), toSun = unit(day.toSun);
        const float open = shadows.sky(at, shape, chance), facing = std::max(0.f, dot(normal, toSun));
        // Slides the place down the sunbeam to z 0, so a roof and the ground in line with it lie
        // under the same cloud. This works when the z of `toSun` is 1.
        const float clouds = 0.72f + 0.28f * eased(-0.16, 0.1, mottle(at - day.toSun * at.z, 0.13, 2, 91));
        const Vec sun = facing > 0 ? day.sun * (clouds * shadows.sun(at, shape, chance)) : Vec{};
        Vec light =
            sun * (facing * (0.75f + 0.25f * open)) + blend(day.bounce, day.sky, 0.5f + 0.5f * normal.z) * (0.12f + 0.88f * open);
        for (const Lamp& lamp : lamps) {
            const Vec way = lamp.at - at;
            // `left` is squared below, so a quarter of the light remains at half the reach and
            // none at the full reach, where lamps are dropped.
            const float left = 1 - length(way) / lamp.reach;
            if (left > 0)
                light +=
                    lamp.light * (left * left * std::max(0.f, 0.15f + 0.85f * dot(normal, unit(way))) * (0.4f + 0.6f * open));
        }
        const float gleam = look.gloss > 0 ? look.gloss * std::pow(std::max(0.f, dot(normal, unit(toSun + toEye))), 28.f) : 0;
        return look.color * light + sun * (look.color + Vec{0.12, 0.12, 0.12}) * gleam + look.glow;
    }

    Vec water(const Hit& bed, int x, int y) {
        // The mirror turns what lies under water to above the surface; the limit `waterLevel`
        // leaves that out, so it cannot cover the reflections.
        if (!mirror) mirror.emplace(inMirror, inWater, corner, 1, waterLevel);
        const float depth = waterLevel - bed.nearness;
        // Goes from the bed to the surface along the line of sight: from z -1.05 it moves 0.6
        // south and 0.6 up, which is the same pixel. The scaling makes waves about three times as
        // wide as deep.
        const Vec at = bed.spot().at + Vec{0, depth, depth}, stretched{at.x * 0.45, at.y * 1.3};
        const Vec wave{mottle(stretched, 3.4, 2, 51), mottle(stretched, 2.6, 3, 53)};
        const Hit& image = mirror->at(x + int(wave.x * 15), y + int(wave.y * 12));
        const Vec sky = day.mirroredSky * (0.8f + 1.3f * mottle(stretched + wave, 0.35, 3, 55) + 0.9f * wave.y);
        const Vec body = blend(shade(bed) * hue(0xc0e0d0), lit(at, up(1), {day.water, wave * 0.5}), 1 - std::exp(-depth * 2.6f));
        const float glint = eased(0.24, 0.34, wave.y) * eased(0, 0.25, wave.x), rim = eased(0.07, 0.01, depth + wave.x * 0.08f);
        // A hit keeps the unmirrored triangle, so `shade` lights a reflection at the place where
        // the thing really stands.
        return blend(body, image.triangle ? blend(shade(image), sky, 0.2) : sky, 0.27) +
               day.mirroredSky * (glint * 0.4f + rim * 0.16f);
    }

    Vec halos(Vec pixel) const {
        Vec sum;
        for (const Lamp& lamp : lamps) {
            const float left = 1 - length((onScreen(lamp.at) - pixel) * Vec{1, 1, 0}) / (lamp.reach * 18);
            if (left > 0) sum += lamp.light * (left * left * left * 0.07f);
        }
        return sum;
    }

    const Scene& scene;
    const Daylight& day;
    const Shadows& shadows;
    const Vec corner;
    const View view;
    const Bins::value_type& inMirror;
    std::optional<View> mirror; // made at the first pixel with water
    std::vector<Lamp> lamps;
    // Set by `pixel` before any shading. Together with `mirror` it ties a `Patch` to one thread at
    // a time.
    float chance = 0;
};

// The brightness on the screen, from 0 to 1.
double shown(float light) { return std::sqrt(std::tanh(std::max(0.f, light))); }

}

void render(const Scene& scene, Canvas& canvas) {
    const int across = int(canvas.width - 1) / patchSize + 1, down = int(canvas.height - 1) / patchSize + 1;
    const Shadows shadows{scene};
    const Bins seen = sortIntoPatches(scene, onScreen, across, down), mirrored = sortIntoPatches(scene, inWater, across, down);

    // The buffer holds whole squares, so its rows can be longer than the canvas: a width of 3360
    // takes 27 squares and a pitch of 3456.
    const int pitch = across * patchSize;
    std::vector<Vec> light(std::size_t(pitch) * down * patchSize);
    inParallel(across * down, [&](int i) {
        const int left = i % across * patchSize, top = i / across * patchSize;
        Patch patch{scene, shadows, Vec(left, top), seen[i], mirrored[i]};
        for (int y = 0; y < patchSize; ++y)
            for (int x = 0; x < patchSize; ++x) {
                const Vec pixel = patch.pixel(x, y);
                light[(top + y) * pitch + left + x] = {shown(pixel.x), shown(pixel.y), shown(pixel.z)};
            }
    });
    canvas.shade([&](double x, double y, Color) {
        const Vec pixel = light[int(y) * pitch + int(x)];
        return Color{pixel.x, pixel.y, pixel.z};
    });
}
