#pragma once

#include "engine/display/PicturePages.h"
#include "engine/display/geometry.h"
#include "engine/runtime/ByName.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

// A picture on a texture page. Its frame is the full picture before transparent borders were trimmed away. An Image that shows it has the
// frame's size.
struct Texture {
    float width = 0, height = 0;           // what is stored, in pixels
    float frameX = 0, frameY = 0;          // 0 or less: where the frame begins, seen from the stored part
    float framewidth = 0, frameheight = 0; // the full picture
    float left = 0, top = 0;               // position on the page, 0 to 1
    float right = 0, bottom = 0;
    std::uint8_t page = 0;
};

// Holding one keeps its atlas on the page, so nothing draws a deleted texture.
using TextureRef = std::shared_ptr<const Texture>;

// Pictures that were packed and are loaded and dropped together.
class TextureAtlas {
public:
    // `pixels` are premultiplied RGBA, or ASTC blocks for the store `blocks`. Without any, the atlas is transparent until `upload`. Null if it fits
    // on no page.
    static std::shared_ptr<TextureAtlas> make(int width, int height, std::span<const std::uint8_t> pixels,
                                              Graphics::Store = Graphics::pictures);
    Graphics::Store store() const { return area->store; }
    // Fills an atlas that was made without pixels, or refills one whose pixels the graphics library has lost.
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

// The picture of that name, or null when there is no atlas or it has none.
TextureRef texture(const std::shared_ptr<const TextureAtlas>&, std::string_view name);
