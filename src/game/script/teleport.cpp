#include "game/script/teleport.h"

#include "engine/runtime/text.h"

bool teleport(const Teleport& wanted) {
    bool accepted = false;
    TravelRequests::getme().xfxmove(wanted, accepted);
    return accepted;
}

bool awaitsTeleport() {
    bool answer = false;
    TravelRequests::getme().awaitsTeleport(answer);
    return answer;
}

bool teleportAlong(const Json& way) { return way.isObject() && teleport({way.text("fly", ""), way.text("npc", "")}); }

bool teleportToPoint(int map, int x, int y) {
    return teleport({formatText("%d~%d~%d~\"findpoint`%d`%d`%d\"", map, x, y, map, x, y)});
}
