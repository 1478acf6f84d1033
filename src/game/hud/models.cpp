#include "game/hud/models.h"

#include "game/hud/Travel.h"

namespace hud {

void installModels() { Travel::install(); }

}
