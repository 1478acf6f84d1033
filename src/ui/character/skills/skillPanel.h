#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Redraw.h"
#include "ui/character/skills/SkillCell.h"
#include "ui/character/skills/SkillDetail.h"

namespace character {

// The skills tab: the player's skills of one type, and the detail of the chosen one.
class skillPanel final : public Page {
public:
    explicit skillPanel(Q8Dialog& frame);

private:
    void onWish(const Wish&) override;
    void onShow() override;
    void onHide() override { detail.stopPointing(); }

    void showSkillByType(SkillType);
    void showTypeTabs();
    void select(SkillCell&);
    void scrollTo(const SkillCell&);
    void refreshSkills();

    Q8TouchSheet& list = get<Q8TouchSheet>(148);
    Q8Panel& rim = get<Q8Panel>(883); // marks the chosen cell
    Rows<SkillCell> cells{list, get<Q8Panel>(249)};
    SkillDetail detail{frame};
    std::optional<SkillType> shownType; // none until the list is first built
    Redraw redraw{*this, [this] { refreshSkills(); }};
};

}
