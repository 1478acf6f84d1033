#pragma once

#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "ui/hud/frame/magiccontainer.h"
#include "ui/hud/frame/parts.h"
#include "ui/hud/frame/ring.h"

namespace hud {

// The quick slots around the attack button. They form a ring that a finger can turn.
class SkillRing final : public HudPage {
public:
    explicit SkillRing(Q8Dialog& frame);

private:
    struct Grip {
        int finger;
        int rotation; // the ring's rotation when the touch began
        Point from;   // the touched slot's centre, relative to the ring's centre
        bool drags = false;
    };

    void growToUsedRows();
    void addSlot();
    void onTouch(const Touch&, std::size_t slot);
    void letGo();
    void turnTo(int degrees);
    void showSlots(bool all);
    Q8Component* slotOfSkill(int skill) const;

    Q8Panel& ringPanel = get<Q8Panel>(7);
    Q8Button &attackButton = get<Q8Button>(8), &firstSlot = get<Q8Button>(12);
    Q8Panel &moreAheadMark = get<Q8Panel>(321), &moreBehindMark = get<Q8Panel>(322);
    std::deque<Copy<Q8Button>> copies;
    std::deque<magiccontainer> slots;

    int rotation = ring::home;
    std::optional<Grip> grip;
    Timer snap;
    Redraw recount{*this, [this] {
                       for (magiccontainer& slot : slots) slot.freshQuickItem();
                   }};
};

}
