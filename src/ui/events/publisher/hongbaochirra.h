#pragma once

#include "game/script/LeftTimeTicker.h"
#include "ui/events/ServerTabs.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// Up to four promotions of the publisher's platform.
class hongbaochirra final : public Q8Dialog {
public:
    hongbaochirra();

private:
    void onHide() override { stopCountdown(); }
    void offer(const Json&);
    void fill(const Json&);
    void stopCountdown();

    ServerTabs tabs{*this, {.pages = &get<Q8Tab>(2), .pitch = 82}};
    Popup rules{get<Q8Panel>(22)};
    RewardRow rewards{get<Q8Panel>(52), {.pitch = {135, 0}}};
    std::optional<LeftTimeTicker> countdown; // writes into the chosen promotion's label
};

}
