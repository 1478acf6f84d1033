#pragma once

#include "engine/component/Rows.h"

// The rows of a short list that the server may send again while the player taps it. An entry keeps its row, so the tap still
// reaches its button. `fill` runs again for that row, so use `setOnTap` in it, not `onTap`.
//
//     LastingRows<OfferRow> rows{list, pattern};
//     rows.show(offers, &MarketOffer::index, [](OfferRow& row, const MarketOffer& offer) { … });
template <class R> class LastingRows {
public:
    LastingRows(Q8Component& parent, Q8Component& pattern, RowPlaces places = {}) : rows(parent, pattern, places) {}

    void show(const auto& entries, auto idOf, const auto& fill) {
        std::size_t shown = 0; // rows that are already in their new places
        for (const auto& entry : entries) {
            const i64 id = std::invoke(idOf, entry);
            const auto kept = std::find(ids.begin() + std::ptrdiff_t(shown), ids.end(), id);
            const std::size_t at = std::size_t(kept - ids.begin());
            if (kept == ids.end()) {
                rows.add();
                ids.push_back(id);
            }
            if (at != shown) {
                rows.moveTo(rows[at], shown);
                std::rotate(ids.begin() + std::ptrdiff_t(shown), ids.begin() + std::ptrdiff_t(at),
                            ids.begin() + std::ptrdiff_t(at) + 1);
            }
            ++shown;
        }
        rows.resize(shown);
        ids.resize(shown);
        // Last, because `fill` may place its row itself, and `moveTo` would undo that.
        for (std::size_t at = 0; const auto& entry : entries) fill(rows[at++], entry);
    }

private:
    Rows<R> rows;
    std::vector<i64> ids;
};
