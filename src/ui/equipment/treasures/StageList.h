#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// The items of a treasure's twelve stages.
class StageList {
public:
    StageList(Q8TouchSheet&, Q8Panel& pattern);

    void fill(int firstItem);
    // Scrolls to the stage's row. A repeated call with the same stage keeps the player's scroll position.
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
