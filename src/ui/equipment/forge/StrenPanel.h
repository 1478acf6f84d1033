#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8ProgressBar.h"
#include "game/equipment/RepeatAndBuy.h"
#include "ui/equipment/forge/ForgePage.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"

namespace equipment {

// Strengthens one equipment position, once or automatically until its level changes. The level belongs to the position, not to
// the item there.
class StrenPanel final : public SidedForgePage {
public:
    StrenPanel(Q8Dialog& frame, ForgeBoard&);

private:
    struct Terms { // of one attempt
        int level;
        i64 gold;
        int itemId, count; // `itemId` is 0 at the top level
    };

    void wireRules();
    void clearOperation() override;
    void askServer() override;
    void draw() override;
    void showStars(int level);
    void showBonus(int firstLine, const stItemEffect*, bool isNext);
    void showCosts();
    void showChainCount();
    void flashResult();

    void takeTerms(const Json&);
    void showProgress(const Json&);
    void playSuccess();
    void noteFailure();
    void showVerdict(const Fields<','>& code);

    void startAutomatic();
    void stopIfLevelDiffers(int level);
    void attempt();
    void supply(int missing);
    void refuse(const std::string& why);

    int job() const;
    int level() const { return levels().getStrenLvl(curPos()); }

    Q8Button& once = get<Q8Button>(101);
    InnerPanel rules{*this, 433};
    Q8Label& result = get<Q8Label>(541);
    Q8ProgressBar& progress = get<Q8ProgressBar>(89);
    Q8Animation& success = get<Q8Animation>(443);
    Q8Animation& shortage = get<Q8Animation>(542);

    std::optional<Terms> terms; // of the selected position; none until the server has sent them
    LastAnswer termsTold;
    std::optional<int> levelAtStart; // when the automatic mode was started
    bool hasFailed = false;
    Timer resultTimer;
    RepeatAndBuy attempts{*this, 200ms, [this] { attempt(); }};
};

}
