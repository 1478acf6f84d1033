#pragma once

#include "game/creatures/BaseCreature.h"

class NPC final : public BaseCreature {
public:
    static constexpr int statueId = 7002; // the statue of the royal city's lord; the server sends its name as "name,guild"

    NPC() : BaseCreature(enumCreature::TYPE_NPC) {}

    void onTouched() override;

private:
    const stMotionInfo& getMotionInfo() const override { return stMotionInfo::getMotion(stMotionInfo::NPC_IDX + dress()); }

    Milliseconds lastVisit = longAgo;
};
