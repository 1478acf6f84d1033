#pragma once

#include "ui/hud/maps/CurrentMapPage.h"
#include "ui/hud/maps/WorldMapPage.h"

namespace hud {

// The map dialog. It opens on the current map, unless a wish names another page.
class minimapDialog final : public Q8Dialog {
public:
    minimapDialog();

private:
    void onShow() override;

    Q8Tab& tab = get<Q8Tab>(1);
    WorldMapPage world{*this};
    CurrentMapPage currentMap{*this};
    Pages pages{tab, {{2, world}, {3, currentMap}}};
};

}
