#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/instances/bosses/hub/bossLists.h"

namespace instances {

// A row of the boss hub's list.
class bossJiZhanCell final : public Row {
public:
    explicit bossJiZhanCell(const Q8Component& pattern);

    void setInfo(BossKind, const ListedBoss&);

    Q8Button& face = get<Q8Button>(35); // looks pressed while the boss is selected

private:
    void setWildBossInfo(int bossId);
    void showState(std::optional<bool> isUp);

    Q8Label& bossName = get<Q8Label>(166);
    Q8Panel& stateBadge = get<Q8Panel>(175);
    Q8Label& timeLeft = get<Q8Label>(180);
    LeftTimeTicker respawn{timeLeft, {.finishedText = " "}, [this] { showState(true); }};
};

}
