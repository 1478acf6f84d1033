#pragma once

#include "engine/runtime/Scope.h"

#include <map>
#include <typeindex>

class Q8Dialog;

// Keeps in front what the player has opened. What the server shows comes above it, unless it is told again after a loss, or late: over a slow line the
// answer to a window's own question would bring it back over the next one, and take the tap that is meant for that. What he has closed, no late answer
// opens again: it would ask anew, and he would have to close it over and over.
class WindowOrder : public One<WindowOrder, Lifetime::run> {
public:
    WindowOrder();

    void turnAway(const Q8Dialog&); // the player closes or hides it. Told by dialogs that still show for a while

    // The player has closed it, and what the server says of it now is an answer to what it asked, or to what he ordered there. A visit to an NPC or an
    // order since then may be meant to open it again.
    bool staysClosed(std::type_index dialog) const;

private:
    bool staysAbove(const Q8Dialog& other, const Q8Dialog& shown) const;

    struct Times {
        Milliseconds made, shown;  // last, by whomever
        Milliseconds opened, left; // by the player
    };
    Times timesOf(std::type_index dialog) const;

    std::map<std::type_index, Times> times;
    Scope scope;
};
