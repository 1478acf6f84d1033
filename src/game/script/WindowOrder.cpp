#include "game/script/WindowOrder.h"

#include "engine/component/Q8UIManager.h"
#include "engine/runtime/Window.h"
#include "game/script/Questions.h"

WindowOrder::WindowOrder() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    scope.listen(dialogs.dialogShown, [this](const Q8Dialog& dialog) {
        if (Window::getme().isHearingPlayer()) opened[typeid(dialog)] = Clock::getme().now();
    });
    for (auto* gone : {&dialogs.dialogHidden, &dialogs.dialogClosed})
        scope.listen(*gone, [this](const Q8Dialog& dialog) { turnAway(dialog); });
    dialogs.staysAbove = [this](const Q8Dialog& other, const Q8Dialog& shown) { return staysAbove(other, shown); };
}

void WindowOrder::turnAway(const Q8Dialog& dialog) {
    if (Window::getme().isHearingPlayer()) left[typeid(dialog)] = Clock::getme().now();
}

// The player has left a hidden window when he closed it, and one that shows when he opened the other above it.
bool WindowOrder::staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const {
    if (Window::getme().isHearingPlayer()) return false;
    if (shown.visible() && Questions::getme().isAskingAgain()) return true;
    const auto timeOf = [](const auto& times, const Q8Dialog& dialog) {
        const auto at = times.find(typeid(dialog));
        return at == times.end() ? 0ms : at->second;
    };
    const Answers& answers = Answers::getme();
    const Milliseconds openedAt = timeOf(opened, other), leftAt = shown.visible() ? openedAt : timeOf(left, shown);
    return openedAt > 0ms && openedAt >= leftAt && (shown.visible() || answers.isDue(leftAt)) &&
           !answers.mayAnswerTapSince(leftAt);
}
