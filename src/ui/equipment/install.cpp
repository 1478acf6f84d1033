#include "ui/equipment/install.h"

#include "game/equipment/models.h"

namespace equipment {

void install() { installModels(); }

}
