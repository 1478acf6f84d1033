#pragma once

#include "engine/component/Ink.h"
#include "engine/component/Rows.h"

#include <optional>
#include <span>

// A ranking: a row for each place, with a name and a score. Names show as plain text and without their zone tags.
//
//     ScoreBoard board{get<Q8ListBox>(15), get<Q8Panel>(16), {.place = 17, .name = 35, .score = 18}};
//     board.show(std::array{ScoreBoard::Line{"1", name, FormatCount(damage), name == ownName ? green : gold}});
class ScoreBoard {
public:
    struct Labels {
        int place = 0, name = 0, score = 0; // their ids in the row's template; `place` is 0 where there is none
        bool free = false;                  // name and score are outlined, and as wide as their text
    };
    struct Line {
        std::string place, name, score; // the name as it was received
        std::optional<Ink> ink;         // of all three; without one, the template's
    };
    ScoreBoard(Q8Component& list, Q8Component& pattern, Labels labels, RowPlaces places = {})
        : rows(list, pattern, places), labels(labels) {}

    // Replaces all lines. The rows are reused, so a board that is sent again every second stays scrolled to where it is.
    void show(std::span<const Line>);

    std::size_t size() const { return rows.size(); }
    Row& operator[](std::size_t index) const { return rows[index]; } // for what else a row has: a medal, rewards

private:
    void addRow();

    Rows<> rows;
    const Labels labels;
};
