#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/guild/records.h"

#include <optional>

namespace guild {

// The HUD's guild icon, and what it announces: the one invitation that waits, or applicants to the player's guild. The latest
// news decides whether it shows and where a tap leads. This also tells the player why his own invitation has failed.
class GuildTip : public One<GuildTip, Lifetime::role> {
public:
    using Invitation = stGlobalGuildInviteInterRet;

    GuildTip();

    std::optional<Invitation> takeInvitation(); // and hides the icon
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
