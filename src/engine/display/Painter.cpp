/*
 * Turns quads and polygons into clipped vertices in window pixels. `begin` starts a frame with the
 * whole window as the clip. What the fast path of `quad` can't take goes through `cutQuad`, and
 * polygons through `polygon`; both hand transformed corners to `cut`, which trims them and writes
 * quads. A clip returns the state before it, so nested clips have to be restored in reverse order.
 * `next` marks the end of the written vertices, while the vector's size is only the room
 * available.
 */
#include "engine/display/Painter.h"

#include <cassert>
#include <numbers>

void Painter::begin(int width, int height) {
    next = stream.data();
    now = {.box = {0, 0, float(width), float(height)}, .sides = {}};
}

void Painter::keepFrame() {
    // Counted before the swap, because `quads` depends on both `stream` and `next`. The swap saves
    // a copy, and the older buffer is written over by the next frame.
    keptCount = quads().size();
    stream.swap(kept);
    next = stream.data();
}

bool Painter::repeatsKeptFrame() const {
    // An empty frame is decided by the count alone, so `memcmp` doesn't get the null pointers of
    // empty vectors.
    return quads().size() == keptCount && (keptCount == 0 || std::memcmp(stream.data(), kept.data(), quads().size_bytes()) == 0);
}

void Painter::grow(std::size_t vertices) {
    // Resizing may move the buffer, so the position is kept as an index. Pointers from an earlier
    // `room` are invalid afterwards.
    const auto used = std::size_t(next - stream.data());
    stream.resize(std::max(stream.size() * 2, used + vertices + 4096));
    next = stream.data() + used;
}

void Painter::cutQuad(const Matrix& m, const Rect& place, const Source& from, const Look& look) {
    if (!sees(m, place)) return;
    const Corner corners[] = {{m * Point{place.x, place.y}, from.left, from.top},
                              {m * Point{place.right(), place.y}, from.right, from.top},
                              {m * Point{place.right(), place.bottom()}, from.right, from.bottom},
                              {m * Point{place.x, place.bottom()}, from.left, from.bottom}};
    cut(corners, look);
}

void Painter::polygon(const Matrix& m, std::span<const Corner> corners, Look look) {
    std::array<Corner, mostCorners> pixels;
    assert(corners.size() <= pixels.size());
    std::ranges::transform(corners, pixels.begin(), [&](const Corner& c) { return Corner{m * c.at, c.u, c.v}; });
    cut({pixels.data(), corners.size()}, look);
}

// The halo consists of faint copies of the shape, moved along a spiral.
void Painter::glow(std::size_t first, Colour colour, float radius) {
    constexpr std::size_t copies = 24;
    // Turning by about 137.5 degrees keeps the copies from lining up, and the square root below
    // spreads them evenly over the disc: the first lies at 0.2 of the radius, the last at the full
    // radius.
    constexpr float strength = 0.12f, goldenAngle = 2 * std::numbers::pi_v<float> * (2 - std::numbers::phi_v<float>);
    const std::size_t count = quads().size() - first;
    next = room(count * copies) + count * copies;
    // Later quads cover earlier ones, so the shape moves to the end and the halo takes its place.
    // One quad at 0 grows to 100 vertices: halo 0 to 95, shape 96 to 99. `halo` is taken after
    // `room`, which may have moved the buffer.
    Vertex *halo = stream.data() + first, *shown = next - count;
    std::copy_n(halo, count, shown);
    for (std::size_t copy = 0; copy < copies; ++copy) {
        const float angle = float(copy) * goldenAngle, far = radius * std::sqrt(float(copy + 1) / copies);
        const Point shift{far * std::cos(angle), far * std::sin(angle)};
        for (Vertex v : std::span{shown, count}) {
            v.x += shift.x;
            v.y += shift.y;
            v.colour = colour.premultiplied(strength * float(v.colour >> 24) / 255);
            if (v.kind != Vertex::letter) v.kind = Vertex::shape;
            *halo++ = v;
        }
    }
}

