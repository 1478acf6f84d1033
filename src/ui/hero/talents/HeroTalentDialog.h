#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Button.h"
#include "game/hero/TalentTree.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/SingleOrder.h"

namespace hero {

// The talents tab: a tree for each grade, and a summary. The player can try nodes before he saves them.
class HeroTalentDialog final : public Page {
public:
    explicit HeroTalentDialog(Q8Dialog& frame);

private:
    using Node = TalentTree::Node;

    void forgetTree();
    void takeGrade(const Json&);
    void takeAllGrades(const Json&);
    void celebrateSaving();

    void clickTalentButton(Node);
    void showTalents();
    void showSelected(Node);
    void cancelTalentTry();
    void confirmReset();

    void switchGrade(int step);
    void modifySwitchBtn();

    TalentTree tree;
    TalentTree::Costs costs{};
    LastAnswer turned;
    int wantedGrade = 1, highestGrade = 1; // `tree` has the wanted grade only after the answer
    std::optional<Node> selected;
    std::string resetArguments;
    SingleOrder changes; // of the saved nodes: a reset node would be bought again with the old tree

    Q8Panel& root = get<Q8Panel>(11);
    Q8Panel& ring = get<Q8Panel>(565);
    InnerPanel resetQuestion{*this, 566, {570}};
    Q8Panel& summaryBox = get<Q8Panel>(527);
    Q8Button& summaryButton = get<Q8Button>(407);
    Q8Button& saveButton = get<Q8Button>(408);
    FirstAnswer ownTree{saveButton};
    const std::array<Q8Animation*, 2> savedGlows{&get<Q8Animation>(577), &get<Q8Animation>(578)};
};

}
