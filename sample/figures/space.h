#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

// In a figure's space, x points to its left, y up and z forwards. A unit is a map pixel; angles are degrees.
struct Vec {
    double x = 0, y = 0, z = 0;
};

constexpr Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec operator*(Vec a, double k) { return {a.x * k, a.y * k, a.z * k}; }
constexpr double dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
constexpr Vec between(Vec a, Vec b, double t) { return a + (b - a) * t; }
inline double length(Vec a) { return std::sqrt(dot(a, a)); }
inline Vec unit(Vec a) { return a * (1 / (length(a) + 1e-12)); }
inline Vec across(Vec a, Vec axis) { return unit(a - axis * dot(a, axis)); } // length 1, at right angles to `axis`, towards `a`

inline double sine(double degrees) { return std::sin(degrees * std::numbers::pi / 180); }
inline double cosine(double degrees) { return std::cos(degrees * std::numbers::pi / 180); }
inline double fraction(double value) { return value - std::floor(value); }
constexpr double ease(double from, double to, double value) {
    const double t = std::clamp((value - from) / (to - from), 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

// A smooth curve through all `points`, for t from 0 to 1.
template <class T> T spline(const std::vector<T>& points, double t) {
    const int last = static_cast<int>(points.size()) - 1;
    const double along = std::clamp(t, 0.0, 1.0) * last;
    const int i = std::min(static_cast<int>(along), last - 1);
    const double s = along - i, s2 = s * s, s3 = s2 * s;
    return points[std::max(i - 1, 0)] * (s2 - (s3 + s) / 2) + points[i] * (1.5 * s3 - 2.5 * s2 + 1) +
           points[i + 1] * (2 * s2 - 1.5 * s3 + s / 2) + points[std::min(i + 2, last)] * ((s3 - s2) / 2);
}

// An origin with three axes: where a part of a figure is, and how it is turned.
struct Place {
    Vec origin, x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};

    static Place pointing(Vec origin, Vec up, Vec front = {0.01, 0.02, 1}) {
        const Vec y = unit(up), z = across(front, y);
        return {origin, cross(y, z), y, z};
    }
    Vec way(Vec v) const { return x * v.x + y * v.y + z * v.z; }
    Vec operator()(Vec v) const { return origin + way(v); }
    Place moved(Vec by) const { return {(*this)(by), x, y, z}; }
    Place scaled(double k) const { return {origin, x * k, y * k, z * k}; }
    Place turned(double left) const { return {origin, x * cosine(left) - z * sine(left), y, z * cosine(left) + x * sine(left)}; }
    Place bowed(double down) const { return {origin, x, y * cosine(down) + z * sine(down), z * cosine(down) - y * sine(down)}; }
    Place tilted(double left) const { return {origin, x * cosine(left) - y * sine(left), y * cosine(left) + x * sine(left), z}; }
    Place sided(double side) const { return {origin, x * side, y, z}; } // -1 mirrors a part that is made for the left side
};
