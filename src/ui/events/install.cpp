/*
 * Runs the installers of the event groups one after another, so that a single call sets up the
 * whole module. A new group needs its call in `install`.
 */
#include "ui/events/install.h"

#include "game/events/models.h"
#include "ui/events/achievements/install.h"
#include "ui/events/centre/install.h"
#include "ui/events/guessing/install.h"
#include "ui/events/hall/install.h"
#include "ui/events/merge/install.h"
#include "ui/events/offline/install.h"
#include "ui/events/opening/install.h"
#include "ui/events/publisher/install.h"
#include "ui/events/redPackets/install.h"
#include "ui/events/refining/install.h"
#include "ui/events/topup/install.h"
#include "ui/events/wonderful/install.h"
#include "ui/events/worship/install.h"

namespace events {

void install() {
    // The models come first, so that they are in place when the later installers, such as
    // `installMerge`, add their dialogs.
    installModels();
    installCentre();
    installHall();
    installAchievements();
    installOffline();
    installMerge();
    installRedPackets();
    installOpening();
    installGuessing();
    installWonderful();
    installWorship();
    installRefining();
    installTopUp();
    installPublisher();
}

}
