/*
 * Reads a pack into a list of entries and converts between an entry and a separate file. The
 * public ways in first store the inflated bytes in the `Pack`, then parse them, because textures
 * and descriptions refer to those bytes instead of copying them. Moving a `Pack` keeps the
 * vector's buffer, so these references survive. Offsets and lengths from the data go through
 * `part`, and whatever doesn't fit ends in an exception from `refuse`.
 */
#include "engine/display/Pack.h"

#include "engine/runtime/codepage.h"
#include "engine/runtime/compression.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {

constexpr std::size_t mostBytes = 256 << 20, mostDescriptions = 32 << 20; // after decompression

[[noreturn]] void refuse(const char* why) { throw std::runtime_error(why); }

// Compares the length with what remains after the offset, because the sum of two large values
// could wrap around and pass. An offset at the very end is accepted with length 0.
std::span<const u8> part(std::span<const u8> bytes, std::size_t offset, std::size_t length) {
    if (offset > bytes.size() || length > bytes.size() - offset) refuse("a pack that points beyond its end");
    return bytes.subspan(offset, length);
}

// The lowest byte comes first: 2C 01 00 00 gives 300.
u32 number(std::span<const u8> bytes, std::size_t offset) {
    const auto b = part(bytes, offset, 4);
    return u32(b[0]) | u32(b[1]) << 8 | u32(b[2]) << 16 | u32(b[3]) << 24;
}

Bytes inflated(std::span<const u8> stream, std::size_t most) {
    auto bytes = inflate(stream, most);
    if (!bytes) refuse("a pack with a damaged or far too large zlib stream");
    return std::move(*bytes);
}

constexpr std::string_view packMark = "VNF";
bool isPack(std::span<const u8> bytes) { return asText(bytes).starts_with(packMark); }

// Names become file names when a pack is split, so they must not lead to another folder.
std::string plainName(std::span<const u8> field) {
    // A name that fills its whole field has no zero byte; `find` then returns npos and `substr`
    // takes everything.
    std::string name = fromGB2312(asText(field).substr(0, asText(field).find('\0')));
    // Cuts only the last extension: "a.b.png" becomes "a.b". It must come before the checks, as
    // "...astc" turns into "..", which they refuse.
    if (const auto dot = name.rfind('.'); dot != name.npos) name.resize(dot);
    // Without the cast, bytes of UTF-8 characters could be negative and count as control
    // characters. `strchr` also finds the closing zero, but the first test has caught that.
    const auto forbidden = [](char c) { return u8(c) < ' ' || std::strchr("/\\:", c); };
    if (name.empty() || name == "." || name == ".." || std::ranges::any_of(name, forbidden))
        refuse("a pack with an entry of a forbidden name");
    return name;
}

