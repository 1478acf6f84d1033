/*
 * Registers the character window and its related dialogs with the UI manager, and the hint
 * category "juese" with the hint system. Each dialog is added under a name together with the
 * options that govern its lifetime, gates and pages.
 */
#include "ui/character/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/character/characterDialog.h"
#include "ui/character/viewer/otherEqinfoDialog.h"
#include "ui/character/wardrobe/AttireDialog.h"
#include "ui/character/wings/WingOpenDialog.h"

namespace character {

void install() {
    hints::HintCategories::getme().add("juese");
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<WingOpenDialog>("WingOpenDialog", {.outlivesMap = true});
    dialogs.add<AttireDialog>("AttireDialog");
    dialogs.add<otherEqinfoDialog>("otherEqinfoDialog", {.keep = true}); // while hidden, it waits for a reply: don't close it
    otherEqinfoDialog::createOnRequest();

    // The three samples are one dialog opened with different wishes, so a page renamed in the
    // dialog must be renamed here too.
    dialogs.add<characterDialog>("characterDialog", {.earlyGate = {"203", "204", "205", "206"},
                                                     .pages = {"InternalDialog", "RebirthDialog", "FightSoulDialog"},
                                                     .samples = {{.wish = {.page = "attributes"}},
                                                                 {.name = "skills", .wish = {.page = "skills"}},
                                                                 {.name = "quickslots", .wish = {.page = "quickslots"}}}});
}

}
