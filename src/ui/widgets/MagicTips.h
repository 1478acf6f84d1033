#pragma once

#include "engine/component/Q8Dialog.h"

class MagicBox;
struct stMagicBase;

std::string skillDescription(const stMagicBase&); // mark-up: what it does and, on a line of its own, its effect at that level

// Describes a skill at one level and the next, beside its icon. It takes no touches, and hides at the next touch on any screen or
// when the icon leaves the screen.
class MagicTips final : public Q8Dialog, public One<MagicTips> {
public:
    // The level that the player has reached in the skill; if he hasn't learnt it, the icon's level.
    static constexpr int heldLevel = -1;

    MagicTips();
    void setMagic(int skill, const MagicBox& opener, int level = heldLevel); // closes if the skill table lacks the skill
    bool describe(int skill, int level);                                     // only fills it; false if the table lacks the skill
    void update() override;

private:
    void placeBeside(const MagicBox&);

    Q8Panel& frame = get<Q8Panel>(1);
    Q8Panel& iconFrame = get<Q8Panel>(2);
    Q8Label& name = get<Q8Label>(4);
    Q8Label& kind = get<Q8Label>(5);
    Q8Label& condition = get<Q8Label>(6);
    Q8Label& thisLevel = get<Q8Label>(7).wrap();
    Q8Label& nextLevel = get<Q8Label>(8).wrap();
    Image icon;

    const MagicBox* box = nullptr;
    std::weak_ptr<const void> boxLives;
};
