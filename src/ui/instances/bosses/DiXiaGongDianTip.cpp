/*
 * Lists the palace's bosses with their countdowns, the soonest first. While the panel is shown it
 * holds the HUD's quest button, and it releases the button on hiding. Each list from the server
 * replaces the rows.
 */
#include "ui/instances/bosses/DiXiaGongDianTip.h"

#include "engine/config/mydb_gamecfg.h"

namespace instances {

DiXiaGongDianTip::DiXiaGongDianTip() : Q8Dialog("uiweizhiBossinfo") { onCode(1, &DiXiaGongDianTip::listBosses); }

void DiXiaGongDianTip::listBosses(const Json& entries) {
    showInPlace();
    std::vector<Json> bosses = entries.list();
    // A boss without "cd" counts as 0 and comes first. The stable sort keeps the server's order
    // among equal times.
    std::ranges::stable_sort(bosses, {}, [](const Json& boss) { return boss.number("cd", 0); });
    rows.clear();
    for (const Json& boss : bosses) {
        const std::string& bossName = mydb_gamecfg::getme().monster(boss.number("monid")).showName;
        DXGDCell& row = rows.add();
        row.get<Q8Label>(5).setText(bossName);
        row.respawn.start(boss.number("cd", 0));
    }
}

void DiXiaGongDianTip::onShow() {
    trackerButton.emplace(hud::Hud::questButton);
    hud::Hud::getme().questAreaOpen = true;
}

void DiXiaGongDianTip::onHide() {
    trackerButton.reset();
    hud::Hud::getme().questAreaOpen = true;
}

}
