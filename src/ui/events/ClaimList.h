#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/RewardRow.h"

namespace events {

struct ClaimEntry {
    i64 key = 0; // sorts the entries of the same state
    ClaimState state = ClaimState::notYet;
    items::Rewards rewards{};
    Json data{};                           // for the page's own labels
    std::optional<std::string> argument{}; // the request's argument, if it isn't the key
    std::string request{};                 // if not empty, it replaces `Rules::request`
};

// A row of a ClaimList. Its button and cells are filled before `Fill` is called for it.
class ClaimRow final : public Row {
public:
    using Row::Row;
    std::optional<ClaimButton> button;
    std::optional<RewardRow> cells;

private:
    friend class ClaimList;
    void onLeftScreen() override { hasLeftScreen = true; }
    bool isFor(const ClaimEntry& other) const { return entry.request == other.request && entry.argument == other.argument; }

    ClaimEntry entry;
    bool hasLeftScreen = false;
};

// Rewards to claim or wares to buy: one row each, with a button and reward cells. Entries that are already on screen keep their
// rows and order, so that no tap is lost and a quick second tap can't claim another reward. `Fill` runs again for these rows.
//
//     ClaimList days{frame, {.sheet = 142, .row = 4, .button = 7, .cells = 6, .claimedMark = 125, .look = looks::kfan(),
//                            .request = "HeQuLoginGet"}};
//     days.show(entries, [](ClaimRow& row, const ClaimEntry& day) { row.get<Q8Label>(5).formatText(day.key); });
class ClaimList {
public:
    struct Rules {
        int sheet, row;                      // the ids of the rows' parent and of their template
        int button;                          // the ids from here to `notYetMark` are within the template
        int cells = 0;                       // 0: the row itself holds the cells
        int claimedMark = 0, notYetMark = 0; // 0: none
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
    ClaimRow& addRow();

    const Rules rules;
    Rows<ClaimRow> shown;
};

}
