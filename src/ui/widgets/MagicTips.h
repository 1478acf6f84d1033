#pragma once

#include "engine/component/Q8Dialog.h"

class MagicBox;
struct stMagicBase;

std::string skillDescription(const stMagicBase&); // mark-up

// Describes a skill at one level and the next, beside the skill's icon. It hides at the next touch on the interface, or when the
// icon leaves the screen.
class MagicTips final : public Q8Dialog, public One<MagicTips> {
public:
    // The player's level in the skill, or the icon's level if he hasn't learnt it.
    static constexpr int heldLevel = -1;

    MagicTips();
    void setMagic(int skill, const MagicBox& opener, int level = heldLevel);
    bool describe(int skill, int level); // only fills it; false if the skill is unknown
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
