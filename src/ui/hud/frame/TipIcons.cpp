#include "ui/hud/frame/TipIcons.h"

#include "engine/config/BdfManager.h"

namespace hud {

namespace {
constexpr int tipButtons[Hud::tipCount] = {199, 198, 197, 245, 554, 485};
}

TipIcons::TipIcons(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Panel>(370).skinTakesTouches = false;
    for (const Hud::Tip tip : {Hud::friendRequest, Hud::guild, Hud::team})
        get<Q8Button>(tipButtons[tip]).onTap([this, tip] { hud.tipTapped(tip); });
    follow(&TipIcons::showActivity, hud.limitedActivity.changed);
    follow(&TipIcons::rushButton, hud.tipsChanged, hud.shownChanged);
}

void TipIcons::rushButton() {
    constexpr float pitch = 60, space = 6;
    float x = 0;
    for (int tip = 0; tip < Hud::tipCount; ++tip) {
        Q8Button& button = get<Q8Button>(tipButtons[tip]);
        button.setVisible(hud.hasTip(Hud::Tip(tip)));
        button.setX(x);
        if (button.visible()) x += pitch;
    }
    get<Q8Panel>(370).setVisible(x > 0 && hud.shown().usualBlocks);
    if (x == 0) return;
    Q8Panel& row = get<Q8Panel>(196);
    row.setWidth(x - space);
    row.centre();
}

void TipIcons::showActivity() {
    constexpr int activityWithKinds = 9, firstKindEntry = 100;
    const auto [id, index] = hud.limitedActivity.get();
    if (id <= 0) return;
    const int entry = id == activityWithKinds ? firstKindEntry + index : id;
    const std::string picture =
        BdfManager::getme().has("ActiveDialog", entry) ? textJson("ActiveDialog", entry).text("imgurl", "") : "";
    setPicture(get<Q8Button>(tipButtons[Hud::activity]), picture.empty() ? "main_bossTBtn" : picture);
}

}
