#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// The first five of a ranking, with each place's reward and the smallest amount for it; also the player's own amount and the time
// left. The server's data has the same form on every page with such a ranking.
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
        std::optional<Point> lowBadgeAt{}; // the position of the badge in rows 4 and 5, if not the template's
        bool framed = false;               // see RewardPlaces
        bool keepsPlaces = false;          // a place that the data leaves out keeps its player; false: it is emptied
        std::string finishedText{};        // replaces the time left when it is 0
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
