#include "game/creatures/NPC.h"

#include "game/creatures/PlayerActions.h"

void NPC::onTouched() {
    constexpr Milliseconds betweenVisits = 600ms;
    const Milliseconds now = Clock::getme().now();
    if (now - lastVisit <= betweenVisits) return;
    lastVisit = now;
    PlayerActions::getme().sendclicknpc(id(), cell());
}
