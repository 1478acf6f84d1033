#pragma once

#include "engine/component/Q8Dialog.h"

namespace character {

// Explains the attribute whose name is touched. Any other touch on the dialog hides it.
class AttributeTip {
public:
    explicit AttributeTip(Q8Dialog&);

private:
    void see(const Touch&);
    int rowUnder(const Touch&) const; // counted from 1 through both lists; 0: none
    void show(int row, Point at);

    Q8Panel &page, &mainNames, &specialNames, &box;
    Q8Label& words;
    Scope scope;
};

}
