#pragma once

#include "engine/component/Q8Panel.h"

struct stSkillLvl;

// 70 x 70; null if no loaded atlas has the icon.
TextureRef skillIcon(int skill);

// A skill's icon. A tap on it opens the skill's tip.
class MagicBox final : public Q8Panel {
public:
    static constexpr float side = 70;
    static constexpr Point inset{5, 5}; // in its frame

    explicit MagicBox(Q8Component& frame);

    void setMagic(const stSkillLvl*);              // shows the skill at its level; null empties the box
    void setMagicId(int skill);                    // at the player's level in the skill, if he has learnt it; 0 empties the box
    void setMagicLvl(int shown) { level = shown; } // for the tip
    int getMagicLvl() const { return level; }

private:
    void showSkill(int id);

    Image icon;
    int skill = 0, level = 0;
};
