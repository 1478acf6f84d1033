/*
 * Registers the tower's three dialogs with the Q8UIManager under the names by which scripts open
 * them. The named samples of the main dialog are each prepared by clicking one of its buttons.
 */
#include "ui/instances/tower/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/tower/ShiLianTaDialog.h"
#include "ui/instances/tower/ShiLianTaFail.h"
#include "ui/instances/tower/ShiLianTaxinxi.h"

namespace instances {

void installTrialTower() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    // The inner lambda looks the dialog up only when a sample is prepared, so registering doesn't
    // need the dialog to exist.
    const auto tapping = [](int button) { return [button] { ShiLianTaDialog::getme().get<Q8Button>(button).callclick(); }; };
    dialogs.add<ShiLianTaDialog>("ShiLianTaDialog", {.samples = {{},
                                                                 {.name = "earlier", .prepare = tapping(28)},
                                                                 {.name = "starBox", .prepare = tapping(130)},
                                                                 {.name = "ranking", .prepare = tapping(45)},
                                                                 {.name = "help", .prepare = tapping(27)}}});
    dialogs.add<ShiLianTaxinxi>("ShiLianTaxinxi", {.layer = Layer::panels});
    dialogs.add<ShiLianTaFail>("ShiLianTaFail");
}

}
