/*
 * Turns a model of triangles into a picture with shadows, outlines and soft edges. Renderer
 * projects the corners twice, as seen by the camera and from the sun, and keeps the nearest depth
 * per sample for both. Its image method then colours the camera's samples, using neighbouring
 * depths for outlines and creases and the sun's depths for shadows, and averages them into pixels.
 * Image::paint lays the result over a canvas.
 */
#include "render.h"

namespace {
using Finish = Stuff::Finish;

// Stands for an empty sample. Larger z is nearer, so a real surface wins against it.
constexpr float nothing = -1e9f;
// Directions in the view, with y up and z towards the viewer. gleam lies halfway between the sun
// and the viewer, so a surface that faces it shows the brightest highlight.
const Vec sun = unit({-0.38, 0.58, 0.8}), gleam = unit(sun + Vec{0, 0, 1}), backlight = unit({0.9, 0.35, -0.15});

Color times(Color c, Color by, double k = 1) { return {c.r * by.r * k, c.g * by.g * k, c.b * by.b * k, c.a}; }
Color plus(Color c, Color light, double k) { return {c.r + light.r * k, c.g + light.g * k, c.b + light.b * k, c.a}; }

// The model's corners as seen in a view, with y down.
std::vector<Vec> project(const Model& model, const Place& view) {
    std::vector<Vec> points;
    points.reserve(model.corners.size());
    for (const Model::Corner& corner : model.corners) {
        const Vec p = view(corner.at);
        points.push_back({p.x, -p.y, p.z});
    }
    return points;
}

// For each sample (a part of a pixel) in a rectangle: the nearest triangle and its depth.
struct Depths {
    int left, top, width, height;
    std::vector<float> z;
    std::vector<int> triangle;

    // A rectangle around the points, with a margin. Its edges are multiples of `steps`.
    Depths(const std::vector<Vec>& points, double margin, int steps) {
        const auto [west, east] = std::ranges::minmax(points, {}, &Vec::x);
        const auto [north, south] = std::ranges::minmax(points, {}, &Vec::y);
        auto whole = [steps](double value) { return static_cast<int>(std::floor(value / steps)) * steps; };
        left = whole(west.x - margin), top = whole(north.y - margin);
        width = whole(east.x + margin) + steps - left, height = whole(south.y + margin) + steps - top;
        z.assign(width * height, nothing);
        triangle.assign(width * height, -1);
    }

    // Samples outside count as empty, so callers can look at neighbours without checking the
    // edges.
    float at(int x, int y) const { return x < 0 || y < 0 || x >= width || y >= height ? nothing : z[y * width + x]; }

