#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/RewardRow.h"

namespace events {

struct ClaimEntry {
    int key = 0; // orders it within its state
    ClaimState state = ClaimState::notYet;
    items::Rewards rewards{};
    Json data{};                           // for the page's own labels
    std::optional<std::string> argument{}; // of the request, if that isn't the key
    std::string request{};                 // in place of the list's
};

// A row of a ClaimList. Its button, marks and cells are filled when the page gets to see it.
class ClaimRow final : public Row {
public:
    using Row::Row;
    std::optional<ClaimButton> button;
    std::optional<RewardRow> cells;

private:
    friend class ClaimList;
    void onLeftScreen() override { hasLeftScreen = true; }

    ClaimEntry entry; // what it shows
    bool hasLeftScreen = false;
};

// Rows of a text, reward cells and a button that claims or buys. Each `show` replaces all of them. While the player looks at them, an entry
// that was listed before keeps its place, so that his next tap claims nothing else. If there is none, the list is a new one and begins at
// its top.
//
//     ClaimList days{frame, {.sheet = 142, .row = 4, .button = 7, .cells = 6, .claimedMark = 125, .look = looks::kfan(),
//                            .request = "HeQuLoginGet"}};
//     days.show(entries, [](ClaimRow& row, const ClaimEntry& day) { row.get<Q8Label>(5).formatText(day.key); });
class ClaimList {
public:
    struct Rules {
        int sheet, row;                      // the rows' parent and their template
        int button;                          // this and the next three are ids within the template
        int cells = 0;                       // 0: the cells stand in the row itself
        int claimedMark = 0, notYetMark = 0; // 0: there is none
        ClaimLook look;
        std::string request;
        ClaimOrder order = ClaimOrder::ascending;
        RewardPlaces cellPlaces{};
        RowPlaces rowPlaces{};
    };
    ClaimList(Q8Dialog&, Rules);

    using Fill = std::function<void(ClaimRow&, const ClaimEntry&)>;
    void show(std::vector<ClaimEntry>, const Fill& = {});

    const Rows<ClaimRow>& rows() const { return shown; }

private:
    ClaimRow& addRow(const ClaimEntry&);

    const Rules rules;
    Rows<ClaimRow> shown;
};

}
