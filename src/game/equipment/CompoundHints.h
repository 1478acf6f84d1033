#pragma once

#include "engine/component/Redraw.h"
#include "game/equipment/compoundRecipes.h"

namespace equipment {

// Where something can be compounded from the bag. It lights the HUD's button, and the dialog's tabs, jobs and groups.
// Once the server has switched the hint on, it follows the bag, whether the dialog is open or not.
class CompoundHints : public One<CompoundHints, Lifetime::role> {
public:
    static void listenToServer(); // for installModels()

    void checkCompoundStates(); // recounts at once
    Signal<> changed;           // after each recount

    // God equipment is counted for every job, all else for the player's. A 0 asks for any group, or for any job.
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
