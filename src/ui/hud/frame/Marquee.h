#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Runs the server's broadcasts across the top of the screen. A finger can drag the text.
class Marquee final : public HudPage {
public:
    explicit Marquee(Q8Dialog& frame);

private:
    void showFirst();
    void scroll();
    void drag(const Touch&);

    Q8Panel &band = get<Q8Panel>(242), &window = get<Q8Panel>(243);
    Q8Label& label = get<Q8Label>(264);
    float x = 0; // the label's exact x; `label.x()` is cut to whole points
    Milliseconds movedAt{};
    bool isHeld = false;
    Timer scrolling;
};

}
