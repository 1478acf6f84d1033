/*
 * Shows the two prizes of the siege and takes the player to the city. A tap on the button and
 * script message 1 lead to the same `go`, so the message travels without any tap.
 */
#include "ui/guild/siege/LczbOpenDialog.h"

#include "ui/guild/siege/city.h"

namespace guild {

LczbOpenDialog::LczbOpenDialog() : Q8Dialog("ui_hvdmiaoshu") {
    constexpr int goButton = 10, achievementPoints = 20010;
    for (itembox* cell : {&firstPrize, &secondPrize}) cell->setBgImage("icon", "1");
    firstPrize.setItemIdandCount(items::EXP_ID);
    secondPrize.setItemIdandCount(achievementPoints);
    get<Q8Button>(goButton).onTap([this] { go(); });
    onCode(1, &LczbOpenDialog::go);
}

void LczbOpenDialog::go() { travelToCity(); }

}
