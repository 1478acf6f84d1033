#pragma once

#include "engine/component/Ink.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/events/MedalSequence.h"
#include "game/items/stItem.h"

namespace events {

const items::stItem* wornMedal();
// The properties that matter to the player's job, as mark-up. Empty for null.
std::string medalProperties(const stItemEffect*, std::optional<Ink> valueInk = {});

struct MedalPanel : Row {
    using Row::Row;
    Q8Label& name = get<Q8Label>(176);
    Q8Label& stars = get<Q8Label>(177);
    int medal = 0;
};

// All medals side by side. A tap expands one: the worn medal then shows its stars, any other its properties.
class MedalStrip {
public:
    MedalStrip(Q8Dialog&, const MedalSequence&);
    void expandWorn(); // also scrolls to it

private:
    void modifyMedalPanel(const MedalPanel* expanded);
    void describe(MedalPanel&, const items::stItem& worn);

    Q8Dialog& dialog;
    Q8TouchSheet& sheet = dialog.get<Q8TouchSheet>(166);
    Q8Panel& starRow = dialog.get<Q8Panel>(170);
    Q8Label& effect = dialog.get<Q8Label>(178);
    Rows<MedalPanel> cells{sheet, dialog.get<Q8Panel>(167)};
    Q8Panel endMargin;
};

}
