/*
 * Draws shapes with cairo on an image that is `detail` times finer than the result, which save()
 * averages down. Shape methods add to cairo's current path, and painting methods such as fill(),
 * shadow() and relief() leave that path in place, so one shape can be painted several times.
 * begin() drops the old path once `done` is set; until then, further shapes join the same path.
 * Soft effects go through a Mask: the path is rendered as coverage in fine pixels, blurred here,
 * and laid back on the canvas. Callers use units of the final image, while masks and pixel loops
 * use fine pixels.
 */
#include "Canvas.h"

#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace {
constexpr double degree = std::numbers::pi / 180;

void addStops(cairo_pattern_t* pattern, const Ramp& ramp) {
    for (const auto& [at, c] : ramp) cairo_pattern_add_color_stop_rgba(pattern, at, c.r, c.g, c.b, c.a);
}

// Hashes a grid point to a value from 0 to 1, both included. The same point and seed give the same
// value, so pictures can be repeated. Unsigned arithmetic may overflow and wrap here, and negative
// coordinates are fine too.
double grain(int x, int y, unsigned seed) {
    unsigned h = seed * 0x9e3779b9u ^ static_cast<unsigned>(x) * 0x85ebca6bu ^ static_cast<unsigned>(y) * 0xc2b2ae35u;
    h = (h ^ h >> 15) * 0x2c1b3c6du;
    h = (h ^ h >> 12) * 0x297a2d39u;
    return ((h ^ h >> 15) & 0xffffff) / double(0xffffff);
}
}

// Adds up layers of smoothed random values, each about twice as fine and half as strong as the one
// before. `octaves` must be at least 1, or `total` stays 0.
double noise(double x, double y, int octaves, unsigned seed) {
    double sum = 0, weight = 0.5, total = 0;
    for (int i = 0; i < octaves; ++i, x *= 2.03, y *= 2.03, weight /= 2, ++seed) {
        // Not std::floor: that call would make painting a landscape much slower.
        const int ix = static_cast<int>(x) - (x < 0), iy = static_cast<int>(y) - (y < 0);
        // For x = -1.5, ix is -2 and u is 0.5. For exactly -2, ix is -3 and u is 1, which selects
        // the same grid point, so whole negative numbers come out right as well.
        const double u = x - ix, v = y - iy;
        // These curves are flat at 0 and 1, so no creases show where two grid cells meet.
        const double su = u * u * (3 - 2 * u), sv = v * v * (3 - 2 * v);
        const double top = std::lerp(grain(ix, iy, seed), grain(ix + 1, iy, seed), su);
        const double bottom = std::lerp(grain(ix, iy + 1, seed), grain(ix + 1, iy + 1, seed), su);
        sum += weight * std::lerp(top, bottom, sv);
        total += weight;
    }
    // Brings the sum back to the range from 0 to 1: with three octaves the weights add up to
    // 0.875.
    return sum / total;
}

// Takes over the pattern and destroys it when it is no longer used.
Paint::Paint(cairo_pattern_t* made, const Ramp& ramp) : pattern(made, cairo_pattern_destroy) { addStops(made, ramp); }
Paint::Paint(Color c) : Paint(cairo_pattern_create_rgba(c.r, c.g, c.b, c.a)) {}
// The colours change along y only, so the x of both points does not matter.
Paint Paint::down(double top, double bottom, const Ramp& ramp) { return line({0, top}, {0, bottom}, ramp); }
Paint Paint::line(Point a, Point b, const Ramp& ramp) { return Paint(cairo_pattern_create_linear(a.x, a.y, b.x, b.y), ramp); }
// Position 0 of the ramp is the centre and 1 the circle with this radius. Farther out cairo
// continues the last colour.
Paint Paint::around(Point c, double radius, const Ramp& ramp) {
    return Paint(cairo_pattern_create_radial(c.x, c.y, 0, c.x, c.y, radius), ramp);
}

// A rectangle of pixels. `cover` says how much of each pixel a shape covers, from 0 to 1.
struct Canvas::Mask {
    // The position is in fine pixels of the canvas and may be negative.
    int x, y, w, h;
    std::vector<float> cover;

