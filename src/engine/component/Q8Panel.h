#pragma once

#include "engine/component/Q8Component.h"

// Holds other controls, or shows a picture; a page of a tab; the template of rows.
class Q8Panel : public Q8Component {
public:
    std::string_view qualifiedName() const override { return "Q8Panel"; }

    int tabidx = -1; // which page it is under a tab

    // Both go in ten steps. A panel that fades is shown or hidden only at the end.
    void fadeoutvisible(bool shown);
    void fadeInToOut(Milliseconds step = 50ms); // a flash: it ends hidden

protected:
    void read(const LayoutItem&) override;

private:
    bool stepAlpha(bool up); // false once it is there
    Timer fade, flash;
    bool fadesIn = false;
};
