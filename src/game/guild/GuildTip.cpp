#include "game/guild/GuildTip.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/guild/OwnGuild.h"
#include "game/hud/Hud.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/social/guildNameRecords.h"

namespace guild {

namespace {

void showInvitationFailure(const stGlobalGuildInviteInter& failure) {
    constexpr int firstReasonText = 148, reasons = 3;
    if (failure.nError >= 1 && failure.nError <= reasons) notice(text("system", firstReasonText + failure.nError - 1));
}

}

GuildTip::GuildTip() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const Invitation& m) { hearInvitation(m); });
    messages.on(scope, [this](const stGuildApply& m) { setGuildTip(Kind::applicants, m.btState != 0); });
    messages.on(scope, showInvitationFailure);

    scope.listen(hud::Hud::getme().tipTapped, [this](hud::Hud::Tip tip) {
        if (tip == hud::Hud::guild) followIcon();
    });
    scope.listen(OwnGuild::getme().guildChanged, [this] {
        if (OwnGuild::id() == 0 && kind == Kind::applicants) setGuildTip(Kind::invitation, waiting.has_value());
    });
}

void GuildTip::setGuildTip(Kind news, bool shown) {
    kind = news;
    hud::Hud::getme().setTip(hud::Hud::guild, shown);
}

// Until the player opens an invitation, others are ignored, except a newer one from the same player to the same guild.
void GuildTip::hearInvitation(const Invitation& next) {
    const auto isSame = [](const std::string& one, const std::string& other) { return !one.empty() && one == other; };
    if (!waiting || (isSame(waiting->szName, next.szName) && isSame(waiting->szGuildName, next.szGuildName))) waiting = next;
    setGuildTip(Kind::invitation, true);
}

std::optional<GuildTip::Invitation> GuildTip::takeInvitation() {
    setGuildTip(Kind::invitation, false);
    return std::exchange(waiting, std::nullopt);
}

bool GuildTip::answer(const Invitation& invitation, Invitation::Answer answer) {
    return orderAtEnd(ThisRole::getme(),
                      Invitation{.btAgree = answer, .szName = invitation.szName, .szGuildName = invitation.szGuildName});
}

void GuildTip::followIcon() const {
    if (kind == Kind::applicants) hud::openOrAlert("guildDialog", {.page = "applications"});
    else if (waiting) hud::openOrAlert("guildalertDialog", {.page = "invitation"});
}

}
