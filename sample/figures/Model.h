#pragma once

#include "Color.h"
#include "space.h"

#include <array>
#include <functional>

using Pattern = std::function<Color(double u, double v)>;

struct Stuff {
    enum class Finish { cloth, silk, down, skin, hair, metal, gem, stone, light };
    Color color;
    Finish finish = Finish::cloth;
    Pattern pattern;             // replaces `color`; on metal it darkens `sheen`
    const Ramp* sheen = nullptr; // the colours of metal and gems, from dark to bright
};
inline Stuff metal(const Ramp& sheen, Pattern engraving = {}) {
    return {paint::white, Stuff::Finish::metal, std::move(engraving), &sheen};
}

inline Stuff gemstone(const Ramp& sheen) { return {paint::white, Stuff::Finish::gem, {}, &sheen}; }

// A point on the middle line of a tube.
struct Knot {
    Vec at;
    double radius = 0;
    double sag = 0; // how far the underside hangs down, as on a wide sleeve
    Knot operator+(const Knot& k) const { return {at + k.at, radius + k.radius, sag + k.sag}; }
    Knot operator*(double k) const { return {at * k, radius * k, sag * k}; }
};

struct Section {
    double flat = 1;         // thickness divided by width
    Vec face{0.02, 0.03, 1}; // the direction that the flat side faces at the first knot
    double folds = 0;        // depth of the folds, as a part of the radius
};

// A horizontal oval in an upright shape.
struct Ring {
    double y, wide, deep, forward = 0;
    Ring operator+(const Ring& r) const { return {y + r.y, wide + r.wide, deep + r.deep, forward + r.forward}; }
    Ring operator*(double k) const { return {y * k, wide * k, deep * k, forward * k}; }
    Vec at(double angle, double lift = 0) const {
        return {(wide + lift) * sine(angle), y, forward + (deep + lift) * cosine(angle)};
    }
};
using Rings = std::vector<Ring>;

// A figure's surface, as triangles. On tubes, balls and lofts, u goes around and v along. The front of a loft is at u = 0.5.
class Model {
public:
    struct Corner {
        Vec at, normal;
        double u, v;
    };
    struct Triangle {
        std::array<int, 3> corners;
        int sheet;
    };

    explicit Model(double fineness) : fineness(fineness) {}

    void sheet(const Stuff&, int columns, int rows, const std::function<Vec(double u, double v)>&);
    void ball(const Stuff&, const Place&, Vec radii);
    void ball(const Stuff& stuff, Vec centre, double radius) { ball(stuff, Place{centre}, {radius, radius, radius}); }
    void tube(const Stuff&, const std::vector<Knot>&, const Section& = {});
    void tube(const Stuff&, const Place&, std::vector<Knot>, Section = {});
    void loft(const Stuff&, const Place&, const Rings&);
    void hoop(const Stuff&, const Place&, const Ring&, double thickness);
    void castIn(const Ramp& alloy); // turns the whole model into a metal statue

    std::vector<Corner> corners;
    std::vector<Triangle> triangles;
    std::vector<Stuff> stuffs; // one for each sheet

private:
    double fineness; // multiplies columns and rows
};
