#include "ui/gallery/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/gallery/Gallery.h"

namespace gallery {

void install() { Q8UIManager::getme().add<Gallery>("gallery"); }

}
