#pragma once

#include "engine/component/Q8Dialog.h"

namespace quests {

// Greets a new role, and leads it to the NPC of the first quest. The mask behind it keeps touches away, but doesn't dim the world.
class welcomedialog final : public Q8Dialog {
public:
    welcomedialog();

private:
    void onShow() override;
    void onHide() override;
    void onClose() override { onHide(); }
    void begin();
};

}
