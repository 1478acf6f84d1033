#include "ui/items/install.h"

#include "game/items/models.h"

namespace items {

void install() { installModels(); }

}
