#include "ui/events/opening/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/opening/KaiFuHuoDong.h"

namespace events {

void installOpening() { Q8UIManager::getme().add<KaiFuHuoDong>("KaiFuHuoDong", {.lateGate = {"0", "555"}}); }

}
