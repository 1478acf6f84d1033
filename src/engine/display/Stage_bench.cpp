/*
 * Measures the display in three ways: a crowd of moving pictures against SDL's renderer, walking
 * the tree against a plain loop that writes the same quads, and moving labels by their draw calls,
 * time, allocations and new glyphs. A Crowd holds the positions and pixels without knowing who
 * draws them, so Tree and LibraryRenderer show the same. Positions change in `move`, and the tree
 * takes them over in `follow`, so the order in a frame is move, follow, draw.
 */
#include "allocations.h"
#include "bench.h"
#include "engine/display/Glyphs.h"
#include "engine/display/Image.h"
#include "engine/display/TestPicture.h"
#include "engine/display/TestStage.h"
#include "engine/display/TextField.h"

#include <SDL.h>

#include <random>

namespace {

// Moving pictures from several atlases in mixed order.
struct Crowd {
    static constexpr int pictures = 20'000, atlases = 8, side = 256, cell = 16, cells = side / cell;
    struct Walker {
        Point at, step;
        int atlas, column, row;
    };
    std::vector<Walker> walkers;
    std::vector<Bitmap> sheets;

    Crowd() {
        // The seed is fixed, so each run draws the same crowd and its figures can be compared with
        // earlier ones.
        std::mt19937 random{1};
        const auto below = [&](int end) { return int(random() % unsigned(end)); };
        // Steps are 0.1 to 0.9 points in each direction. Values in braces are evaluated from left
        // to right, so the random numbers reach the same fields with every compiler.
        for (int i = 0; i < pictures; ++i)
            walkers.push_back({{float(below(1340)), float(below(740))},
                               {float(below(9) + 1) / 10, float(below(9) + 1) / 10},
                               below(atlases),
                               below(cells),
                               below(cells)});
        // Each fourth byte, the alpha, is 200 and the others are below it. The pictures are
        // therefore translucent and need blending, and no colour exceeds its alpha.
        for (int i = 0; i < atlases; ++i)
            std::ranges::generate(sheets.emplace_back(side, side).pixels,
                                  [&, n = 0]() mutable { return u8(++n % 4 ? below(200) : 200); });
    }
    void move() {
        for (Walker& walker : walkers) {
            walker.at = walker.at + walker.step;
            // Points the step towards the middle instead of reversing it. At 1340.5 with a step of
            // 0.5, 670 - 1340.5 is negative, so the step becomes -0.5. A walker that is still
            // outside in the next frame keeps its way back, where a plain reversal would turn it
            // outwards again.
            if (walker.at.x < 1 || walker.at.x > 1340) walker.step.x = std::copysign(walker.step.x, 670 - walker.at.x);
            if (walker.at.y < 1 || walker.at.y > 740) walker.step.y = std::copysign(walker.step.y, 370 - walker.at.y);
        }
    }
};

struct Tree {
    // 1000 groups of 20 images. Both vectors get their full size here and don't grow, because the
    // tree refers to their elements by address.
    std::vector<Container> groups{Crowd::pictures / 20};
    std::vector<Image> images{Crowd::pictures};

    explicit Tree(const Crowd& crowd) {
        std::vector<std::shared_ptr<TextureAtlas>> atlases;
        for (const Bitmap& sheet : crowd.sheets) atlases.push_back(TextureAtlas::make(sheet.width, sheet.height, sheet.pixels));
        // The name is the number of the cell: row 2, column 5 gives 37. With 8 x 256 cells for
        // 20,000 walkers, about ten share a cell, and the same name and rectangle are added again.
        for (std::size_t i = 0; const Crowd::Walker& walker : crowd.walkers) {
            const auto& atlas = atlases[std::size_t(walker.atlas)];
            const std::string name = std::to_string(walker.row * Crowd::cells + walker.column);
            constexpr float cell = Crowd::cell;
            atlas->add(name, {float(walker.column) * cell, float(walker.row) * cell, cell, cell}, {});
            images[i].setTexture(texture(atlas, name));
            groups[i / 20].addChild(images[i]);
            ++i;
        }
        for (Container& group : groups) Stage::getme().UIRoot.addChild(group);
        follow(crowd);
    }
    void follow(const Crowd& crowd) {
        // Image i belongs to walker i, so the order of the walkers must not change after the tree
        // was built.
        for (std::size_t i = 0; i < images.size(); ++i) images[i].setPosition(crowd.walkers[i].at);
    }
};

// Draws the crowd with SDL's own renderer, to compare the times.
struct LibraryRenderer {
    SDL_Window* window;
    SDL_Renderer* renderer;
    std::vector<SDL_Texture*> textures;

    explicit LibraryRenderer(const Crowd& crowd) {
        // SDL reads these hints when the renderer and the textures are created, so they must be
        // set before.
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        window = SDL_CreateWindow("", 0, 0, 1366, 768, SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
        if (!renderer) throw std::runtime_error(SDL_GetError());
        for (const Bitmap& sheet : crowd.sheets) {
            textures.push_back(
                SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheet.width, sheet.height));
            SDL_UpdateTexture(textures.back(), nullptr, sheet.pixels.data(), sheet.width * 4);
            SDL_SetTextureBlendMode(textures.back(), SDL_BLENDMODE_BLEND);
        }
    }
    // Destroying the renderer also frees its textures, and it must go before its window.
    ~LibraryRenderer() { SDL_DestroyRenderer(renderer), SDL_DestroyWindow(window); }

