/*
 * Fills one row of the friend dialog from an Info and sends the player's answer to a request on to
 * Relations. The row keeps the name as received in playerName for such actions, while the label
 * shows a version prepared for display. The buttons read playerName when tapped, so setInfo can
 * refill the row without wiring them again.
 */
#include "ui/social/friends/FriendListPanel.h"

#include "engine/component/doubleTap.h"
#include "game/creatures/shownNames.h"
#include "game/social/Relations.h"

#include <charconv>

namespace social {

namespace {

enum FriendRowColour { offlineColour = 24, levelColour = 25, onlineColour = 26 }; // entries of the texts "friendsystem"

// The text must hold bare hexadecimal digits: ff8000 gives 0xff8000. If it starts with anything
// else, such as #, rgb keeps its initial value.
Colour friendRowColour(FriendRowColour entry) {
    constexpr int hexadecimal = 16;
    const std::string& digits = text("friendsystem", entry);
    Colour colour;
    std::from_chars(digits.data(), digits.data() + digits.size(), colour.rgb, hexadecimal);
    return colour;
}

}

FriendListPanel::FriendListPanel(const Q8Component& pattern) : Row(pattern) {
    touchGroup = true;
    highlight.hide();
    acceptButton.hide();
    dismissButton.hide();
    nameLabel.setShrink(true);
    guildLabel.setShrink(true);
    acceptButton.onTap([this] { Relations::getme().accept(playerName); });
    dismissButton.onTap([this] {
        dropSecondTap(); // if it was the last one on its page, a request of another page appears here
        Relations::getme().dismiss(playerName);
    });
}

void FriendListPanel::setInfo(const Info& player) {
    constexpr int onlineText = 145, offlineText = 146, noGuildText = 223;
    const Colour colour = friendRowColour(player.isOnline ? onlineColour : offlineColour);
    playerName = player.name;
    nameLabel.setText(shownName(player.name), colour);
    levelLabel.setText(toText(player.level), player.isOnline ? friendRowColour(levelColour) : colour);
    jobLabel.setText(jobText(player.job), colour);
    guildLabel.setText(player.guild.empty() ? text("system", noGuildText) : shownName(player.guild), colour);
    stateLabel.setText(text("system", player.isOnline ? onlineText : offlineText), colour);
    head.setBgImage("face" + toText(player.job), toText(player.sex));
}

// Nothing here brings guild and state back, so a row that has been switched stays a request row.
void FriendListPanel::showRequestButtons() {
    touchGroup = false;
    guildLabel.hide();
    stateLabel.hide();
    acceptButton.show();
    dismissButton.show();
}

}
