#include "ui/hero/install.h"

#include "game/hero/models.h"

namespace hero {

void install() { installModels(); }

}
