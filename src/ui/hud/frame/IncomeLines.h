#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// The last three gains of gold, experience and items.
class IncomeLines final : public HudPage {
public:
    explicit IncomeLines(Q8Dialog& frame);

private:
    struct Line {
        std::string markup;
        Milliseconds came;
    };

    void showIncomeMsg(std::string markup);
    void checkIncomeMsg();
    void obeySetting();

    const std::array<Q8Label*, 3> labels{&get<Q8Label>(623), &get<Q8Label>(624), &get<Q8Label>(625)};
    std::vector<Line> lines; // the oldest first
};

}
