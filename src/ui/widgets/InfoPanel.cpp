/*
 * Holds the parts that info panels share. `FoldButton` folds the body away and turns its arrow,
 * `LeaveButton` leaves at once or after a question, and `QuestAreaHold` ties a hold on the quest
 * area to the dialog's visibility. The buttons register their own taps, so a panel only has to
 * declare them.
 */
#include "ui/widgets/InfoPanel.h"

#include "engine/config/BdfManager.h"
#include "game/script/orders.h"

FoldButton::FoldButton(Q8Button& button, Q8Component& body, Arrow arrow, Milliseconds slideTime)
    : button(button), body(body), arrow(arrow), slideTime(slideTime) {
    if (arrow == leftWhileOpen) showArrow();
    button.onTap([this] { toggle(); });
}

void FoldButton::unfold() {
    toEdge();
    setOpen(true);
}

void FoldButton::toggle() {
    if (glide.moving()) return;
    if (slideTime == Milliseconds{}) {
        setOpen(!open);
    } else {
        // Here the body is only moved and its visibility stays as it was. The arrow turns at the
        // start of an opening, but only at the end of a closing.
        open = !open;
        if (open) showArrow();
        // A body 200 wide that lies at 0 slides to -200, just past the edge.
        glide.moveto(open ? 0 : body.x() - body.width(), body.y(), slideTime, [this] { showArrow(); });
    }
    toggled();
}

void FoldButton::setOpen(bool on) {
    open = on;
    body.setVisible(open);
    showArrow();
}

void FoldButton::showArrow() {
    // Points left if the panel is open with `leftWhileOpen`, or closed with `rightWhileOpen`.
    if (open == (arrow == leftWhileOpen)) pointLeft();
    else button.setBgImage("ui_control:main_rTaskBtn", "1");
}

void FoldButton::pointLeft() { button.setBgImage("ui_control:main_lTaskBtn", "1"); }

LeaveButton::Question LeaveButton::asksPlainly() { return {text("system", 1000)}; }
LeaveButton::Question LeaveButton::warnsOfLoss() { return {text("system", 212)}; }

LeaveButton::LeaveButton(Q8Button& button, std::string requestName, std::optional<Question> question)
    : LeaveButton(
          button, [name = std::move(requestName)] { order(name); }, std::move(question)) {}

LeaveButton::LeaveButton(Q8Button& button, std::function<void()> leave, std::optional<Question> question)
    : leave(std::move(leave)), question(std::move(question)) {
    button.onTap([this] { onTap(); });
}

void LeaveButton::setWon(bool now) {
    // Only the change to a victory closes the question. One that is asked after it stays open when
    // `setWon(true)` is repeated.
    if (now && !isWon) asking.reset();
    isWon = now;
}

void LeaveButton::onTap() {
    constexpr int usualNo = 9;
    // Without a question, or once `asks` is cleared, the tap leaves immediately.
    if (!question || !asks) return leave();
    // `emplace` ends the scope of an earlier question before the new one is asked.
    alertdialogmanager::setAlertDialog(asking.emplace(),
                                       {.content = question->text,
                                        .oneBtnName = question->yes,
                                        .oneBtnFun = leave,
                                        .twoBtnName = question->no.empty() ? text("system", usualNo) : question->no});
}

QuestAreaHold::QuestAreaHold(Q8Dialog& dialog) {
    dialog.listen(dialog.shownOrHidden, [this, &dialog] {
        // The hold lasts as long as the object exists, so resetting it releases the quest area. A
        // repeated signal while the dialog is visible keeps the hold it has.
        if (!dialog.visible()) hold.reset();
        else if (!hold) hold.emplace(hud::Hud::questArea);
    });
}
