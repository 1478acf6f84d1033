#pragma once

#include "engine/display/Colour.h"

// A line around each letter of a text.
struct Outline {
    Colour colour{0};
    float strength = 1; // alpha
    float radius = 2;   // points
    bool operator==(const Outline&) const = default;
};

// The outlines that the screens share.
namespace Q8Filter {
inline constexpr Outline nameNativeFilter{.colour = Colour{0x1A0F08}};
inline constexpr Outline Q8buttonFilterARR{.colour = Colour{0x2B1605}};
inline constexpr Outline showBtnFilterArr{.colour = Colour{0x2B1605}};
inline constexpr Outline ExploitNativeFilter{.colour = Colour{0x1A0F08}};
constexpr Outline getStrokeFilter(Colour colour, float alpha, float blurX, float blurY) {
    return {colour, alpha, (blurX + blurY) / 2};
}
}
