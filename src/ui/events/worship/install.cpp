#include "ui/events/worship/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/worship/MoBaiChengZhu.h"

namespace events {

void installWorship() { Q8UIManager::getme().add<MoBaiChengZhu>("MoBaiChengZhu"); }

}
