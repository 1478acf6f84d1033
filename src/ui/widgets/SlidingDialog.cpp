/*
 * Turns requests to show and hide into slides between x = -width() and x = 0. Hiding runs through
 * `slideOut` to `leave`, which closes or hides the dialog according to `exit`. A request to show
 * it during the slide turns it round, except with `Exit::closed`, where the dialog is already on
 * its way to being closed.
 */
#include "ui/widgets/SlidingDialog.h"

#include "game/script/WindowOrder.h"

void SlidingDialog::setVisible(bool on) {
    if (closed() || (on && isclosing && exit == Exit::closed)) return;
    if (on) slideIn();
    else if (isOpen()) slideOut();
    else if (!visible()) leave();
}

void SlidingDialog::slideIn() {
    if (!visible()) setPosition(-width(), restingY());
    if (!isOpen()) glide.moveto(0, restingY());
    markClosing(false);
    Q8Dialog::setVisible(true);
    if (isOpen()) onSlideIn();
}

void SlidingDialog::slideOut() {
    WindowOrder::getme().turnAway(*this);
    markClosing(true);
    if (exit == Exit::closed) makeWay();
    glide.moveto(-width(), restingY(), Glide::usual, [this] { leave(); });
    onSlideOut();
    // `leave` stops the glide that has just begun, so the dialog goes at once, but after
    // `onSlideOut`.
    if (exit == Exit::atOnce) leave();
}

void SlidingDialog::leave() {
    glide.stop();
    markClosing(false);
    if (exit == Exit::closed) Close();
    else Q8Dialog::setVisible(false);
}

void SlidingDialog::markClosing(bool closing) {
    isclosing = closing;
    touchable = !closing;
}

bool SlidingDialog::back() {
    if (!isOpen()) return false;
    hide();
    return true;
}

void SlidingDialog::silence() {
    Q8Dialog::silence();
    glide.stop();
}
