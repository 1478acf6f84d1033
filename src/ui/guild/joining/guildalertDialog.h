#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/guild/GuildTip.h"

namespace guild {

// Asks whether the player accepts an invitation to a guild. It shows a text only if it is opened with the page "invitation".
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
