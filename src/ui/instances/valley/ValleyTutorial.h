#pragma once

#include "engine/component/Page.h"
#include "game/creatures/Sighting.h"
#include "ui/instances/valley/Bobbing.h"

namespace instances {

// The valley's tutorial: the player chooses the first kind of guard, then places it on `taughtPost`. Opening the panel with the
// page "study" starts it.
class ValleyTutorial final : public Page {
public:
    explicit ValleyTutorial(Q8Dialog&);

    bool allowsKind(int kind) const { return step == choosing ? kind == 1 : step != placing; }
    bool allowsPost(CreatureId post) const { return step == placing ? post == taughtPost : step != choosing; }
    bool allowsWaves() const { return step != choosing; }
    bool runs() const { return step == choosing || step == placing; }

    void advance(); // call it when the player has done what the tutorial allowed

private:
    static constexpr CreatureId taughtPost = 1037;
    enum Step { notBegun, choosing, placing, done };

    void onWish(const Wish&) override { startStudy(); }
    void onShow() override;
    void startStudy();
    void point(Step next, Point at, std::string words);

    Q8Panel& tip = get<Q8Panel>(121);
    Bobbing arrow{get<Q8Panel>(118)};
    Step step = notBegun;
};

}
