#pragma once

#include "engine/component/Rows.h"
#include "game/items/propertyTexts.h"

// Shows a row for each property: its name, its value, and what the next level adds.
//
//     PropRows rows{get<Q8Panel>(411), get<Q8Panel>(448), {.name = 450, .value = 451, .increase = 452, .marker = 453}};
//     rows.show(items::parsePropCfg("6-5,1"), now, next);     one row for the range of properties 6 and 5, one for property 1
class PropRows {
public:
    struct Ids { // of the controls in `pattern`
        int name, value, increase, marker;
    };
    PropRows(Q8Component& holder, Q8Component& pattern, Ids, RowPlaces places = {});

    // A null `next` hides the increases, a null `now` hides all rows.
    void show(const items::PropList&, const stItemEffect* now, const stItemEffect* next);

private:
    const Ids ids;
    Rows<> rows;
};
