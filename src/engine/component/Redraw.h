#pragma once

#include "engine/runtime/Scope.h"

// Calls `draw` once for all changes of a frame: after the frame's server messages are handled, and before the frame is drawn.
//
//     Redraw redraw{*this, [this] { fill(); }};
//     redraw.on(store.changed);                   // in the constructor
class Redraw {
public:
    Redraw(const Scope& owner, std::function<void()> draw) : owner(owner), draw(std::move(draw)) {}

    template <class... A> void on(Signal<A...>& changed) {
        owner.listen(changed, [this](A...) { request(); });
    }
    void request() {
        if (!pending.running()) pending = owner.everyFrame([this] { now(); });
    }
    void now() { // calls `draw` immediately, and drops the pending call
        pending.stop();
        draw();
    }

private:
    const Scope& owner;
    std::function<void()> draw;
    Timer pending;
};
