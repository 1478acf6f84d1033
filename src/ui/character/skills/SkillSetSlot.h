#pragma once

#include "engine/component/Rows.h"
#include "game/combat/skills/QuickSlots.h"

namespace character {

// One of the quick-cast slots, which are placed in a circle. It shows a change at once, before the server has answered.
class SkillSetSlot final : public Row {
public:
    explicit SkillSetSlot(const Q8Component& pattern);

    void setRow(int ringRow);
    bool holds(combat::Slot content) const { return held == content; }
    void showStored(); // the content that the server last sent for its row

    bool setAddshort(combat::Slot); // false, and nothing changes, when the connection is lost
    bool setDelshort();

    void setHighlight(bool on) { ring.setVisible(on); }
    bool isHighlighted() const { return ring.visible(); }
    Point radius() const { return {ring.width() / 2, ring.height() / 2}; }

private:
    void setInfo(combat::Slot);

    Q8Panel& ring = get<Q8Panel>(184);
    Image icon; // of an item; a skill's is the slot's own background
    int row = 0;
    combat::Slot held{combat::Slot::skill, 0}; // an emptied slot keeps its kind, which its delete request carries
};

}
