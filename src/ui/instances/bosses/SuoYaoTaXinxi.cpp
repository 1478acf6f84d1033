#include "ui/instances/bosses/SuoYaoTaXinxi.h"

#include "engine/config/BdfManager.h"

namespace instances {

SuoYaoTaXinxi::SuoYaoTaXinxi() : Q8Dialog("suoyaotaxinxi") { rewards.show(items::rewardsOfIds(text("suoyaotaJiangli", 1))); }

}
