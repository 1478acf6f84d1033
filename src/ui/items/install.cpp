#include "ui/items/install.h"

#include "game/items/models.h"
#include "ui/items/prompts/install.h"

namespace items {

void install() {
    installModels();
    installPrompts();
}

}
