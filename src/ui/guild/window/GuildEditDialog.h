#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"

namespace guild {

// The editor of the guild's notice. It takes every touch, and stays until the server has accepted the text or the player cancels.
class GuildEditDialog final : public Q8Dialog, public One<GuildEditDialog> {
public:
    GuildEditDialog();

    void update() override;

private:
    void onShow() override;
    void save();

    Q8Edit& edit = get<Q8Edit>(4);
    Q8Label* preview = find<Q8Label>(7); // the box has one line, so a layout may show the whole text beside it
    Q8Panel cover;
};

}
