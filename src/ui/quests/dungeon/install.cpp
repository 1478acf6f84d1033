/*
 * Registers the dungeon panel FBInfoDialog with Q8UIManager, with the default options.
 */
#include "ui/quests/dungeon/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/quests/dungeon/FBInfoDialog.h"

namespace quests {

void installDungeonPanel() { Q8UIManager::getme().add<FBInfoDialog>("FBInfoDialog"); }

}
