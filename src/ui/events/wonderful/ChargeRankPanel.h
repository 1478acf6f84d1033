#pragma once

#include "engine/component/Page.h"
#include "ui/events/TopFive.h"

namespace events {

// The rankings by ingots that were spent or topped up, and by a resource that was collected.
class ChargeRankPanel final : public Page {
public:
    explicit ChargeRankPanel(Q8Dialog&);

    // Several tabs share this page. A chosen tab calls one of these: its ranking is by ingots, with this caption for the player's own
    // amount, or by a resource.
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
