#pragma once

#include "Color.h"

#include <cairo.h>

#include <array>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct Point {
    double x, y;
};

struct Area {
    double x, y, w, h, radius = 0; // a radius below 0 makes the corners concave
    Area shrunk(double by) const {
        return {x + by, y + by, w - 2 * by, h - 2 * by, radius < 0 ? radius : std::max(0.0, radius - by)};
    }
};

// What fills a shape: one colour, or a gradient.
class Paint {
public:
    Paint(Color);
    static Paint down(double top, double bottom, const Ramp&);
    static Paint line(Point from, Point to, const Ramp&);
    static Paint around(Point centre, double radius, const Ramp&);

private:
    friend class Canvas;
    explicit Paint(cairo_pattern_t*, const Ramp& = {});
    std::shared_ptr<cairo_pattern_t> pattern;
};

// Smooth noise from 0 to 1, the same in every run. More octaves add finer detail.
double noise(double x, double y, int octaves = 1, unsigned seed = 0);

// A picture to paint on. `box`, `circle` and the like add shapes to a path. `fill`, `glow` and the like paint the whole path, and
// the next shape begins a new one. The picture is painted `detail` times larger, and `save` scales it down.
class Canvas {
public:
    Canvas(int width, int height, int detail = 1);
    Canvas(const Canvas&) = delete;
    ~Canvas();

    const double width, height;

    Canvas& box(const Area&);
    Canvas& box(double x, double y, double w, double h, double radius = 0) { return box({x, y, w, h, radius}); }
    Canvas& circle(double x, double y, double radius);
    Canvas& oval(double x, double y, double rx, double ry, double turn = 0);
    Canvas& arc(double x, double y, double radius, double from, double to); // degrees, clockwise from the right
    Canvas& polygon(std::vector<Point>);
    Canvas& curve(const std::vector<Point>&, bool closed = true); // smooth through all points
    Canvas& star(double x, double y, double radius, double inner, int points, double turn = 0);
    Canvas& path(const char* commands); // "M x y L x y C x1 y1 x2 y2 x y Z", absolute
    Canvas& text(const char* font, double size, Point centre, const std::string&, cairo_font_weight_t = CAIRO_FONT_WEIGHT_BOLD);
    Canvas& cut();                   // where shapes of the path overlap, there is a hole
    Canvas& drawn(double thickness); // `fill` and the effects paint a line of this thickness, not the area

    Canvas& fill(const Paint&);
    Canvas& stroke(const Paint&, double thickness);
    Canvas& shadow(Color, double blur, double dx = 0, double dy = 0); // call it before `fill`, or it covers the shape
    Canvas& glow(Color, double blur, double strength = 1.5);
    Canvas& innerGlow(Color, double blur, double dx = 0, double dy = 0);   // from the edge inwards; moved by dx, dy
    Canvas& relief(const Ramp& material, double depth, double tone = 0.5); // embossed and lit from the upper left

    void inside(const std::function<void()>& draw); // what `draw` paints is clipped to the path
    void moved(double x, double y, double degrees, double scaleX, double scaleY, const std::function<void()>& draw);
    void mirrored(const std::function<void()>& draw) { moved(width, 0, 0, -1, 1, draw); }
    void layer(double alpha, const std::function<void()>& draw);
    void adding(const std::function<void()>& draw); // what `draw` paints is added to the colours below it

    // Replaces each pixel by the function's result, from the top down: `at` already returns the new colours of the rows above.
    void shade(const std::function<Color(double x, double y, Color under)>&);
    Color at(double x, double y) const;

    void save(const std::filesystem::path&) const;

private:
    struct Mask;
    Mask mask(double margin);
    void tint(const Mask&, Color);
    Canvas& painted() {
        done = true;
        return *this;
    }
    void begin();

    cairo_surface_t* surface;
    cairo_t* cairo;
    int detail;
    bool done = false;
    double pen = 0;
};
