#include "ui/shops/install.h"

#include "game/shops/models.h"
#include "ui/shops/treasure/install.h"
#include "ui/shops/vip/install.h"

namespace shops {

void install() {
    installModels();
    installVip();
    installTreasureHunt();
}

}
