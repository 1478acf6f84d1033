#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "game/combat/skills/QuickSlots.h"

namespace hud {

// Turns a button into a slot of the skill ring, which shows the icon, cooldown and count of its skill or item.
class magiccontainer : public Scope {
public:
    magiccontainer(Q8Button&, int row);

    Q8Button& button;
    combat::Slot content() const { return combat::QuickSlots::getme().at(row); }
    void freshQuickItem(); // recounts the slot's item; if none is left, empties the slot

private:
    void showContent();
    void showGlow();
    void startcolding();
    float shareLeft() const; // the fraction of the cooldown that is left, from 1 to 0
    void use();

    const int row;
    Image icon;
    PartImage shade;
    Q8Animation glow;
    Q8Label count;
    Timer cooling;
    Milliseconds restUntil{}; // until then a tap on the empty slot does nothing
};

}
