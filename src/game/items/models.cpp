#include "game/items/models.h"

#include "game/creatures/roleModels.h"
#include "game/items/AutoUse.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/ItemUse.h"
#include "game/items/MsgProc_Item.h"

namespace items {

void installModels() {
    listenToItemMessages();
    keepRoleModels<ItemUse, AutoUse, BetterEquipHint>();
}

}
