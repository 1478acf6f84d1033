#pragma once

#include "engine/component/Page.h"
#include "ui/events/ClaimList.h"
#include "ui/events/merge/EventClock.h"

// Two pages of the events after a merge of servers. Each is one list of gifts or packs. The dialog asks for their data when their tab is chosen.
namespace events {

class LoginGiftPage final : public Page {
public:
    explicit LoginGiftPage(Q8Dialog&);

private:
    void fill(const Json&);

    ClaimList gifts;
    EventClock timeLeft{*this, {&get<Q8Label>(8)}};
};

// Packs that make the player stronger, for ingots.
class PackPage final : public Page {
public:
    explicit PackPage(Q8Dialog&);

private:
    void fill(const Json&);

    ClaimList packs;
    EventClock timeLeft{*this, {&get<Q8Label>(149)}};
};

}