    // Outside the rectangle nothing is covered, so callers can ask for neighbours at the border
    // without checks.
    float at(int px, int py) const { return px < 0 || py < 0 || px >= w || py >= h ? 0 : cover[py * w + px]; }

    void blur(double radius) { // nearly a Gaussian blur
        // Half the width of the averaging window: a radius of 9 gives 5, so 11 pixels are
        // averaged. A radius below 0.9 changes nothing.
        const int reach = static_cast<int>(std::lround(radius / 1.8));
        if (reach < 1) return;
        std::vector<float> line;
        // Averages one row or column in place. `step` is 1 along a row and the width down a
        // column.
        auto pass = [&](int start, int step, int count) {
            line.resize(count);
            // The loop below overwrites `cover` while it still needs the old values, so it reads
            // them from this copy.
            for (int i = 0; i < count; ++i) line[i] = cover[start + i * step];
            float sum = 0;
            // Holds the first `reach` values; the loop adds the one at `reach` itself when it
            // starts. From then on one value enters and one leaves, so the time does not depend on
            // the radius.
            for (int i = 0; i < std::min(reach, count); ++i) sum += line[i];
            for (int i = 0; i < count; ++i) {
                if (i + reach < count) sum += line[i + reach];
                if (i - reach - 1 >= 0) sum -= line[i - reach - 1];
                // Divides by the full width at the borders too, as if zeros lay outside. Rounding
                // in the running sum can leave a tiny negative value, hence the max.
                cover[start + i * step] = std::max(0.f, sum) / static_cast<float>(2 * reach + 1);
            }
        };
        // One average gives a hard box; three in a row come close to a bell curve. They spread by
        // 3 / 1.8, about 1.7 times the radius, which is why callers ask mask() for a margin of
        // twice the blur.
        for (int times = 0; times < 3; ++times) {
            for (int row = 0; row < h; ++row) pass(row * w, 1, w);
            for (int column = 0; column < w; ++column) pass(column, w, h);
        }
    }
};

Canvas::Canvas(int w, int h, int more) : width(w), height(h), detail(more) {
    surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, w * detail, h * detail);
    cairo = cairo_create(surface);
    // From here on cairo takes coordinates in units of the final image.
    cairo_scale(cairo, detail, detail);
    cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo, CAIRO_LINE_CAP_ROUND);
}

Canvas::~Canvas() {
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
}

// Called first by the methods that add a shape. The fill rule and the pen are reset along with the
// path, so cut() and drawn() belong after the shape and before its painting.
void Canvas::begin() {
    if (done) {
        cairo_new_path(cairo);
        cairo_set_fill_rule(cairo, CAIRO_FILL_RULE_WINDING);
        pen = 0;
    }
    done = false;
    // Without this, an arc would be joined to the end of the previous shape by a line.
    cairo_new_sub_path(cairo);
}

Canvas& Canvas::box(const Area& area) {
    begin();
    const auto [x, y, w, h, wanted] = area;
    // A corner can take up at most half of the shorter side. A negative radius is allowed and
    // means corners that curve inwards.
    const double r = std::clamp(wanted, -std::min(w, h) / 2, std::min(w, h) / 2);
    if (r == 0) {
        cairo_rectangle(cairo, x, y, w, h);
        return *this;
    }
    if (r < 0) {
        // Each arc is centred on a corner and runs backwards, so it bites a quarter circle out of
        // the box. It starts on the left edge and ends on the top edge; cairo draws the straight
        // sides between the arcs.
        cairo_arc_negative(cairo, x, y, -r, 90 * degree, 0);
        cairo_arc_negative(cairo, x + w, y, -r, 180 * degree, 90 * degree);
        cairo_arc_negative(cairo, x + w, y + h, -r, 270 * degree, 180 * degree);
        cairo_arc_negative(cairo, x, y + h, -r, 0, -90 * degree);
        cairo_close_path(cairo);
        return *this;
    }
    cairo_arc(cairo, x + w - r, y + r, r, -90 * degree, 0);
    cairo_arc(cairo, x + w - r, y + h - r, r, 0, 90 * degree);
    cairo_arc(cairo, x + r, y + h - r, r, 90 * degree, 180 * degree);
    cairo_arc(cairo, x + r, y + r, r, 180 * degree, 270 * degree);
    cairo_close_path(cairo);
    return *this;
}

