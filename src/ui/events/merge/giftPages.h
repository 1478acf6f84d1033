#pragma once

#include "engine/component/Page.h"
#include "ui/events/ClaimList.h"
#include "ui/events/merge/EventClock.h"

// Pages of `HeQuHuoDong`, which also asks for their data.
namespace events {

class LoginGiftPage final : public Page {
public:
    explicit LoginGiftPage(Q8Dialog&);

private:
    void fill(const Json&);

    ClaimList gifts;
    EventClock timeLeft{*this, {&get<Q8Label>(8)}};
};

// Sells packs of items for ingots.
class PackPage final : public Page {
public:
    explicit PackPage(Q8Dialog&);

private:
    void fill(const Json&);

    ClaimList packs;
    std::vector<ClaimEntry> offered;
    EventClock timeLeft{*this, {&get<Q8Label>(149)}};
};

}
