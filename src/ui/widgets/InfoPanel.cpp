#include "ui/widgets/InfoPanel.h"

FoldButton::FoldButton(Q8Button& button, Q8Component& body, Arrow arrow, Milliseconds slideTime)
    : button(button), body(body), arrow(arrow), slideTime(slideTime) {
    setOpen(true);
    button.onTap([this] { toggle(); });
}

void FoldButton::unfold() {
    glide.stop();
    body.setPosition(openX, body.y());
    setOpen(true);
}

void FoldButton::toggle() {
    if (glide.moving()) return;
    if (slideTime == Milliseconds{}) {
        setOpen(!isOpen());
    } else if (isOpen()) {
        glide.moveto(openX - body.width(), body.y(), slideTime, [this] { setOpen(false); });
    } else {
        setOpen(true);
        glide.moveto(openX, body.y(), slideTime);
    }
    toggled();
}

void FoldButton::setOpen(bool open) {
    body.setVisible(open);
    const bool pointsLeft = open == (arrow == leftWhileOpen);
    button.setBgImage(pointsLeft ? "ui_control:main_lTaskBtn" : "ui_control:main_rTaskBtn", "1");
}

// A dialog that closes isn't hidden first; then the hold ends with the dialog.
QuestAreaHold::QuestAreaHold(Q8Dialog& dialog) {
    dialog.listen(dialog.shownOrHidden, [this, &dialog] {
        if (!dialog.visible()) hold.reset();
        else if (!hold) hold.emplace(hud::Hud::questArea);
    });
}
