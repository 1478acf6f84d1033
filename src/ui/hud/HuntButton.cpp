/*
 * Toggles the automatic hunt by tap and keeps the button in step with AutoPlay and the current
 * map. The text follows AutoPlay's signal, so it is also right when something else switches the
 * hunt.
 */
#include "ui/hud/HuntButton.h"

#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"

namespace hud {

namespace {
constexpr int mapWithoutHuntButton = 3031;
}

HuntButton::HuntButton(Q8Dialog& frame) : Page(frame) {
    button.onTap([this] { onAutoMonster(); });
    listen(autoPlay.changed, [this] { showState(); });
    listen(MapLoader::getme().mapchangefinish, [this] { showState(); });
    // No signal has come yet, so the first state is drawn here.
    showState();
}

// Forced on, so that it also starts where no monster is near.
void HuntButton::onAutoMonster() { autoPlay.SetAutoAttack(!autoPlay.m_boAutoHoot()); }

void HuntButton::showState() {
    button.setText(autoPlay.m_boAutoHoot() ? "停止" : "挂机");
    button.setVisible(gamemap::getme().m_nMapID != mapWithoutHuntButton);
}

}
