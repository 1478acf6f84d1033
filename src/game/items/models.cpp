/*
 * Connects the item models to the server's messages and sets up those that belong to a role.
 */
#include "game/items/models.h"

#include "game/creatures/roleModels.h"
#include "game/items/AutoUse.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/ItemUse.h"
#include "game/items/MsgProc_Item.h"
#include "game/items/ground/GroundItems.h"
#include "game/items/inspection/Inspection.h"
#include "game/items/recycling/Recycling.h"

namespace items {

void installModels() {
    listenToItemMessages();
    GroundItems::listenToServer();
    Recycling::listenToServer();
    // Called for its effect alone: the constructor registers the handler for replies.
    Inspection::getme();
    keepRoleModels<ItemUse, AutoUse, BetterEquipHint>();
}

}