// The attributes `frame…` exist only if transparent borders were trimmed away.
std::vector<PackedPicture> readDescription(Bytes text, const AstcTexture& texture) {
    // The document is parsed inside `text` and points into it, so names are copied into strings
    // before both are destroyed.
    pugi::xml_document document;
    if (const auto result = document.load_buffer_inplace(text.data(), text.size()); !result) refuse(result.description());
    std::vector<PackedPicture> pictures;
    for (const pugi::xml_node node : document.document_element().children()) {
        const auto get = [&](const char* name) { return node.attribute(name).as_int(); };
        const int x = get("x"), y = get("y"), width = get("width"), height = get("height");
        // An absent attribute reads as 0, so a picture without a width is refused. Subtracting
        // avoids the overflow of x + width: in a texture 8 wide, x = 6 leaves 2, and a width of 3
        // fails.
        if (x < 0 || y < 0 || width < 1 || height < 1 || width > texture.width - x || height > texture.height - y)
            refuse("a picture outside its texture");
        int left = 0, top = 0, fullWidth = width, fullHeight = height;
        if (node.attribute("frameWidth")) {
            constexpr int most = 1 << 14;
            left = get("frameX");
            top = get("frameY");
            fullWidth = get("frameWidth");
            fullHeight = get("frameHeight");
            // The frame has to hold the offset and the picture: with frameX = -5 and width 2 it
            // must be at least 7 wide.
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

Pack::Entry textureAlone(const std::string& name, const AstcTexture& texture) {
    const Rect whole{0, 0, float(texture.width), float(texture.height)};
    return {.name = name, .pictures = {{.name = name, .place = whole, .frame = whole}}, .texture = texture};
}

}

Pack::Pack(Bytes file) : bytes(isPack(file) ? std::move(file) : inflated(file, mostBytes)) { read(false); }

// The head has to reach through the directory, the descriptions and the header of each texture;
// otherwise `part` throws.
Pack Pack::ofHead(Bytes inflated) {
    Pack pack;
    pack.bytes = std::move(inflated);
    pack.read(true);
    return pack;
}

void Pack::read(bool isHead) {
    const std::span<const u8> all = bytes;
    const auto texture = [&](std::size_t offset, std::size_t length) {
        return isHead ? AstcTexture::readSize(part(all, offset, AstcTexture::headerSize))
                      : AstcTexture::read(part(all, offset, length));
    };
    if (!isPack(all) || part(all, packMark.size(), 1)[0] != 1) refuse("not a pack of version 1");
    const std::size_t count = number(all, 4), directory = 8, row = 36;
    // Runs before `reserve`, so a false count can't cause a huge allocation. Reading the count has
    // proved that 8 bytes exist, so the subtraction can't wrap.
    if (count > (all.size() - directory) / row) refuse("a pack with fewer entries than it says");

    // One budget for all descriptions together; otherwise many small streams could each inflate to
    // the full limit.
    std::size_t left = mostDescriptions;
    list.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t at = directory + i * row, offset = number(all, at + 32);
        Entry entry{.name = plainName(part(all, at, 32))};
        // An atlas begins with the bytes 1 and 0, then the description's length at 2, the
        // description at 6, the texture's length and the texture. A plain texture has no stored
        // length and receives everything up to the pack's end.
        if (const auto mark = part(all, offset, 2); mark[0] == 1 && mark[1] == 0) {
            const std::size_t described = number(all, offset + 2);
            entry.description = part(all, offset + 6, described);
            Bytes description = inflated(entry.description, left);
            left -= description.size();
            const std::size_t length = number(all, offset + 6 + described);
            entry.texture = texture(offset + 10 + described, length);
            entry.pictures = readDescription(std::move(description), entry.texture);
        } else {
            entry = textureAlone(entry.name, texture(offset, all.size() - offset));
        }
        list.push_back(std::move(entry));
    }
}

Bytes Pack::Entry::alone() const {
    if (description.empty()) return deflate(texture.file);
    Bytes file = inflated(description, mostDescriptions);
    const std::size_t length = file.size();
    // Here the length has its highest byte first, unlike the numbers in a pack. `ofAtlasFile`
    // swaps it back.
    file.insert(file.begin(), {u8(length >> 24), u8(length >> 16), u8(length >> 8), u8(length)});
    file.insert(file.end(), texture.file.begin(), texture.file.end());
    return file;
}

Pack Pack::ofAtlasFile(std::string name, Bytes file) {
    Pack pack;
    const std::span<const u8> all = pack.bytes = std::move(file);
    const auto description = part(all, 4, __builtin_bswap32(number(all, 0)));
    const AstcTexture texture = AstcTexture::read(all.subspan(4 + description.size()));
    pack.list.push_back({std::move(name), readDescription({description.begin(), description.end()}, texture), texture});
    return pack;
}

Pack Pack::ofTextureFile(std::string name, Bytes inflatedFile) {
    Pack pack;
    pack.bytes = std::move(inflatedFile);
    pack.list.push_back(textureAlone(name, AstcTexture::read(pack.bytes)));
    return pack;
}

// Searches in file order, so the first of several equal names wins. The pointer is valid as long
// as the pack keeps its list.
const Pack::Entry* Pack::find(std::string_view name) const {
    const auto at = std::ranges::find(list, name, &Entry::name);
    return at == list.end() ? nullptr : &*at;
}
