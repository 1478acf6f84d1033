#pragma once

#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "ui/hud/frame/parts.h"

struct stDrugBuff;

namespace hud {

// The list of the buffs that are in effect.
class BuffList final : public HudPage {
public:
    explicit BuffList(Q8Dialog& frame);

private:
    struct BuffListCell : Row {
        using Row::Row;
        void setInfo(const stDrugBuff&, const stBuffInfo&);
        int buff = 0; // the buff's id
        void showTimeLeft();

        Q8Label& remainder = get<Q8Label>(396);
        Milliseconds ends{};
        Timer ticking;
    };

    void toggle();
    void fill();

    Q8Button& button = get<Q8Button>(390);
    Q8Panel& panel = get<Q8Panel>(391);
    Q8Label emptyLine; // visible while there are no rows
    Rows<BuffListCell> rows{get<Q8ListBox>(392), get<Q8Panel>(393)};
};

}
