#pragma once

#include "engine/component/Q8Dialog.h"

namespace quests {

// Reminds the player to hand in a completed loop quest. `MeritReminder` decides when.
class GongXunTasktips final : public Q8Dialog {
public:
    GongXunTasktips();

private:
    void onShow() override;
};

}
