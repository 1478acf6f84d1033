/*
 * Handles messages about the player's surroundings: notices tied to a place or dialog, the
 * treasure box somebody carries, and the ban. Notices and bans are shown at once, while the
 * treasure is stored for the current map and shown again when that map is drawn.
 */
#include "engine/component/Q8UIManager.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/config/BdfManager.h"
#include "game/combat/state/Picker.h"
#include "game/combat/state/stateMessages.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/creatures/roleModels.h"
#include "game/map/MapLoader.h"
#include "game/scene/WorldScene.h"
#include "game/script/notice.h"

namespace combat {

namespace {

void onPlacedNotice(const stTipMsg& m) {
    wire::Reader from{m.text};
    std::string whole;
    from.text(whole, m.nSize);
    const Fields<'`'> parts{whole};
    const NoticePlace place{parts.number(1)};
    const Q8Dialog* owner = parts[0].empty() ? nullptr : Q8UIManager::getme().findWindow(parts[0]);
    // Dropped are a text shorter than its stated size, a notice whose dialog isn't found, and the
    // text "0". An empty dialog name needs no dialog.
    if (from.truncated() || (!parts[0].empty() && !owner) || parts[2] == "0") return;
    if (owner && place == NoticePlace::alertBox) alertdialogmanager::setAlertDialog(*owner, {.content = parts[2]});
    else setServerGlobalStringMsg(parts[2], place, {float(m.posx), float(m.posy)});
}

// The carrier of a treasure box. It is stored because the map may not be drawn yet.
struct CarriedTreasure : Scope, One<CarriedTreasure, Lifetime::map> {
    CarriedTreasure() {
        listen(MapLoader::getme().drawn, [this] { show(); });
    }
    void show() const {
        // Counted anew at each call: a box told with 100 seconds and drawn 3 seconds later shows
        // 97.
        const auto left = std::chrono::duration_cast<std::chrono::seconds>(endsAt - Clock::getme().now());
        if (WorldScene* scene = WorldScene::live()) scene->carryTreasure(carrier, int(left.count()));
    }
    // 0 means that nobody carries a box.
    CreatureId carrier = 0;
    Milliseconds endsAt{};
};

// A message without a treasure box removes the one that is shown.
void onCarried(const stCretFeatureEx& m) {
    stCretFeatureEXItem box{};
    for (const stCretFeatureEXItem& item : m.FeatureExArr)
        if (item.dwbaseId == item.treasureBox) box = item;
    CarriedTreasure& treasure = CarriedTreasure::getme();
    // Without a box in the list, `box` keeps its zeros, so the carrier becomes 0.
    treasure.carrier = box.dwCount > 0 ? m.dwTmpId : 0;
    treasure.endsAt = Clock::getme().now() + std::chrono::seconds{box.dwTmpTime};
    treasure.show();
}

void onBan(const PlayerBanMsg&) {
    alertdialogmanager::setAlertDialog({.content = text("banPlayer", 1), .oneBtnName = "关闭", .outlivesMap = true});
}

}

void listenToWorldState() {
    MsgProc& messages = MsgProc::getme();
    messages.on(onPlacedNotice);
    messages.on(onBan);
    messages.on([](const stCretSafeZoneTypeDecoder&) {});
    MsgProc_Cret::getme().onItsMap(onCarried);
    keepRoleModels<Picker>();
}

}
