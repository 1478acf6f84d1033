/*
 * Holds the chosen filters and the rows that show them. The column changes its own state on a tap,
 * then emits `chosen`; the owner can answer by reading `search`, which builds the query from the
 * groups as they are at that moment.
 */
#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "game/shops/marketFilters.h"

namespace shops {

// The market's three filters. A tap on a filter lists its choices.
class FilterColumn {
public:
    explicit FilterColumn(Q8Dialog&);
    stAuctionSearch search() const { return searchFor(groups); }
    Signal<> chosen;

private:
    struct StallTypePanel final : Row {
        using Row::Row;
        Q8Label& caption = get<Q8Label>(39);
    };
    struct RowLook;
    struct Fold {
        // Points at rows that `rows` hands out; a fold doesn't own them.
        StallTypePanel* head = nullptr;
        std::vector<StallTypePanel*> subPanels;
        bool isOpen = false;
    };
    StallTypePanel& addRow(const RowLook&, const std::string& caption);
    void addGroup(FilterGroup&, Fold&);
    void modifyTypePanels();

    FilterGroups groups;
    std::array<Fold, std::tuple_size_v<FilterGroups>> folds;
    Q8Component& sheet;
    Rows<StallTypePanel> rows;
};

}
