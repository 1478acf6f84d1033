#pragma once

#include "ui/widgets/itembox.h"

// How a RewardRow places its cells in its panel.
struct RewardPlaces {
    Point at;              // of the first cell
    Point pitch{90, 90};   // x: from cell to cell; y: from line to line
    int columns = 0;       // 0: all in one line
    float scale = 1;       // of each cell; the pitch is not scaled
    std::size_t limit = 0; // how many rewards are shown at most; 0: all
    bool centred = false;  // centres each line of cells in the panel; `at.x` is then ignored
    bool framed = false;   // each cell's background is the dialog's picture "icon"
};

// Shows rewards in item cells.
//
//     RewardRow gifts{get<Q8Panel>(12), {.limit = 4, .centred = true}};
//     gifts.show(items::readRewards(data["award"], "bind"));
class RewardRow {
public:
    explicit RewardRow(Q8Component& panel, RewardPlaces places = {}) : holders{&panel}, places(places) {}
    explicit RewardRow(std::vector<Q8Component*> holders, bool framed = false); // one cell in each

    void show(std::span<const items::Reward>);

    std::size_t size() const { return shown; }
    itembox& operator[](std::size_t index) const { return *cells[index]; }

private:
    Point placeOf(std::size_t index) const;

    std::vector<Q8Component*> holders;
    RewardPlaces places;
    std::vector<std::unique_ptr<itembox>> cells;
    std::size_t shown = 0;
};
