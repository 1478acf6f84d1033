#pragma once

#include "ui/events/centre/ActivenessPage.h"
#include "ui/events/centre/LimitedTimePage.h"
#include "ui/events/centre/activityPages.h"
#include "ui/widgets/HintBadges.h"

namespace events {

// The activity centre. `Wish::page` is `materials`, `activeness` or `first` (the limited-time activities). Without a page, the
// hints decide which tab opens.
class activeDialog final : public Q8Dialog {
public:
    activeDialog();

private:
    void onWish(const Wish&) override;
    void landOnHint() override;

    void press(std::string_view hint);

    Q8Tab& tabs = get<Q8Tab>(20);
    HintBadges badges;
    LimitedTimePage limited{*this};
    DailyTaskPage dailyTasks{*this};
    MaterialDungeonPage materials{*this};
    ActivenessPage activeness{*this};
    Pages pages{tabs, {{22, limited}, {21, dailyTasks}, {157, materials}, {158, activeness}}};
    bool opensOnLimited = false;
};

}
