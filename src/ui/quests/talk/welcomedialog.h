#pragma once

#include "engine/component/Q8Dialog.h"

namespace quests {

// Greets a new player, and leads him to the NPC of the first quest.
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
