#include "game/items/requests.h"

#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/script/orders.h"

namespace items {

namespace {
// The item may have been moved since the caller copied it.
stItemLocation placeOf(const stItem& item) {
    const ItemStore& store = ItemStore::getme();
    for (const ItemContainer* container : {&store.bag(), &store.warehouse(), &store.worn()})
        if (const stItem* held = container->find(item.i64ItemID)) return held->location;
    return item.location;
}
}

bool putonEquip(const stItem& item, ContainerType destination, int position) {
    const stItemLocation* promised = ItemStore::getme().promisedTo(item.i64ItemID);
    const bool isRepeated = promised && promised->btLocation == destination;
    const stItemLocation to = isRepeated ? *promised : stItemLocation{u8(destination), 0, u8(position)};
    const bool isOut =
        item.ItemBase() &&
        tryOrder(stCretProcessingItemEndecoder{.i64ItemId = item.i64ItemID, .srcLocation = placeOf(item), .destLocation = to});
    if (isOut) ItemStore::getme().moveAsked(item.i64ItemID, to);
    return isOut;
}

bool requestUse(Id64 id) {
    const MainPlayer* player = MainPlayer::live();
    const i32 self = player ? i32(player->id()) : 0;
    const stItem* item = ItemStore::getme().bag().find(id);
    const int baseId = item ? item->dwBaseID : 0;
    const bool isOut = orderMore(AvatarUseItemEncoder{.i64id = id, .dwCretOwnerTempId = self, .dwCretTmpId = self});
    if (isOut) ItemUse::getme().noteUse(baseId);
    return isOut;
}

bool requestLoopUse(int baseId, int count) {
    const stItem* stack = ItemStore::getme().getbasestItem(baseId);
    const bool isOut = stack && orderMore("LoopUseItem", baseId, count, stack->getItemId());
    if (isOut) ItemUse::getme().noteUse(baseId);
    return isOut;
}

void requestSplit(Id64 id, int count) { orderMore(SplitItemEnDecoder{.i64Id = id, .nCount = count}); }
void requestDiscard(Id64 id) { order(stCretForsakeItemEnDeCoder{.i64Id = id}); }
void requestDestroy(Id64 id) { order(stitemDestroyEncoder{.i64Id = id}); }

}
