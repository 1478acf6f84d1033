#pragma once

#include "engine/display/PicturePages.h"
#include "engine/display/geometry.h"
#include "engine/runtime/ByName.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

// A picture on a texture page. Its frame is the full picture, with the transparent borders that aren't stored.
struct Texture {
    float width = 0, height = 0;           // the stored part, in pixels
    float frameX = 0, frameY = 0;          // the frame's corner relative to the stored part; 0 or less
    float framewidth = 0, frameheight = 0; // the full picture
    float left = 0, top = 0;               // position on the page, 0 to 1
    float right = 0, bottom = 0;
    std::uint8_t page = 0;
};

// While a TextureRef exists, its atlas stays on the page.
using TextureRef = std::shared_ptr<const Texture>;

// Pictures that are loaded and dropped together.
class TextureAtlas {
public:
    // `pixels` are premultiplied RGBA, or ASTC blocks for the store `blocks`. Without them the atlas is transparent until
    // `upload`. Null if there is no room.
    static std::shared_ptr<TextureAtlas> make(int width, int height, std::span<const std::uint8_t> pixels,
                                              Graphics::Store = Graphics::pictures);
    Graphics::Store store() const { return area->store; }
    // For an atlas that was made without pixels, or whose pixels the graphics library has lost.
    void upload(std::span<const std::uint8_t> pixels) const;

    // `frame`: the full picture, relative to `place`; empty if nothing was trimmed away
    void add(std::string name, Rect place, Rect frame);
    const Texture* find(std::string_view name) const;
    const auto& all() const { return textures; }

private:
    void clear() const;
    friend TextureRef texture(const std::shared_ptr<const TextureAtlas>&, std::string_view name);
    std::shared_ptr<const PicturePages::Area> area;
    ByName<Texture> textures;
};

// Null if there is no atlas, or no picture with this name in it.
TextureRef texture(const std::shared_ptr<const TextureAtlas>&, std::string_view name);
