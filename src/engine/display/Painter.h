#pragma once

#include "engine/display/Colour.h"
#include "engine/display/Graphics.h"
#include "engine/display/geometry.h"

#include <array>
#include <bit>
#include <cstring>
#include <span>
#include <vector>

struct Texture;

// What a display object passes on to its children when it is drawn.
struct Inherited {
    Matrix matrix; // from the object's own space to window pixels
    float alpha = 1;
    std::uint8_t grey = 0;
};

// Writes the vertices of one frame, four for each quad.
class Painter {
public:
    void begin(int width, int height); // window pixels
    std::span<const Vertex> quads() const { return {stream.data(), std::size_t(next - stream.data())}; }
    void keepFrame(); // keeps the current frame for `repeatsKeptFrame`; call it before `begin`
    bool repeatsKeptFrame() const;

    // Has the memory layout of a Vertex from `colour` on.
    struct Look {
        std::uint32_t colour;
        std::uint8_t page;
        Vertex::Kind kind;
        std::uint8_t grey;
        std::uint8_t unused = 0;
    };
    static_assert(offsetof(Vertex, colour) + sizeof(Look) == sizeof(Vertex));
    struct Corner {
        Point at;
        float u, v;
    };
    // A rectangle on a texture page, 0 to 1. For a mirrored picture `left` is greater than `right`.
    struct Source {
        float left, top, right, bottom;
    };
    void quad(const Matrix&, const Rect& place, const Source& from, const Look&);
    void polygon(const Matrix&, std::span<const Corner>, Look); // convex, at most `mostCorners`
    static constexpr std::size_t mostCorners = 8;

    // Draws a halo of `radius` pixels behind everything that was written from the vertex `first` on.
    void glow(std::size_t first, Colour, float radius);

    struct Clip {
        struct Side { // a point is inside if x * a + y * b <= c
            float a, b, c;
        };
        Rect box; // window pixels
        std::array<Side, 12> sides;
        int count = 0;
    };
    Clip clip(const Matrix&, const Rect&);               // applies until `restore` is called with the result
    Clip clip(const Matrix&, std::span<const Point, 3>); // a triangle
    void restore(const Clip& before) { now = before; }
    bool sees(const Matrix& matrix, const Rect& area) const { return now.box.meets(matrix * area); }

private:
    void cutQuad(const Matrix&, const Rect& place, const Source& from, const Look&);
    void cut(std::span<const Corner> inPixels, Look);
    void addSide(Point from, Point to);
    Vertex* room(std::size_t vertices) {
        if (stream.data() + stream.size() - next < std::ptrdiff_t(vertices)) grow(vertices);
        return next;
    }
    void grow(std::size_t vertices);

    std::vector<Vertex> stream; // reused by each frame, to avoid allocations
    Vertex* next = nullptr;
    std::vector<Vertex> kept;
    std::size_t keptCount = 0;
    Clip now;
};

// Fast for an upright quad inside the clip. A `Four` holds left, top, right and bottom.
[[gnu::always_inline]] inline void Painter::quad(const Matrix& m, const Rect& place, const Source& from, const Look& look) {
    using Four = float __attribute__((vector_size(16)));
    const auto edgesOf = [](const Rect& rect) {
        const auto r = std::bit_cast<Four>(rect);
        return __builtin_shufflevector(r, r, 0, 1, 0, 1) + __builtin_shufflevector(Four{}, r, 0, 1, 6, 7);
    };
    const Four edges = edgesOf(place) * Four{m.a, m.d, m.a, m.d} + Four{m.tx, m.ty, m.tx, m.ty}, box = edgesOf(now.box);
    const auto inside = std::bit_cast<std::array<std::uint64_t, 2>>((__builtin_shufflevector(box, edges, 0, 1, 4, 5) <= edges) &
                                                                    (edges <= __builtin_shufflevector(box, box, 2, 3, 2, 3)));
    if (~(inside[0] & inside[1]) || !m.upright() || now.count > 0) [[unlikely]]
        return cutQuad(m, place, from, look);

    const auto source = std::bit_cast<Four>(from);
    Vertex* const v = room(4);
    next = v + 4;
    const auto write = [bytes = std::bit_cast<std::uint64_t>(look)](Vertex& vertex, Four corner) {
        std::memcpy(static_cast<void*>(&vertex), &corner, sizeof corner);
        std::memcpy(reinterpret_cast<char*>(&vertex) + sizeof corner, &bytes, sizeof bytes);
    };
    write(v[0], __builtin_shufflevector(edges, source, 0, 1, 4, 5));
    write(v[1], __builtin_shufflevector(edges, source, 2, 1, 6, 5));
    write(v[2], __builtin_shufflevector(edges, source, 0, 3, 4, 7));
    write(v[3], __builtin_shufflevector(edges, source, 2, 3, 6, 7));
}
