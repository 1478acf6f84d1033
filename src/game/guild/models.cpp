#include "game/guild/models.h"

namespace guild {

void installModels() {}

}
