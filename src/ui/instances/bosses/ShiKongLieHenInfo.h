#pragma once

#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"

namespace instances {

// The panel inside the rift, where the player must kill two kinds of monsters before the boss appears.
class ShiKongLieHenInfo final : public Q8Dialog {
public:
    ShiKongLieHenInfo();

private:
    void onShow() override {
        fold.toEdge();
        fold.pointLeft();
    }
    struct Counter {
        Q8Label &monster, &kills;
        void show(const Json& entry) const;
    };
    void showRun(const Json&);

    const Counter first{get<Q8Label>(7), get<Q8Label>(8)}, second{get<Q8Label>(10), get<Q8Label>(29)};
    Q8Panel& killedMark = get<Q8Panel>(25);
    LeftTimeTicker clock{get<Q8Label>(14), LeftTimeTicker::keepingLastText()};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    QuestAreaHold tracker{*this};
    LeaveButton leave;
};

}
