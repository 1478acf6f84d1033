#pragma once

#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"

namespace shops {

// The rows of a list box that may be long. Rows are dear to make and cheap to fill: those that exist are refilled at once, missing
// ones are made a few each frame, and those left over wait off the list for the next time.
template <class R> class GradualRows {
public:
    // It is called in later frames too, so it holds its own copy of what it shows.
    using Fill = std::function<void(R&, std::size_t index)>;

    GradualRows(Q8ListBox& list, Q8Component& pattern, std::size_t madeEachFrame, RowPlaces places = {})
        : list(list), rows(list, pattern, places), madeEachFrame(madeEachFrame) {}

    void show(std::size_t count, Fill howToFill) {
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
        if (rows.size() < wanted && !making.running()) making = list.everyFrame([this] { makeSome(); });
    }

private:
    void makeSome() {
        const std::size_t end = std::min(wanted, rows.size() + madeEachFrame);
        for (std::size_t i = rows.size(); i < end; ++i) fill(rows.add(), i);
        if (rows.size() >= wanted) making.stop();
    }

    Q8ListBox& list;
    Rows<R> rows;
    const std::size_t madeEachFrame;
    std::size_t wanted = 0;
    Fill fill;
    Timer making;
};

}
