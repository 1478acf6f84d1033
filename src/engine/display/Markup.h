#pragma once

#include "engine/display/Colour.h"

#include <functional>
#include <string>
#include <string_view>

struct TextFormat {
    float size = 16; // points
    Colour colour;
    bool bold = false, italic = false, underline = false;
    float leading = 0; // points added between lines
    bool operator==(const TextFormat&) const = default;
};

// Receives a text piece by piece: UTF-8, in which "\n" ends a line.
using TextPieces = std::function<void(std::string_view, const TextFormat&)>;

// Reads <font color='#rrggbb' size='n'>, <b>, <i>, <u>, <br> and entities such as &lt;. Drops other tags.
void readMarkup(std::string_view, const TextFormat&, const TextPieces&);

// Makes a text, such as a player's name, safe to insert into mark-up.
std::string escapeMarkup(std::string_view);
