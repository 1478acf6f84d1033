#pragma once

#include "engine/runtime/types.h"

// Premultiplied RGBA pixels, in rows from the top, without gaps.
struct Bitmap {
    int width = 0, height = 0;
    Bytes pixels;

    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(std::size_t(width) * std::size_t(height) * 4) {}
    u8* at(int x, int y) { return pixels.data() + (std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4; }
    const u8* at(int x, int y) const { return pixels.data() + (std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4; }

    static Bitmap decode(std::span<const u8> file); // PNG or JPEG, recognised by the content; throws
    Bytes png() const;                              // without alpha, as it looks on black
};
