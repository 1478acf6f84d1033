/*
 * Gives out rectangles of texture pages by first fit. `take` searches the pages of one store from
 * the first, marks the cells it finds and returns an owner, whose destructor clears the same cells
 * through `give`. Pages are added when the others are full and removed from the end alone, so the
 * page number in a living area stays valid.
 */
#include "engine/display/PicturePages.h"

#include <bit>
#include <numeric>

namespace {
int cells(int pixels) { return (pixels + PicturePages::cell - 1) / PicturePages::cell; }
}

// Shifting by 64 would be undefined, hence the separate case for a full row. With x = 3 and
// columns = 2 the result is binary 11000.
std::uint64_t PicturePages::bits(int x, int columns) { return (columns == grid ? ~0ull : (1ull << columns) - 1) << x; }

std::shared_ptr<const PicturePages::Area> PicturePages::take(int width, int height, Graphics::Store store) {
    std::vector<Page>& pages = pagesOf(store);
    const int columns = cells(width), rows = cells(height);
    if (columns < 1 || rows < 1 || columns > grid || rows > grid) return nullptr;
    for (int page = 0; page < mostPages; ++page) {
        if (page == int(pages.size())) {
            if (!Graphics::getme().reserve(store, page + 1)) return nullptr;
            pages.emplace_back();
        }
        Page& taken = pages[std::size_t(page)];
        for (int y = 0; y + rows <= grid; ++y) {
            std::uint64_t free = ~0ull;
            for (int row = y; row < y + rows; ++row) free &= ~taken[std::size_t(row)];
            // Runs double until the last step: for 5 columns `run` goes 1, 2, 4, 5. The shift
            // brings in zeros at the top, so a run can't pass the right edge.
            for (int run = 1; run < columns;) { // afterwards a set bit is the first of `columns` free columns
                const int step = std::min(run, columns - run);
                free &= free >> step;
                run += step;
            }
            if (!free) continue;
            const int x = std::countr_zero(free);
            for (int row = y; row < y + rows; ++row) taken[std::size_t(row)] |= bits(x, columns);
            return std::make_shared<const Area>(store, page, x * cell, y * cell, width, height);
        }
    }
    return nullptr;
}

PicturePages::Area::~Area() {
    // An area may outlive the allocator, and then has nothing to give back.
    if (PicturePages* pages = PicturePages::live()) pages->give(*this);
}

void PicturePages::give(const Area& area) {
    for (int row = area.y / cell; row < area.y / cell + cells(area.height); ++row)
        pagesOf(area.store)[std::size_t(area.page)][std::size_t(row)] &= ~bits(area.x / cell, cells(area.width));
}

void PicturePages::dropEmpty() {
    for (const Graphics::Store store : {Graphics::pictures, Graphics::getme().storeOfBlocks}) {
        std::vector<Page>& pages = pagesOf(store);
        while (!pages.empty() && pages.back() == Page{}) pages.pop_back();
        Graphics::getme().reserve(store, count(store));
    }
}

int PicturePages::used() const {
    int count = 0;
    for (const auto& pages : stores)
        for (const Page& page : pages)
            for (const std::uint64_t row : page) count += std::popcount(row);
    return count;
}
