#include "ui/instances/bosses/ShiKongLieHenInfo.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/instances/SecretRealm.h"
#include "game/script/orders.h"

namespace instances {

namespace {

void leaveRift() { order("FB_ShiKongLieHen_TuiChu", SecretRealm::getme().level(mapIds::timeRifts)); }

}

ShiKongLieHenInfo::ShiKongLieHenInfo()
    : Q8Dialog("shikongliehengxinxi"), leave(get<Q8Button>(16), leaveRift, LeaveButton::warnsOfLoss()) {
    killedMark.hide();
    onCode(10, &ShiKongLieHenInfo::showRun);
    onCode(11, [] {});
}

void ShiKongLieHenInfo::Counter::show(const Json& entry) const {
    monster.setText(mydb_gamecfg::getme().monster(entry.number("monsterid")).showName);
    kills.setText(formatText("(%d/%d)", entry.number("moncnt"), entry.number("maxcnt")));
}

void ShiKongLieHenInfo::showRun(const Json& run) {
    first.show(run["MON_CNT_TAB"]["1"]);
    second.show(run["MON_CNT_TAB"]["2"]);
    if (const int seconds = run.number("DJS"); seconds > 0) clock.start(seconds);

    const int spawned = run.number("BOSS_STATE", 0);
    const bool isDead = run.number("BOSS_ISDIE", 0) == 1;
    get<Q8Label>(30).setVisible(spawned != 1);
    killedMark.setVisible(isDead);
    leave.setWon(isDead);
    second.monster.setVisible(!isDead);
    second.kills.setVisible(!isDead);
    if (isDead) {
        first.monster.setText("BOSS");
        first.kills.setText(formatText("(1/%d)", spawned));
    }
    showInPlace();
}

}
