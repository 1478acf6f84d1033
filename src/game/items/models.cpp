#include "game/items/models.h"

#include "game/creatures/roleModels.h"
#include "game/items/AutoUse.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/ItemUse.h"
#include "game/items/MsgProc_Item.h"
#include "game/items/ground/GroundItems.h"

namespace items {

void installModels() {
    listenToItemMessages();
    GroundItems::listenToServer();
    keepRoleModels<ItemUse, AutoUse, BetterEquipHint>();
}

}
