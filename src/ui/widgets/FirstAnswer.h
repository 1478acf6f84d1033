#pragma once

#include "engine/component/Q8Component.h"

// Buttons that are disabled until the server has sent what a tap on them costs, or what it is for.
//
//     FirstAnswer price{get<Q8Button>(437)};
//     void WingPanel::takeFeather(const Json& named) { price.answered(); … }
class FirstAnswer {
public:
    explicit FirstAnswer(std::derived_from<Q8Component> auto&... buttons) : buttons{&buttons...} { await(); }
    FirstAnswer(const FirstAnswer&) = delete;

    void await() { // call it again when the screen shows something that the last answer was not about
        awaited = true;
        for (Q8Component* button : buttons) button->setEnabled(false);
    }
    void answered() { // enables them only once, so the screen may disable them later
        if (std::exchange(awaited, false))
            for (Q8Component* button : buttons) button->setEnabled(true);
    }

    bool isAwaited() const { return awaited; }

private:
    const std::vector<Q8Component*> buttons;
    bool awaited = false;
};
