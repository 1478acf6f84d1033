/*
 * Paints a landscape in layers, from the sky to things close by. The large layers go through
 * `Canvas::shade`, which gives each point's present colour to a function and stores the colour it
 * returns, so each layer blends with those below and has to come after them. `water` reads the
 * picture above the shore and therefore needs the scenery first. The `Mood` passed to these layers
 * gives them the same light, haze and rock. Shapes and textures come from `noise` with fixed
 * seeds, which makes them repeatable.
 */
#include "landscape.h"
#include "ornaments.h"

#include <cmath>

namespace {
// An S-shaped step: 0 up to `from`, 1 from `to` on, and 0.5 halfway. `from` may be the larger one,
// and then the step falls as x grows, as for the stars in `sky`. They must not be equal, because
// their difference is the divisor.
double smooth(double from, double to, double x) {
    const double t = std::clamp((x - from) / (to - from), 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

double chance(int i, unsigned seed) { return noise(i * 7.0 + 3, 11.0, 1, seed); } // a random number from 0 to 1 for each `i`

// The outline's y in each column.
std::vector<double> outline(const Ridge& r, int width) {
    std::vector<double> top(width);
    for (int x = 0; x < width; ++x) {
        double high = 0.08;
        // Each slot of `r.width` columns holds one mountain, with its centre between 0.15 and 0.85
        // of the slot. Two neighbours on each side are enough: a mountain three slots away is more
        // than 2 widths off, its half width is at most 0.74 widths, and so its height there is
        // practically 0.
        for (int k = static_cast<int>(x / r.width) - 2; k <= x / r.width + 2; ++k) {
            const double centre = (k + 0.5 + (chance(k, r.seed) - 0.5) * 0.7) * r.width;
            const double half = r.width * (0.34 + 0.4 * chance(k, r.seed + 1)),
                         tall = 0.25 + 0.75 * std::pow(chance(k, r.seed + 2), 1.3);
            const double t = std::abs(x - centre + 14 * (noise(x * 0.02, 0, 2, r.seed + 9) - 0.5)) / half;
            // The highest mountain wins. A sum would melt overlapping mountains into one hump.
            high = std::max(high, tall * std::exp(-std::pow(t, 2.6) * 1.1));
        }
        // Between `gapFrom` and `gapTo` the mountains keep 15% of their height, and they return to
        // full height within 130 columns on either side. A `gapTo` that is not above `gapFrom`
        // means no gap.
        if (r.gapTo > r.gapFrom)
            high *= 1 - 0.85 * smooth(r.gapFrom - 130, r.gapFrom, x) * (1 - smooth(r.gapTo, r.gapTo + 130, x));
        const double rough =
            (noise(x * 0.035, 1, 4, r.seed + 5) - 0.5) * 0.16 + (noise(x * 0.33, 2, 2, r.seed + 6) - 0.5) * 0.035 * (1 - r.far);
        // y grows downwards, so height is subtracted. The limit at 0 keeps the outline from
        // sinking below the foot where the roughness is negative.
        top[x] = r.foot - r.height * std::max(0.0, high + rough);
    }
    return top;
}
}

// Computes the outline up to this column with the code that `ridge` uses, so things placed here
// stand on the painted crest. x must not be negative, or there may be no column to return. Each
// call works through all columns on the left again.
double peak(const Ridge& r, double x) { return outline(r, static_cast<int>(x) + 1).back(); }

void sky(Canvas& c, const Mood& m) {
    c.shade([&](double x, double y, Color) {
        Color color = pick(m.sky, y / m.horizon);
        const double dx = x - m.light.x, dy = y - m.light.y, away = std::sqrt(dx * dx + dy * dy);
        // Long clouds, brighter near the light.
        const double streak = noise(x * 0.0032 + 3, y * 0.016 + noise(x * 0.006, y * 0.01, 2, 3) * 1.2, 5, 21);
        const double veil = smooth(0.48, 0.82, streak) * smooth(0, m.horizon * 0.25, y);
        color = mix(color, mix(m.haze, m.glow, std::exp(-away / 330)), veil * 0.55);
        // Two halos are added up, a tight one and a wide one. At the rim of the disc they give
        // 0.39, and 90 further out about 0.2. The light is added and not mixed in, so it can only
        // brighten the sky.
        const double past = std::max(0.0, away - m.radius), halo = 0.26 * std::exp(-past / 90) + 0.13 * std::exp(-past / 340);
        color = {color.r + m.glow.r * halo, color.g + m.glow.g * halo * 0.94, color.b + m.glow.b * halo * 0.92, 1};
        if (m.stars > 0 && y < m.horizon * 0.7) {
            // The sky is divided into cells of 9 x 9 with at most one star each. The number is
            // different for each cell as long as there are fewer than 977 rows.
            const int cell = static_cast<int>(std::floor(x / 9)) * 977 + static_cast<int>(std::floor(y / 9));
            // The star keeps at least 0.2 of a cell, 1.8, away from the cell's sides. A point
            // looks only at its own cell, so a star nearer to the side would be cut off.
            const double sx = (std::floor(x / 9) + 0.2 + 0.6 * chance(cell, 41)) * 9,
                         sy = (std::floor(y / 9) + 0.2 + 0.6 * chance(cell, 42)) * 9;
            const double bright = chance(cell, 43) > 0.965 ? chance(cell, 44) : 0;
            const double near = std::exp(-((x - sx) * (x - sx) + (y - sy) * (y - sy)) / 0.7);
            // Clouds hide the stars, and so does the lower sky: the last factor is 1 at the top
            // and 0 at 70% of the horizon.
            color = mix(color, paint::snow, m.stars * bright * near * (1 - veil) * smooth(m.horizon * 0.7, 0, y));
        }
        // The disc's edge is blended over 1.8 units, or it would look jagged.
        const double disc = 1 - smooth(m.radius - 0.9, m.radius + 0.9, away);
        if (disc > 0) {
            const double seas = smooth(0.45, 0.7, noise(x * 0.022, y * 0.022, 4, 77));
            // The fourth power keeps the tint at the rim: it is 0.25 there but only about 0.016 at
            // half the radius.
            color = mix(color, mix(m.disc, m.glow, 0.3 * seas + 0.25 * std::pow(away / m.radius, 4)), disc * (1 - veil * 0.35));
        }
        return color;
    });
}

void ridge(Canvas& c, const Mood& m, const Ridge& r) {
    const int width = static_cast<int>(c.width);
    const std::vector<double> top = outline(r, width);
    std::vector<double> slope(width), steep(width);
    const int reach = std::max(6, static_cast<int>(r.width * 0.09));
    for (int x = 0; x < width; ++x) {
        // The length of the outline per column. A vertical distance divided by it is roughly the
        // distance at right angles to the slope, so the edge is equally soft on flat and on steep
        // parts.
        steep[x] = std::hypot(1.0, (top[std::min(width - 1, x + 1)] - top[std::max(0, x - 1)]) / 2);
        slope[x] = (top[std::min(width - 1, x + reach)] - top[std::max(0, x - reach)]) / (2 * reach);
    }

    const Color rock = mix(m.rock, m.haze, r.far * 0.8);
    c.shade([&](double x, double y, Color under) {
        const int column = std::clamp(static_cast<int>(x), 0, width - 1);
        const double depth = y - top[column];
        // Nothing to paint in the air above the outline, or where the fade below the foot has
        // ended. The 40 must match the fade in the last line of this function.
        if (depth < -steep[column] || y > r.foot + 40) return under;
        // `size` stretches the texture with the mountains, so wide ones do not get the fine grain
        // of narrow ones. `towards` changes sign gradually around the light's column, which avoids
        // a visible seam.
        const double size = 0.5 + r.width / 260, towards = std::clamp((m.light.x - x) / 60, -1.0, 1.0);
        // Long vertical streaks in the rock, interrupted by flat ledges.
        const double bend = noise(x * 0.012 / size, y * 0.006 / size, 3, r.seed + 12) * 5;
        const double stroke = noise(x * 0.05 / size + bend, y * 0.009 / size, 4, r.seed + 13);
        const double ledge = noise(x * 0.02 / size, y * 0.05 / size + bend * 0.4, 3, r.seed + 14);
        const double faced = std::clamp(slope[column] * towards * -0.45, -0.5, 0.6);
        double light = (stroke - 0.5) * 1.5 + (ledge - 0.5) * 0.7 + faced * 0.8;
        // A bright seam along the crest. With `r.width` = 260, `size` is 1.5 and the seam loses
        // about two thirds of its strength within 18.5 units.
        light += 0.7 * std::exp(-std::max(0.0, depth) / (5 + 9 * size)) * (0.35 + std::max(0.0, faced));
        const Color lit = mix(m.haze, m.glow, 0.45 + 0.4 * std::exp(-std::abs(x - m.light.x) / 420));
        // Positive light mixes towards the haze and the glow, negative light towards black. The
        // shadows vanish as `far` goes to 1, because distant rock has little contrast.
        Color color = light > 0 ? mix(rock, lit, std::min(0.7, light * (0.5 - 0.2 * r.far)))
                                : mix(rock, mix(rock, paint::black, 0.75), std::min(1.0, -light * (1 - r.far) * 1.2));
        const double tree = noise(x * 0.3 / size, y * 0.36 / size, 3, r.seed + 15);
        // Trees gather on the ledges and near the crest, and the streaks of bare rock between them
        // stay free.
        const double cover = ledge + 0.35 * std::exp(-std::max(0.0, depth) / (16 + 14 * size));
        const double wooded = smooth(0.36, 0.7, tree + 0.12) * smooth(0.5, 0.72, cover) * (1 - r.far * 0.8);
        color = mix(color, mix(rock, mix(paint::black, paint::jade, 0.16), 0.6), wooded * 0.8);
        const double wisp = noise(x * 0.006, y * 0.02, 4, r.seed + 16) - 0.5;
        // Mist climbs from the foot, and the noise makes its upper limit uneven. It covers up to
        // 87% of the rock on a near ridge and 97% on a far one, so that the next layer stands out
        // against a pale base.
        const double rise =
            smooth(r.foot - r.height * (0.72 - 0.15 * r.far), r.foot - r.height * 0.04, y + wisp * r.height * 0.6);
        color =
            mix(color, mix(m.haze, m.glow, 0.3 * std::exp(-std::abs(x - m.light.x) / 300)), rise * (0.97 - 0.1 * (1 - r.far)));
        // The crest is blended over one unit: the share is 0 at half of `steep` above the outline,
        // 0.5 on it and 1 at the same distance below.
        return mix(under, color, std::clamp(depth / steep[column] + 0.5, 0.0, 1.0) * (1 - smooth(r.foot, r.foot + 40, y)));
    });
}

void mistBand(Canvas& c, const Mood& m, double middle, double thickness, double strength, unsigned seed) {
    c.shade([&](double x, double y, Color under) {
        // The middle of the band wanders up and down by up to 20, so the mist does not look like a
        // ruled stripe.
        const double away = std::abs(y - middle - 40 * (noise(x * 0.003, 0, 2, seed) - 0.5)) / thickness;
        if (away > 1) return under;
        const double body = noise(x * 0.0045, y * 0.017, 5, seed + 1);
        const Color light = mix(m.haze, m.glow, 0.5 * std::exp(-std::abs(x - m.light.x) / 300));
        // The strength reaches 0 exactly where the test above stops, so the band has no visible
        // edge.
        return mix(under, light, strength * (1 - away * away) * smooth(0.3, 0.68, body));
    });
}

void water(Canvas& c, const Mood& m, double shore) {
    c.shade([&](double x, double y, Color under) {
        if (y < shore) return under;
        // `near` goes from 0 at the shore to 1 at the lower edge, and `size` from 0.2 to 1.2 with
        // it. Waves therefore look small far away and large close by. The shore has to lie above
        // the lower edge, or the divisor is not positive.
        const double near = (y - shore) / (c.height - shore), size = 0.2 + near;
        const double wave = noise(x * 0.018 / size, (y - shore) * 0.32 / size, 3, 61) - 0.5;
        // The row to mirror. 100 below the shore it is 115 above it, so the reflection is slightly
        // squeezed, and the waves shift it more the nearer they are.
        const double up = shore - (y - shore) * 1.15 + wave * 26 * near;
        Color mirrored{0, 0, 0, 0};
        // The mean of five points above one another smears the reflection vertically, and more so
        // towards the viewer. Rows above the canvas are replaced by the top one.
        for (int i = -2; i <= 2; ++i) {
            const Color sample = c.at(x + wave * 22 * near, std::max(0.0, up + i * 3 * size));
            mirrored = {mirrored.r + sample.r / 5, mirrored.g + sample.g / 5, mirrored.b + sample.b / 5, 1};
        }
        const Color deep = mix(m.rock, paint::night, 0.6);
        Color color = mix(mirrored, deep, 0.28 + 0.42 * near);
        color = mix(color, m.haze, 0.16 * smooth(0.08, 0.3, wave) * (1 - near * 0.5));
        // The light's reflection is a band of sparks.
        const double road = std::exp(-std::pow((x - m.light.x) / (50 + 190 * near), 2));
        const double sparks = smooth(0.54, 0.72, noise(x * 0.028 / size, (y - shore) * 0.55 / size, 3, 62));
        color = mix(color, m.disc, road * sparks * 0.85);
        color = mix(color, m.haze, 0.55 * std::exp(-(y - shore) / 9));
        return color;
    });
}

namespace {
void roof(Canvas& c, double x, double y, double width, double high, double ridgeWidth, Color color, Color edge) {
    const double w = width / 2, r = ridgeWidth / 2;
    auto shape = [&] {
        c.moved(x, y, 0, 1, 1, [&] {
            std::vector<Point> left;
            // The left side, from the eave to the ridge. The second term lifts the eave's tip: the
            // height is 0.34 of `high` at the tip, about 0.18 at t = 0.2 and 1 at the ridge, which
            // gives the upturned corner.
            for (int i = 0; i <= 10; ++i) {
                const double t = i / 10.0;
                left.push_back({-(w + (r - w) * t), -high * (std::pow(t, 1.7)) - high * 0.34 * std::pow(1 - t, 5)});
            }
            std::vector<Point> all = left;
            // The right side is the left one mirrored and in reverse order, so that the outline
            // continues from the ridge down to the other eave.
            for (auto p = left.rbegin(); p != left.rend(); ++p) all.push_back({-p->x, p->y});
            all.push_back({w * 0.86, high * 0.1});
            all.push_back({-w * 0.86, high * 0.1});
            c.polygon(all);
        });
    };
    shape();
    c.fill(Paint::down(y - high, y, {{0, mix(color, edge, 0.35)}, {1, color}}));
    c.stroke(faded(edge, 0.5), std::max(0.5, width * 0.006));
    // The ribs spread downwards: the outermost ones start at 0.92 of the ridge's half width and
    // end at 0.81 of the eaves'.
    for (int rib = -6; rib <= 6; ++rib)
        c.polygon({{x + rib * r / 6.5, y - high}, {x + rib * w / 7.4, y}})
            .stroke(faded(paint::black, 0.28), std::max(0.4, width * 0.007));
}

void storey(Canvas& c, double x, double y, double width, double high, Color wall, Color light) {
    c.box(x - width / 2, y - high, width, high).fill(wall);
    // About one window for each 0.55 of the height, but at least three. A wall 74 wide and 17 high
    // gets 74 / 9.35, so 7. The lower limit of 5 keeps tiny walls from having too many.
    const int windows = std::max(3, static_cast<int>(width / std::max(5.0, high * 0.55)));
    const double step = width / windows;
    c.box(x - width / 2, y - high, width, high).inside([&] {
        for (int i = 0; i < windows; ++i)
            c.box(x - width / 2 + step * (i + 0.22), y - high * 0.72, step * 0.56, high * 0.58)
                .fill(Paint::down(y - high, y, {{0, light}, {1, mix(light, paint::flame, 0.6)}}));
        c.box(x - width / 2, y - high, width, high * 0.2).fill(faded(paint::black, 0.45));
    });
}
}

void pagoda(Canvas& c, Point foot, double height, int storeys, Color wall, Color light) {
    double y = foot.y, width = height * 0.3;
    // The storeys take 80% of the height and the spire goes on to 97%. With a height of 100 and 5
    // storeys, a step is 16.
    const double step = height * 0.8 / storeys;
    c.circle(foot.x, foot.y - height * 0.4, height * 0.2).glow(faded(light, 0.22), height * 0.16, 1);
    for (int i = 0; i < storeys; ++i, y -= step, width *= 0.86) {
        storey(c, foot.x, y, width * 0.62, step * 0.62, wall, light);
        // The roof starts at 0.58 of the step, a little below the wall's top at 0.62, and ends
        // where the next storey begins. This way the parts join without gaps.
        roof(c, foot.x, y - step * 0.58, width * 1.15, step * 0.42, width * 0.5, wall, mix(wall, light, 0.45));
    }
    // After the loop, `y` and `width` are those of the storey that would come next, so the spire
    // sits on the last roof.
    c.polygon({{foot.x - width * 0.07, y}, {foot.x, y - height * 0.17}, {foot.x + width * 0.07, y}}).fill(mix(wall, light, 0.4));
    for (int bead = 0; bead < 3; ++bead)
        c.circle(foot.x, y - height * (0.02 + bead * 0.035), height * 0.012).fill(mix(wall, light, 0.5));
}

void hall(Canvas& c, Point foot, double width, Color wall, Color light) {
    // The measures are hundredths of the width. Each part starts slightly below the top of the one
    // before: the lower roof ends at 33 and the upper storey begins at 31.
    const double u = width / 100;
    c.box(foot.x - 46 * u, foot.y - 5 * u, 92 * u, 7 * u).fill(mix(wall, light, 0.12));
    storey(c, foot.x, foot.y - 4 * u, 74 * u, 17 * u, wall, light);
    roof(c, foot.x, foot.y - 19 * u, 104 * u, 14 * u, 62 * u, wall, mix(wall, light, 0.45));
    storey(c, foot.x, foot.y - 31 * u, 48 * u, 8 * u, wall, light);
    roof(c, foot.x, foot.y - 38 * u, 72 * u, 14 * u, 34 * u, wall, mix(wall, light, 0.45));
}

namespace {
void needles(Canvas& c, double x, double y, double width, Color dark, Color light, unsigned seed) {
    for (int i = 0; i < 90; ++i) {
        // The root keeps the tufts under half an ellipse, so the cluster has a flat base and a
        // round top. Higher tufts are lighter.
        const double along = chance(i, seed) * 2 - 1, lift = chance(i, seed + 1) * std::sqrt(1 - along * along);
        const Color color = mix(dark, light, 0.75 * lift * lift + 0.1 * chance(i, seed + 2));
        c.moved(x + along * width / 2, y - lift * width * 0.17, along * 26, 1, 1, [&] {
            // Seven needles fan out from one point, 4.6 long in the middle and 3.55 at the sides.
            // They are gathered in one path and share a single stroke.
            for (int needle = -3; needle <= 3; ++needle) {
                const double angle = needle * 0.36, reach = 4.6 - 0.35 * std::abs(needle);
                c.polygon({{0, 0}, {std::sin(angle) * reach, -std::cos(angle) * reach}});
            }
            c.stroke(color, 0.5);
        });
    }
}
}

void pine(Canvas& c, Point foot, double size, Color dark, Color light) {
    const double u = size / 100;
    c.moved(foot.x, foot.y, 0, u, u, [&] {
        struct Bough {
            double x, y, reach, drop, width;
        };
        // Where each bough leaves the trunk, how far it goes (to the left if negative), how much
        // it drops, and the width of its needles. The unit is a hundredth of the tree's size, and
        // y is negative above the foot.
        const std::vector<Bough> boughs{{-3, -30, 34, 3, 30}, {-9, -44, -26, 2, 26}, {-4, -57, 40, -2, 36}, {2, -70, -24, -1, 25},
                                        {8, -80, 28, -1, 30}, {12, -92, -8, -3, 26}, {13, -93, 12, -7, 20}};
        auto trunk = [&]() -> Canvas& {
            return c.path("M -9 4 C -5 -6 -5 -16 -9 -26 C -13 -36 -12 -46 -5 -56 C 1 -65 3 -74 9 -84 L 13 -95 L 14 -94 C 13 -86 "
                          "10 -76 7 -68 "
                          "C 4 -60 0 -52 -4 -44 C -6 -36 -2 -28 0 -18 C 2 -10 1 -2 5 4 Z");
        };
        for (const Bough& b : boughs)
            c.curve({{b.x, b.y},
                     {b.x + b.reach * 0.35, b.y - 2.5},
                     {b.x + b.reach * 0.7, b.y + b.drop * 0.4},
                     {b.x + b.reach, b.y + b.drop - 2}},
                    false)
                .stroke(dark, 1.5);
        trunk().fill(dark);
        // The bark marks are scattered over the trunk's whole rectangle, and the clip keeps only
        // those on the trunk.
        trunk().inside([&] {
            for (int i = 0; i < 120; ++i) {
                const double x = -14 + 30 * chance(i, 31), y = -96 + 100 * chance(i, 32);
                c.curve({{x, y}, {x + 1.2, y + 2}, {x + 0.4, y + 4 + 3 * chance(i, 33)}}, false)
                    .stroke(faded(light, 0.35 * chance(i, 34)), 0.4);
            }
        });
        unsigned seed = 300;
        for (const Bough& b : boughs) {
            // `needles` uses three seeds from the given one on, so steps of 10 make each cluster
            // different. They come after the trunk because some hang in front of it.
            needles(c, b.x + b.reach * 0.9, b.y + b.drop - 1, b.width, dark, light, seed += 10);
            needles(c, b.x + b.reach * 0.45, b.y + b.drop * 0.5 - 3, b.width * 0.6, dark, light, seed += 10);
        }
    });
}

void bank(Canvas& c, const std::vector<Point>& line, Color dark, Color light) {
    std::vector<Point> rough;
    // Each segment is divided into 24 steps and roughened by up to 8. The noise depends on x and
    // not on the step, so it runs on smoothly from one segment to the next. `line` needs at least
    // one point.
    for (std::size_t i = 0; i + 1 < line.size(); ++i)
        for (int step = 0; step < 24; ++step) {
            const double x = std::lerp(line[i].x, line[i + 1].x, step / 24.0),
                         y = std::lerp(line[i].y, line[i + 1].y, step / 24.0);
            rough.push_back({x, y + 16 * (noise(x * 0.05, 4, 4, 9) - 0.5)});
        }
    rough.push_back(line.back());
    // Two corners below the canvas close the shape, which hides its lower edge.
    rough.insert(rough.end(), {{line.back().x, c.height + 20}, {line.front().x, c.height + 20}});
    c.polygon(rough).fill(Paint::down(c.height - 130, c.height, {{0, mix(dark, light, 0.25)}, {1, dark}}));
    // Leaves out the last point of the line and the two corners, where no grass should grow.
    for (std::size_t i = 0; i < rough.size() - 3; ++i)
        for (int blade = 0; blade < 3; ++blade) {
            const double lean = (chance(static_cast<int>(i * 3) + blade, 61) - 0.5) * 14,
                         tall = 5 + 13 * chance(static_cast<int>(i * 3) + blade, 62);
            const auto [x, y] = rough[i];
            c.curve({{x, y + 2}, {x + lean * 0.3, y - tall * 0.6}, {x + lean, y - tall}}, false)
                .stroke(mix(dark, light, 0.4 * chance(static_cast<int>(i) + blade, 63)), 1);
        }
}

void lantern(Canvas& c, Point at, double size) {
    c.moved(at.x, at.y, 0, size, size, [&] {
        // The outer colour is fully transparent, so the glow has no visible rim.
        c.circle(0, 0, 4).fill(Paint::around(
            {0, 0}, 4, {{0, faded(paint::amber, 0.4)}, {0.4, faded(paint::flame, 0.16)}, {1, faded(paint::flame, 0)}}));
        c.path("M -0.62 0.9 C -1.1 -0.2 -0.9 -1.2 0 -1.25 C 0.9 -1.2 1.1 -0.2 0.62 0.9 Z");
        c.fill(Paint::down(-1.3, 0.9, {{0, rgb(0xd4521c)}, {0.6, rgb(0xff9e3c)}, {1, rgb(0xfff0b4)}}));
    });
}

void boat(Canvas& c, Point at, double size) {
    const double u = size / 100;
    const Color dark = rgb(0x0a0e16);
    c.moved(at.x, at.y, 0, u, u, [&] {
        c.oval(0, 12, 60, 5).fill(faded(paint::black, 0.35));
        c.path("M -58 -6 C -40 4 40 4 60 -10 C 54 8 40 13 0 13 C -36 13 -50 8 -58 -6 Z").fill(dark);
        c.path("M -24 2 C -22 -20 16 -20 20 2 Z").fill(Paint::down(-16, 2, {{0, rgb(0x2e2a26)}, {1, rgb(0x14110f)}}));
        c.path("M 34 0 L 35 -20 C 32 -24 38 -30 40 -24 L 42 0 Z").fill(dark);
        c.polygon({{29, -24}, {38, -32}, {47, -24}}).fill(dark);
        c.path("M 44 -40 L 60 14").stroke(dark, 1.4);
        c.path("M -40 2 L -40 -22 L -34 -22").stroke(dark, 1.4);
    });
    // Drawn outside the boat's own coordinates, so the offset is scaled by hand. It hangs the
    // lantern just under the end of the pole at (-34, -22).
    lantern(c, {at.x - 34 * u, at.y - 16 * u}, 4.2 * u);
}

void cranes(Canvas& c, Point at, double size, Color color) {
    // Offsets in units of `size`, then scale and turn. With a size of 40 the second crane is 60 to
    // the left, 16.8 lower and 0.8 as large as the first.
    for (const auto& [x, y, k, turn] : {std::tuple{0.0, 0.0, 1.0, -8.0},
                                        {-1.5, 0.7, 0.8, -2.0},
                                        {1.3, 1.1, 0.66, -12.0},
                                        {-2.7, 1.6, 0.6, 0.0},
                                        {2.5, 0.1, 0.5, -9.0}})
        c.moved(at.x + x * size, at.y + y * size * 0.6, turn, k * size / 40, k * size / 40, [&] {
            c.path("M 24 -3 C 14 -2 8 1 2 1 C -4 -8 -12 -17 -24 -20 C -16 -12 -13 -4 -9 2 C -16 2 -22 4 -27 7 C -18 7 -10 8 -3 6 "
                   "C 0 13 5 19 12 23 C 10 16 9 10 9 4 C 14 3 19 -1 24 -3 Z")
                .fill(color);
        });
}
