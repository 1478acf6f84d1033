#include "game/instances/outings.h"

#include "engine/config/BdfManager.h"

namespace instances {

void travelToTown(hud::Travel::Fare fare) { hud::Travel::getme().excuteScript("findpoint`1001`61`52", fare); }

items::Rewards rewardsOf(Activity activity) {
    items::Rewards rewards;
    const Json entry = textJson("ActiveDialog", int(activity));
    if (!entry.has("award")) return rewards;
    for (const Json& id : entry.list("award")) rewards.push_back({.id = id.number()});
    return rewards;
}

}
