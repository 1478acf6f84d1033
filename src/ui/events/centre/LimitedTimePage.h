/*
 * Declares the page and its row type: the page owns the rows, and a row only draws one activity in
 * the state handed to it.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/events/centre/LimitedActivity.h"
#include "ui/widgets/RewardRow.h"

namespace events {

class TimeLimitedPanel final : public Row {
public:
    explicit TimeLimitedPanel(const Q8Component& pattern);
    void setInfo(const LimitedActivity&, const LimitedActivity::Now&);

    // Public because the page sets what a tap does, and tells touches on the button from touches
    // on the rest of the row.
    Q8Button& join = get<Q8Button>(199);

private:
    Q8Label &name = get<Q8Label>(200), &window = get<Q8Label>(201), &level = get<Q8Label>(202), &state = get<Q8Label>(203);
};

// Today's limited-time activities, and the details of the selected one.
class LimitedTimePage final : public Page {
public:
    explicit LimitedTimePage(Q8Dialog&);

private:
    // An activity with its state at one given minute. The state does not advance by itself; a new
    // list replaces it.
    struct Listed {
        LimitedActivity activity;
        LimitedActivity::Now now;
    };
    static std::vector<Listed> allActivities(int minuteOfDay);
    void fill(const Json& today);
    void show(const std::vector<Listed>&);
    void select(const LimitedActivity&, TimeLimitedPanel&);

    Rows<TimeLimitedPanel> rows{get<Q8TouchSheet>(209), get<Q8Panel>(198)};
    int chosenId = 0; // the activity that the player touched last; 0: none
    Q8Panel& selection = get<Q8Panel>(214);
    RewardRow rewards{get<Q8Panel>(195), {.pitch = {120, 120}, .columns = 3, .limit = 6}};
};

}
