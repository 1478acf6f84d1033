#pragma once

#include "ui/quests/repeated/LoopQuestTexts.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/SlidingDialog.h"

// The two dialogs of the layout "randomStarOver", in which the player chooses a multiple of the rewards.
namespace quests {

// Hands in a completed circle (one round) of the loop quest.
class randomStarOver final : public SlidingDialog {
public:
    randomStarOver();

private:
    void onSlideIn() override;
    void onSlideOut() override { tripleGlow.SetAnisStop(); }
    void setinfo();
    void handIn(int multiple);
    void handedIn(const Fields<'+'>&);
    void offerNextCircle();

    LoopQuestTexts texts{get<Q8Label>(27), get<Q8Label>(7), get<Q8Label>(10)};
    AttentionGlow tripleGlow{get<Q8Button>(21)};
    NpcAnchor anchor{*this};
    SingleOrder reward; // only one multiple can be claimed
};

// Finishes an elite quest without playing it.
class randomOverOneKey final : public SlidingDialog {
public:
    randomOverOneKey();

private:
    void onSlideIn() override { anchor.dropNowhere(); }
    void appear();

    NpcAnchor anchor{*this};
    SingleOrder reward;
};

}
