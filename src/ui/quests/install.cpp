#include "ui/quests/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/quests/models.h"

namespace quests {

void install() { installModels(); }

}
