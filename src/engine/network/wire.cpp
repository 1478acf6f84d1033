/*
 * Holds the parts of reading and writing that need no templates, chiefly the conversion of texts
 * between UTF-8 and GB2312.
 */
#include "engine/network/wire.h"

#include "engine/runtime/codepage.h"
#include "engine/runtime/utf8.h"

std::string MsgId::text() const { return std::to_string(cmd) + '/' + std::to_string(subcmd); }

namespace wire {

void Reader::text(std::string& into, std::size_t width) {
    const std::string_view field = asText(take(width));
    fromGB2312(field.substr(0, field.find('\0')), into);
}

// The missing high bytes stay zero: an i32 of which only 34 12 arrived becomes 0x1234.
void Reader::copyLast(void* to, std::size_t count) {
    std::memset(to, 0, count);
    std::ranges::copy(take(count), static_cast<u8*>(to));
}

void Writer::append(std::span<const u8> more) { bytes.insert(bytes.end(), more.begin(), more.end()); }

void Writer::zeros(std::size_t count) { bytes.resize(bytes.size() + count); }

void Writer::text(std::string_view text, std::size_t width) {
    // Servers accept a text that fills the whole field only if it contains two-byte characters.
    std::string encoded = toGB2312(text);
    // In 48 bytes, 48 letters go out empty, but 24 two-byte characters fit.
    if (countCharacters(text) >= width || encoded.size() > width) encoded.clear();
    append(asBytes(encoded));
    zeros(width - encoded.size());
}

std::string Writer::closed(std::string_view text) { return toGB2312(text) + '\0'; }

}

std::string Id64::linkText() const {
    u64 reversed = 0;
    // The encoding starts with the lowest byte, which the shifts move to the top.
    for (const u8 byte : wire::encode(bits)) reversed = reversed << 8 | byte;
    return reversed == 0 ? "" : std::to_string(reversed);
}
