#pragma once

#include "engine/component/Q8Panel.h"

struct stSkillLvl;

// The skill's icon, 70 x 70, from any loaded atlas; null when no atlas has it.
TextureRef skillIcon(int skill);

// A skill's icon, which opens its tip at a tap. It is a member of the screen that shows it:
//
//     MagicBox icon{get<Q8Panel>(28)};
//     icon.setMagicId(7000);
class MagicBox final : public Q8Panel {
public:
    static constexpr float side = 70;
    static constexpr Point inset{5, 5}; // in its frame

    explicit MagicBox(Q8Component& frame);

    void setMagic(const stSkillLvl*); // at its level; null empties the box
    void setMagicId(int skill); // at the player's level if he has learnt it, else at the level that the box had; 0 empties it
    void setMagicLvl(int shown) { level = shown; } // for the tip
    int getMagicLvl() const { return level; }

private:
    void showSkill(int id);

    Image icon;
    int skill = 0, level = 0;
};
