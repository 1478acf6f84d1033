#pragma once

#include "game/creatures/BaseCreature.h"

// A monster, a pet, or a creature of an unknown type.
class Monster final : public BaseCreature {
public:
    Monster() : BaseCreature(enumCreature::TYPE_MONSTER) {}

    bool isElite() const { return name().find("精英") != std::string::npos; }

private:
    const stMotionInfo& getMotionInfo() const override { return stMotionInfo::getMotion(stMotionInfo::MONSTER_IDX + dress()); }
    State motionFor(State asked) const override { return asked == enumCreature::STATE_MAGIC ? enumCreature::STATE_FIGHT : asked; }
};
