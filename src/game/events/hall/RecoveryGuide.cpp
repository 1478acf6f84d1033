/*
 * Mirrors the recovery hint to the guide manager and runs the delayed guide: a single wait, then a
 * check each second until the icon can be used.
 */
#include "game/events/hall/RecoveryGuide.h"

#include "engine/component/Q8UIManager.h"
#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "game/hints/IconTip.h"

namespace events {

RecoveryGuide::RecoveryGuide() {
    scope.listen(hints::IconTip::getme().changed("fuli"), [] { guide::guideManager::getme().ZyZhydshow = ZyZhydshow(); });
}

bool RecoveryGuide::ZyZhydshow() { return !hints::IconTip::getme()["fuli"].about("zyzh").entries.empty(); }

void RecoveryGuide::noteOpenHall() {
    // The flag is not reset, so the wait starts at most once for this object.
    if (isCounting || !ZyZhydshow()) return;
    isCounting = true;
    scope.after(10min, [this] { waitForIcon = scope.every(1s, [this] { startWhenIconShows(); }); });
}

void RecoveryGuide::startWhenIconShows() {
    if (dialogIsShown("YunRewardHallDialog")) return; // else the hall's page would change under the player's finger
    if (!guide::findControl({.kind = "MainIcon", .index = "main_yrewardsBtn"})) return;
    // Stopped first, or the guide would start again a second later.
    waitForIcon.stop();
    guide::guideManager::getme().SetStudyByIDFromSever(guide);
}

}
