/*
 * Registers the hero windows with the dialog manager, together with the hero models and a category
 * of hints. It then lets the presentation listen to the server, which `HeroOpenDialog` allows only
 * once, so `install` must run a single time at the start of the client.
 */
#include "ui/hero/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hero/models.h"
#include "game/hints/HintCategories.h"
#include "ui/hero/HeroDialog.h"
#include "ui/hero/HeroOpenDialog.h"

namespace hero {

namespace {

// Brings a sample into a state that no wish can name: it shows the window and clicks a button,
// such as 492, which opens the spirit drawer.
template <int button> void openAndTap() {
    HeroDialog& dialog = HeroDialog::getme();
    dialog.show();
    dialog.get<Q8Button>(button).callclick();
}

}

void install() {
    installModels();
    hints::HintCategories::getme().add("hero");
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<HeroOpenDialog>("HeroOpenDialog", {.outlivesMap = true}); // if closed early, it never asks for the first hero
    HeroOpenDialog::listenToServer();

    dialogs.add<HeroDialog>("HeroDialog",
                            {.earlyGate = {"200", "201", "202", "203"},
                             .pages = {"HeroRebirthDialog", "HeroTalentDialog"},
                             .samples = {{.wish = {.page = "hero"}},
                                         {.name = "ready", .wish = {.page = "hero", .argument = "2"}},
                                         {.name = "locked", .wish = {.page = "hero", .argument = "1"}},
                                         {.name = "imprint", .wish = {.page = "hero"}, .prepare = openAndTap<58>},
                                         {.name = "spirit", .wish = {.page = "meridians"}, .prepare = openAndTap<492>},
                                         {.name = "summary", .wish = {.page = "talents"}, .prepare = openAndTap<407>}}});
}

}
