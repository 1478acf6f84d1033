/*
 * Registers the three publisher dialogs with the dialog manager under the names by which scripts
 * open them, the website dialog in the layer `over`.
 */
#include "ui/events/publisher/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/publisher/DownLoadPackDialog.h"
#include "ui/events/publisher/OfficalWebsiteDialog.h"
#include "ui/events/publisher/hongbaochirra.h"

namespace events {

void installPublisher() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<OfficalWebsiteDialog>("OfficalWebsiteDialog", {.layer = Layer::over});
    dialogs.add<DownLoadPackDialog>("DownLoadPackDialog");
    dialogs.add<hongbaochirra>("hongbaochirra");
}

}
