#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/guild/GuildTip.h"

namespace guild {

// Asks whether the player accepts an invitation into a guild. Opened with the page "invitation", it shows the invitation that has no answer yet.
class guildalertDialog final : public Q8Dialog, public One<guildalertDialog> {
public:
    guildalertDialog();

private:
    void onWish(const Wish&) override;
    void setinfo(const GuildTip::Invitation&);
    void answer(GuildTip::Invitation::Answer);

    Q8Label& words = get<Q8Label>(12).wrap("center");
    std::optional<GuildTip::Invitation> shown;
};

}
