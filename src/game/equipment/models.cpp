#include "game/equipment/models.h"

#include "game/equipment/CompoundHints.h"

namespace equipment {

void installModels() { CompoundHints::listenToServer(); }

}
