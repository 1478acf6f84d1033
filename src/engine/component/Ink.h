#pragma once

#include "engine/display/Colour.h"

#include <string>
#include <string_view>

// A colour that can also wrap a text in colour mark-up:
//
//     target.setText(gold("击败") + cyan(name));
//     state.setText("可击杀", green);
struct Ink : Colour {
    using Colour::Colour;
    std::string operator()(std::string_view markup) const;
};

inline constexpr Ink gold{0xD49E3E}, cyan{0x00E4FF}, green{0x00FF00}, red{0xFF0000};
