#pragma once

#include "engine/component/Rows.h"
#include "game/combat/skills/QuickSlots.h"

namespace character {

// One of the quick-cast slots. It shows a change before the server has confirmed it.
class SkillSetSlot final : public Row {
public:
    explicit SkillSetSlot(const Q8Component& pattern);

    void setRow(int ringRow);
    bool holds(combat::Slot content) const { return held == content; }
    void showStored(); // the content that the server last sent

    bool setAddshort(combat::Slot); // false if the connection is lost: then nothing changes
    bool setDelshort();

    void setHighlight(bool on) { ring.setVisible(on); }
    bool isHighlighted() const { return ring.visible(); }
    Point radius() const { return {ring.width() / 2, ring.height() / 2}; }

private:
    void setInfo(combat::Slot);

    Q8Panel& ring = get<Q8Panel>(184);
    Image icon; // only for an item; a skill's picture is the slot's background
    int row = 0;
    combat::Slot held{combat::Slot::skill, 0}; // an empty slot has the id 0, but keeps its kind for the delete request
};

}
