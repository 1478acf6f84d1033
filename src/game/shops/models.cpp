/*
 * Starts the handling of purchase messages and hands the mall's and the market's models to
 * keepRoleModels.
 */
#include "game/shops/models.h"

#include "game/creatures/roleModels.h"
#include "game/shops/MallAllDatas.h"
#include "game/shops/Market.h"
#include "game/shops/purchases.h"

namespace shops {

void installModels() {
    listenToPurchases();
    keepRoleModels<MallAllDatas, Market>();
}

}
