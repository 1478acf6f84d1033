#pragma once

#include "ui/quests/repeated/OneKeyOffer.h"
#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/RewardRow.h"

namespace quests {

// The dialog of the elite quest's NPC.
class JingYingQuest final : public Q8Dialog {
public:
    JingYingQuest();
    void setVisible(bool) override;

private:
    struct State;
    static const State* stateNamed(std::string_view plane);

    void fill(const Json&);
    void showRewards(const Json&);
    void enter(const State&, const Json&);

    RewardRow rewardCells{{&get<Q8Panel>(62), &get<Q8Panel>(63), &get<Q8Panel>(64)}};
    const std::array<Q8Label*, 2> rewardTexts{&get<Q8Label>(12), &get<Q8Label>(61)};
    Q8Label& countCaption = get<Q8Label>(52);
    Q8Label& count = get<Q8Label>(53);
    Q8Label& buyNote = get<Q8Label>(88);
    Q8Panel& mainArea = get<Q8Panel>(85);
    Q8Panel& claimArea = get<Q8Panel>(66);
    Q8Button& main = get<Q8Button>(42);
    OneKeyOffer oneKey{get<Q8Button>(86), get<Q8Label>(87), {.mainAlone = 80, .mainAside = 5, .button = 270, .price = 270}};
    NpcAnchor anchor{*this};
    const State* state = nullptr;
};

}
