#pragma once

#include "game/items/stItem.h"

// Requests about an item. Nothing changes until the server answers. False: the request wasn't sent.
namespace items {

// Puts the item on, takes it off, stores or fetches it. `position` may be -1 (the container is full).
bool putonEquip(const stItem&, ContainerType destination, int position);
bool requestUse(Id64);                      // starts no cooldown; for that, use ItemUse
bool requestLoopUse(int baseId, int count); // uses `count` of these items
void requestSplit(Id64, int count);
void requestDiscard(Id64);
void requestDestroy(Id64);

}
