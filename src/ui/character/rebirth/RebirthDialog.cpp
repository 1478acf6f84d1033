/*
 * Fits the shared rebirth page to the player. The base class gets the control ids of this layout
 * and calls back for the wearer, the experience and the permission to ask. This class adds the
 * fight power figures, redraws when the player's level, rebirth level or abilities change, and
 * refuses a rebirth on the spot when cultivation is short.
 */
#include "ui/character/rebirth/RebirthDialog.h"

#include "engine/component/Q8Button.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/Answers.h"
#include "game/script/formats.h"
#include "game/script/notice.h"

namespace character {

namespace {

// The ids belong to the layout "juese_zhuansheng" and must change with it. The drawer moves only
// vertically, between y 76 when open and 633 when closed.
RebirthControls rebirthControls() {
    return {.root = 7,
            .current = {.block = 623, .first = 624, .second = 626},
            .next = {.block = 627, .first = 628, .second = 630},
            .belowTop = {621, 476},
            .topMark = 205,
            .bar = 477,
            .cultivation = 478,
            .requirement = 479,
            .currentProperties = 162,
            .nextProperties = 163,
            .rebirthButton = 93,
            .effect = 710,
            .exchangeGain = 110,
            .exchangesLeft = 112,
            .experienceCost = 481,
            .goldCost = 109,
            .exchangeButton = 124,
            .drawer = 95,
            .drawerButton = 127,
            .drawerWay = {.open = {679, 76}, .closed = {679, 633}},
            .pill = {.cell = 116, .name = 121, .currency = 118, .price = 165, .buy = 125},
            .superPill = {.cell = 117, .name = 120, .currency = 119, .price = 166, .buy = 126}};
}

}

RebirthDialog::RebirthDialog(Q8Dialog& frame)
    : RebirthPage(frame, {.name = "rebirth", .layout = "juese_zhuansheng", .into = 890, .deafUntilShown = true},
                  rebirthControls()) {
    MainPlayer& player = MainPlayer::getme();
    redraw.on(player.levelTold);
    redraw.on(player.m_nRLevel.changed);
    redraw.on(player.baseability.changed);
}

i64 RebirthDialog::experience() const { return MainPlayer::getme().curExp(); }

// A second tap soon after a refusal opens the drawer that sells pills for cultivation.
bool RebirthDialog::mayAskForRebirth() {
    constexpr int cultivationNotFull = 7;
    // While a result is awaited the known cultivation may be out of date, so the request is
    // allowed through.
    if (!lacksCultivation() || Answers::getme().awaitsResult()) return true;
    notice(text("rebirthMsg", cultivationNotFull), get<Q8Button>(ids.rebirthButton));
    if (refusals.repeats()) pillDrawer.open();
    return false;
}

// The base class draws first. The next effect is found through the current row's effectid1, so
// without a current row neither power is set, and without a next one only the current power is.
void RebirthDialog::showEffects(int effectId) {
    RebirthPage::showEffects(effectId);
    const stItemEffect* current = items::getItemEffect(effectId);
    if (!current) return;
    currentPower.setNumber(items::getFightPower(*current));
    if (const stItemEffect* next = items::getItemEffect(current->effectid1)) nextPower.setNumber(items::getFightPower(*next));
}

}
