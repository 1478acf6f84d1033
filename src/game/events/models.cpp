#include "game/events/models.h"

namespace events {

void installModels() {}

}
