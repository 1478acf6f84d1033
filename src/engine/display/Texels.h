#pragma once

#include "engine/display/Astc.h"
#include "engine/display/Texture.h"

// Pixels in the format of `store`, ready for a texture page. Any thread may make them.
struct Texels {
    Graphics::Store store = Graphics::pictures;
    int width = 0, height = 0;
    Bytes bytes;

    static Texels of(Bitmap bitmap) { return {Graphics::pictures, bitmap.width, bitmap.height, std::move(bitmap.pixels)}; }
    static Texels of(const AstcTexture& texture, Graphics::Store store, AstcDecoder& decoder) {
        if (store != Graphics::blocks) return of(decoder.decode(texture));
        return {store, texture.columns() * 4, texture.rows() * 4, {texture.blocks.begin(), texture.blocks.end()}};
    }

    std::shared_ptr<TextureAtlas> putOnPage() const { return TextureAtlas::make(width, height, bytes, store); } // main thread
};
