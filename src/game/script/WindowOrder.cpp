#include "game/script/WindowOrder.h"

#include "engine/component/Q8UIManager.h"
#include "engine/runtime/Window.h"
#include "game/script/Questions.h"

WindowOrder::WindowOrder() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    scope.listen(dialogs.dialogShown, [this](const Q8Dialog& dialog) {
        Times& own = times[typeid(dialog)];
        own.shown = Clock::getme().now();
        if (!Window::getme().isHearingPlayer()) return;
        own.opened = own.shown;
        Answers::getme().windowShown();
    });
    for (auto* gone : {&dialogs.dialogHidden, &dialogs.dialogClosed})
        scope.listen(*gone, [this](const Q8Dialog& dialog) { turnAway(dialog); });
    dialogs.staysAbove = [this](const Q8Dialog& other, const Q8Dialog& shown) { return staysAbove(other, shown); };
}

void WindowOrder::turnAway(const Q8Dialog& dialog) {
    if (!Window::getme().isHearingPlayer()) return;
    Times& own = times[typeid(dialog)];
    own.made = dialog.createdAt();
    own.left = Clock::getme().now();
}

WindowOrder::Times WindowOrder::timesOf(std::type_index dialog) const {
    const auto found = times.find(dialog);
    return found == times.end() ? Times{} : found->second;
}

bool WindowOrder::staysClosed(std::type_index dialog) const {
    const Times own = timesOf(dialog);
    return !Window::getme().isHearingPlayer() && own.left >= own.shown && Answers::getme().mayOnlyAnswer(own.made, own.left);
}

// True if the player has opened `other`, and the server shows `shown` only as a late answer to something that he did before.
bool WindowOrder::staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const {
    if (Window::getme().isHearingPlayer()) return false;
    if (shown.visible() && Questions::getme().isAskingAgain()) return true;
    const Answers& answers = Answers::getme();
    const Times own = timesOf(typeid(shown));
    const Milliseconds openedAt = timesOf(typeid(other)).opened, leftAt = shown.visible() ? openedAt : own.left;
    return openedAt > 0ms && openedAt >= leftAt && answers.isDue(std::max(leftAt, own.shown)) &&
           !answers.mayAnswerTapSince(leftAt);
}
