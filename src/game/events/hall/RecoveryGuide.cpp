#include "game/events/hall/RecoveryGuide.h"

#include "game/hud/IconTip.h"
#include "game/hud/Target.h"
#include "game/hud/guideManager.h"

namespace events {

RecoveryGuide::RecoveryGuide() {
    scope.listen(hud::IconTip::getme().changed("fuli"), [] { hud::guideManager::getme().ZyZhydshow = ZyZhydshow(); });
}

bool RecoveryGuide::ZyZhydshow() { return !hud::IconTip::getme()["fuli"].about("zyzh").entries.empty(); }

void RecoveryGuide::noteOpenHall() {
    if (isCounting || !ZyZhydshow()) return;
    isCounting = true;
    scope.after(10min, [this] { waitForIcon = scope.every(1s, [this] { startWhenIconShows(); }); });
}

void RecoveryGuide::startWhenIconShows() {
    if (!hud::findControl({.kind = "MainIcon", .index = "main_yrewardsBtn"})) return;
    waitForIcon.stop();
    hud::guideManager::getme().SetStudyByIDFromSever(guide);
}

}