    // Twice the area of the triangle, with a sign that tells which way round its corners run.
    static double area(Vec a, Vec b, Vec c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

    void draw(const Model& model, const std::vector<Vec>& points) {
        // Shifts the points so that the centres of the samples have whole coordinates.
        const Vec corner{left + 0.5, top + 0.5, 0};
        for (int t = 0; t < static_cast<int>(model.triangles.size()); ++t) {
            const auto [i, j, k] = model.triangles[t].corners;
            const Vec a = points[i] - corner, b = points[j] - corner, c = points[k] - corner;
            const double whole = area(a, b, c);
            // Triangles seen edge-on cover nothing and would lead to a division by zero.
            if (std::abs(whole) < 1e-9) continue;
            const double share = 1 / whole;
            // Limits the loop to the rectangle, since a cover may reach beyond it. Corners from
            // 2.3 to 5.8 give the columns 3 to 5.
            const int x0 = std::max(0, int(std::min({a.x, b.x, c.x})) + 1),
                      x1 = std::min(width - 1, int(std::max({a.x, b.x, c.x})));
            const int y0 = std::max(0, int(std::min({a.y, b.y, c.y})) + 1),
                      y1 = std::min(height - 1, int(std::max({a.y, b.y, c.y})));
            for (int y = y0; y <= y1; ++y)
                for (int x = x0; x <= x1; ++x) {
                    const Vec p{double(x), double(y), 0};
                    // The share carries the sign of the whole area, so weights inside are positive
                    // for front and back alike. The small tolerance below keeps rounding from
                    // leaving holes along shared edges.
                    const double wa = area(p, b, c) * share, wb = area(a, p, c) * share, wc = 1 - wa - wb;
                    if (wa < -1e-9 || wb < -1e-9 || wc < -1e-9) continue;
                    const auto depth = static_cast<float>(a.z * wa + b.z * wb + c.z * wc);
                    if (depth > z[y * width + x]) z[y * width + x] = depth, triangle[y * width + x] = t;
                }
        }
    }
};

struct Response {
    Color shade;     // what is left of the colour on the side away from the sun
    double from, to; // the slopes between which shade turns to light
    double gloss, tightness;
};

Response response(Finish finish) {
    // Indexed by the value of Finish, so the rows must keep the order of that enumeration.
    static const Response responses[] = {
        {{0.62, 0.6, 0.74}, 0.05, 0.55, 0.03, 8},  // cloth
        {{0.63, 0.62, 0.78}, 0.15, 0.7, 0.16, 22}, // silk
        {{0.82, 0.85, 0.96}, -0.1, 0.5, 0, 1},     // down (soft feathers)
        {{0.89, 0.74, 0.72}, 0.05, 0.4, 0.02, 12}, // skin
        {{0.56, 0.56, 0.7}, 0.1, 0.6, 0.07, 20},   // hair
        {{0.7, 0.68, 0.76}, -0.1, 0.4, 0.4, 50},   // metal
        {{0.95, 0.95, 0.95}, 0, 1, 0.9, 40},       // gem
        {{0.52, 0.53, 0.64}, -0.1, 0.9, 0.05, 8},  // stone
        {{1, 1, 1}, 0, 1, 0, 1},                   // light
    };
    return responses[static_cast<int>(finish)];
}

class Renderer {
public:
    // Members are set up in the order of their declaration, and view, points, depths, sunPoints
    // and sunDepths each build on earlier ones; keep that order. The margin leaves room for the
    // outline around the figure.
    Renderer(const Model& model, const Camera& camera)
        : model(model), camera(camera), view(sampled()), points(project(model, view)),
          depths(points, (camera.line + 1) * camera.samples, camera.samples), sunPoints(towardsSun(points)),
          sunDepths(sunPoints, 2, 1) {
        depths.draw(model, points);
        sunDepths.draw(model, sunPoints);
    }

    Image image(const Model* cover) const {
        // The cover is drawn into a copy, of which just the depths are read. Its triangle numbers
        // belong to another model and must not reach sample().
        Depths covered = depths;
        if (cover) covered.draw(*cover, project(*cover, view));
        const int n = camera.samples;
        Image image{depths.left / n, depths.top / n, depths.width / n, depths.height / n, {}};
        image.pixels.assign(image.width * image.height, {0, 0, 0, 0});
        for (int y = 0; y < depths.height; ++y)
            for (int x = 0; x < depths.width; ++x) {
                const Color c = sample(x, y, covered.at(x, y));
                Color& sum = image.pixels[y / n * image.width + x / n];
                // Colours are weighted by alpha so that empty samples do not darken the edge, and
                // capped at 1 so that one bright highlight does not outweigh its neighbours.
                sum = {sum.r + std::min(c.r, 1.0) * c.a, sum.g + std::min(c.g, 1.0) * c.a, sum.b + std::min(c.b, 1.0) * c.a,
                       sum.a + c.a};
            }
        // Undoes the weighting: with n = 3, three opaque red samples out of nine sum to {3, 0, 0,
        // 3} and become red with alpha 1/3. Empty pixels are left out, as they would divide by
        // zero.
        for (Color& c : image.pixels)
            if (c.a > 0) c = {c.r / c.a, c.g / c.a, c.b / c.a, c.a / (n * n)};
        return image;
    }

private:
    Place sampled() const {
        Place finer = camera.view.scaled(camera.samples);
        // The origin has to grow by the same factor as the axes, or the figure would shift against
        // the pixels.
        finer.origin = finer.origin * camera.samples;
        return finer;
    }

