#pragma once

#include "game/items/stItem.h"

// What the player asks the server to do with an item. Nothing changes until the server answers. False: the request wasn't sent.
namespace items {

// Wears, takes off, stores or fetches it. A position of -1, which stands for a full container, goes out as 255.
bool putonEquip(const stItem&, ContainerType destination, int position);
bool requestUse(Id64);                      // only sends the request; for the player call ItemUse
bool requestLoopUse(int baseId, int count); // the server uses so many, beginning with the bag's first stack
void requestSplit(Id64, int count);
void requestDiscard(Id64);
void requestDestroy(Id64);

}
