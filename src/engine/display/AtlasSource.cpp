/*
 * Turns a pack of atlases or a single picture into a DecodedAtlas, which has texels, the places of
 * its pictures and a hint whether the file holds more atlases. `take` picks the cheapest way to
 * the wanted entry: a pack that is already open, a split entry, the head of the file if only sizes
 * are needed, or else the whole file. Errors are thrown to the caller.
 */
#include "engine/display/AtlasSource.h"

#include "engine/display/splitPacks.h"
#include "engine/runtime/compression.h"

#include <cstring>
#include <fstream>
#include <stdexcept>

namespace {

// Adds a border of copied pixels, because smoothing reads half a pixel beyond the picture.
DecodedAtlas bordered(const Bitmap& from, int width, int height, const std::string& name) {
    constexpr int page = Graphics::pageSize(Graphics::pictures);
    // Either 0 or 1 on each axis: a picture that would no longer fit the page with its border goes
    // without one there. With both borders, 100 x 50 pixels become 102 x 52, and the picture
    // starts at (1, 1).
    const int left = width + 2 <= page, top = height + 2 <= page;
    DecodedAtlas atlas{.texels = {Graphics::pictures, width + 2 * left, height + 2 * top},
                       .pictures = {{.name = name, .place = {float(left), float(top), float(width), float(height)}}}};
    if (from.pixels.empty()) return atlas; // `withoutPixels` needs only the sizes

    Bitmap to{atlas.texels.width, atlas.texels.height};
    for (int y = 0; y < to.height; ++y) {
        // Rows of the border repeat the nearest row of the picture: with a height of 50 and a
        // border, y = 0 reads row 0 and y = 51 reads row 49.
        const int row = std::clamp(y - top, 0, height - 1);
        std::memcpy(to.at(0, y), from.at(0, row), 4);
        std::memcpy(to.at(left, y), from.at(0, row), std::size_t(width) * 4);
        std::memcpy(to.at(to.width - 1, y), from.at(width - 1, row), 4);
    }
    atlas.texels.bytes = std::move(to.pixels);
    return atlas;
}

}

std::string_view AtlasSource::nameOf(std::string_view path) {
    // Without a "/", `rfind` gives npos, and npos + 1 is 0, so nothing is removed. The next line
    // cuts at the last dot: "a/b.c.png" gives "b.c".
    path.remove_prefix(path.rfind('/') + 1);
    return path.substr(0, path.rfind('.'));
}

Bytes AtlasSource::read() const {
    auto bytes = assets.load(path);
    if (!bytes) throw std::runtime_error("no such file");
    return std::move(*bytes);
}

// Reads only the beginning of a pack, because reading it all takes longer than a frame. Empty if that isn't enough.
std::optional<Pack> AtlasSource::openHead() const {
    constexpr std::size_t enough = 1 << 14;
    Bytes bytes(enough);
    std::ifstream file{assets.place(path).value_or(""), std::ios::binary};
    file.read(reinterpret_cast<char*>(bytes.data()), std::streamsize(bytes.size()));
    bytes.resize(std::size_t(file.gcount()));
    try {
        if (auto inflated = inflateHead(bytes, enough)) bytes = std::move(*inflated);
        return Pack::ofHead(std::move(bytes));
    } catch (const std::runtime_error&) { return {}; }
}

// The whole pack is read once and then kept for the other atlases.
const Pack& AtlasSource::open() { return pack ? *pack : pack.emplace(read()); }

std::vector<std::string> AtlasSource::names() {
    if (!isPack()) return {std::string{nameOf(path)}};
    std::vector<std::string> all;
    for (const Pack::Entry& entry : open().entries()) all.push_back(entry.name);
    return all;
}

DecodedAtlas AtlasSource::take(const std::string& name, Graphics::Store storeOfBlocks, AstcDecoder* decoder) {
    if (!isPack()) {
        const Bitmap picture = Bitmap::decode(read());
        return bordered(picture, picture.width, picture.height, name);
    }
    std::optional<Pack> part = pack ? std::nullopt : readSplitEntry(assets, data, path, name);
    // The head has the sizes but may lack the blocks, so it serves only when there is no decoder.
    // If it fails, the whole pack is opened below.
    if (!part && !pack && !decoder) part = openHead();
    // `entry` and `texture` refer into `from`, so `part` has to live until the end.
    const Pack& from = part ? *part : open();
    const Pack::Entry* entry = from.find(name);
    if (!entry) throw std::runtime_error("it holds no " + name);
    const AstcTexture& texture = entry->texture;

    const Rect whole{0, 0, float(texture.width), float(texture.height)};
    const auto namesake = std::ranges::find(entry->pictures, name, &PackedPicture::name);
    const bool named = namesake != entry->pictures.end();
    DecodedAtlas atlas;
    // A picture that fills the texture and bears the atlas's name is handled like a single picture
    // file, with a border. The decoded bitmap is padded to whole blocks, and `bordered` cuts it to
    // the real size, such as 520 to 518 pixels.
    if (named && namesake->place == whole) {
        atlas = bordered(decoder ? decoder->decode(texture) : Bitmap{}, texture.width, texture.height, name);
    } else {
        atlas.texels = decoder ? Texels::of(texture, storeOfBlocks, *decoder)
                               : Texels{storeOfBlocks, texture.columns() * 4, texture.rows() * 4};
        atlas.pictures = entry->pictures;
    }
    // Makes sure that the atlas's own name finds a picture, because `AtlasHandle::texture()` asks
    // for it.
    if (!named) atlas.pictures.push_back({.name = name, .place = whole});
    // Tells `AssetManager::arrive` whether to keep the source open for the other atlases.
    atlas.hasSiblings = from.entries().size() > 1;
    return atlas;
}
