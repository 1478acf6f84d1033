#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"

namespace quests {

// The reminder's check box "not again", which stays ticked until the program ends.
struct ReminderChoice : One<ReminderChoice, Lifetime::run> {
    bool BoCheckselect = false;
};

// Opens "GongXunTasktips" when a loop quest has been completed for 10 s and its row has not been tapped.
class MeritReminder : public One<MeritReminder, Lifetime::role> {
public:
    MeritReminder();
    void stop() { due.stop(); }

private:
    void wait();

    Timer due;
    Scope scope;
};

}
