#pragma once

#include "engine/component/Page.h"
#include "ui/events/TopFive.h"

namespace events {

// Rankings by ingots spent or topped up, and by a collected resource.
class ChargeRankPanel final : public Page {
public:
    explicit ChargeRankPanel(Q8Dialog&);

    // Call one of these when a tab with this page is chosen. `caption` describes the player's own amount.
    void headIngots(const std::string& caption);
    void headResource();

private:
    void showByIngots(const Json&);
    void showByResource(const Json&);
    void show(const Json&, bool withAmounts);
    void showHeader(bool ofIngots);

    Q8Label& introduction = get<Q8Label>(427);
    Q8Label& resource = get<Q8Label>(473);
    TopFive ranking{frame,
                    {.sheet = 437,
                     .row = 432,
                     .badge = 433,
                     .name = 434,
                     .amount = 435,
                     .rewards = 436,
                     .ownAmount = 426,
                     .timeLeft = 424,
                     .lowBadgeAt = Point{24, 28},
                     .finishedText = "已结束"}};
};

}
