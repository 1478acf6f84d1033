#pragma once

#include "engine/component/Q8Component.h"

// Disables buttons until the server has sent what a tap on them costs or does.
//
//     FirstAnswer price{get<Q8Button>(437)};
//     void WingPanel::takeFeather(const Json& named) { price.answered(); … }
class FirstAnswer {
public:
    explicit FirstAnswer(std::derived_from<Q8Component> auto&... buttons) : buttons{&buttons...} { await(); }
    FirstAnswer(const FirstAnswer&) = delete;

    void await() { // call it again when the screen shows another hero or item
        awaited = true;
        for (Q8Component* button : buttons) button->setEnabled(false);
    }
    void answered() { // only the first call after `await` enables the buttons
        if (std::exchange(awaited, false))
            for (Q8Component* button : buttons) button->setEnabled(true);
    }

    bool isAwaited() const { return awaited; }

private:
    const std::vector<Q8Component*> buttons;
    bool awaited = false;
};
