#include "ui/quests/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/quests/models.h"
#include "ui/quests/talk/installTalk.h"

namespace quests {

void install() {
    installModels();
    installTalk();
}

}
