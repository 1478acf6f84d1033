#pragma once

#include "engine/runtime/Scope.h"

#include <typeindex>
#include <unordered_map>

class Q8Dialog;

// Protects the player's windows from late answers of the server. Such an answer doesn't put its window in front of a window that
// he has opened later, and doesn't reopen a window that he has closed.
class WindowOrder : public One<WindowOrder, Lifetime::run> {
public:
    WindowOrder();

    void turnAway(const Q8Dialog&); // Call it when the player closes a dialog that stays visible for a moment.

    // True if the player has closed the dialog, and the server's command would only reopen it as a late answer.
    bool staysClosed(std::type_index dialog) const;

private:
    bool staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const;

    struct Times {
        Milliseconds made, shown;  // when it was last created and shown, by the player or the server
        Milliseconds opened, left; // when the player last opened and closed it
    };
    Times timesOf(std::type_index dialog) const;

    std::unordered_map<std::type_index, Times> times;
    Scope scope;
};
