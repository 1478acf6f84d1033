#pragma once

#include "engine/component/Page.h"
#include "engine/component/Rows.h"
#include "ui/events/opening/openingClock.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SingleOrder.h"

namespace events {

// Packs of items at a discount. Each can be bought once.
class GiftPage final : public Page {
public:
    explicit GiftPage(Q8Dialog&);
    void openOnce();

private:
    void select(int gift);
    void fill(const Json&);

    Q8Panel& picture = get<Q8Panel>(8);
    Q8Label& description = get<Q8Label>(10);
    Q8Panel& selection = get<Q8Panel>(193);
    RewardRow content{get<Q8Panel>(11), {.pitch = {100, 100}, .columns = 4, .limit = 8}};
    ClaimButton buy;
    SingleOrder purchase;
    LastAnswer turned;
    int shownGift = 0;
    bool hasAsked = false;
};

// Groups of bosses. A player who has killed all bosses of a group may claim its reward.
class BossPage final : public Page {
public:
    explicit BossPage(Q8Dialog&);

private:
    void fill(const Json&);
    void showGroup(int number);
    void showBosses(const std::vector<Json>&);
    void huntOrClaim();

    Q8Button &previous = get<Q8Button>(18), &next = get<Q8Button>(19);
    Q8Panel& holder = get<Q8Panel>(68);
    Rows<> bosses{holder, get<Q8Panel>(55), {.columns = 4, .pitch = {holder.width() / 4, 0}}};
    RewardRow reward{get<Q8Panel>(22), {.pitch = {100, 0}, .limit = 4}};
    ClaimButton claim;
    LeftTimeTicker timeLeft{get<Q8Label>(16), openingClock()};
    std::vector<Json> groups;
    int shownGroup = 1;
};

// The reward for the guild that holds the royal city.
class RoyalCityPage final : public Page {
public:
    explicit RoyalCityPage(Q8Dialog&);

private:
    void fill(const Json&);

    RewardRow reward{{&get<Q8Panel>(69), &get<Q8Panel>(70), &get<Q8Panel>(71)}, /*framed=*/true};
    ClaimButton claim;
    LeftTimeTicker timeLeft{get<Q8Label>(27), openingClock()};
};

}
