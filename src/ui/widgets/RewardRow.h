#pragma once

#include "ui/widgets/itembox.h"

// Where the cells of a RewardRow stand in their panel.
struct RewardPlaces {
    Point at;              // of the first cell
    Point pitch{90, 90};   // from one to the next, and from line to line
    int columns = 0;       // 0: all in one line
    float scale = 1;       // of each cell; the pitch is not scaled
    std::size_t limit = 0; // the most rewards that show; 0: all show
    bool centred = false;  // each line across the panel's width, in place of `at.x`
    bool framed = false;   // each cell lies on the dialog's own picture "icon"
};

// Rewards in item cells. A refill reuses the cells.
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
    std::vector<std::unique_ptr<itembox>> cells; // those beyond `shown` are hidden
    std::size_t shown = 0;
};
