#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "ui/character/skills/SkillStanding.h"

namespace character {

// A row of the skill list. If the player hasn't learnt the skill, a cover shows how to get it.
class SkillCell final : public Row {
public:
    static constexpr float CELL_HEIGHT = 110;

    explicit SkillCell(const Q8Component& pattern);

    void setSkillMsg(const stMagicBase& firstLevel, SkillType);
    void updateSkillInfo();
    int getSkillId() const { return skillid; }

private:
    bool gainsExp() const;
    void updateExp();

    Q8Label& name = get<Q8Label>(255);
    Q8Label& level = get<Q8Label>(256);
    Q8Panel expBar, cover;
    Q8Label expText, coverText;

    int skillid = 0;
    SkillType skillType = SkillType::job;
};

}
