#pragma once

#include <cstdint>

// 0xRRGGBB
struct Colour {
    std::uint32_t rgb = 0xFFFFFF;
    constexpr Colour() = default;
    constexpr explicit Colour(std::uint32_t rgb) : rgb(rgb) {}
    bool operator==(const Colour&) const = default;

    constexpr int red() const { return int(rgb >> 16 & 255); }
    constexpr int green() const { return int(rgb >> 8 & 255); }
    constexpr int blue() const { return int(rgb & 255); }

    // For `Vertex::colour`. With `additive`, the colour is added to what is drawn behind it.
    constexpr std::uint32_t premultiplied(float alpha, bool additive = false) const {
        const auto part = [&](int value) { return std::uint32_t(float(value) * alpha + 0.5f); };
        return part(red()) | part(green()) << 8 | part(blue()) << 16 | (additive ? 0 : part(255)) << 24;
    }
};
