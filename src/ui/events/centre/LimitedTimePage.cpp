/*
 * Lists today's limited-time activities and shows the details of one. The string table supplies
 * the activities; the server's message with code 4 supplies the time and the ids that count today.
 * From these, fill makes a filtered and sorted list, show builds a row for each item, and select
 * puts the details and the mark on one of them. The touched activity is remembered by id, so the
 * choice survives the rebuilding of the rows.
 */
#include "ui/events/centre/LimitedTimePage.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/Hud.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace events {

TimeLimitedPanel::TimeLimitedPanel(const Q8Component& pattern) : Row(pattern) {
    for (Q8Label* label : {&name, &window, &level}) label->touchable = false;
}

void TimeLimitedPanel::setInfo(const LimitedActivity& activity, const LimitedActivity::Now& now) {
    constexpr int firstStateWord = 3;
    const bool runs = now.state == LimitedActivity::Now::running, waits = now.state == LimitedActivity::Now::waiting;
    name.setText(activity.name, runs ? GREEN_COLOR : GRAY_COLOR);
    window.setText(now.window, runs ? GREEN_COLOR : GRAY_COLOR);
    level.setText(activity.lv, greenIf(MainPlayer::getme().level() >= leadingInt(activity.lv)));
    // The state's value is the offset from word 3, so these words must stand in the string table
    // in the order of the enumerators.
    state.setText(text("timeLitmitedActs", firstStateWord + now.state));
    if (!runs) state.setTextColor(waits ? YELLOW_COLOR : GRAY_COLOR);
    join.setVisible(runs);
}

LimitedTimePage::LimitedTimePage(Q8Dialog& centre) : Page(centre, {.name = "first"}) {
    constexpr int beforeTheFirstWindow = -1; // all activities show as not begun until the server has sent the time
    selection.touchable = false;
    selection.hide();
    get<Q8Label>(208).setWordWrap(true);
    show(allActivities(beforeTheFirstWindow));
    onCode(4, &LimitedTimePage::fill);
    hud::Hud& hud = hud::Hud::getme();
    // Asks when an activity begins, but not when one ends: the next would move up, perhaps under a finger that is about to tap.
    listen(hud.limitedActivity.changed, [this, &hud](const hud::LimitedActivity&) {
        if (isShown() && hud.hasTip(hud::Hud::activity)) ask(frame, "LimitActivities");
    });
}

std::vector<LimitedTimePage::Listed> LimitedTimePage::allActivities(int minuteOfDay) {
    std::vector<Listed> all;
    for (const int id : textNumbers("timeLitmitedActs", 1)) {
        const LimitedActivity activity = LimitedActivity::of(id);
        all.push_back({activity, activity.at(minuteOfDay)});
    }
    return all;
}

void LimitedTimePage::fill(const Json& today) {
    std::vector<int> ids;
    for (const Json& entry : today.list("state")) ids.push_back(entry.number("id"));
    std::vector<Listed> listed = allActivities(localMinuteOfDay(today.number64("now")));
    // The ids only filter the string table's list: an id that the table lacks matches nothing and
    // adds no row.
    std::erase_if(listed, [&ids](const Listed& one) { return std::ranges::count(ids, one.activity.id) == 0; });
    // Orders by state, then by start; activities equal in both keep the order of the string table.
    std::ranges::stable_sort(listed, {}, [](const Listed& one) { return std::pair{one.now.state, one.now.start}; });
    show(listed);
}

void LimitedTimePage::show(const std::vector<Listed>& listed) {
    rows.clear();
    for (const auto& [activity, now] : listed) {
        TimeLimitedPanel& row = rows.add();
        row.setInfo(activity, now);
        // The callbacks keep a copy of the activity, because the list belongs to the caller and
        // may be gone once show has returned.
        row.join.onTap([this, one = activity] {
            if (one.join()) frame.Close();
        });
        row.listen(row.touched, [this, &row, one = activity](const Touch& touch) {
            // A touch that begins on the join button must not also select the row.
            if (touch.phase != Touch::began || touch.isTouchingQ8component(row.join)) return;
            chosenId = one.id;
            select(one, row);
        });
    }
    if (rows.empty()) return;
    const auto chosen = std::ranges::find(listed, chosenId, [](const Listed& one) { return one.activity.id; });
    // Falls back to the first row when the chosen activity is not listed. chosenId stays as it is,
    // so that activity is selected again if it returns before another is touched.
    const std::size_t index = chosen == listed.end() ? 0 : std::size_t(chosen - listed.begin());
    select(listed[index].activity, rows[index]);
}

void LimitedTimePage::select(const LimitedActivity& activity, TimeLimitedPanel& row) {
    constexpr int levelLabel = 211, timeLabel = 210, introduction = 208, heading = 2;
    constexpr std::size_t oneLine = 3;
    constexpr float lowered = 30;
    get<Q8Label>(levelLabel).setText(activity.lv);
    get<Q8Label>(timeLabel).setText(activity.time);
    get<Q8Label>(introduction).setText(text("timeLitmitedActs", heading) + activity.introduce);
    // One mark serves all rows and goes to the selected one.
    row.addChild(selection);
    selection.show();
    rewards.show(items::rewardsOfIds(activity.award.sequence()));
    // More than three rewards need a second line and keep the places that RewardRow gave them; one
    // to three are set to a y of 30.
    if (rewards.size() > oneLine) return;
    for (std::size_t i = 0; i < rewards.size(); ++i) rewards[i].setY(lowered);
}

}
