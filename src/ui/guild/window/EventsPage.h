#pragma once

#include "engine/component/Page.h"
#include "game/guild/records.h"
#include "ui/widgets/LastAnswer.h"

namespace guild {

// The guild's event log, in two categories.
class EventsPage final : public Page {
public:
    explicit EventsPage(Q8Dialog& frame);

    void open() { askFor(0); }

private:
    void askFor(int category);
    void setGuildEventMsg(std::span<const stGuildEvent>);

    Q8Label& log = get<Q8Label>(475);
    LastAnswer asked;
};

}
