#pragma once

#include "engine/component/Q8Dialog.h"

namespace quests {

// Reminds the player to hand a completed loop quest in. `MeritReminder` decides when.
class GongXunTasktips final : public Q8Dialog {
public:
    GongXunTasktips();
};

}
