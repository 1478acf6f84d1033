#pragma once

#include "game/items/stItem.h"

// What the player asks the server to do with an item. Nothing changes until the server answers. False: the request wasn't sent.
namespace items {

// Wears the item, takes it off, stores or fetches it. A position of -1, which means that the container is full, is sent as 255.
bool putonEquip(const stItem&, ContainerType destination, int position);
bool requestUse(Id64);                      // only sends the request; for the player call ItemUse
bool requestLoopUse(int baseId, int count); // uses `count` of these items, from the bag's first stack on
void requestSplit(Id64, int count);
void requestDiscard(Id64);
void requestDestroy(Id64);

}
