#pragma once

#include "engine/component/Redraw.h"
#include "game/equipment/compoundRecipes.h"

namespace equipment {

// Finds out what the player can compound from his bag, for the hint badges of the HUD and the dialog. The server must switch this
// on first.
class CompoundHints : public One<CompoundHints, Lifetime::role> {
public:
    static void listenToServer(); // call it once, at the start

    void checkCompoundStates();
    Signal<> changed;

    // Whether the player can compound something of this type. 0 means any group, or any job.
    bool has(int type, int group = 0, int job = 0) const;

private:
    struct Place {
        int type, group, job;
    };
    void followBag();

    std::vector<Place> hinted;
    bool equiComFlag = false;
    Scope scope;
    Redraw recount{scope, [this] { checkCompoundStates(); }};
};

}
