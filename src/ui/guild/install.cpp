#include "ui/guild/install.h"

#include "game/guild/models.h"

namespace guild {

void install() { installModels(); }

}