    static Vec towardsSun(Vec p) {
        // Axes across the sun's rays, with z towards the sun. Its y is negated because the
        // projected points have y down.
        static const Vec z{sun.x, -sun.y, sun.z}, x = across({1, 0, 0}, z), y = cross(z, x);
        return {dot(p, x) * 0.5, dot(p, y) * 0.5, dot(p, z)}; // half the resolution is enough for shadows
    }
    static std::vector<Vec> towardsSun(std::vector<Vec> all) {
        for (Vec& p : all) p = towardsSun(p);
        return all;
    }

    Color sample(int x, int y, float coverDepth) const {
        // The slanted neighbours lie at about three quarters of the reach on both axes, which
        // makes the outline roughly round: a reach of 3 gives 2.
        const int reach = static_cast<int>(std::lround(camera.line * camera.samples)), slant = (reach * 3 + 2) / 4;
        const int own = depths.triangle[y * depths.width + x];
        const float z = depths.at(x, y);
        float nearest = nothing; // depth of the nearest other sheet around this point
        // A neighbour that passes the depth test is nearer than nothing, so it lies inside the
        // rectangle and has a triangle; this is what makes the lookup of its sheet valid.
        for (const auto& [dx, dy] : {std::pair{reach, 0},
                                     {-reach, 0},
                                     {0, reach},
                                     {0, -reach},
                                     {slant, slant},
                                     {slant, -slant},
                                     {-slant, slant},
                                     {-slant, -slant}})
            if (const float other = depths.at(x + dx, y + dy); other > std::max(z, nearest))
                if (own < 0 ||
                    model.triangles[depths.triangle[(y + dy) * depths.width + x + dx]].sheet != model.triangles[own].sheet)
                    nearest = other;
        // An empty sample next to the figure becomes outline, unless the cover is nearer there.
        if (own < 0) return nearest > coverDepth ? rgb(0x17101a, 0.85) : Color{0, 0, 0, 0};
        // Where the cover is nearer, the figure stays transparent. Without a cover both depths are
        // equal and this does not apply.
        if (coverDepth > z) return {0, 0, 0, 0};
        const Color color = lit(x, y, model.triangles[own]);
        const double gap = camera.gap * camera.samples;
        // Darkens a sheet beside one in front of it. With a gap of 4 samples this starts at a
        // depth difference of 2 and is complete at 6.
        return mix(color, times(color, {0.42, 0.32, 0.38}), ease(gap * 0.5, gap * 1.5, nearest - z));
    }

    Color lit(int x, int y, const Model::Triangle& triangle) const {
        const auto [i, j, k] = triangle.corners;
        const Vec a = points[i], b = points[j], c = points[k], p{depths.left + x + 0.5, depths.top + y + 0.5, depths.at(x, y)};
        // Not zero here, because draw skipped triangles without area.
        const double whole = Depths::area(a, b, c), wa = Depths::area(p, b, c) / whole, wb = Depths::area(a, p, c) / whole;
        const auto &ca = model.corners[i], &cb = model.corners[j], &cc = model.corners[k];
        auto blend = [&](auto member) { return ca.*member * wa + cb.*member * wb + cc.*member * (1 - wa - wb); };

        const Stuff& stuff = model.stuffs[triangle.sheet];
        Color color = stuff.pattern ? stuff.pattern(blend(&Model::Corner::u), blend(&Model::Corner::v)) : stuff.color;
        if (stuff.finish == Finish::light) return color;
        // Stone takes one normal for the whole triangle and so shows flat facets; other finishes
        // blend the normals of the corners.
        const Vec facing = stuff.finish == Finish::stone ? cross(cb.at - ca.at, cc.at - ca.at) : blend(&Model::Corner::normal);
        // Projecting flips y, so a positive area means the back is seen. Turning the normal round
        // lights both sides of a thin sheet.
        const Vec normal = unit(view.way(facing)) * (whole > 0 ? -1 : 1);

        const auto [shade, from, to, gloss, tightness] = response(stuff.finish);
        const double slope = dot(normal, sun), open = sunlit(p, normal), light = ease(from, to, slope) * open;
        // Gem and metal read their colours from sheen, which must be set for these finishes.
        if (stuff.finish == Finish::gem) // brighter on the side away from the sun
            color = pick(*stuff.sheen, 0.58 - 0.3 * normal.y + 0.12 * normal.x);
        if (stuff.finish == Finish::metal)
            color = times(pick(*stuff.sheen, 0.43 + 0.24 * slope + 0.17 * sine(normal.y * 330 - normal.x * 290)), color);
        // A pale band where the normal's y is near 0.5, gone at 0.2 and 0.8.
        if (stuff.finish == Finish::hair)
            color = mix(color, rgb(0xdfe4ff), 0.2 * ease(0.3, 0, std::abs(normal.y - 0.5)) * ease(0.3, 0.8, normal.z));
        color = mix(times(color, shade, 1 + 0.1 * normal.y), times(color, {1.04, 1.01, 0.96}, 0.88 + 0.16 * slope), light);
        color = mix(color, times(color, shade, stuff.finish == Finish::skin ? 1 : 0.8), enclosed(x, y));
        // Shadow also removes the highlight. The lower limit of 0 matters because an even power of
        // a negative number would light the far side.
        color = plus(color, {1, 0.96, 0.92}, gloss * open * std::pow(std::max(0.0, dot(normal, gleam)), tightness));
        return plus(color, camera.rim, camera.rim.a * ease(0.55, 0.95, dot(normal, backlight)));
    }

