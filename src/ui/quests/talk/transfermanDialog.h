#pragma once

#include "ui/widgets/NpcAnchor.h"

namespace quests {

// The teleporter of an NPC or of the teleport item: four cities, the places that the texts "transferman" list, and two hunting
// grounds. It shares its layout with TransfermMapDialog.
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
