#pragma once

#include "engine/component/Redraw.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The gatekeeper's dialog, from which the player enters the boss home or the underground palace. The texts "bosscopytype"
// describe each `Type`.
class BossCopy final : public SlidingEntry {
public:
    BossCopy();

private:
    enum Type { bothHomes = 1, palace = 2, upperHome = 3 };
    void showType(const ScriptMsg&);
    void showRequirement();
    void enter();

    Q8Label& subtitle = get<Q8Label>(3).wrap("topleft");
    Q8Label& description = get<Q8Label>(21).wrap("topleft");
    Q8Button& enterButton = get<Q8Button>(6);
    int type = bothHomes;
    Redraw requirement{*this, [this] { showRequirement(); }};
};

}
