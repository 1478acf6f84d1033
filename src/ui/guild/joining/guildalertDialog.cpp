/*
 * Shows one invitation to a guild and hands the player's decision to `GuildTip`. A wish fetches
 * the waiting invitation, which is kept in `shown` as well as written out, because the answer
 * needs it later.
 */
#include "ui/guild/joining/guildalertDialog.h"

#include "game/creatures/shownNames.h"
#include "game/guild/positions.h"

namespace guild {

guildalertDialog::guildalertDialog() : Q8Dialog("guildInvite") {
    // Going back and closing count as a refusal, not as a delay.
    onBack([this] { answer(GuildTip::Invitation::refuse); });
    constexpr float lineSpacing = 16;
    constexpr int acceptButton = 6, refuseButton = 5, closeButton = 13;
    words.setLeading(lineSpacing);
    get<Q8Button>(acceptButton).onTap([this] { answer(GuildTip::Invitation::accept); });
    for (const int id : {refuseButton, closeButton}) get<Q8Button>(id).onTap([this] { answer(GuildTip::Invitation::refuse); });
}

void guildalertDialog::onWish(const Wish&) {
    if (const auto invitation = GuildTip::getme().takeInvitation()) setinfo(*invitation);
}

void guildalertDialog::setinfo(const GuildTip::Invitation& invitation) {
    shown = invitation;
    words.setHtmlText(formatText("<font color='#ff00' size='22'>%d</font>级帮会<font color='#ff00'>【%s】</font>的%s<br>"
                                 "<font color='#ff00' size='22'>【%s】</font>邀请您加入帮会",
                                 invitation.dwGuildLevel, shownName(invitation.szGuildName),
                                 positionName(int(invitation.dwPowerLevel)), shownName(invitation.szName)));
}

// Without an invitation there is nothing to answer and the window just closes. Otherwise it stays
// open when `GuildTip::answer` returns false, and the player can tap again.
void guildalertDialog::answer(GuildTip::Invitation::Answer answer) {
    if (!shown || GuildTip::answer(*shown, answer)) Close();
}

}
