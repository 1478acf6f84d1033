#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"

namespace guild {

// The editor of the guild's notice. While it is open, it blocks all other controls.
class GuildEditDialog final : public Q8Dialog, public One<GuildEditDialog> {
public:
    GuildEditDialog();

    void update() override;

private:
    void onShow() override;
    void save();

    Q8Edit& edit = get<Q8Edit>(4);
    Q8Label* preview = find<Q8Label>(7); // null if the layout has none
    Q8Panel cover;
};

}
