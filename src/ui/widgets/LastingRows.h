#pragma once

#include "engine/component/Rows.h"
#include "engine/component/doubleTap.h"
#include "engine/display/Stage.h"

// The rows of a list that the server may send again while the player taps it. An entry keeps its row and its place, so a tap
// means what he saw there. A vanished entry leaves a gap, and new ones follow at the end. The gaps close when he has touched
// nothing for four seconds (he may think for three before each tap), or when he would see nothing else. `fill` runs again for the
// same row, so use `setOnTap` in it, not `onTap`.
//
//     LastingRows<OfferRow> rows{list, pattern};
//     rows.show(offers, &MarketOffer::index, [](OfferRow& row, const MarketOffer& offer) { … });
template <class R, class Id = i64> class LastingRows {
    struct Place final : R {
        using R::R;
        Id id{};
        bool isGap = false;
    };

public:
    LastingRows(Q8Component& parent, Q8Component& pattern, RowPlaces places = {})
        : parent(parent), rows(parent, pattern, places) {
        scope.listen(Stage::getme().root.touched, [this](const Touch&) {
            if (closing.running()) closeGapsLater();
        });
    }

    void clear() { rows.clear(); }

    void show(const auto& entries, auto idOf, const auto& fill) {
        const auto isShown = [&](const auto& entry) {
            return std::ranges::count(rows, Id{std::invoke(idOf, entry)}, &Place::id) > 0;
        };
        if (std::ranges::none_of(entries, isShown)) rows.clear();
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
        if (parent.isOnScreen() && std::ranges::none_of(rows, [this](const Place& row) { return isInView(row); }))
            closeGaps(); // else he would see an empty list
        else if (!closing.running()) closeGapsLater();
    }

    // Includes the gaps, which aren't `touchable`.
    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }

private:
    bool isInView(const Place& row) const { // also if a question covers the list
        return parent.hit(parent.parent()->toLocal(row.centreOnStage())) && !row.isGap;
    }
    void closeGapsLater() {
        closing.stop();
        if (std::ranges::count(rows, true, &Place::isGap) > 0) closing = scope.after(4s, [this] { closeGaps(); });
    }
    void closeGaps() {
        const std::size_t before = rows.size();
        for (auto gap = rows.begin(); (gap = std::ranges::find(rows, true, &Place::isGap)) != rows.end();) rows.remove(*gap);
        if (rows.size() < before && parent.isOnScreen()) dropTapsUntilRest(parent); // he may be about to tap what was there
    }

    Q8Component& parent;
    Rows<Place> rows;
    Timer closing;
    Scope scope;
};
