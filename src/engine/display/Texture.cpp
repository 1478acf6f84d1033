/*
 * Places groups of pictures on shared texture pages and finds them again by name. An atlas first
 * takes an area of a page, then fills it with its pixels or with transparent rows. Each added
 * picture is converted from a place within the atlas to a position on the page. A reference to a
 * picture keeps the whole atlas alive, and with it the area.
 */
#include "engine/display/Texture.h"

#include <algorithm>

namespace {

constexpr int clearedRows = 64; // per upload

// Transparent rows in the store's format. An ASTC block of one colour begins with FC FD and six FF.
std::span<const std::uint8_t> transparentRows(Graphics::Store store) {
    // Enough for 64 rows of a full page's width, so narrower areas use just the beginning. The
    // arrays are static, so the returned span stays valid.
    constexpr std::size_t pixels = std::size_t(clearedRows) * std::size_t(Graphics::pageSize(Graphics::pictures));
    static constexpr std::array<std::uint8_t, pixels * 4> asPictures{};
    // One byte per pixel, as a block of 16 bytes covers 16 pixels. The second half of each block
    // holds its colour and stays zero, which is transparent.
    static constexpr std::array<std::uint8_t, pixels> asBlocks = [] {
        std::array<std::uint8_t, pixels> all{};
        for (std::size_t block = 0; block < all.size(); block += 16)
            for (std::size_t i = 0; i < 8; ++i) all[block + i] = i == 0 ? 0xFC : i == 1 ? 0xFD : 0xFF;
        return all;
    }();
    return store == Graphics::blocks ? std::span<const std::uint8_t>{asBlocks} : asPictures;
}

}

std::shared_ptr<TextureAtlas> TextureAtlas::make(int width, int height, std::span<const std::uint8_t> pixels,
                                                 Graphics::Store store) {
    auto atlas = std::make_shared<TextureAtlas>();
    atlas->area = PicturePages::getme().take(width, height, store);
    if (!atlas->area) return nullptr;
    if (pixels.empty()) atlas->clear();
    else atlas->upload(pixels);
    return atlas;
}

void TextureAtlas::clear() const {
    // An area 150 high is cleared in strips of 64, 64 and 22 rows.
    for (int y = 0; y < area->height; y += clearedRows) {
        const int height = std::min(clearedRows, area->height - y);
        const auto bytes = std::size_t(area->width * height * Graphics::bytesAPixel(area->store));
        Graphics::getme().upload(area->store, area->page, area->x, area->y + y, area->width, height,
                                 transparentRows(area->store).first(bytes));
    }
}

void TextureAtlas::upload(std::span<const std::uint8_t> pixels) const {
    Graphics::getme().upload(area->store, area->page, area->x, area->y, area->width, area->height, pixels);
}

void TextureAtlas::add(std::string name, Rect place, Rect frame) {
    // An untrimmed picture is its own frame, with its corner at 0, 0.
    if (frame.empty()) frame = {0, 0, place.width, place.height};
    constexpr float page = float(Graphics::pageSize(Graphics::pictures));
    const float x = place.x + float(area->x), y = place.y + float(area->y);
    // Both stores share one numbering: block pages count from `firstBlockPage`, the others from 0.
    // A texture's page number thus also tells its store.
    const int first = store() == Graphics::blocks ? Graphics::firstBlockPage : 0;
    // A second picture of the same name replaces the first.
    textures.insert_or_assign(std::move(name), Texture{.width = place.width,
                                                       .height = place.height,
                                                       .frameX = frame.x,
                                                       .frameY = frame.y,
                                                       .framewidth = frame.width,
                                                       .frameheight = frame.height,
                                                       .left = x / page,
                                                       .top = y / page,
                                                       .right = (x + place.width) / page,
                                                       .bottom = (y + place.height) / page,
                                                       .page = std::uint8_t(first + area->page)});
}

const Texture* TextureAtlas::find(std::string_view name) const {
    const auto at = textures.find(name);
    return at == textures.end() ? nullptr : &at->second;
}

TextureRef texture(const std::shared_ptr<const TextureAtlas>& atlas, std::string_view name) {
    const Texture* found = atlas ? atlas->find(name) : nullptr;
    // The reference points to the texture but shares ownership of the atlas, which is what keeps
    // the texture's memory valid.
    return found ? TextureRef{atlas, found} : nullptr;
}
