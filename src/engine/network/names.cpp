/*
 * Builds the text of a Dump piece by piece in `line`. The templates in the header choose the piece
 * for each field; the end of `line` tells whether a comma is due.
 */
#include "engine/network/names.h"

#include "engine/runtime/utf8.h"

#include <charconv>

namespace wire {

bool Dump::label(std::string_view name, std::span<const char* const> secrets) {
    const bool secret = std::ranges::find(secrets, name) != secrets.end();
    separate();
    line.append(name).append(secret ? ": ***" : ": ");
    return !secret;
}

void Dump::separate() {
    if (!line.ends_with('{') && !line.ends_with('[')) put(", ");
}

void Dump::put(std::string_view text) { line += text; }
void Dump::whole(i64 number) { put(std::to_string(number)); }
void Dump::whole(u64 number) { put(std::to_string(number)); }

// Seven significant digits, so 2.f becomes 2.
void Dump::real(double number) {
    std::array<char, 32> digits;
    line.append(digits.data(), std::to_chars(digits.begin(), digits.end(), number, std::chars_format::general, 7).ptr);
}

void Dump::quoted(std::string_view text) {
    constexpr std::size_t mostBytes = 200;
    // The limit may be passed to finish a character: of 100 three-byte characters, 201 bytes are
    // shown, which is 67 whole ones.
    std::size_t shown = std::min(text.size(), mostBytes);
    while (shown < text.size() && continuesCharacter(text[shown])) ++shown; // don't cut a character in two
    line += '"';
    for (const char byte : text.substr(0, shown))
        line += u8(byte) < ' ' ? ' ' : byte; // with a line break, a server could add false lines to the log
    put(shown < text.size() ? "…\"" : "\"");
}

}
