/*
 * Three signals keep the corner current: the player's movement updates the cell and the zone sign,
 * a new floor name rewrites the title, and a delay measurement updates the signal picture.
 * Movement is ignored while the page is hidden, so onShow reads the name and the place afresh. The
 * zone and the grade last shown are remembered, so a picture is replaced only when there is a
 * difference.
 */
#include "ui/hud/frame/MapCorner.h"

#include "engine/config/BdfManager.h"
#include "engine/runtime/utf8.h"
#include "game/hud/gates.h"
#include "game/login/Pulse.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"

namespace hud {

MapCorner::MapCorner(Q8Dialog& frame) : HudPage(frame) {
    mapName.touchable = false;
    mapName.setNativeFilter(Q8Filter::nameNativeFilter);
    get<Q8Panel>(369).onTap([] { openOrAlert("minimapDialog"); });
    listen(player.moved, [this] {
        if (isShown()) showPlace();
    });
    listen(hud.floorName.changed, [this](const std::string&) { showName(); });
    listen(Pulse::getme().measured, [this](Milliseconds, DelayGrade::Grade grade) { showSignal(grade); });
    showSignal(DelayGrade::good);
}

void MapCorner::onShow() {
    showName();
    showPlace();
}

void MapCorner::showName() {
    constexpr int fullSize = 25, mostAtFullSize = 5, mostShrinking = 4;
    const std::string name = gamemap::getme().m_szMapName + hud.floorName.get();
    const int length = int(countCharacters(name));
    // Names of up to 5 characters get size 25, and each further one takes off 2 points: 7
    // characters give 21, and 9 or more stay at 17.
    mapName.setFontsize(float(fullSize - 2 * std::clamp(length - mostAtFullSize, 0, mostShrinking)));
    mapName.setPlainText(name);
}

void MapCorner::showPlace() {
    constexpr int enteredZone = 5, leftZone = 6;
    cell.setText(toText(player.cell().x) + ',' + toText(player.cell().y));
    const bool safe = gamemap::getme().inSafeZone(player.cell());
    // isSafe starts as true, so a first look from inside a safe zone neither sets the picture nor
    // gives a notice.
    if (std::exchange(isSafe, safe) == safe) return;
    setPicture(zone, safe ? "safearea" : "pkarea");
    notice(text("system", safe ? enteredZone : leftZone));
}

void MapCorner::showSignal(DelayGrade::Grade grade) {
    const Session& session = Session::getme();
    // An unchanged grade still needs a new picture if the session's prefix has changed since; the
    // picture for a lost connection doesn't depend on that prefix.
    if (std::exchange(shownGrade, grade) == grade &&
        (grade == DelayGrade::lost || signal.skin().name.starts_with(session.GamesignalStr)))
        return;
    setPicture(signal, grade == DelayGrade::lost ? "control_wifi_lose" : session.GamesignalStr + '_' + toText(int{grade}));
}

}
