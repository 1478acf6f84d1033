#pragma once

#include "engine/component/Rows.h"

// The rows of a list that the server may send again while the player taps it. An entry keeps its row and its place, so a tap
// means what he saw there. A vanished entry leaves a gap, and new ones follow at the end. The gaps close when the list comes back
// to the screen, or when it has only new entries. `fill` runs again for the same row, so use `setOnTap` in it, not `onTap`.
//
//     LastingRows<OfferRow> rows{list, pattern};
//     rows.show(offers, &MarketOffer::index, [](OfferRow& row, const MarketOffer& offer) { … });
template <class R, class Id = i64> class LastingRows {
    struct Place final : R {
        using R::R;
        void onLeftScreen() override { hasLeftScreen = true; }
        Id id{};
        bool isGap = false, hasLeftScreen = false;
    };

public:
    LastingRows(Q8Component& parent, Q8Component& pattern, RowPlaces places = {}) : rows(parent, pattern, places) {}

    void clear() { rows.clear(); }

    void show(const auto& entries, auto idOf, const auto& fill) {
        const auto isShown = [&](const auto& entry) {
            return std::ranges::count(rows, Id{std::invoke(idOf, entry)}, &Place::id) > 0;
        };
        if (std::ranges::none_of(entries, isShown) || rows.front().hasLeftScreen || !rows.front().isOnScreen()) rows.clear();
        for (Place& row : rows) row.isGap = true;
        for (const auto& entry : entries) {
            const Id id{std::invoke(idOf, entry)};
            const auto kept = std::ranges::find_if(rows, [&](const Place& row) { return row.isGap && row.id == id; });
            Place& row = kept == rows.end() ? rows.add() : *kept;
            row.id = id;
            row.isGap = false;
            fill(row, entry);
        }
        for (Place& row : rows) { // a gap isn't hidden, because the list would become shorter
            row.touchable = !row.isGap;
            row.setAlpha(row.isGap ? 0 : 1);
        }
    }

    // Includes the gaps, which aren't `touchable`.
    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }

private:
    Rows<Place> rows;
};
