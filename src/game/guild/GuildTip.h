#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/guild/records.h"

#include <optional>

namespace guild {

// The HUD's guild icon. It announces an invitation, or applicants to the player's guild, depending on the latest message.
class GuildTip : public One<GuildTip, Lifetime::role> {
public:
    using Invitation = stGlobalGuildInviteInterRet;

    GuildTip();

    std::optional<Invitation> takeInvitation(); // also hides the icon
    static bool answer(const Invitation&, Invitation::Answer);

private:
    enum class Kind { invitation, applicants };
    void setGuildTip(Kind, bool shown);
    void hearInvitation(const Invitation&);
    void followIcon() const;

    Kind kind = Kind::invitation;
    std::optional<Invitation> waiting;
    Scope scope;
};

}
