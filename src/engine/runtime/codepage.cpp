/*
 * Converts text between UTF-8 and GBK. Writing GBK uses one iconv converter for each thread.
 * Reading GBK uses a table that iconv fills once, for the first text that isn't pure ASCII, and
 * that the threads then share without changing it. Pure ASCII is copied in both directions and
 * needs neither. Both directions replace what they can't convert and go on behind it.
 */
#include "engine/runtime/codepage.h"

#include "engine/runtime/utf8.h"

#include <iconv.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <span>
#include <vector>

namespace {

bool isAscii(char byte) { return (byte & 0x80) == 0; }

class Converter {
public:
    Converter(const char* to, const char* from) : handle(iconv_open(to, from)) {}
    ~Converter() {
        if (handle != iconv_t(-1)) iconv_close(handle);
    }
    Converter(const Converter&) = delete;
    Converter& operator=(const Converter&) = delete;

    // Stops at the first character that can't be converted, and leaves the rest in `text`. Returns the number of bytes written.
    std::size_t operator()(std::string_view& text, std::span<char> into) const {
        char* in = const_cast<char*>(text.data());
        char* out = into.data();
        std::size_t left = text.size(), room = into.size();
        iconv(handle, &in, &left, &out, &room);
        text = {in, left};
        return into.size() - room;
    }

private:
    iconv_t handle;
};

// `taken`: the character's bytes in GBK. `made`: its bytes in UTF-8.
struct Character {
    std::array<char, 3> utf8;
    // The two lengths share a byte, so an entry takes four bytes and the whole table 128 KB.
    unsigned char taken : 4, made : 4;
};

// Tries one byte, then both. iconv leaves an incomplete or invalid sequence in `bytes`, so the
// first length that it uses up is the character's. For D6 D0, D6 alone is left over and the second
// round takes both.
Character firstOf(std::string_view pair, const Converter& convert) {
    for (const unsigned char taken : {1, 2}) {
        Character character{};
        std::string_view bytes = pair.substr(0, taken);
        character.made = convert(bytes, character.utf8);
        character.taken = taken;
        if (bytes.empty()) return character;
    }
    Character unknown{{'\xEF', '\xBF', '\xBD'}, 2, 3};
    if (isAscii(pair[1])) unknown.taken = 1; // keeps an ASCII character after an invalid byte
    return unknown;
}

// The index is made of the first byte's low seven bits and the second byte. A table is faster than iconv.
std::vector<Character> allCharacters() {
    const Converter convert{"UTF-8", "GBK"};
    std::vector<Character> all;
    // Goes up in steps of one from 0x8000, so each entry lands at its index: D6 D0 is at 0x56D0.
    // ASCII first bytes aren't looked up and have no entry.
    for (int code = 0x8000; code <= 0xFFFF; ++code) {
        const char pair[]{char(code >> 8), char(code)};
        all.push_back(firstOf({pair, 2}, convert));
    }
    return all;
}

}

std::string toGB2312(std::string_view utf8) {
    if (std::ranges::all_of(utf8, isAscii)) return std::string{utf8};
    // One for each thread, because a handle keeps state and two threads can't use it at once.
    thread_local const Converter convert{"GBK", "UTF-8"};
    // GBK needs no more bytes than UTF-8: at most two where UTF-8 has two or more. A "?" also
    // replaces at least one byte.
    std::string made(utf8.size(), '\0');
    std::size_t size = convert(utf8, made);
    while (!utf8.empty()) {
        // Drops at least one byte, so the loop ends. The continuation bytes go too, so an emoji
        // gives one "?" and not four.
        do utf8.remove_prefix(1);
        while (!utf8.empty() && continuesCharacter(utf8[0]));
        made[size++] = '?';
        size += convert(utf8, std::span{made}.subspan(size));
    }
    made.resize(size);
    return made;
}

bool isInGB2312(char32_t character) {
    // A character that GBK lacks comes back as "?" and so differs. One that is in GBK but not in
    // GB2312, such as 镕, also counts.
    const std::string written = encodeUtf8({&character, 1});
    return fromGB2312(toGB2312(written)) == written;
}

std::string fromGB2312(std::string_view bytes) {
    std::string made;
    fromGB2312(bytes, made);
    return made;
}

void fromGB2312(std::string_view bytes, std::string& into) {
    if (std::ranges::all_of(bytes, isAscii)) return void(into = bytes);
    static const std::vector<Character> characters = allCharacters();
    // Three bytes for each input byte are enough even for a copy of a whole `utf8` array, of which
    // `made` may count fewer. `bytes` must not point into `into`, which is overwritten here.
    into.resize(bytes.size() * 3);
    char* out = into.data();
    for (std::size_t at = 0; at < bytes.size();) {
        if (isAscii(bytes[at])) {
            *out++ = bytes[at++];
            continue;
        }
        // A first byte at the very end is paired with 0. That is no valid pair, and 0 is ASCII, so
        // the entry takes one byte.
        const unsigned char second = at + 1 < bytes.size() ? bytes[at + 1] : 0;
        const Character character = characters[(bytes[at] & 0x7F) << 8 | second];
        std::memcpy(out, character.utf8.data(), character.utf8.size());
        out += character.made;
        at += character.taken;
    }
    into.resize(out - into.data());
}
