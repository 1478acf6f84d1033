#pragma once

#include "engine/runtime/Scope.h"

#include <map>
#include <typeindex>

class Q8Dialog;

// Keeps in front what the player has opened. What the server shows comes above it, unless it is told again after a loss, or late: over a slow line the
// answer to a window's own question would bring it back over the next one, and take the tap that is meant for that.
class WindowOrder : public One<WindowOrder, Lifetime::run> {
public:
    WindowOrder();

    void turnAway(const Q8Dialog&); // the player closes or hides it. Told by dialogs that still show for a while

private:
    bool staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const;

    struct Times {
        Milliseconds shown;        // last, by whomever
        Milliseconds opened, left; // by the player
    };
    std::map<std::type_index, Times> times;
    Scope scope;
};
