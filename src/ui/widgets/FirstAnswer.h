#pragma once

#include "engine/component/Q8Component.h"

// Buttons that are disabled until the server has told what a tap on them costs, or is about.
//
//     FirstAnswer price{get<Q8Button>(437)};
//     void WingPanel::takeFeather(const Json& named) { price.answered(); … }
class FirstAnswer {
public:
    explicit FirstAnswer(std::derived_from<Q8Component> auto&... buttons) : buttons{&buttons...} { await(); }
    FirstAnswer(const FirstAnswer&) = delete;

    void await() { // also later, when what was told is about something else than what shows now
        awaited = true;
        for (Q8Component* button : buttons) button->setEnabled(false);
    }
    void answered() { // from then on the screen may disable them for other reasons
        if (std::exchange(awaited, false))
            for (Q8Component* button : buttons) button->setEnabled(true);
    }

    bool isAwaited() const { return awaited; }

private:
    const std::vector<Q8Component*> buttons;
    bool awaited = false;
};
