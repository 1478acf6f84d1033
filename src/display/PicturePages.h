#pragma once

#include "display/Graphics.h"

#include <array>
#include <memory>
#include <vector>

// Gives out rectangles on the picture pages. A page is a grid of cells, a bit each, so taking and giving back is a matter of a few
// machine words and nothing can leak or crumble.
class PicturePages : public One<PicturePages, Lifetime::run> {
public:
    static constexpr int cell = 32, grid = Graphics::pageSize(Graphics::pictures) / cell;
    static_assert(grid == 64);
    static constexpr int mostPages = 64; // a gigabyte of pixels

    struct Area {
        int page, x, y, width, height; // pixels
        Area(int page, int x, int y, int width, int height) : page(page), x(x), y(y), width(width), height(height) {}
        Area(const Area&) = delete;
        Area& operator=(const Area&) = delete;
        ~Area();
    };
    // Null when the picture is larger than a page, or all pages are full. The area is free again when its last user lets go.
    std::shared_ptr<const Area> take(int width, int height);
    int used() const; // cells
    int count() const { return int(pages.size()); }

private:
    using Page = std::array<std::uint64_t, grid>; // a set bit is a taken cell
    static std::uint64_t bits(int x, int columns);
    void give(const Area&);
    std::vector<Page> pages;
};
