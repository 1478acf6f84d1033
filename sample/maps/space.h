#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

// A place, a direction or an amount of red, green and blue light. Places are measured in cells: x runs east, y south, z up.
struct Vec {
    float x = 0, y = 0, z = 0;

    constexpr Vec() = default;
    constexpr Vec(double east, double south, double up = 0) : x(float(east)), y(float(south)), z(float(up)) {}

    friend constexpr Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec operator*(Vec a, Vec b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend constexpr Vec operator*(Vec a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    constexpr Vec& operator+=(Vec other) { return *this = *this + other; }
};

// The size of a cell on the screen, in pixels. The eye looks down at 45 degrees from the south.
constexpr int cellWidth = 56, cellHeight = 40;
constexpr Vec toEye{0, 0.7071, 0.7071};
constexpr float waterLevel = -0.45f;
constexpr float pi = std::numbers::pi_v<float>;

constexpr Vec up(double z) { return {0, 0, z}; }
constexpr float dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float length(Vec a) { return std::sqrt(dot(a, a)); }
inline Vec unit(Vec a) { return a * (1 / std::max(length(a), 1e-9f)); }
constexpr Vec blend(Vec from, Vec to, float t) { return from + (to - from) * std::clamp(t, 0.f, 1.f); }

// Angles are degrees, clockwise from the east.
inline Vec heading(float degrees) { return {std::cos(degrees * pi / 180), std::sin(degrees * pi / 180)}; }
inline float angleOf(Vec a) { return std::atan2(a.y, a.x) * 180 / pi; }

// Changes smoothly from 0 at `from` to 1 at `to`.
constexpr float eased(float from, float to, float x) {
    const float t = std::clamp((x - from) / (to - from), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

constexpr int whole(float x) { return int(x) - (x < float(int(x))); }
constexpr float fraction(float x) { return x - float(whole(x)); }

// The light of a colour that is written as 0xRRGGBB.
constexpr Vec hue(unsigned hex) {
    const Vec shown = Vec(hex >> 16 & 255, hex >> 8 & 255, hex & 255) * (1 / 255.f);
    return shown * shown;
}

// A random number between 0 and 1, always the same for the same arguments.
constexpr float lot(int a, int b, int c = 0) {
    unsigned h = unsigned(a) * 0x8da6b343u + unsigned(b) * 0xd8163841u + unsigned(c) * 0xcb1ab31fu;
    h = (h ^ h >> 16) * 0x7feb352du;
    h = (h ^ h >> 15) * 0x846ca68bu;
    return float(h >> 8) / (1 << 24);
}
