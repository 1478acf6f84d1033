#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// The first five of a ranking, with the reward of each place and the amount that it takes; also the player's own amount and the time
// left. The server's data is the same on every page that has such a ranking.
//
//     TopFive spenders{*this, {.sheet = 246, .row = 238, .badge = 239, .name = 240, .amount = 241, .rewards = 242,
//                              .ownAmount = 235, .timeLeft = 233, .framed = true}};
//     void showRanking(const Json& data) { spenders.show(data); }
class TopFive {
public:
    struct Rules {
        int sheet, row;                    // the rows' parent and their template
        int badge, name, amount, rewards;  // ids within the template
        int ownAmount, timeLeft;           // labels of the dialog
        std::optional<Point> lowBadgeAt{}; // the badges of places 4 and 5 in their rows; else they stand as in the template
        bool framed = false;               // see RewardPlaces
        bool keepsPlaces = false;          // a place that the data leaves out keeps what it showed; else it turns bare
        std::string finishedText{};        // in place of a time of zero
    };
    TopFive(Q8Dialog&, Rules);

    void show(const Json&);

    struct Place : Row {
        using Row::Row;
        std::optional<RewardRow> rewards;
    };
    const Rows<Place>& rows() const { return places; } // always five, from the first place down

private:
    void layRows();
    void fill(std::size_t index, const Json& player, const Json& prizes);

    const Rules rules;
    Rows<Place> places;
    Q8Label& ownAmount;
    LeftTimeTicker timeLeft;
};

}