    void draw(const Crowd& crowd) {
        SDL_RenderClear(renderer);
        for (const Crowd::Walker& walker : crowd.walkers) {
            const SDL_Rect from{walker.column * Crowd::cell, walker.row * Crowd::cell, Crowd::cell, Crowd::cell};
            const SDL_FRect to{walker.at.x, walker.at.y, Crowd::cell, Crowd::cell};
            SDL_RenderCopyF(renderer, textures[std::size_t(walker.atlas)], &from, &to);
        }
        // With batching, the copies wait in SDL's queue. Without the flush, their cost would be
        // missing from the measured time.
        SDL_RenderFlush(renderer);
    }
};

void draw() {
    TestStage device;
    const TestPicture screen;
    // Remembered before the library's renderer exists, because creating it makes another context
    // current.
    SDL_Window* const window = SDL_GL_GetCurrentWindow();
    const SDL_GLContext context = SDL_GL_GetCurrentContext();
    Crowd crowd;
    Tree tree{crowd};
    Medians times;
    {
        LibraryRenderer library{crowd};
        times = inTurns(
            21,
            [&] {
                // The library's turn leaves its own context current, so ours must be restored
                // before drawing.
                SDL_GL_MakeCurrent(window, context);
                // Both turns move the crowd, so both pay for it and neither draws a frame twice.
                crowd.move();
                tree.follow(crowd);
                device.frame();
                Graphics::getme().finish();
            },
            [&] {
                crowd.move();
                library.draw(crowd);
                Graphics::getme().finish(); // waits for the current context, which is the library's
            });
    }
    // The renderer was destroyed at the end of the block, together with its context. What is
    // destroyed after this needs the first context again.
    SDL_GL_MakeCurrent(window, context);
    figure("draw", times.ours, "ms a frame", times.other, "the window library's renderer");
}

void walk() {
    TestStage device;
    const Crowd crowd;
    const Tree tree{crowd};
    // All that a quad needs, laid out in one row. Reading it in a loop is the yardstick for what
    // the tree's walk adds.
    struct Flat {
        Rect place;
        Painter::Source from;
        std::uint32_t colour;
        std::uint8_t page;
    };
    std::vector<Flat> flat;
    for (const Image& image : tree.images) {
        const Texture& t = *image.texture();
        // The colour ~0u has all bits set, which is opaque white and leaves the picture's own
        // colours unchanged.
        flat.push_back({{image.x(), image.y(), t.width, t.height}, {t.left, t.top, t.right, t.bottom}, ~0u, t.page});
    }
    std::vector<Vertex> stream(flat.size() * 4);
    const auto write = [&] {
        Vertex* v = stream.data();
        for (const auto [place, from, colour, page] : flat) {
            *v++ = {place.x, place.y, from.left, from.top, colour, page, Vertex::smooth, 0};
            *v++ = {place.right(), place.y, from.right, from.top, colour, page, Vertex::smooth, 0};
            *v++ = {place.x, place.bottom(), from.left, from.bottom, colour, page, Vertex::smooth, 0};
            *v++ = {place.right(), place.bottom(), from.right, from.bottom, colour, page, Vertex::smooth, 0};
        }
        // Included because `Stage::draw` also ends with this call, so the difference between the
        // times is that of producing the vertices.
        Graphics::getme().draw(1366, 768, stream);
    };
    const Medians times = inTurns(
        501, [&] { device.stage.draw(); }, write);
    // Walkers start at most at 1339, 739 and are 16 points large, so they lie within the stage of
    // 1366 x 768 and no quad should be missing. With unequal counts the times would not be
    // comparable.
    if (device.stage.quadsDrawn() != flat.size()) throw std::logic_error("the two don't write the same");
    figure("walk", times.ours, "ms a frame", times.other, "a plain loop");
}

void labels() {
    TestStage device;
    const TestPicture screen;
    Crowd crowd;
    std::vector<TextField> names{500};
    for (std::size_t i = 0; i < names.size(); ++i) {
        // Chinese and Latin names alternate, and the number makes each text different, so no two
        // labels are the same.
        names[i].setText((i % 2 ? "青云剑客" : "Wanderer") + std::to_string(i));
        names[i].setOutline(Q8Filter::nameNativeFilter);
        device.stage.gamemap.addChild(names[i]);
    }
    const auto frame = [&] {
        crowd.move();
        // The labels are in the layer that is enlarged by 1.4. Dividing by it keeps the crowd
        // within the window: 1340 becomes 957 there.
        for (std::size_t i = 0; i < names.size(); ++i) names[i].setPosition(crowd.walkers[i].at * (1 / Stage::worldScale));
        device.frame();
    };
    // There is nothing to compare with, so the second turn is empty and just `ours` is reported.
    const Medians times = inTurns(
        21, [&] { frame(), Graphics::getme().finish(); }, [] {});
    // Must be read before the graphics is replaced below, as the count belongs to the one that
    // drew the frames.
    figure("labels", Graphics::getme().drawCalls, "draw calls", 3, "at most");
    figure("labels-ms", times.ours, "ms a frame");

    // This Graphics draws nothing, because the allocations of the graphics driver must not count.
    Client::current().put(std::make_unique<Graphics>());
    // Read after the timed frames, which have already drawn these texts, so the difference below
    // counts glyphs drawn during the hundred frames.
    const int drawn = Glyphs::getme().drawn;
    const auto hundredFrames = [&] {
        for (int i = 0; i < 100; ++i) frame();
    };
    // Runs the hundred frames, so it must stay before the next figure, which reads their effect on
    // the glyphs.
    figure("labels-allocations", double(allocationsOf(hundredFrames)), "in 100 frames");
    figure("labels-new-glyphs", Glyphs::getme().drawn - drawn, "in 100 frames");
}

const Bench drawBench{"draw", draw}, walkBench{"walk", walk}, labelsBench{"labels", labels};

}
