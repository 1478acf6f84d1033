/*
 * Opens a pack, a file of named textures, and lists its entries with the pictures in each. The
 * constructor inflates the file if needed, walks through the directory and reads each entry either
 * as an atlas with an XML description or as a single texture. Every offset and length from the
 * file goes through part() or a check of its own before it is used. Whatever does not fit ends in
 * an exception, so a Pack that exists has been read completely.
 */
#include "display/Pack.h"

#include "runtime/codepage.h"
#include "runtime/compression.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {

// Limits for the whole pack and for all its descriptions together, 256 and 32 MB, so that a small
// file cannot inflate without end.
constexpr std::size_t mostBytes = 256 << 20, mostDescriptions = 32 << 20; // inflated

[[noreturn]] void refuse(const char* why) { throw std::runtime_error(why); }

std::span<const u8> part(std::span<const u8> bytes, std::size_t offset, std::size_t length) {
    // Compares with what is left behind the offset. The sum of offset and length could wrap around
    // and look small.
    if (offset > bytes.size() || length > bytes.size() - offset) refuse("a pack that points beyond its end");
    return bytes.subspan(offset, length);
}

// Lowest byte first, whatever the machine's own order is.
u32 number(std::span<const u8> bytes, std::size_t offset) {
    const auto b = part(bytes, offset, 4);
    return u32(b[0]) | u32(b[1]) << 8 | u32(b[2]) << 16 | u32(b[3]) << 24;
}

Bytes inflated(std::span<const u8> stream, std::size_t most) {
    auto bytes = inflate(stream, most);
    if (!bytes) refuse("a pack with a damaged or far too large zlib stream");
    return std::move(*bytes);
}

constexpr std::string_view signature = "VNF";
bool isPack(std::span<const u8> bytes) { return asText(bytes).starts_with(signature); }

// Entries also become files when a pack is split, so a name must not lead anywhere else.
std::string plainName(std::span<const u8> field) {
    std::string name = fromGB2312(asText(field).substr(0, asText(field).find('\0')));
    // Only the last ending goes: "a.b.png" becomes "a.b". The tests come afterwards, because
    // ".png" is now empty and ".." has become ".".
    if (const auto dot = name.rfind('.'); dot != name.npos) name.resize(dot);
    // Without the cast, bytes above 127 could count as negative, and so as control characters.
    const auto forbidden = [](char c) { return u8(c) < ' ' || std::strchr("/\\:", c); };
    if (name.empty() || name == "." || name == ".." || std::ranges::any_of(name, forbidden))
        refuse("a pack with an entry of a forbidden name");
    return name;
}

// One element a picture. The frame is only written for pictures that were trimmed.
std::vector<PackedPicture> readDescription(Bytes text, const AstcTexture& texture) {
    pugi::xml_document document;
    // The parser works within `text` itself, which is why the function takes the bytes by value
    // and keeps them until the end.
    if (const auto result = document.load_buffer_inplace(text.data(), text.size()); !result) refuse(result.description());
    std::vector<PackedPicture> pictures;
    for (const pugi::xml_node node : document.document_element().children()) {
        // A missing attribute reads as 0, so a picture without a width or height is refused below.
        const auto get = [&](const char* name) { return node.attribute(name).as_int(); };
        const int x = get("x"), y = get("y"), width = get("width"), height = get("height");
        // Subtracting avoids an overflow: at x = 10 in a texture 64 wide, a width of up to 54 is
        // accepted.
        if (x < 0 || y < 0 || width < 1 || height < 1 || width > texture.width - x || height > texture.height - y)
            refuse("a picture outside its texture");
        // Without a frame in the description, the picture fills its frame exactly.
        int left = 0, top = 0, fullWidth = width, fullHeight = height;
        if (node.attribute("frameWidth")) {
            constexpr int most = 1 << 14;
            left = get("frameX"), top = get("frameY"), fullWidth = get("frameWidth"), fullHeight = get("frameHeight");
            // The frame's corner is given relative to the picture, so it is 0 or negative. With
            // frameX -3 and a width of 10, the frame must be at least 13 wide. The limits on both
            // sides also keep these sums small.
            if (left > 0 || top > 0 || left < -most || top < -most || fullWidth > most || fullHeight > most ||
                fullWidth < width - left || fullHeight < height - top)
                refuse("a picture that is larger than its frame");
        }
        pictures.push_back({.name = node.attribute("name").value(),
                            .place = {float(x), float(y), float(width), float(height)},
                            .frame = {float(left), float(top), float(fullWidth), float(fullHeight)}});
    }
    return pictures;
}

}

// A plain pack is recognised by its signature and moved in; anything else is taken for a zlib
// stream.
Pack::Pack(Bytes file) : bytes(isPack(file) ? std::move(file) : inflated(file, mostBytes)) {
    const std::span<const u8> all = bytes;
    // Tested again, as an inflated stream may hold anything.
    if (!isPack(all) || part(all, signature.size(), 1)[0] != 1) refuse("not a pack of version 1");
    // The count stands at byte 4 and the directory begins at 8. A row has 32 bytes of name and 4
    // of offset.
    const std::size_t count = number(all, 4), directory = 8, row = 36;
    // Reading the count has proved that 8 bytes exist, so the subtraction cannot wrap. The check
    // comes before memory is reserved for the entries.
    if (count > (all.size() - directory) / row) refuse("a pack with fewer entries than it says");

    std::size_t left = mostDescriptions;
    list.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t at = directory + i * row, offset = number(all, at + 32);
        Entry entry{.name = plainName(part(all, at, 32))};
        // The bytes 1, 0 mark an atlas: the description's length, the description, the texture's
        // length and the texture follow. A description of 100 bytes puts that second length at 106
        // and the texture at 110. A bare texture cannot be mistaken for this, since its signature
        // starts with 0x13.
        if (const auto mark = part(all, offset, 2); mark[0] == 1 && mark[1] == 0) {
            const std::size_t described = number(all, offset + 2);
            Bytes description = inflated(part(all, offset + 6, described), left);
            // Each description may only use what the ones before it have left.
            left -= description.size();
            const std::size_t length = number(all, offset + 6 + described);
            entry.texture = AstcTexture::read(part(all, offset + 10 + described, length));
            entry.pictures = readDescription(std::move(description), entry.texture);
        } else {
            // No length is given here, so the reader gets the rest of the pack and finds the
            // texture's end from its header.
            entry.texture = AstcTexture::read(all.subspan(offset));
            const Rect whole{0, 0, float(entry.texture.width), float(entry.texture.height)};
            entry.pictures.push_back({.name = entry.name, .place = whole, .frame = whole});
        }
        list.push_back(std::move(entry));
    }
}

// Of several entries with the same name the first is found. The result points into the list and is
// null for an unknown name.
const Pack::Entry* Pack::find(std::string_view name) const {
    const auto at = std::ranges::find(list, name, &Entry::name);
    return at == list.end() ? nullptr : &*at;
}
