#pragma once

#include "engine/component/Q8Button.h"

namespace hero {

// Calls `step` again and again, without waiting for the server's answers. The page must stop it in `onHide`.
class Repeat {
public:
    struct Captions {
        std::string idle, running;
    };
    Repeat(Q8Button& button, Captions captions, Milliseconds interval, std::function<void()> step)
        : button(button), captions(std::move(captions)), interval(interval), step(std::move(step)) {
        stop();
    }

    void start() { // the first step runs after one interval
        stop();
        ticks = scope.every(interval, step);
        button.setText(captions.running);
    }
    void stop() {
        ticks.stop();
        button.setText(captions.idle);
    }
    bool isRunning() const { return ticks.running(); }

private:
    Q8Button& button;
    const Captions captions;
    const Milliseconds interval;
    const std::function<void()> step;
    Timer ticks;
    Scope scope;
};

}
