/*
 * Puts the event features of the server into a realm and, when `emptied` fires for a visitor,
 * starts a check of the rewards that schedules itself again every second.
 */
#include "features/events/server/achievements.h"
#include "features/events/server/centre.h"
#include "features/events/server/claims.h"
#include "features/events/server/medal.h"
#include "features/events/server/signIn.h"
#include "features/events/server/wheel.h"

namespace events::server {

namespace {

// Runs once a second, because the player can earn a reward in any feature.
void watchRewards(Visitor& visitor) {
    countAchievements(visitor);
    // Called to make chests claimable; the returned text is not needed.
    countActiveness(visitor);
    visitor.answer("Hall_Earned");
    visitor.after(1s, [&visitor] { watchRewards(visitor); });
}

}

void install(Realm& realm) {
    installAchievements(realm);
    installCentre(realm);
    installClaims(realm);
    installMedalAndJade(realm);
    installSignIn(realm);
    installWheel(realm);
    realm.listen(realm.emptied, watchRewards);
}

}
