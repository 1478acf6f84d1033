#pragma once

#include "engine/runtime/Scope.h"

#include <map>
#include <typeindex>

class Q8Dialog;

// Keeps the window in front that the player has opened. A window that the server shows comes above it, but not one that it only shows late, or again
// after a lost connection: over a slow connection the answer to a window's question would put it above the next window, and it would get the tap meant
// for that one. Nor does a late answer reopen a window that he has closed.
class WindowOrder : public One<WindowOrder, Lifetime::run> {
public:
    WindowOrder();

    void turnAway(const Q8Dialog&); // Call it when the player closes a dialog that stays visible for a moment.

    // True if the player has closed it, and the server's command can only answer what the window had asked, or what he had ordered there. False if
    // he has visited an NPC or ordered something since: that may open it again.
    bool staysClosed(std::type_index dialog) const;

private:
    bool staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const;

    struct Times {
        Milliseconds made, shown;  // the last times, caused by anything
        Milliseconds opened, left; // by the player
    };
    Times timesOf(std::type_index dialog) const;

    std::map<std::type_index, Times> times;
    Scope scope;
};
