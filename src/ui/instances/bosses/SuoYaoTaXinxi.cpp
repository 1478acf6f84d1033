#include "ui/instances/bosses/SuoYaoTaXinxi.h"

#include "engine/config/BdfManager.h"
#include "game/instances/outings.h"

namespace instances {

SuoYaoTaXinxi::SuoYaoTaXinxi() : Q8Dialog("suoyaotaxinxi") {
    rewards.show(items::rewardsOfIds(text("suoyaotaJiangli", 1)));
    get<Q8Button>(16).onTap([] { travelToTown(hud::Travel::Fare::paid); });
}

}
