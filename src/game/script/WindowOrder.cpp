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

bool WindowOrder::staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const {
    if (Window::getme().isHearingPlayer()) return false;
    if (shown.visible()) return Questions::getme().isAskingAgain();
    const auto leftAt = left.find(typeid(shown)), openedAt = opened.find(typeid(other));
    return leftAt != left.end() && openedAt != opened.end() && openedAt->second >= leftAt->second &&
           Answers::getme().isLate(leftAt->second);
}
