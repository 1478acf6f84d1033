#pragma once

#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"

namespace instances {

// The bosses of a boss home, with the times until they return.
class BossInfo final : public Q8Dialog {
public:
    BossInfo();

private:
    struct BossRow : Row {
        using Row::Row;
        LeftTimeTicker respawn{get<Q8Label>(6), LeftTimeTicker::untilEnded("可击杀")};
    };
    void listBosses(const Json&);
    void onClose() override;

    Q8Panel& rowArea = get<Q8Panel>(7);
    Rows<BossRow> rows{get<Q8Panel>(3), get<Q8Panel>(4)};
    FoldButton fold{get<Q8Button>(2), rowArea, FoldButton::leftWhileOpen};
};

}
