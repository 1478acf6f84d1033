#pragma once

#include "engine/component/Q8Component.h"

// A plain container or picture. Panels also serve as tab pages and as row templates.
class Q8Panel : public Q8Component {
public:
    std::string_view qualifiedName() const override { return "Q8Panel"; }

    int tabidx = -1; // its page index when it is a child of a Q8Tab

    // Both change the alpha in steps of 0.1. `fadeoutvisible` shows or hides the panel only when the fade has finished.
    void fadeoutvisible(bool shown);
    void fadeInToOut(Milliseconds step = 50ms); // fades in, fades out, and ends hidden

protected:
    void read(const LayoutItem&) override;

private:
    bool stepAlpha(bool up); // false when the alpha has already reached its target
    Timer fade, flash;
    bool fadesIn = false;
};
