#pragma once

#include "engine/component/Redraw.h"
#include "game/equipment/compoundRecipes.h"

namespace equipment {

// Finds out what can be compounded from the bag. The HUD's button and the dialog's tabs, jobs and groups show it by dots.
// Once the server has switched the hint on, it follows the bag, whether the dialog is open or not.
class CompoundHints : public One<CompoundHints, Lifetime::role> {
public:
    static void listenToServer(); // once, at the start

    void checkCompoundStates(); // recounts at once
    Signal<> changed;           // after each recount

    // God equipment counts for every job, everything else only for the player's. 0 means any group, or any job.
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
