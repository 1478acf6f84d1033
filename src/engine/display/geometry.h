#pragma once

#include <algorithm>
#include <cmath>

// In stage points unless stated otherwise; y grows downwards.
struct Point {
    float x = 0, y = 0;
    bool operator==(const Point&) const = default;
    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    float right() const { return x + width; }
    float bottom() const { return y + height; }
    bool empty() const { return width <= 0 || height <= 0; }
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    bool meets(const Rect& o) const { return x < o.right() && o.x < right() && y < o.bottom() && o.y < bottom(); }

    Rect shared(const Rect& o) const { // `empty` if they don't overlap
        const float left = std::max(x, o.x), top = std::max(y, o.y);
        return {left, top, std::min(right(), o.right()) - left, std::min(bottom(), o.bottom()) - top};
    }
    Rect around(const Rect& o) const {
        if (empty()) return o;
        if (o.empty()) return *this;
        const float left = std::min(x, o.x), top = std::min(y, o.y);
        return {left, top, std::max(right(), o.right()) - left, std::max(bottom(), o.bottom()) - top};
    }
};

struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    bool upright() const { return !(std::abs(b) + std::abs(c) > 0); } // neither turned nor slanted
    Point operator*(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The result applies `m` first, then this matrix.
    [[gnu::always_inline]] Matrix operator*(const Matrix& m) const {
        return {a * m.a + c * m.b, b * m.a + d * m.b,        a * m.c + c * m.d,
                b * m.c + d * m.d, a * m.tx + c * m.ty + tx, b * m.tx + d * m.ty + ty};
    }
    Matrix inverse() const { // all zeros if there is none
        const float det = a * d - b * c, f = det == 0 ? 0 : 1 / det;
        return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
    }
    Rect operator*(const Rect& r) const { // the upright rectangle around the result
        if (upright()) {
            const float x = a * r.x + tx, right = a * r.right() + tx, y = d * r.y + ty, bottom = d * r.bottom() + ty;
            return {std::min(x, right), std::min(y, bottom), std::abs(right - x), std::abs(bottom - y)};
        }
        const Point p[] = {*this * Point{r.x, r.y}, *this * Point{r.right(), r.y}, *this * Point{r.x, r.bottom()},
                           *this * Point{r.right(), r.bottom()}};
        const float left = std::min({p[0].x, p[1].x, p[2].x, p[3].x}), right = std::max({p[0].x, p[1].x, p[2].x, p[3].x});
        const float top = std::min({p[0].y, p[1].y, p[2].y, p[3].y}), bottom = std::max({p[0].y, p[1].y, p[2].y, p[3].y});
        return {left, top, right - left, bottom - top};
    }
};
