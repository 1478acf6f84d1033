/*
 * Sets up the remembered jade, and hands the first medal's id to the item tips with the main
 * player.
 */
#include "game/events/models.h"

#include "game/creatures/roleModels.h"
#include "game/events/ChosenJade.h"
#include "game/events/MedalSequence.h"
#include "game/items/tip/ItemTips.h"

namespace events {

void installModels() {
    keepRoleModels<ChosenJade>();
    createWithMainPlayer([] { items::ItemTips::getme().FIRST_MEDAL_ID = MedalSequence{}.FIRST_MEDAL_ID; });
}

}
