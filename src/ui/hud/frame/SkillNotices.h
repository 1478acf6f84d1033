#pragma once

#include "game/items/stItem.h"
#include "ui/hud/frame/parts.h"
#include "ui/widgets/FlyingPicture.h"

namespace hud {

// The offer to read a skill book, the card of a new skill, and the text about a skill's new level.
class SkillNotices final : public HudPage {
public:
    explicit SkillNotices(Q8Dialog& frame);

private:
    void checkSkillBook(const items::stItem&);
    void showSkillBook();
    bool useSkillBook();
    void showAddskill(int skill);
    bool flyToSlot();
    void showMagicLevelUp(int skill, int level);

    PromptCard book{get<Q8Panel>(499), [this](PromptCard::End) { return useSkillBook(); }};
    std::deque<Id64> waitingBooks;
    Id64 offeredBook;

    Q8Panel &newSkillCard = get<Q8Panel>(171), &newSkillPicture = get<Q8Panel>(175);
    PromptCard newSkill{newSkillCard, [this](PromptCard::End) { return flyToSlot(); }};
    int learnt = 0;
    Q8Panel flying;
    FlyingPicture flight{flying};

    Q8Label& levelLine = get<Q8Label>(496);
    const float levelLineY = levelLine.y();
    Glide levelGlide{levelLine};
    Timer levelTimer;
};

}
