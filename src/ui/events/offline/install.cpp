/*
 * Registers both offline dialogs with the dialog manager, under the names by which scripts open
 * them.
 */
#include "ui/events/offline/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/offline/Offlinedialog2.h"
#include "ui/events/offline/SuperExpJade.h"

namespace events {

void installOffline() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<Offlinedialog2>("Offlinedialog2");
    dialogs.add<SuperExpJade>("SuperExpJade");
}

}
