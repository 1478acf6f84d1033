/*
 * Connects the treasure hunt to the game by registering its data, its hint categories and its two
 * dialogs under the names by which they are opened.
 */
#include "ui/shops/treasure/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/shops/treasure/treasure2dialog.h"
#include "ui/shops/treasure/treasuredialog.h"

namespace shops {

void installTreasureHunt() {
    // Listening starts here, so the data doesn't depend on a dialog being open.
    treasureData::listenToServer();
    hints::HintCategories::getme().add("baozang", {.icon = "main_top_treature"});
    hints::HintCategories::getme().add("dh"); // for `treasure2dialog`
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<treasuredialog>("treasuredialog", treasuredialog::rules());
    dialogs.add<treasure2dialog>("treasure2dialog", {.earlyGate = noCode, .createdBy = noCode});
}

}
