#pragma once

#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"

// How many rows `GradualRows` makes at a time.
struct RowPace {
    std::size_t eachFrame = 1;
    std::size_t atOnce = 0; // how many `show` makes immediately
};

// The rows of a long list. Making rows is slow, so only a few are made in each frame.
template <class R> class GradualRows {
public:
    // It is called in later frames too, so it must capture a copy of its data.
    using Fill = std::function<void(R&, std::size_t index)>;

    GradualRows(Q8ListBox& list, Q8Component& pattern, RowPace pace = {}, RowPlaces places = {})
        : list(list), rows(list, pattern, places), pace(pace) {}

    void show(std::size_t count, Fill howToFill) {
        Q8Component::checkRoom(count);
        wanted = count;
        fill = std::move(howToFill);
        for (std::size_t i = 0; i < rows.size(); ++i) {
            if (i >= wanted) {
                rows[i].removeFromParent();
                continue;
            }
            if (!rows[i].parent()) list.addChild(rows[i]);
            fill(rows[i], i);
        }
        makeUpTo(pace.atOnce);
        if (rows.size() < wanted && !making.running())
            making = list.everyFrame([this] { makeUpTo(rows.size() + pace.eachFrame); });
    }

    // Deletes the rows and scrolls to the top.
    void clear() {
        making.stop();
        rows.restart();
        wanted = 0;
    }

    template <class Test> R* findShown(Test fits) const {
        for (std::size_t i = 0; i < std::min(wanted, rows.size()); ++i)
            if (fits(rows[i])) return &rows[i];
        return nullptr;
    }

private:
    void makeUpTo(std::size_t count) {
        for (std::size_t i = rows.size(); i < std::min(wanted, count); ++i) fill(rows.add(), i);
        if (rows.size() >= wanted) making.stop();
    }

    Q8ListBox& list;
    Rows<R> rows;
    const RowPace pace;
    std::size_t wanted = 0;
    Fill fill;
    Timer making;
};
