/*
 * Sets up the four shop features on one realm.
 */
#include "features/shops/server/shares.h"

namespace shops::server {

void install(Realm& realm) {
    installMall(realm);
    installMarket(realm);
    installVip(realm);
    installTreasureHunt(realm);
}

}
