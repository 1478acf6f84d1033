/*
 * Declares the page that shows one race at a time, in a panel that appears and disappears with the
 * page.
 */
#pragma once

#include "engine/component/Page.h"
#include "ui/events/ClaimList.h"
#include "ui/events/opening/openingClock.h"
#include "ui/widgets/LastAnswer.h"

namespace events {

// Six contests, called races. All of them use the same panel.
class RacePage final : public Page {
public:
    explicit RacePage(Q8Dialog&);
    void turnTo(int race); // from 1

private:
    void onShow() override { panel.show(); }
    void onHide() override { panel.hide(); }
    void fill(const Json&);

    Q8Panel& panel = get<Q8Panel>(33);
    Q8Panel& ended = get<Q8Panel>(184);
    Q8Label &clock = get<Q8Label>(34), &countHeader = get<Q8Label>(51), &rewardHeader = get<Q8Label>(52);
    // The header's original position, read before fill first moves it.
    const float rewardHeaderX = rewardHeader.x();
    ClaimList goals;
    LeftTimeTicker timeLeft;
    // 0 is no race, so the first turnTo counts as a change.
    int race = 0;
    LastAnswer turned;
};

}
