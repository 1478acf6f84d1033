/*
 * Puts a dimming box over the HUD while a dialog with `showControlBg` is shown, and plays a sound
 * when one appears. `settle` works out the need for the box from the dialogs shown at that moment,
 * so there is no count to keep in step. Touching the box closes hidden dialogs, except during the
 * revive dialog.
 */
#include "ui/hud/frame/DialogMask.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/sounds.h"

namespace hud {

DialogMask::DialogMask(Q8Dialog& frame) : HudPage(frame) {
    Q8UIManager& dialogs = Q8UIManager::getme();
    listen(dialogs.dialogShown, [](const Q8Dialog& dialog) {
        if (dialog.showControlBg) playSound("sound_sys_dialog");
    });
    listen(dialogs.dialogClosed, [&dialogs](const Q8Dialog& dialog) {
        if (Q8Dialog* tip = dialogs.findDialog("itemshowpanel"); tip && dialog.showControlBg) tip->hide();
    });
    listen(mask.touched, [](const Touch& touch) {
        if (touch.phase == Touch::ended && !dialogIsShown("reviveDialog")) closeHiddenDialogs();
    });
    follow(&DialogMask::settle, dialogs.dialogShown, dialogs.dialogHidden, dialogs.dialogClosed, hud.maskIsClear.changed);
}

void DialogMask::settle() {
    const bool wanted = std::ranges::any_of(Q8UIManager::shownDialogs(Layer::dialogs), &Q8Dialog::showControlBg);
    if (wanted != hud.showBGPanel) hud.showBGPanel = wanted;
    mask.setSize(stageWidth(), stageHeight());
    // A clear mask is invisible but stays in place.
    mask.setAlpha(hud.maskIsClear ? 0 : dimming);
    if (wanted) frame.Container::addChild(mask); // `frame.addChild` would put it among the HUD's controls, which could cover it
    else mask.removeFromParent();
}

// Closes the hidden dialogs that lie behind all visible ones. Dialogs without `showControlBg` don't count.
void DialogMask::closeHiddenDialogs() {
    // A copy, because `Close` may change the layer's children during the loop.
    const std::vector<DisplayObject*> layer = Q8UIManager::root(Layer::dialogs).children();
    for (DisplayObject* child : layer) {
        auto* dialog = dynamic_cast<Q8Dialog*>(child);
        if (!dialog || !dialog->showControlBg) continue;
        // With a hidden, a visible and another hidden dialog from back to front, only the first is
        // closed.
        if (dialog->visible()) return;
        dialog->Close();
    }
}

}
