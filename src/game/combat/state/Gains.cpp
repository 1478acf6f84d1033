/*
 * Turns a gain into the line of mark-up that tells the player about it.
 */
#include "game/combat/state/Gains.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "game/items/stItem.h"
#include "game/settings/UserSettings.h"

namespace combat {

std::string Gain::incomeLine() const {
    if (settinginfo().isHideIncomeMsg) return "";
    const std::string prefix = text("incomeMsg", 1) + ' ';
    if (kind != item) return prefix + formatText(text("incomeMsg", kind), amount);
    // An item without a row in the table gives an empty line, without the prefix.
    const stItemBase* row = items::getItemBase(int(amount));
    return row ? prefix + Ink{row->namecolor}(row->showname) : "";
}

}
