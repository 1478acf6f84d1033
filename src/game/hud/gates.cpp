/*
 * Stands between a button and its screen: each check returns whether the way is free or refused,
 * and on failure tells the player by a notice or an alert.
 */
#include "game/hud/gates.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/log.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"

namespace hud {

bool openOrAlert(std::string_view dialog, const Wish& wish) {
    constexpr int cannotOpen = 213;
    bool opened = false;
    // `opened` is set only when `openDialog` returns, so a call that breaks off inside `guarded`
    // also leads to the alert.
    guarded(dialog, [&] { opened = openDialog(dialog, wish); });
    if (opened) return true;
    alertdialogmanager::setAlertDialog({.content = text("system", cannotOpen)});
    return false;
}

bool refusedAcrossServers() {
    const bool refused = gamemap::getme().BoKuafuMap();
    if (refused) notice("跨服中不能使用该功能");
    return refused;
}

void onCharge() {
    if (gamemap::getme().BoKuafuMap()) notice("跨服战期间，无法进行充值");
    else openOrAlert("ChargeDialog");
}

// Button 2 of the forge reads entry 3002. A result of 0 lets everyone through `passesLevelGate`.
int openingLevel(GateBase base, int button) { return optionalTextNumber("openLvls", int(base) + button); }

bool passesLevelGate(GateBase base, int button) {
    const int level = openingLevel(base, button);
    if (MainPlayer::getme().level() >= level) return true;
    notice(formatText(text("unopenStr", 1), level));
    return false;
}

}
