#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/script/ClaimState.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// The gift for the player's first top-up.
class FirstAndDailyTopUp final : public Q8Dialog {
public:
    FirstAndDailyTopUp();

private:
    void onShow() override;
    void ask();
    void fill(const Json&);
    void offer(ClaimState);
    void showGifts(const Json& listed);

    Q8Button &topUp = get<Q8Button>(16), &claim = get<Q8Button>(17);
    RewardRow gifts{get<Q8Panel>(4), {.pitch = {100, 0}, .limit = 6}};
};

}
