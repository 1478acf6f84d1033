#pragma once

#include "engine/component/Page.h"
#include "ui/events/ClaimList.h"
#include "ui/events/wonderful/pageParts.h"

namespace events {

// An activity of the whole server, with a reward for each goal that the player has reached.
class AllPeopleActivePanel final : public Page {
public:
    explicit AllPeopleActivePanel(Q8Dialog&);

private:
    void fillResources(const Json&);
    void fillConsumption(const Json&);
    void fill(const Json&, std::string amountCaption);

    LeftTimeTicker timeLeft{get<Q8Label>(459), eventClock()};
    Q8Label& introduction = get<Q8Label>(460);
    Q8Panel& amountBox = get<Q8Panel>(461);
    Q8Label& caption = get<Q8Label>(462);
    Q8Label& amount = get<Q8Label>(463);
    ClaimList steps;
};

}
