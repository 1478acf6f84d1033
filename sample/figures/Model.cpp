/*
 * Turns curved shapes into triangles. The ball, tube, loft and hoop methods each describe a
 * surface as a function of u and v, and `sheet` samples it on a grid and appends corners,
 * triangles and one stuff. Sheets only add to the vectors, so earlier indices stay valid. castIn
 * rewrites the stuffs present at that moment and therefore belongs after the last sheet.
 */
#include "Model.h"

// `point` is called row by row, with v rising, and tube depends on that order. A grid of 8 by 4
// has 9 by 5 corners: a closed surface keeps two corners at its seam, one with u = 0 and one with
// u = 1, so that patterns don't run backwards there.
void Model::sheet(const Stuff& stuff, int columns, int rows, const std::function<Vec(double, double)>& point) {
    if (stuff.finish != Stuff::Finish::stone) { // stone has few, flat faces
        columns = static_cast<int>(std::ceil(columns * fineness));
        rows = static_cast<int>(std::ceil(rows * fineness));
    }
    // Both are read before anything is appended, so they mark where this sheet begins.
    const int first = static_cast<int>(corners.size()), number = static_cast<int>(stuffs.size());
    auto index = [&](int column, int row) { return first + row * (columns + 1) + column; };
    // Clamping the row gives the first and last rows a one-sided slope for their normals.
    auto at = [&](int column, int row) { return corners[index(column, std::clamp(row, 0, rows))].at; };
    stuffs.push_back(stuff);
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            const double u = double(column) / columns, v = double(row) / rows;
            corners.push_back({point(u, v), {}, u, v});
        }

    // Measured in the middle row, because at a tip the columns meet even on an open sheet.
    const bool closed = length(at(0, rows / 2) - at(columns, rows / 2)) < 1e-4;
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            // On a closed sheet of 8 columns, columns 0 and 8 both use neighbours 7 and 1. Their
            // normals then agree and the seam doesn't show.
            const int before = column > 0 ? column - 1 : closed ? columns - 1 : 0;
            const int after = column < columns ? column + 1 : closed ? 1 : columns;
            Vec around = at(after, row) - at(before, row);
            if (const int inner = row == 0 ? 1 : row - 1; length(around) < 1e-6)
                around = at(after, inner) - at(before, inner); // the row at a tip has no width
            corners[index(column, row)].normal = unit(cross(around, at(column, row + 1) - at(column, row - 1)));
            // The last row and column need normals but start no cell of their own.
            if (row == rows || column == columns) continue;
            triangles.push_back({{index(column, row), index(column + 1, row), index(column, row + 1)}, number});
            triangles.push_back({{index(column + 1, row), index(column + 1, row + 1), index(column, row + 1)}, number});
        }
}

void Model::ball(const Stuff& stuff, const Place& place, Vec radii) {
    sheet(stuff, 10, 6, [&](double u, double v) {
        return place(Ring{radii.y * cosine(v * 180), radii.x * sine(v * 180), radii.z * sine(v * 180)}.at(u * 360 - 180));
    });
}

void Model::tube(const Stuff& stuff, const std::vector<Knot>& knots, const Section& section) {
    Knot knot;
    Vec thin = section.face, wide;
    double reached = -1;
    sheet(stuff, section.folds > 0 ? 20 : 8, 2 * static_cast<int>(knots.size()), [&](double u, double v) {
        // The middle line is worked out once for each row. -1 lies below any v, so the first call
        // always enters.
        if (v != reached) { // `thin` starts from its last value, so that the tube doesn't twist
            reached = v;
            knot = spline(knots, v);
            const Vec along = unit(spline(knots, v + 0.01).at - spline(knots, v - 0.01).at);
            thin = across(thin, along);
            wide = cross(along, thin);
        }
        const Vec out = wide * cosine(u * 360) + thin * (sine(u * 360) * section.flat);
        const double fold = section.folds > 0 ? section.folds * sine(u * 1800 + v * 500 + 70 * sine(u * 720 + v * 600)) : 0;
        // Only the underside sags, and softly: straight down gets the full sag, halfway down
        // (out.y = -0.5) a quarter of it.
        const double under = std::max(0.0, -out.y);
        return knot.at + out * (std::max(0.0, knot.radius) * (1 + fold)) - Vec{0, knot.sag * under * under, 0};
    });
}

void Model::tube(const Stuff& stuff, const Place& place, std::vector<Knot> knots, Section section) {
    // The length of `place.y` stands for the scale in all directions. `sag` is not scaled.
    for (Knot& knot : knots) knot = {place(knot.at), knot.radius * length(place.y), knot.sag};
    section.face = place.way(section.face);
    tube(stuff, knots, section);
}

void Model::loft(const Stuff& stuff, const Place& place, const Rings& rings) {
    sheet(stuff, 16, 2 * static_cast<int>(rings.size()),
          [&](double u, double v) { return place(spline(rings, v).at(u * 360 - 180)); });
}

// Here u runs around the ring and v around the cord: the cosine pushes outwards, the sine upwards.
void Model::hoop(const Stuff& stuff, const Place& place, const Ring& ring, double thickness) {
    sheet(stuff, 16, 4, [&](double u, double v) {
        return place(ring.at(u * 360 - 180, thickness * cosine(v * 360)) + Vec{0, thickness * sine(v * 360), 0});
    });
}

// Paint becomes engraving: white stays white, black is mixed 0.6 towards black. The old pattern is
// captured as a copy, because its stuff is overwritten.
void Model::castIn(const Ramp& alloy) {
    const auto engraved = [](const Pattern& painted) -> Pattern {
        if (!painted) return {};
        return [painted](double u, double v) {
            const Color dye = painted(u, v);
            return mix(paint::white, paint::black, 0.6 * (1 - (dye.r + dye.g + dye.b) / 3));
        };
    };
    for (Stuff& stuff : stuffs) stuff = metal(alloy, engraved(stuff.pattern));
}
