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
    const auto openedAt = opened.find(typeid(other)), leftAt = left.find(typeid(shown));
    if (Window::getme().isHearingPlayer()) return false;
    if (shown.visible() && Questions::getme().isAskingAgain()) return true;
    if (openedAt == opened.end()) return false;
    const Answers& answers = Answers::getme();
    if (shown.visible()) return !answers.mayAnswerTapSince(openedAt->second);
    return leftAt != left.end() && openedAt->second >= leftAt->second && answers.isDue(leftAt->second) &&
           !answers.mayAnswerTapSince(leftAt->second);
}
