/*
 * A page that finds its controls by id while its members are constructed, and then refreshes them
 * together in draw() or the popup alone in showTotals().
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "ui/equipment/runes/runeCells.h"
#include "ui/widgets/MagicBox.h"

namespace equipment {

// The worn runes and their bonuses.
class RuneEquipPage final : public Page {
public:
    RuneEquipPage(Q8Dialog&, RuneLists&);

private:
    void onShow() override;
    void draw();
    void showJointAttacks();
    void showTotals();
    void leaveFor(std::string_view dialog, const Wish&);

    RuneLists& lists;
    RuneWheel wheel{get<Q8Panel>(204), items::TYPE_EQUIP};
    Digits power{get<Q8Panel>(264), {.pattern = "fpNum%s_1", .pitch = 35, .at = {4, 4}}};
    Q8Label& summary = get<Q8Label>(176).wrap();
    Q8Panel& totalsPopup = get<Q8Panel>(258);
    Q8Label& totals = get<Q8Label>(259);

    struct JointAttack {
        int skill;
        MagicBox icon;
        Q8Label& level;
    };
    // The order matters, because the level for the whole array is taken from the skill of the
    // first entry.
    JointAttack jointAttacks[3]{{5001, MagicBox{get<Q8Panel>(188)}, get<Q8Label>(191)},
                                {5002, MagicBox{get<Q8Panel>(189)}, get<Q8Label>(192)},
                                {5003, MagicBox{get<Q8Panel>(190)}, get<Q8Label>(193)}};
    // Declared last, so that the members that draw() uses are constructed before it and destroyed
    // after it.
    Redraw redraw{*this, [this] { draw(); }};
};

}
