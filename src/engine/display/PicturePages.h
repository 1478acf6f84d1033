#pragma once

#include "engine/display/Graphics.h"

#include <array>
#include <memory>
#include <vector>

// Reserves areas on the texture pages of the stores `pictures` and `blocks`. A page is a grid of cells, one bit each.
class PicturePages : public One<PicturePages, Lifetime::run> {
public:
    static constexpr int cell = 32, grid = Graphics::pageSize(Graphics::pictures) / cell;
    static_assert(grid == 64);
    static constexpr int mostPages = 64; // in each store; in `pictures` they take a gigabyte
    static_assert(mostPages <= Graphics::firstBlockPage);

    struct Area {
        Graphics::Store store;
        int page, x, y, width, height; // pixels
        Area(Graphics::Store store, int page, int x, int y, int width, int height)
            : store(store), page(page), x(x), y(y), width(width), height(height) {}
        Area(const Area&) = delete;
        Area& operator=(const Area&) = delete;
        ~Area();
    };
    // Null if the picture is larger than a page, or there is no room. The area stays reserved while the pointer exists.
    std::shared_ptr<const Area> take(int width, int height, Graphics::Store = Graphics::pictures);
    void dropEmpty(); // removes empty pages at the end of the list; slow, because it copies the others
    int used() const; // in cells
    int count(Graphics::Store store) const { return int(stores[store == Graphics::blocks].size()); }

private:
    using Page = std::array<std::uint64_t, grid>; // a set bit is a taken cell
    static std::uint64_t bits(int x, int columns);
    void give(const Area&);
    std::vector<Page>& pagesOf(Graphics::Store store) { return stores[store == Graphics::blocks]; }
    std::vector<Page> stores[2];
};
