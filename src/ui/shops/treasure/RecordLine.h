#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/shops/treasureData.h"
#include "ui/widgets/GradualRows.h"

namespace shops {

// One line of a list of prizes, such as "PLAYER drew: ITEM".
class RecordLine : public Row {
public:
    void setinfo(const TreasureRecord&);

protected:
    struct Form {
        int playerLabel = 0; // 0: the line names no player
        int wordsLabel = 0, itemLabel = 0;
        float height = 28;
        std::string words;
        float gapBeforeWords = 0, gapBeforeItem = 0;
        std::string_view unknownItem{}; // shown if the item table lacks the item
    };
    RecordLine(const Q8Component& pattern, Form);

private:
    const Form form;
    Q8Label* const player = form.playerLabel != 0 ? &get<Q8Label>(form.playerLabel) : nullptr;
    Q8Label& words = get<Q8Label>(form.wordsLabel);
    Q8Label& itemName = get<Q8Label>(form.itemLabel);
    items::stItem item;
};

// The player's own draws.
struct mygetiteminfocell final : RecordLine {
    explicit mygetiteminfocell(const Q8Component& pattern);
};

// Everybody's draws.
struct getiteminfocell final : RecordLine {
    explicit getiteminfocell(const Q8Component& pattern);
};

// Everybody's exchanges.
struct getiteminfo2cell final : RecordLine {
    explicit getiteminfo2cell(const Q8Component& pattern);
};

template <class Line> class RecordList {
public:
    RecordList(Q8ListBox& list, Q8Panel& pattern) : lines(list, pattern) {}

    void show(const std::vector<TreasureRecord>& records) {
        lines.show(records.size(), [records](Line& line, std::size_t index) { line.setinfo(records[index]); });
    }

private:
    GradualRows<Line> lines;
};

}
