#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/RewardRow.h"

namespace events {

struct ClaimEntry {
    int key = 0; // entries with the same state are sorted by it
    ClaimState state = ClaimState::notYet;
    items::Rewards rewards{};
    Json data{};                           // for the page's own labels
    std::optional<std::string> argument{}; // the request's argument, if it isn't the key
    std::string request{};                 // if not empty, it replaces `Rules::request`
};

// A row of a ClaimList. Its button, marks and cells are filled before the page's `Fill` is called.
class ClaimRow final : public Row {
public:
    using Row::Row;
    std::optional<ClaimButton> button;
    std::optional<RewardRow> cells;

private:
    friend class ClaimList;
    void onLeftScreen() override { hasLeftScreen = true; }

    ClaimEntry entry;
    bool hasLeftScreen = false;
};

// Rows of a text, reward cells and a button that claims or buys. Each `show` replaces all of them. While the list is on screen, an entry that
// was listed before keeps its place, so that the player's next tap claims nothing else. If no entry was listed before, the list scrolls to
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
        int cells = 0;                       // 0: the row itself holds the cells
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
