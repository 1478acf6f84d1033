#include "game/script/teleport.h"

#include "engine/runtime/text.h"

void teleport(const Teleport& wanted) { TravelRequests::getme().xfxmove(wanted); }

void teleportAlong(const Json& way) {
    if (way.isObject()) teleport({way.text("fly", ""), way.text("npc", "")});
}

void teleportToPoint(int map, int x, int y) { teleport({formatText("%d~%d~%d~\"findpoint`%d`%d`%d\"", map, x, y, map, x, y)}); }
