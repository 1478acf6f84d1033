#pragma once

#include "display/Colour.h"
#include "display/Graphics.h"
#include "display/geometry.h"

#include <array>
#include <span>
#include <vector>

struct Texture;

// What an object hands down to all below it.
struct Inherited {
    Matrix matrix; // from its own space to window pixels
    float alpha = 1;
    std::uint8_t grey = 0;
};

// Writes one frame's vertex stream. Every picture, letter and box becomes four corners; what a clip cuts becomes the corners of the
// polygon that is left.
class Painter {
public:
    void begin(int width, int height); // window pixels
    std::span<const Vertex> quads() const { return {stream.data(), std::size_t(next - stream.data())}; }

    // What a corner looks like.
    struct Look {
        std::uint32_t colour;
        std::uint8_t page;
        Vertex::Kind kind;
        std::uint8_t grey;
    };
    struct Corner {
        Point at;
        float u, v;
    };
    // `place` in the object's own space, `from` on the page; u may run backwards for a mirrored picture.
    struct Source {
        float left, top, right, bottom;
    };
    void quad(const Matrix&, const Rect& place, const Source& from, Look);
    void polygon(const Matrix&, std::span<const Corner>, Look); // convex, at most `mostCorners`
    static constexpr std::size_t mostCorners = 8;

    // Lays a halo of `radius` pixels under all that was written from the vertex `first` on.
    void glow(std::size_t first, Colour, float radius);

    // A clip holds until it is put back.
    struct Clip {
        struct Side { // x a + y b <= c is inside
            float a, b, c;
        };
        Rect box; // window pixels
        std::array<Side, 12> sides;
        int count = 0;
    };
    Clip clip(const Matrix&, const Rect&);               // returns the one before
    Clip clip(const Matrix&, std::span<const Point, 3>); // a triangle
    void restore(const Clip& before) { now = before; }
    bool sees(const Matrix& matrix, const Rect& area) const { return now.box.meets(matrix * area); }

private:
    void cut(std::span<const Corner> inPixels, Look);
    void addSide(Point from, Point to);
    Vertex* room(std::size_t vertices) {
        if (std::size_t(stream.data() + stream.size() - next) < vertices) grow(vertices);
        return next;
    }
    void grow(std::size_t vertices);

    std::vector<Vertex> stream; // kept from frame to frame, so that a frame allocates nothing
    Vertex* next = nullptr;
    Clip now;
};

inline void Painter::quad(const Matrix& m, const Rect& place, const Source& from, Look look) {
    if (m.upright() && now.count == 0) {
        const float left = m.a * place.x + m.tx, right = left + m.a * place.width;
        const float top = m.d * place.y + m.ty, bottom = top + m.d * place.height;
        const Rect& box = now.box;
        if (left >= box.x && right <= box.right() && top >= box.y && bottom <= box.bottom() && left <= right && top <= bottom) {
            Vertex* v = room(4);
            v[0] = {left, top, from.left, from.top, look.colour, look.page, look.kind, look.grey};
            v[1] = {right, top, from.right, from.top, look.colour, look.page, look.kind, look.grey};
            v[2] = {left, bottom, from.left, from.bottom, look.colour, look.page, look.kind, look.grey};
            v[3] = {right, bottom, from.right, from.bottom, look.colour, look.page, look.kind, look.grey};
            next = v + 4;
            return;
        }
        if (left <= right && top <= bottom && (left >= box.right() || right <= box.x || top >= box.bottom() || bottom <= box.y))
            return;
    }
    const Corner corners[] = {{m * Point{place.x, place.y}, from.left, from.top},
                              {m * Point{place.right(), place.y}, from.right, from.top},
                              {m * Point{place.right(), place.bottom()}, from.right, from.bottom},
                              {m * Point{place.x, place.bottom()}, from.left, from.bottom}};
    cut(corners, look);
}
