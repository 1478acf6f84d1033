#include "ui/gallery/install.h"

#include "engine/component/Q8UIManager.h"
#include "engine/runtime/development.h"
#include "ui/gallery/Gallery.h"

namespace gallery {

void install() {
    if (development::isOn) Q8UIManager::getme().add<Gallery>("gallery");
}

}
