/*
 * Registers the guessing dialog with the shared manager under its class name.
 */
#include "ui/events/guessing/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/guessing/QuanMinJingCai.h"

namespace events {

void installGuessing() { Q8UIManager::getme().add<QuanMinJingCai>("QuanMinJingCai"); }

}
