#include "ui/hud/maps/minimapDialog.h"

#include "game/map/MapLoader.h"

namespace hud {

namespace {
constexpr int currentMapTab = 1;
}

minimapDialog::minimapDialog() : Q8Dialog("minimap") {
    onBack([this] { Close(); });
    get<Q8Button>(4).onTap([this] { Close(); });
    listen(MapLoader::getme().leaving, [this] { Close(); }); // even if "changmapDialogs" lists it among the dialogs to keep
}

void minimapDialog::onShow() {
    if (wish().page.empty()) tab.setSelectIndex(currentMapTab);
}

}
