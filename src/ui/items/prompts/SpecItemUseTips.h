#pragma once

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "game/items/AutoUse.h"
#include "ui/widgets/itembox.h"

namespace items {

// Offers to use an item of which the bag holds many, or uses all of them if the player has allowed that.
class SpecItemUseTips final : public Q8Dialog {
public:
    SpecItemUseTips();

private:
    void onHide() override;
    void onClose() override { saveTicks(); } // a change of map closes it before the ticks are saved
    void takeRecord(const Json&);
    void offer(const AutoUse::Record&);
    void save();
    void saveTicks();
    void saveAndHide();

    AutoUse& autoUse = AutoUse::getme();
    Q8Button& useButton = get<Q8Button>(5);
    itembox cell{get<Q8Panel>(8)};
    Q8Label& itemName = get<Q8Label>(9);
    Q8CheckBox& forbid = get<Q8CheckBox>(12);
    Q8CheckBox& automatic = get<Q8CheckBox>(13);
    Q8Label& automaticCaption = get<Q8Label>(11);
    Q8Panel& countPanel = get<Q8Panel>(15);
    Q8Edit& automaticFrom = get<Q8Edit>(17);
};

}
