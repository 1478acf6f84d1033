#pragma once

#include "engine/runtime/Platform.h"

#include <cstdint>
#include <span>
#include <vector>

// The whole screen is drawn as quads of four vertices.
struct Vertex {
    enum Kind : std::uint8_t {
        smooth, // a picture
        sharp,  // a picture without smoothing
        letter, // a letter or a box, in the vertex's colour
        shape   // only a picture's shape, in the vertex's colour
    };

    float x, y;           // window pixels
    float u, v;           // position on the texture page, 0 to 1
    std::uint32_t colour; // premultiplied; with alpha 0 the picture is added to what is drawn behind it
    std::uint8_t page;
    Kind kind;
    std::uint8_t grey; // 255: fully grey
    std::uint8_t unused = 0;
};
static_assert(sizeof(Vertex) == 24);

// The interface to the graphics library. Pictures and letters are stored on pages, which are large textures. This base class
// draws nothing, for tests; GlGraphics draws.
class Graphics : public One<Graphics, Lifetime::run> {
public:
    enum Store : std::uint8_t {
        pictures, // RGBA, premultiplied
        letters,  // the opacity of each pixel
        blocks    // pictures as ASTC blocks, which only some devices draw
    };
    static constexpr int pageSize(Store store) { return store == letters ? 1024 : 2048; }
    static constexpr int bytesAPixel(Store store) { return store == pictures ? 4 : 1; }
    static constexpr int firstBlockPage = 128; // added to `Vertex::page` for pages of the store `blocks`

    // Where textures of ASTC blocks are stored. Most desktop drivers can't draw blocks, so there they are decoded into
    // `pictures`.
    Store storeOfBlocks = Platform::buildsSystem == Platform::desktop ? pictures : blocks;

    virtual ~Graphics() = default;
    // Changes the number of pages to `pages` or slightly more. Returns false, and changes nothing, if there is no memory.
    virtual bool reserve(Store, int /*pages*/) { return true; }
    // The bytes are rows from the top, without gaps. For `blocks`, the position and the size must be multiples of 4.
    virtual void upload(Store, int /*page*/, int /*x*/, int /*y*/, int /*width*/, int /*height*/, std::span<const std::uint8_t>) {
        pagesChanged = true;
    }
    // Clears the window and draws a frame. A quad's vertices are top left, top right, bottom left, bottom right.
    virtual void draw(int /*width*/, int /*height*/, std::span<const Vertex> quads) { drawCalls = quads.empty() ? 0 : 1; }
    virtual void finish() {} // waits until all drawing is finished
    virtual std::vector<std::uint8_t> picture(int width, int height) {
        return std::vector<std::uint8_t>(std::size_t(width * height * 4));
    }

    int drawCalls = 0;        // of the last frame
    bool pagesChanged = true; // since the stage last drew; the stage resets it
};
