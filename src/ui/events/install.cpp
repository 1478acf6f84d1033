#include "ui/events/install.h"

#include "game/events/models.h"

namespace events {

void install() { installModels(); }

}
