#pragma once

#include "display/Colour.h"

#include <string>
#include <string_view>
#include <vector>

struct TextFormat {
    float size = 16; // points
    Colour colour;
    bool bold = false, italic = false, underline = false;
    float leading = 0; // points added between lines
    bool operator==(const TextFormat&) const = default;
};

struct TextRun {
    std::u32string text; // "\n" ends a line
    TextFormat format;
};

// Reads <font color='#rrggbb' size='n'>, <b>, <i>, <u> and <br>. Links show as plain text, unknown tags are dropped, and what is no
// tag stays text: reading cannot fail.
std::vector<TextRun> parseMarkup(std::string_view, const TextFormat&);

// For player names and chat, before they enter mark-up.
std::string escapeMarkup(std::string_view);
