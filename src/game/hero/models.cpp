#include "game/hero/models.h"

namespace hero {

void installModels() {}

}
