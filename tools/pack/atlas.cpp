/*
 * Packs drawings into one texture: each is trimmed to its visible part, widened by a border,
 * rounded up to whole blocks, and placed by trying several widths in two orders. `makeAtlas` runs
 * these steps and copies the pixels at the end. Drawings, parts and cells share their index,
 * because sorting changes only a separate list of indices. Placing counts in blocks, copying in
 * pixels.
 */
#include "pack/atlas.h"

#include <algorithm>
#include <climits>
#include <cstring>
#include <numeric>
#include <stdexcept>
#include <tuple>

namespace {

// `most` is the longest side of a texture in blocks, the other two are in pixels.
constexpr int border = 2, block = 4, most = AstcTexture::largest / block;

// Rounds up: 4 pixels take one block, 5 take two.
int blocks(int pixels) { return (pixels + block - 1) / block; }

struct Box { // in pixels
    int x, y, width, height;
};

// The smallest box around the pixels whose alpha isn't zero. `right` and `bottom` lie one past the
// last such pixel.
Box visiblePart(const Drawing& drawing) {
    // The box starts inside out, so that the first visible pixel sets all its sides.
    int left = drawing.width, top = drawing.height, right = 0, bottom = 0;
    for (int y = 0; y < drawing.height; ++y)
        for (int x = 0; x < drawing.width; ++x)
            if (drawing.pixels[std::size_t(y * drawing.width + x) * 4 + 3]) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = y + 1;
            }
    // A wholly transparent drawing keeps one pixel, so that `makeAtlas` has something to copy and
    // its clamping a valid range.
    if (right == 0) return {0, 0, 1, 1};
    return {left, top, right - left, bottom - top};
}

struct Cell { // in blocks of the compressed texture, 4 x 4 pixels
    int width, height, x = 0, y = 0;
};

// For 9 x 8 blocks `cost` is (2, 72): two squares of a page, then the area to decide between
// equals.
struct Layout {
    int width = 0, height = 0; // in blocks
    // In the order of the drawings; empty as long as `smallestLayout` has found nothing that fits.
    std::vector<Cell> cells;
    // Compares the space on the game's texture pages first. These consist of squares of 32 x 32 pixels.
    auto cost() const { return std::tuple{(width + 7) / 8 * ((height + 7) / 8), width * height}; }
};

// Puts each cell as high as possible; among equally high places, where it wastes the least space.
Layout layOut(std::vector<Cell> cells, const std::vector<std::size_t>& order, int width) {
    std::vector<int> floor(std::size_t(width), 0); // how far down each column is occupied
    Layout layout{.cells = std::move(cells)};
    for (const std::size_t i : order) {
        Cell& cell = layout.cells[i];
        std::pair best{INT_MAX, INT_MAX};
        for (int x = 0; x + cell.width <= width; ++x) {
            const auto from = floor.begin() + x, to = from + cell.width;
            const int y = *std::max_element(from, to);
            // The second number is the space lost below the cell. Over floors of 3, 1 and 2, a
            // cell 3 wide lands at 3 and wastes 3 * 3 - 6 = 3.
            if (const std::pair found{y, y * cell.width - std::accumulate(from, to, 0)}; found < best) {
                best = found;
                cell.x = x, cell.y = y;
            }
        }
        // Gaps below the cell are closed by this; no later cell can fill them.
        std::fill_n(floor.begin() + cell.x, cell.width, cell.y + cell.height);
        layout.width = std::max(layout.width, cell.x + cell.width);
        layout.height = std::max(layout.height, cell.y + cell.height);
    }
    return layout;
}

Layout smallestLayout(const std::vector<Cell>& cells) {
    std::vector<std::size_t> order(cells.size());
    std::iota(order.begin(), order.end(), 0);
    int widest = 0;
    for (const Cell& cell : cells) widest = std::max(widest, cell.width);

    Layout best;
    const auto tryAll = [&](auto key) {
        std::ranges::stable_sort(order, std::greater{}, [&](std::size_t i) { return key(cells[i]); });
        // Widths grow by one page square, from the widest cell rounded up: 9 blocks start at 16.
        // So each cell finds a place in `layOut`, and only the height can be too much.
        for (int width = (widest + 7) / 8 * 8; width <= most; width += 8) {
            Layout layout = layOut(cells, order, width);
            if (layout.height <= most && (best.cells.empty() || layout.cost() < best.cost())) best = std::move(layout);
        }
    };
    tryAll([](const Cell& c) { return std::pair{c.height, c.width}; });
    tryAll([](const Cell& c) { return std::pair{std::max(c.width, c.height), std::min(c.width, c.height)}; });
    return best;
}

}

Atlas makeAtlas(const std::vector<Drawing>& drawings) {
    std::vector<Box> parts;
    std::vector<Cell> cells;
    for (const Drawing& drawing : drawings) {
        const Box& part = parts.emplace_back(visiblePart(drawing));
        cells.push_back({blocks(part.width + 2 * border), blocks(part.height + 2 * border)});
    }
    const Layout layout = smallestLayout(cells);
    if (layout.cells.empty()) throw std::runtime_error("the pictures don't fit on one texture; spread them over folders");

    Atlas atlas{.width = layout.width * block, .height = layout.height * block};
    atlas.pixels.resize(std::size_t(atlas.width) * std::size_t(atlas.height) * 4);
    for (std::size_t i = 0; i < drawings.size(); ++i) {
        const Drawing& drawing = drawings[i];
        const Box part = parts[i];
        const Cell& cell = layout.cells[i];
        const int left = cell.x * block, top = cell.y * block;
        for (int y = 0; y < cell.height * block; ++y)
            for (int x = 0; x < cell.width * block; ++x) {
                // The border and the rest of the last block repeat the nearest edge pixel: x = 0,
                // 1 and 2 all read the part's first column.
                const int fromX = part.x + std::clamp(x - border, 0, part.width - 1);
                const int fromY = part.y + std::clamp(y - border, 0, part.height - 1);
                std::memcpy(&atlas.pixels[std::size_t((top + y) * atlas.width + left + x) * 4],
                            &drawing.pixels[std::size_t(fromY * drawing.width + fromX) * 4], 4);
            }
        // The place leaves out the border. The frame keeps what trimming removed: a 32 x 32
        // drawing whose visible part starts at 5, 6 gets the frame -5, -6, 32, 32.
        atlas.pictures.push_back({.name = drawing.name,
                                  .place = {float(left + border), float(top + border), float(part.width), float(part.height)},
                                  .frame = {float(-part.x), float(-part.y), float(drawing.width), float(drawing.height)}});
    }
    return atlas;
}