    double sunlit(Vec p, Vec normal) const {
        // Starts 5 samples off the surface, and the test below allows 3 more in depth, so that a
        // surface does not cast a shadow on itself.
        const Vec q = towardsSun(p + Vec{normal.x, -normal.y, normal.z} * 5);
        const int x = static_cast<int>(q.x - sunDepths.left), y = static_cast<int>(q.y - sunDepths.top);
        int open = 0;
        // Nine neighbours soften the shadow's edge: six open ones give 0.67.
        for (int dy = -1; dy <= 1; ++dy)
            for (int dx = -1; dx <= 1; ++dx) open += sunDepths.at(x + dx, y + dy) < q.z + 3;
        return open / 9.0;
    }

    // How much of the light is kept away by surfaces around this sample, from 0 to 1.
    double enclosed(int x, int y) const {
        // Samples per unit of the model, so that offsets and rises mean the same at any scale.
        const double size = length(view.x), z = depths.at(x, y);
        double sum = 0;
        for (const auto& [u, v] : {std::pair{0.5, 0.2}, {-0.3, 0.8}, {0.9, 0.8}, {-1.4, 0.6}, {0.3, 1.9}, {2.2, -0.3}}) {
            const int dx = static_cast<int>(u * size), dy = static_cast<int>(v * size);
            // Adding the rises on opposite sides cancels a plain slope, as 1 and -1 give 0, while
            // a crease with 1 on both sides gives 2 and darkens. The limits keep empty or far
            // nearer neighbours from dominating.
            auto rise = [&](int sign) { return std::clamp((depths.at(x + sign * dx, y + sign * dy) - z) / size, -2.0, 3.0); };
            sum += ease(0.1, 2.5, rise(1) + rise(-1));
        }
        return sum / 6;
    }

    // Held by reference, so model and camera must outlive the renderer.
    const Model& model;
    const Camera& camera;
    Place view; // from the model to samples
    std::vector<Vec> points;
    Depths depths;
    std::vector<Vec> sunPoints;
    Depths sunDepths;
};
}

void Image::paint(Canvas& canvas, Point origin) const {
    canvas.shade([&](double x, double y, Color under) {
        const int column = static_cast<int>(std::floor(x - origin.x)) - left,
                  row = static_cast<int>(std::floor(y - origin.y)) - top;
        if (column < 0 || row < 0 || column >= width || row >= height) return under;
        const Color over = pixels[row * width + column];
        if (over.a == 0) return under;
        // With alpha 0.5 over 0.5 the result is 0.75, and the upper colour gets 0.5 / 0.75 = 0.67
        // of the mix. Returning early for alpha 0 avoids 0 / 0 on an empty canvas.
        const double alpha = over.a + under.a * (1 - over.a);
        Color both = mix(under, over, over.a / alpha);
        both.a = alpha;
        return both;
    });
}

// The cover may be null; otherwise it is projected with the same view, so both models must share
// their coordinates.
Image render(const Model& model, const Camera& camera, const Model* cover) { return Renderer{model, camera}.image(cover); }
