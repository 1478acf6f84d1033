#pragma once

#include "engine/component/Ink.h"
#include "engine/component/Rows.h"

#include <optional>
#include <span>

// A ranking with a place, a name and a score in each row. It shows names without zone tags such as "[12区]", and escapes mark-up.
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
        std::string place, name, score; // `name` as the server has sent it
        std::optional<Ink> ink;         // of all three; without it, the template's colours
    };
    ScoreBoard(Q8Component& list, Q8Component& pattern, Labels labels, RowPlaces places = {})
        : rows(list, pattern, places), labels(labels) {}

    // Replaces all lines, but keeps the scroll position.
    void show(std::span<const Line>);

    std::size_t size() const { return rows.size(); }
    Row& operator[](std::size_t index) const { return rows[index]; } // for a row's other controls, such as a medal

private:
    void addRow();

    Rows<> rows;
    const Labels labels;
};
