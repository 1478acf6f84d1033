/*
 * Registers the web page dialog under its name, on the layer `over`.
 */
#include "ui/web/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/web/Q8StageWebView.h"

namespace web {

void install() { Q8UIManager::getme().add<Q8StageWebView>("Q8StageWebView", {.createdBy = noCode, .layer = Layer::over}); }

}
