#include "game/equipment/models.h"

namespace equipment {

void installModels() {}

}
