/*
 * The button shows the player's mode and opens a menu of five others, which PkMode may accept or
 * refuse. The menu closes after an accepted choice, and also when the mode becomes the safe one,
 * when a binding forces the mode or when isHvdAct changes.
 */
#include "ui/hud/frame/PkMenu.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/pkModes.h"
#include "game/hud/GameData.h"
#include "game/hud/PkMode.h"
#include "game/script/notice.h"

namespace hud {

using namespace enumCreature;

PkMenu::PkMenu(Q8Dialog& frame) : HudPage(frame) {
    constexpr std::pair<int, PkModel> choices[] = {{164, PKMODEL_PEACEMODE},
                                                   {165, PKMODEL_TEAMMODE},
                                                   {166, PKMODEL_GUILDMODE},
                                                   {167, PKMODEL_GOODANDEVILMODE},
                                                   {168, PKMODEL_ALLTHEMODE}};
    menu.hide();
    button.onTap([this] { toggle(); });
    for (const auto& choice : choices)
        get<Q8Button>(choice.first).onTap([this, mode = choice.second] {
            // A refused choice leaves the menu open, so the player can pick another.
            if (PkMode::setpkModel(mode)) menu.hide();
        });
    get<Q8Button>(390).onTap([this] { menu.hide(); }); // this button opens the buff list, which overlaps the menu
    follow(&PkMenu::showMode, player.m_nPKModel.changed);
    follow(&PkMenu::showBinding, PkMode::getme().m_haveBindingPkModel.changed);
    listen(GameData::getme().isHvdAct.changed, [this](bool) { menu.hide(); });
}

void PkMenu::showMode() {
    const int mode = player.m_nPKModel;
    // For a mode that isPkModeShown turns down, the button keeps its former picture.
    if (isPkModeShown(mode)) setPicture(button, "main_pkmode" + toText(mode));
    if (mode == PKMODEL_SAFEMODE) menu.hide();
}

void PkMenu::showBinding() {
    const bool isForced = PkMode::getme().m_haveBindingPkModel;
    // Disabling the button only stops further taps; a menu that is already open has to be hidden
    // as well.
    button.setEnabled(!isForced);
    if (isForced) menu.hide();
}

void PkMenu::toggle() {
    constexpr int notDuringCityWar = 7, notInSafeMode = 252;
    // If both obstacles apply, only the first notice appears, and the menu stays as it was.
    if (GameData::getme().isHvdAct) notice(text("hvdMsg", notDuringCityWar));
    else if (player.m_nPKModel == PKMODEL_SAFEMODE) notice(text("system", notInSafeMode));
    else menu.setVisible(!menu.visible());
    if (menu.visible()) bringOverAll(menu);
}

}