Canvas& Canvas::circle(double x, double y, double radius) { return oval(x, y, radius, radius); }

// Neither radius may be 0, because cairo cannot work with a matrix that has no inverse.
Canvas& Canvas::oval(double x, double y, double rx, double ry, double turn) {
    begin();
    cairo_matrix_t before;
    cairo_get_matrix(cairo, &before);
    cairo_translate(cairo, x, y);
    cairo_rotate(cairo, turn * degree);
    cairo_scale(cairo, rx, ry);
    cairo_arc(cairo, 0, 0, 1, 0, 360 * degree);
    cairo_close_path(cairo);
    // Points are transformed as they are added, so the oval keeps its form. Restoring the matrix
    // before painting keeps a stroke equally thick all around.
    cairo_set_matrix(cairo, &before);
    return *this;
}

// Stays open. If `to` is smaller than `from`, cairo adds full turns: from 350 to 10 degrees it
// passes through 0.
Canvas& Canvas::arc(double x, double y, double radius, double from, double to) {
    begin();
    cairo_arc(cairo, x, y, radius, from * degree, to * degree);
    return *this;
}

Canvas& Canvas::polygon(std::vector<Point> points) {
    begin();
    // The first call has no current point to start from and therefore acts as a move.
    for (auto [x, y] : points) cairo_line_to(cairo, x, y);
    cairo_close_path(cairo);
    return *this;
}

