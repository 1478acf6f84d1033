#include "engine/runtime/utf8.h"

#include <algorithm>
#include <utility>

namespace {

constexpr char32_t broken = 0xFFFD;

bool isCharacter(char32_t c) { return c <= 0x10FFFF && (c < 0xD800 || c > 0xDFFF); }

}

char32_t takeCharacter(std::string_view& text) {
    const auto take = [&] { return static_cast<unsigned char>(std::exchange(text, text.substr(1))[0]); };
    const unsigned char first = take();
    if (first < 0x80) return first;
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    char32_t c = first & (0x3F >> more);
    int read = 0;
    for (; read < more && !text.empty() && continuesCharacter(text[0]); ++read) c = c << 6 | (take() & 0x3F);
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    const bool good = first >= 0xC2 && first < 0xF5 && read == more && c >= smallest[more] && isCharacter(c);
    return good ? c : broken;
}

std::u32string decodeUtf8(std::string_view text) {
    std::u32string made;
    made.reserve(text.size());
    while (!text.empty()) made += takeCharacter(text);
    return made;
}

std::string encodeUtf8(std::u32string_view text) {
    std::string made;
    made.reserve(text.size() * 3);
    const auto tail = [&](char32_t c, int shift) { made += char(0x80 | (c >> shift & 0x3F)); };
    for (char32_t c : text) {
        if (!isCharacter(c)) c = broken;
        if (c < 0x80) {
            made += char(c);
        } else if (c < 0x800) {
            made += char(0xC0 | c >> 6);
            tail(c, 0);
        } else if (c < 0x10000) {
            made += char(0xE0 | c >> 12);
            tail(c, 6);
            tail(c, 0);
        } else {
            made += char(0xF0 | c >> 18);
            tail(c, 12);
            tail(c, 6);
            tail(c, 0);
        }
    }
    return made;
}

std::size_t countCharacters(std::string_view text) {
    return text.size() - std::size_t(std::ranges::count_if(text, continuesCharacter));
}