namespace {

using Corners = std::array<Painter::Corner, Painter::mostCorners + 16>; // each side of a clip adds one corner at the most

std::size_t cutBySide(const Corners& from, std::size_t count, Painter::Clip::Side side, Corners& to) {
    std::size_t kept = 0;
    const auto outside = [&](const Painter::Corner& c) { return c.at.x * side.a + c.at.y * side.b - side.c; };
    for (std::size_t i = 0; i < count; ++i) {
        const Painter::Corner &here = from[i], &there = from[i + 1 == count ? 0 : i + 1];
        const float h = outside(here), t = outside(there);
        if (h <= 0) to[kept++] = here;
        if ((h < 0 && t > 0) || (h > 0 && t < 0)) {
            const float f = h / (h - t);
            to[kept++] = {here.at + (there.at - here.at) * f, here.u + (there.u - here.u) * f, here.v + (there.v - here.v) * f};
        }
    }
    return kept;
}

}

void Painter::cut(std::span<const Corner> pixels, Look look) {
    Corners buffers[2];
    std::ranges::copy(pixels, buffers[0].begin());
    std::size_t count = pixels.size();
    int current = 0;
    // The two buffers take turns as source and target. Lower limits are written with negated
    // signs: -x <= -left means x >= left.
    const auto by = [&](Clip::Side side) {
        if (count < 3) return;
        count = cutBySide(buffers[current], count, side, buffers[1 - current]);
        current = 1 - current;
    };
    by({-1, 0, -now.box.x});
    by({1, 0, now.box.right()});
    by({0, -1, -now.box.y});
    by({0, 1, now.box.bottom()});
    for (int i = 0; i < now.count; ++i) by(now.sides[std::size_t(i)]);
    if (count < 3) return;

    const Corners& left = buffers[current];
    const auto vertex = [&](std::size_t i) {
        // Repeats the last corner when the triangles are odd in number. A lone triangle becomes
        // corners 1 0 2 2, whose second half has no area.
        const Corner& c = left[std::min(i, count - 1)];
        return Vertex{c.at.x, c.at.y, c.u, c.v, look.colour, look.page, look.kind, look.grey};
    };
    // Divides the polygon into triangles that meet in corner 0. A quad holds two: its vertices 0 1 2 and 2 1 3.
    for (std::size_t i = 1; i + 1 < count; i += 2) {
        Vertex* v = room(4);
        v[0] = vertex(i);
        v[1] = vertex(0);
        v[2] = vertex(i + 1);
        v[3] = vertex(i + 2);
        next = v + 4;
    }
}

void Painter::addSide(Point from, Point to) {
    if (now.count == int(now.sides.size())) return; // so many nested rotated clips don't occur
    // Inside is to the right of the direction of travel on a screen whose y points down: from (0,
    // 0) to (10, 0) gives -10y <= 0, which is y >= 0. Callers therefore pass sides clockwise.
    const float a = to.y - from.y, b = from.x - to.x;
    now.sides[std::size_t(now.count++)] = {a, b, a * from.x + b * from.y};
}

Painter::Clip Painter::clip(const Matrix& m, const Rect& area) {
    const Clip before = now;
    now.box = now.box.shared(m * area);
    now.box.width = std::max(now.box.width, 0.f);
    now.box.height = std::max(now.box.height, 0.f);
    // For an upright matrix the box is already exact. Otherwise it is only the bounds of the
    // turned area, and the four sides do the precise cut.
    if (!m.upright()) {
        const Point corners[] = {m * Point{area.x, area.y}, m * Point{area.right(), area.y},
                                 m * Point{area.right(), area.bottom()}, m * Point{area.x, area.bottom()}};
        // Mirroring reverses the order of the corners, so the ends of each side are swapped to
        // keep the inside inside.
        const bool mirrored = m.a * m.d - m.b * m.c < 0;
        for (int i = 0; i < 4; ++i) {
            const Point a = corners[i], b = corners[(i + 1) % 4];
            if (mirrored) addSide(b, a);
            else addSide(a, b);
        }
    }
    return before;
}

Painter::Clip Painter::clip(const Matrix& m, std::span<const Point, 3> triangle) {
    const Clip before = now;
    const Point a = m * triangle[0], b = m * triangle[1], c = m * triangle[2];
    // Accepts corners in either order. (0, 0), (100, 0), (0, 100) gives 10000 and counts as
    // clockwise. The box stays as it was, so `sees` doesn't take the triangle into account.
    const bool clockwise = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x) > 0;
    for (const auto& [from, to] : {std::pair{a, b}, std::pair{b, c}, std::pair{c, a}})
        if (clockwise) addSide(from, to);
        else addSide(to, from);
    return before;
}
