#pragma once

#include "engine/component/Q8Animation.h"
#include "game/map/MapRoute.h"
#include "ui/quests/repeated/LoopQuestTexts.h"
#include "ui/quests/repeated/OneKeyOffer.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/SlidingDialog.h"

namespace quests {

// Offers a circle (one round) of the loop quest. The player can re-roll its stars, then accept it. The page "continue" shows the
// circle that he has accepted.
class randomStarDialog final : public SlidingDialog {
public:
    static void listenToServer(); // call it once, at the start
    static void askForOffer();
    randomStarDialog();

private:
    void onWish(const Wish&) override;
    void onSlideIn() override;
    void setTaskInfo(const stQuestInfo&);
    void setStar(int count);
    void setResidue();
    void showBuyState(const Json&);
    void inviteToBuy();
    void showContinue();
    void refreshButtons();
    void playRefreshSound();

    void acceptCircle();
    void buyCircle();
    void continueCircle();

    LoopQuestTexts texts{get<Q8Label>(8), get<Q8Label>(12), get<Q8Label>(13)};
    Q8Animation& fullStars = get<Q8Animation>(37);
    Q8Button& refresh = get<Q8Button>(29);
    Q8Label& refreshNote = get<Q8Label>(36);
    Q8Panel& countArea = get<Q8Panel>(26);
    Q8Label& count = get<Q8Label>(30);
    Q8Label& usedUpNote = get<Q8Label>(48);
    const std::string invitationToBuy = usedUpNote.text();
    Q8Button& accept = get<Q8Button>(27);
    Q8Button& goOn = get<Q8Button>(33);
    Q8Button& buy = get<Q8Button>(42);
    Q8Button& secondOneKey = get<Q8Button>(54);
    OneKeyOffer oneKey{get<Q8Button>(52),
                       get<Q8Label>(53),
                       {.suffix = "满星三倍", .mainAlone = 135, .mainAside = 33, .button = 253, .price = 257}};
    std::optional<Price> oneKeyPrice, buyPrice;
    FirstAnswer counts{get<Q8Button>(52), secondOneKey}; // disabled until the daily counts arrive, which include the price
    AttentionGlow refreshGlow{refresh}, acceptGlow{accept};
    NpcAnchor anchor{*this};
    SingleOrder asked{refresh, accept}; // for the orders that cost something: a second tap mustn't pay again
};

// The destination of the first "findpoint" link in a quest's goal.
std::optional<MapRoute::Destination> firstPointIn(std::string_view goal);

}
