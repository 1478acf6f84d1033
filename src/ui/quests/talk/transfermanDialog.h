#pragma once

#include "ui/widgets/NpcAnchor.h"

namespace quests {

// The teleporter that an NPC or the teleport item opens. It shares its layout with `TransfermMapDialog`.
class transfermanDialog final : public Q8Dialog {
public:
    transfermanDialog();

private:
    void onShow() override;
    void buildGrid();
    void travel(const std::string& command);
    void enterHuntingGround(int number);

    std::vector<std::unique_ptr<Q8Button>> grid;
    NpcAnchor anchor{*this};
};

}
