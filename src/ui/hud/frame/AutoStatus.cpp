/*
 * Shows automatic walking or fighting as a looping picture of words, and offers a teleport while
 * the character walks along a road. Both follow `autoPlay.changed`; the offer also follows the
 * road's text and the dialog's being shown or hidden. A successful tap withdraws the offer until
 * one of these changes again.
 */
#include "ui/hud/frame/AutoStatus.h"

#include "engine/config/BdfManager.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "game/items/purse.h"
#include "game/map/gamemap.h"
#include "game/script/Answers.h"
#include "game/travel/Travel.h"

namespace hud {

AutoStatus::AutoStatus(Q8Dialog& frame) : HudPage(frame) {
    flyCaption.touchable = false;
    flyButton.onTap([this] { onXFXClent(); });
    follow(&AutoStatus::showStatus, autoPlay.changed);
    follow(&AutoStatus::showFlight, autoPlay.changed, travel::Travel::getme().cur_AutoRoadStr.changed, frame.shownOrHidden);
}

void AutoStatus::showStatus() {
    constexpr int pictures = 4;
    const Status now = autoPlay.status();
    panel.setVisible(now != Status::none);
    // Other changes of `autoPlay` also lead here; with the same status the loop must run on
    // instead of starting anew.
    if (std::exchange(shownStatus, now) == now) return;
    if (now == Status::none) return words.stop();
    const bool walks = now == Status::walking;
    picture.setSize(walks ? 210 : 300, walks ? 94 : 130);
    words.loop(walks ? "char_autoroad_" : "char_autoatt_", pictures, 120ms);
}

void AutoStatus::showFlight() {
    const GameData& data = GameData::getme();
    // Either of the two rights is enough, but there must be a road, and the map's id mustn't be
    // listed in "hideTrans".
    offerFlight(autoPlay.status() == Status::walking && (data.hasActiveTransRing || data.hasOpenTrans) &&
                !travel::Travel::getme().cur_AutoRoadStr.get().empty() &&
                !textHoldsId("hideTrans", 1, gamemap::getme().m_nMapID));
}

void AutoStatus::offerFlight(bool offered) {
    flyButton.setVisible(offered);
    flyCaption.setVisible(offered);
}

// Requests the teleport even if the character lacks the item for it: the server decides.
void AutoStatus::onXFXClent() {
    constexpr int lacksFlyShoes = 2;
    const GameData& data = GameData::getme();
    if (!data.hasActiveTransRing && items::ItemStore::getme().getItemCount(items::TRANS_ITEM) == 0 &&
        !Answers::getme().awaitsResult())
        items::showChargeInvoke(data.hasCharged, text("chargeHintStr", lacksFlyShoes));
    // If the flight fails to start, the hunt and the offer stay as they are.
    if (!travel::Travel::getme().flyAlongRoad()) return;
    if (autoPlay.m_boAutoHoot()) autoPlay.stopAutoAttack();
    offerFlight(false);
}

}
