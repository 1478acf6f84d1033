#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/events/centre/LimitedActivity.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// Shows one limited-time activity. `Wish::argument` is "ID", or "ID,INDEX" for one of the guild's activities.
class XianShiHuoDong final : public Q8Dialog {
public:
    XianShiHuoDong();

private:
    void onWish(const Wish&) override;
    void offer(int id);
    void ActiveShow(int id, int index);
    void join();

    LimitedActivity activity;
    const std::vector<Q8Component*> places{&get<Q8Panel>(50), &get<Q8Panel>(51), &get<Q8Panel>(52), &get<Q8Panel>(53)};
    RewardRow rewards{places, /*framed=*/true};
};

}
