/*
 * Hands each listed feature's name and install function to the dialog manager.
 */
#include "app/RegistUIComs.h"

#include "engine/component/Q8UIManager.h"
#include "installs.h"

void RegistUIComs::Register() {
    for (const auto& [name, install] : allFeatures) Q8UIManager::getme().install(name, install);
}
