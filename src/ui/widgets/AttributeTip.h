#pragma once

#include "engine/component/Q8Dialog.h"

// Explains the attribute whose name is touched. Any other touch on the dialog hides the explanation.
//
//     AttributeTip tip{frame, {.area = 13, .box = 809, .words = 811, .belowFinger = 70, .explain = explanation,
//                              .lists = {{729, {{0, 24}, {46, 72}}}, {580, {{0, 26}}}}}};
class AttributeTip {
public:
    struct Band {
        float top, bottom;
    };
    struct List {
        int panel;
        std::vector<Band> rows;
    };
    struct Rules {
        int area, box, words; // ids; the box shows inside the area, which clips it
        float belowFinger;
        std::function<std::string(int row)> explain; // the rows of all lists are numbered together, from 1
        std::vector<List> lists;
    };
    AttributeTip(Q8Dialog&, Rules);

private:
    void see(const Touch&);
    int rowUnder(const Touch&) const; // 0: none
    void show(int row, Point at);

    Q8Dialog& dialog;
    const Rules rules;
    Q8Panel &area = dialog.get<Q8Panel>(rules.area), &box = dialog.get<Q8Panel>(rules.box);
    Q8Label& words = dialog.get<Q8Label>(rules.words).wrap();
    Scope scope;
};
