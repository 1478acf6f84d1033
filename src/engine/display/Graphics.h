#pragma once

#include "engine/runtime/Platform.h"

#include <cstdint>
#include <span>
#include <vector>

// Everything on the screen is a stream of vertices, four for each picture, letter or box.
struct Vertex {
    enum Kind : std::uint8_t {
        smooth, // a picture
        sharp,  // a picture without smoothing
        letter, // coverage from a letter page
        shape   // only a picture's alpha, in the vertex's colour
    };

    float x, y;           // window pixels
    float u, v;           // position on the texture page, 0 to 1
    std::uint32_t colour; // premultiplied; with alpha 0 the picture is added to what lies below
    std::uint8_t page;
    Kind kind;
    std::uint8_t grey; // 255: without colour
    std::uint8_t unused = 0;
};
static_assert(sizeof(Vertex) == 24);

// The interface to the graphics library. Pictures and letters are stored on pages, large textures that one draw call can use together.
// This class draws nothing, for tests that need no picture; GlGraphics draws.
class Graphics : public One<Graphics, Lifetime::run> {
public:
    enum Store : std::uint8_t {
        pictures, // RGBA, premultiplied
        letters,  // coverage
        blocks    // pictures as ASTC blocks, which only some devices draw
    };
    static constexpr int pageSize(Store store) { return store == letters ? 1024 : 2048; }
    static constexpr int bytesAPixel(Store store) { return store == pictures ? 4 : 1; }
    static constexpr int firstBlockPage = 128; // in a vertex, a page from here on is one of blocks

    // The store for textures whose files contain ASTC blocks: `blocks` keeps them so, `pictures` has them decoded.
    // Desktops have memory to spare, and most of their drivers would only decode the blocks themselves, on the main thread.
    Store storeOfBlocks = Platform::buildsSystem == Platform::desktop ? pictures : blocks;

    virtual ~Graphics() = default;
    // Changes the number of pages to `pages` or a few more. False: there is no memory for them, and nothing has changed.
    virtual bool reserve(Store, int /*pages*/) { return true; }
    // The bytes are rows from top to bottom without gaps. In the store `blocks`, all four numbers are multiples of 4.
    virtual void upload(Store, int /*page*/, int /*x*/, int /*y*/, int /*width*/, int /*height*/, std::span<const std::uint8_t>) {
        pagesChanged = true;
    }
    // Clears the window and draws a whole frame of quads: corners top left, top right, bottom left, bottom right.
    virtual void draw(int /*width*/, int /*height*/, std::span<const Vertex> quads) { drawCalls = quads.empty() ? 0 : 1; }
    virtual void finish() {} // waits until the graphics library has drawn everything
    virtual std::vector<std::uint8_t> picture(int width, int height) {
        return std::vector<std::uint8_t>(std::size_t(width * height * 4));
    }

    int drawCalls = 0;        // of the last frame
    bool pagesChanged = true; // since the stage last drew; the stage resets it
};
