#include "ui/events/install.h"

#include "game/events/models.h"
#include "ui/events/hall/install.h"

namespace events {

void install() {
    installModels();
    installHall();
}

}
