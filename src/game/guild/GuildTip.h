#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/guild/records.h"

#include <optional>

namespace guild {

// The HUD's guild icon, and what it announces: an invitation that the player hasn't opened yet, or applicants to his guild. The latest message
// decides whether the icon shows and where a tap leads. This also tells the player why an invitation that he has sent has failed.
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