// Runs a smooth curve through the points themselves. At least one point is needed.
Canvas& Canvas::curve(const std::vector<Point>& points, bool closed) {
    begin();
    const int count = static_cast<int>(points.size());
    // Neighbours beyond the ends: a closed curve wraps around, an open one repeats its first or
    // last point.
    auto at = [&](int i) { return points[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
    cairo_move_to(cairo, points[0].x, points[0].y);
    // An open curve has one piece fewer than it has points.
    for (int i = 0; i < count - !closed; ++i) {
        const Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // The direction at b is half of the way from a to c, and a Bézier control point lies a
        // third along it, hence the 6. With a = (0, 0), b = (6, 0) and c = (12, 6), the first
        // control point is (8, 1).
        cairo_curve_to(cairo, b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6, c.x - (d.x - b.x) / 6, c.y - (d.y - b.y) / 6, c.x,
                       c.y);
    }
    if (closed) cairo_close_path(cairo);
    return *this;
}

Canvas& Canvas::star(double x, double y, double radius, double inner, int points, double turn) {
    std::vector<Point> corners;
    for (int i = 0; i < points * 2; ++i) {
        // Subtracting 90 puts the first tip at the top. Tips and inner corners alternate, 36
        // degrees apart for five points.
        const double angle = (turn - 90 + 180.0 * i / points) * degree, r = i % 2 ? inner : radius;
        corners.push_back({x + r * std::cos(angle), y + r * std::sin(angle)});
    }
    return polygon(std::move(corners));
}

// Understands M, L, C and Z with absolute coordinates, separated by spaces and not by commas. The
// letter must be repeated for each piece: in "L 1 2 3 4" the 3 is read as a command and throws.
Canvas& Canvas::path(const char* commands) {
    begin();
    std::istringstream in(commands);
    double n[6];
    auto read = [&](int count) {
        for (int i = 0; i < count; ++i)
            if (!(in >> n[i])) throw std::invalid_argument(std::string{"bad path: "} + commands);
    };
    for (char command; in >> command;) switch (command) {
        case 'M': read(2), cairo_move_to(cairo, n[0], n[1]); break;
        case 'L': read(2), cairo_line_to(cairo, n[0], n[1]); break;
        case 'C': read(6), cairo_curve_to(cairo, n[0], n[1], n[2], n[3], n[4], n[5]); break;
        case 'Z': cairo_close_path(cairo); break;
        default: throw std::invalid_argument(std::string{"bad path: "} + commands);
        }
    return *this;
}

Canvas& Canvas::text(const char* font, double size, Point centre, const std::string& words, cairo_font_weight_t weight) {
    begin();
    cairo_select_font_face(cairo, font, CAIRO_FONT_SLANT_NORMAL, weight);
    cairo_set_font_size(cairo, size);
    cairo_text_extents_t extents;
    cairo_text_extents(cairo, words.c_str(), &extents);
    // Centres the visible ink, not the line of text. With a bearing of 2, a width of 40 and a
    // centre of 100, the text starts at 78 and its ink covers 80 to 120.
    cairo_move_to(cairo, centre.x - extents.x_bearing - extents.width / 2, centre.y - extents.y_bearing - extents.height / 2);
    // The letters become part of the path, so they can be filled, shaded or given relief like
    // other shapes.
    cairo_text_path(cairo, words.c_str());
    return *this;
}

// Where an even number of outlines surround a point, it stays empty, so a shape inside another
// becomes a hole.
Canvas& Canvas::cut() {
    cairo_set_fill_rule(cairo, CAIRO_FILL_RULE_EVEN_ODD);
    return *this;
}

// From now until the pen is reset, fill() and the effects built on mask() treat the shape as a
// line of this thickness.
Canvas& Canvas::drawn(double thickness) {
    pen = thickness;
    return *this;
}

Canvas& Canvas::fill(const Paint& paint) {
    if (pen > 0) return stroke(paint, pen);
    cairo_set_source(cairo, paint.pattern.get());
    cairo_fill_preserve(cairo);
    return painted();
}

Canvas& Canvas::stroke(const Paint& paint, double thickness) {
    cairo_set_source(cairo, paint.pattern.get());
    cairo_set_line_width(cairo, thickness);
    cairo_stroke_preserve(cairo);
    return painted();
}

// Renders the current path as coverage. `margin` is the room, in canvas units, that the blur needs
// around the shape.
Canvas::Mask Canvas::mask(double margin) {
    double left, top, right, bottom;
    cairo_path_extents(cairo, &left, &top, &right, &bottom);
    left -= pen, top -= pen, right += pen, bottom += pen;
    // The path may be turned, so the box in fine pixels has to be found from all four corners.
    double corners[4][2] = {{left, top}, {right, top}, {left, bottom}, {right, bottom}};
    left = top = 1e9, right = bottom = -1e9;
    for (auto& [x, y] : corners) {
        cairo_user_to_device(cairo, &x, &y);
        left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
    }
    // Shapes just outside the canvas count too, because their blur reaches into it.
    const double edge = margin * detail + 2;
    // Parts far outside the canvas are left out, so a huge shape does not need a huge mask.
    left = std::max(left, -edge) - edge, top = std::max(top, -edge) - edge;
    right = std::min(right, width * detail + edge) + edge, bottom = std::min(bottom, height * detail + edge) + edge;
    Mask mask{static_cast<int>(std::floor(left)), static_cast<int>(std::floor(top)), 0, 0, {}};
    // A shape completely off the canvas could give a width of zero or less.
    mask.w = std::max(1, static_cast<int>(std::ceil(right)) - mask.x);
    mask.h = std::max(1, static_cast<int>(std::ceil(bottom)) - mask.y);

    cairo_surface_t* cover = cairo_image_surface_create(CAIRO_FORMAT_A8, mask.w, mask.h);
    cairo_t* pencil = cairo_create(cover);
    cairo_matrix_t matrix;
    cairo_get_matrix(cairo, &matrix);
    // Keeps scale and rotation but moves the origin, so that the canvas pixel at mask.x, mask.y
    // becomes pixel 0, 0 of the mask.
    matrix.x0 -= mask.x, matrix.y0 -= mask.y;
    cairo_set_matrix(pencil, &matrix);
    cairo_path_t* shape = cairo_copy_path(cairo);
    cairo_append_path(pencil, shape);
    cairo_path_destroy(shape);
    // The new context starts with cairo's defaults, so the settings that decide the outline must
    // be copied.
    cairo_set_fill_rule(pencil, cairo_get_fill_rule(cairo));
    cairo_set_line_join(pencil, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(pencil, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_width(pencil, pen);
    pen > 0 ? cairo_stroke(pencil) : cairo_fill(pencil);
    cairo_surface_flush(cover);
    mask.cover.resize(static_cast<std::size_t>(mask.w) * mask.h);
    const unsigned char* bytes = cairo_image_surface_get_data(cover);
    for (int y = 0; y < mask.h; ++y)
        for (int x = 0; x < mask.w; ++x)
            mask.cover[y * mask.w + x] = bytes[y * cairo_image_surface_get_stride(cover) + x] / 255.f;
    cairo_destroy(pencil);
    cairo_surface_destroy(cover);
    return mask;
}

void Canvas::tint(const Mask& mask, Color c) {
    cairo_surface_t* cover = cairo_image_surface_create(CAIRO_FORMAT_A8, mask.w, mask.h);
    unsigned char* bytes = cairo_image_surface_get_data(cover);
    for (int y = 0; y < mask.h; ++y)
        for (int x = 0; x < mask.w; ++x) {
            const float value = std::clamp(mask.cover[y * mask.w + x], 0.f, 1.f);
            bytes[y * cairo_image_surface_get_stride(cover) + x] = static_cast<unsigned char>(value * 255 + 0.5f);
        }
    cairo_surface_mark_dirty(cover);
    cairo_matrix_t before;
    cairo_get_matrix(cairo, &before);
    // The mask is already in fine pixels; the current matrix would scale and turn it a second
    // time. Clip and operator still apply.
    cairo_identity_matrix(cairo);
    cairo_set_source_rgba(cairo, c.r, c.g, c.b, c.a);
    cairo_mask_surface(cairo, cover, mask.x, mask.y);
    cairo_set_matrix(cairo, &before);
    cairo_surface_destroy(cover);
}

// The offset is measured on the canvas itself, so shadows inside moved() fall in the same
// direction however the shape is turned.
Canvas& Canvas::shadow(Color c, double blur, double dx, double dy) {
    Mask soft = mask(blur * 2);
    soft.blur(blur * detail);
    soft.x += static_cast<int>(std::lround(dx * detail)), soft.y += static_cast<int>(std::lround(dy * detail));
    tint(soft, c);
    return painted();
}

Canvas& Canvas::glow(Color c, double blur, double strength) {
    Mask soft = mask(blur * 2);
    soft.blur(blur * detail);
    // A strength of 2 makes everything that was at least half covered full, which widens the
    // bright part.
    for (float& cover : soft.cover) cover = std::min(1.f, cover * static_cast<float>(strength));
    tint(soft, c);
    return painted();
}

Canvas& Canvas::innerGlow(Color c, double blur, double dx, double dy) {
    const Mask sharp = mask(blur * 2);
    Mask soft = sharp;
    soft.blur(blur * detail);
    Mask edge = sharp;
    const int sx = static_cast<int>(std::lround(dx * detail)), sy = static_cast<int>(std::lround(dy * detail));
    for (int y = 0; y < edge.h; ++y)
        for (int x = 0; x < edge.w; ++x)
            edge.cover[y * edge.w + x] = sharp.at(x, y) * std::min(1.f, 1.6f * (1 - soft.at(x - sx, y - sy)));
    tint(edge, c);
    return painted();
}

// Treats the blurred shape as a height map and lights it. `tone` is the place in the ramp used for
// flat parts.
Canvas& Canvas::relief(const Ramp& material, double depth, double tone) {
    const Mask sharp = mask(depth * 2);
    // The wide blur makes a broad slope, the narrow one adds a crisp rim.
    Mask wide = sharp, narrow = sharp;
    wide.blur(depth * detail);
    narrow.blur(std::max(1.0, depth * detail * 0.4));
    cairo_surface_t* lit = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, sharp.w, sharp.h);
    unsigned char* bytes = cairo_image_surface_get_data(lit);
    // A wider blur makes the slope per pixel smaller. Multiplying by the depth in fine pixels
    // evens this out, so edges tilt alike at different depths and details.
    const double steep = depth * detail;
    for (int y = 0; y < sharp.h; ++y) {
        auto* row = reinterpret_cast<unsigned*>(bytes + y * cairo_image_surface_get_stride(lit));
        for (int x = 0; x < sharp.w; ++x) {
            const double cover = sharp.at(x, y);
            if (cover == 0) continue;
            auto slope = [&](const Mask& m, double scale) {
                return Point{(m.at(x + 1, y) - m.at(x - 1, y)) * scale, (m.at(x, y + 1) - m.at(x, y - 1)) * scale};
            };
            const Point a = slope(wide, steep * 0.9), b = slope(narrow, steep * 0.35);
            // The surface normal is (nx, ny, 1) divided by `length`: it leans away from the rising
            // side.
            const double nx = -(a.x + b.x), ny = -(a.y + b.y), length = std::sqrt(nx * nx + ny * ny + 1);
            const double facing = (nx * -0.42 + ny * -0.72 + 0.55) / length; // the light comes from the upper left
            const double gleam = std::pow(std::max(0.0, facing), 14) * 0.35;
            // On a flat part `facing` is 0.55 and the gleam almost 0, so the colour is the one at
            // `tone`. Facing the light fully adds about 0.34 plus 0.35 for the gleam.
            const Color c = pick(material, tone + (facing - 0.55) * 0.75 + gleam);
            // Cairo stores colours multiplied by their opacity, so the coverage scales red, green
            // and blue as well as alpha.
            auto byte = [cover](double value) { return static_cast<unsigned>(std::clamp(value, 0.0, 1.0) * cover * 255 + 0.5); };
            row[x] = byte(c.a) << 24 | byte(c.r * c.a) << 16 | byte(c.g * c.a) << 8 | byte(c.b * c.a);
        }
    }
    cairo_surface_mark_dirty(lit);
    cairo_matrix_t before;
    cairo_get_matrix(cairo, &before);
    cairo_identity_matrix(cairo);
    cairo_set_source_surface(cairo, lit, sharp.x, sharp.y);
    cairo_paint(cairo);
    cairo_set_matrix(cairo, &before);
    cairo_surface_destroy(lit);
    return painted();
}

void Canvas::inside(const std::function<void()>& draw) {
    cairo_save(cairo);
    // Clipping uses up the path. A clip can only shrink, so it takes the save and restore around
    // it to lift it again.
    cairo_clip(cairo);
    done = false;
    draw();
    cairo_restore(cairo);
    // cairo_restore does not bring back or clear a path. This makes the next shape start afresh
    // instead of joining what `draw` left.
    done = true;
}

// Scaling applies to the shapes first, then the rotation, then the move, so `draw` works around
// its own origin.
void Canvas::moved(double x, double y, double degrees, double scaleX, double scaleY, const std::function<void()>& draw) {
    cairo_save(cairo);
    cairo_translate(cairo, x, y);
    cairo_rotate(cairo, degrees * degree);
    cairo_scale(cairo, scaleX, scaleY);
    draw();
    cairo_restore(cairo);
}

// Draws into a separate picture and fades that as a whole, so overlapping shapes do not shine
// through each other. Until it is painted back, `surface` is unchanged and at() does not see the
// new shapes.
void Canvas::layer(double alpha, const std::function<void()>& draw) {
    cairo_push_group(cairo);
    draw();
    cairo_pop_group_to_source(cairo);
    cairo_paint_with_alpha(cairo, alpha);
}

// Colours are added up, so overlapping lights get brighter. Afterwards the operator is the normal
// one, whatever it was before.
void Canvas::adding(const std::function<void()>& draw) {
    cairo_set_operator(cairo, CAIRO_OPERATOR_ADD);
    draw();
    cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);
}

Color Canvas::at(double x, double y) const {
    // Points outside the canvas read the nearest pixel at the edge.
    const int px = std::clamp(static_cast<int>(x * detail), 0, cairo_image_surface_get_width(surface) - 1);
    const int py = std::clamp(static_cast<int>(y * detail), 0, cairo_image_surface_get_height(surface) - 1);
    const unsigned char* row = cairo_image_surface_get_data(surface) + py * cairo_image_surface_get_stride(surface);
    const unsigned pixel = reinterpret_cast<const unsigned*>(row)[px];
    // Undoes the multiplication by opacity: with alpha 128 and a stored red of 64, red is 0.5. A
    // fully transparent pixel gives black instead of a division by zero.
    const double a = (pixel >> 24) / 255.0, scale = a > 0 ? 1 / (255 * a) : 0;
    return {(pixel >> 16 & 255) * scale, (pixel >> 8 & 255) * scale, (pixel & 255) * scale, a};
}

// Replaces each fine pixel by what `color` returns for its centre, in canvas units, and its
// present colour. It ignores path, clip and matrix.
void Canvas::shade(const std::function<Color(double, double, Color)>& color) {
    cairo_surface_flush(surface);
    unsigned char* bytes = cairo_image_surface_get_data(surface);
    for (int py = 0; py < cairo_image_surface_get_height(surface); ++py) {
        auto* row = reinterpret_cast<unsigned*>(bytes + py * cairo_image_surface_get_stride(surface));
        for (int px = 0; px < cairo_image_surface_get_width(surface); ++px) {
            const double x = (px + 0.5) / detail, y = (py + 0.5) / detail;
            const Color c = color(x, y, at(x, y));
            // A random amount from 0 to 1 replaces the usual 0.5 for rounding: 100.3 becomes 101
            // in about 30 percent of the pixels. Soft gradients then show no bands.
            const double alpha = std::clamp(c.a, 0.0, 1.0), dither = grain(px, py, 7);
            const auto whole = static_cast<unsigned>(alpha * 255 + 0.5);
            auto byte = [&](double value) {
                // A stored colour must not exceed its alpha, but the dither can lift 255 to 256,
                // hence the min.
                return std::min(whole, static_cast<unsigned>(std::clamp(value, 0.0, 1.0) * alpha * 255 + dither));
            };
            row[px] = whole << 24 | byte(c.r) << 16 | byte(c.g) << 8 | byte(c.b);
        }
    }
    cairo_surface_mark_dirty(surface);
}

void Canvas::save(const std::filesystem::path& file) const {
    cairo_surface_t* small = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(width), static_cast<int>(height));
    cairo_surface_flush(surface);
    const unsigned char* from = cairo_image_surface_get_data(surface);
    unsigned char* to = cairo_image_surface_get_data(small);
    const int fromStride = cairo_image_surface_get_stride(surface), toStride = cairo_image_surface_get_stride(small);
    // Each final pixel is the average of this many fine ones. Averaging the multiplied values
    // keeps transparent pixels from darkening the edges.
    const int count = detail * detail;
    for (int y = 0; y < static_cast<int>(height); ++y)
        for (int x = 0; x < static_cast<int>(width) * 4; ++x) {
            // Starting at half the divisor rounds to the nearest: with detail 2, a sum of 10 gives
            // 12 / 4 = 3. `x` counts bytes, so x / 4 is the pixel and x % 4 the channel.
            int sum = count / 2;
            for (int dy = 0; dy < detail; ++dy)
                for (int dx = 0; dx < detail; ++dx)
                    sum += from[(y * detail + dy) * fromStride + (x / 4 * detail + dx) * 4 + x % 4];
            to[y * toStride + x] = static_cast<unsigned char>(sum / count);
        }
    cairo_surface_mark_dirty(small);
    const cairo_status_t status = cairo_surface_write_to_png(small, file.c_str());
    // Freed before the status is checked, so a failed write does not leak the image.
    cairo_surface_destroy(small);
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
}
