#pragma once

#include "engine/display/Astc.h"
#include "engine/display/Graphics.h"
#include "engine/runtime/Scope.h"

// Draws with OpenGL ES 3, in the context that is current when it is made.
class GlGraphics final : public Graphics {
public:
    // Replaces the client's Graphics by a new GlGraphics, and uploads all pictures again.
    static void install();

    explicit GlGraphics(Store forBlocks);
    ~GlGraphics() override;

    bool reserve(Store, int pages) override;
    void upload(Store, int page, int x, int y, int width, int height, std::span<const std::uint8_t>) override;
    void draw(int width, int height, std::span<const Vertex> quads) override;
    void drawInOneRun() { multiDraw = nullptr; } // for tests on a software rasteriser: uses one draw call, as on a GPU
    void finish() override;
    std::vector<std::uint8_t> picture(int width, int height) override;

private:
    struct Array {
        unsigned texture = 0;
        int pages = 0;
    } arrays[3];
    bool keepsBlocks(Store store) const { return store == blocks && copyImage; }
    // True while a phone's window is minimised: then the graphics library ignores each call, and iOS ends a program that makes one.
    // When the window returns, all pictures are uploaded again.
    bool missesChange();
    bool resize(Store, int pages);
    void copyPages(Store, unsigned into, int pages) const;
    void drawInRuns(std::size_t quads);

    unsigned program, vertexArray, vertices, indices;
    int scale;
    std::size_t indexed = 0; // quads that fit into the index buffer

    // Copies pages of ASTC blocks. Null if the device can't draw or copy them; the store `blocks` then holds decoded pixels.
    void (*copyImage)(unsigned from, unsigned target, int level, int x, int y, int z, unsigned to, unsigned toTarget, int toLevel,
                      int toX, int toY, int toZ, int width, int height, int depth);
    AstcDecoder decoder;

    // For `drawInRuns`. Null unless a software rasteriser draws.
    void (*multiDraw)(unsigned mode, const int* counts, unsigned type, const void* const* starts, int runs) = nullptr;
    std::vector<int> runCounts;
    std::vector<const void*> runStarts;

    Timer onReturn; // runs if a change was missed
    Scope scope;
};
