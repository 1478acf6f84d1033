#pragma once

#include "engine/component/Page.h"

namespace hud {

// The drop-down list for the lowest level of the equipment that is picked up automatically.
class PickLevel final : public Page {
public:
    explicit PickLevel(Q8Dialog& frame);

    int level() const { return chosen; }
    void setLevel(int);

private:
    void addOption(Q8Label&, int level);
    void setOpen(bool);

    Q8Label& shownLevel = get<Q8Label>(182);
    Q8Panel& arrow = get<Q8Panel>(183);
    Q8Panel& options = get<Q8Panel>(206);
    int chosen = 0;
};

}
