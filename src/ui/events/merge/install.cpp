#include "ui/events/merge/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/merge/HeQuHuoDong.h"

namespace events {

void installMerge() { Q8UIManager::getme().add<HeQuHuoDong>("HeQuHuoDong", {.earlyGate = {"0"}}); }

}
