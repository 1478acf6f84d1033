/*
 * Shows one of three entrances to boss maps and sends the order to enter. The script's code
 * selects the entrance, the key of its text record and, through `type`, what the enter button does
 * later. `showType` fills the dialog, and a change in the item store redraws only the requirement.
 */
#include "ui/instances/bosses/BossCopy.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace instances {

namespace {
// The server's scripts expect the brackets as part of these names.
void enterBossHome(int floor) { order("BZJ_Enter()", floor); }
void enterPalace() { order("DXGD_Enter()", 1); }
}

BossCopy::BossCopy() : SlidingEntry("tongyong", {.closeButton = 10, .exit = Exit::closed, .hidesOnWalkingAway = true}) {
    get<Q8Button>(25).onTap([] { enterBossHome(1); });
    get<Q8Button>(26).onTap([] { enterBossHome(2); });
    enterButton.onTap([this] { enter(); });
    // The codes equal the values of `Type`, so one handler serves all three.
    for (const int code : {bothHomes, palace, upperHome}) onCode(code, &BossCopy::showType);
    requirement.on(items::ItemStore::getme().changed);
}

void BossCopy::showType(const ScriptMsg& message) {
    // `type` must be set first: `showRequirement` below reads it rather than taking an argument.
    type = leadingInt(message.code);
    get<Q8Panel>(24).setVisible(type == bothHomes);
    enterButton.setVisible(type != bothHomes);

    const Json record = textJson("bosscopytype", type);
    showRequirement();
    get<Q8Label>(31).setVisible(record.number("isfull", 0) == 1);
    get<Q8Label>(23).setText(record.text("name", ""));
    subtitle.setText(record.text("namedes", ""));
    description.setText(record.text("des", ""));
    enterButton.setText(record.text("btnname", ""));
    // A code that comes while the dialog is open only refills it.
    if (!isOpen()) show();
}

void BossCopy::showRequirement() {
    const Json record = textJson("bosscopytype", type);
    Q8Label& line = get<Q8Label>(8);
    get<Q8Panel>(22).setVisible(record.has("needmsg"));
    // Emptied before the early return, or the line of an earlier type would remain.
    line.setText("");
    if (!record.has("needmsg") || !record.has("needitem")) return;
    const int need = record.number("needcount", 0), have = items::ItemStore::getme().getItemCount(record.number("needitem"));
    // With 2 of 3 needed items the text is "neederrormsg", with 3 or more "needmsg"; both are
    // given the need first, then the stock.
    line.setText(formatText(record.text(have >= need ? "needmsg" : "neederrormsg", ""), need, have));
}

void BossCopy::enter() {
    if (type == bothHomes) enterBossHome(1);
    if (type == palace) enterPalace();
    if (type == upperHome) enterBossHome(2);
}

}
