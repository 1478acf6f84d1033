#include "ui/hud/maps/minimapDialog.h"

namespace hud {

namespace {
constexpr int currentMapTab = 1;
}

minimapDialog::minimapDialog() : Q8Dialog("minimap") {
    get<Q8Button>(4).onTap([this] { Close(); });
}

bool minimapDialog::back() {
    Close();
    return true;
}

void minimapDialog::onShow() {
    if (wish().page.empty()) tab.setSelectIndex(currentMapTab);
}

}
