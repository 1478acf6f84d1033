/*
 * Registers the maze's two dialogs under the names that the script command `opendialog` uses, the
 * inner panel on the panel layer.
 */
#include "ui/instances/maze/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/maze/ShiMuMiGong.h"
#include "ui/instances/maze/ShiMuMiGongXinXi.h"

namespace instances {

void installMaze() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<ShiMuMiGong>("ShiMuMiGong");
    dialogs.add<ShiMuMiGongXinXi>("ShiMuMiGongXinXi", {.layer = Layer::panels});
}

}
