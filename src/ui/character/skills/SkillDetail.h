#pragma once

#include "engine/component/Q8Button.h"
#include "ui/character/skills/SkillSources.h"
#include "ui/character/skills/SkillStanding.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/itembox.h"

namespace character {

// The right half of the skills tab: the chosen skill, and the button that trains or upgrades it.
class SkillDetail {
public:
    explicit SkillDetail(Q8Dialog& frame);

    void choose(int skill, SkillType);
    int skill() const { return shownSkill; }
    void redraw();
    void stopPointing() { questPointer.SetAnisStop(); }

private:
    template <class T> T& get(int id) { return frame.get<T>(id); }
    void wireExpTips();

    void showHeading(const SkillStanding&);
    void showDescription(const SkillStanding&);
    void showOrigin();
    void showCoAttack(const SkillStanding&);
    void showExp(const SkillStanding&);
    void showExpTips(const stMagicBase&);
    void showItem(const SkillStanding&);
    bool gainsExp() const;

    void click2UseItem();
    void openOrigin();

    Q8Dialog& frame;
    Q8Button& raise = get<Q8Button>(567);
    Q8Label& itemName = get<Q8Label>(568);
    Q8Animation& readyGlow = get<Q8Animation>(875);
    Q8Panel& expTips = get<Q8Panel>(693);
    itembox bookCell{get<Q8Panel>(133)}; // invisible, in front of `itemName`: a tap there opens the item's tip
    AttentionGlow questPointer{raise};
    SkillSources sources{frame};

    int shownSkill = 0;
    SkillType type = SkillType::job;
};

}
