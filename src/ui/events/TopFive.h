#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// The first five places of a ranking with their rewards, the player's own amount, and the time left.
class TopFive {
public:
    struct Rules {
        int sheet, row;                    // the ids of the rows' parent and of their template
        int badge, name, amount, rewards;  // ids within the template
        int ownAmount, timeLeft;           // labels of the dialog
        std::optional<Point> lowBadgeAt{}; // the position of the badge in rows 4 and 5, if not the template's
        bool framed = false;               // see RewardPlaces
        bool keepsPlaces = false;          // true: places that the data leaves out stay as they are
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
