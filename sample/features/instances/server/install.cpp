/*
 * Passes one realm to the installers of the instances' parts, so that a single call sets them all
 * up.
 */
#include "features/instances/server/bosses.h"
#include "features/instances/server/trials.h"
#include "features/instances/server/valley.h"

namespace instances::server {

void install(Realm& realm) {
    installBosses(realm);
    installBossStatus(realm);
    installValley(realm);
    installTrialTower(realm);
    installWinPointsRanking(realm);
    installCoupons(realm);
}

}
