/*
 * Takes the player to the main town and looks up an activity's rewards, which are empty if its
 * entry lists no "award".
 */
#include "game/instances/outings.h"

#include "engine/config/BdfManager.h"

namespace instances {

void travelToTown(travel::Travel::Fare fare) { travel::Travel::getme().excuteScript("findpoint`1001`61`52", fare); }

items::Rewards rewardsOf(Activity activity) {
    const Json entry = textJson("ActiveDialog", int(activity));
    return entry.has("award") ? items::rewardsOfIds(entry.list("award")) : items::Rewards{};
}

}
