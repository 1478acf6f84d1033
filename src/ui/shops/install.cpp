#include "ui/shops/install.h"

#include "game/shops/models.h"

namespace shops {

void install() { installModels(); }

}
