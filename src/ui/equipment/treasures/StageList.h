#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// The items of a treasure's twelve stages. A tap on a row opens its item's tip.
class StageList {
public:
    StageList(Q8TouchSheet&, Q8Panel& pattern);

    void fill(int firstItem);
    // Scrolls the stage's row to the top, once for each stage, so that a redraw leaves the player's scrolling alone.
    void turnTo(int stage);

private:
    struct treasureItemPanel : Row {
        explicit treasureItemPanel(const Q8Component& pattern);
        itembox cell{*this, items::TYPE_SHOW};
    };

    Q8TouchSheet& sheet;
    Rows<treasureItemPanel> rows;
    int shownStage = 0;
};

}
