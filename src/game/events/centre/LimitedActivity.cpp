/*
 * Reads an activity from the string table, finds the period that matters at a given minute, and
 * starts the activity by an order or a dialog. Times are compared as minutes since midnight, so
 * the caller converts the clock with the same unit.
 */
#include "game/events/centre/LimitedActivity.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/quests/Worship.h"
#include "game/script/orders.h"

#include <ctime>

namespace events {

namespace {

// "20:30" becomes 1230.
int minuteOf(std::string_view time) {
    const Fields<':'> parts{time};
    return parts.number(0) * 60 + parts.number(1);
}

}

LimitedActivity LimitedActivity::of(int id) {
    const Json entry = textJson("ActiveDialog", id);
    const auto word = [&entry](std::string_view key) { return entry.text(key, ""); };
    return {id,
            word("name"),
            word("time"),
            word("lv"),
            word("levelDes"),
            word("introduce"),
            entry.has("award") ? entry["award"] : Json{}};
}

LimitedActivity::Now LimitedActivity::at(int minuteOfDay) const {
    Now now;
    for (const std::string_view window : splitText(time, ',')) {
        const Fields<'-'> ends{window};
        const int start = minuteOf(ends[0]), end = minuteOf(ends[1]);
        now = {minuteOfDay < start ? Now::waiting : minuteOfDay > end ? Now::over : Now::running, start, std::string{window}};
        // Stops at the first period that isn't over, so the periods must be in ascending order. At
        // 10:31, "10:00-10:30,20:00-20:30" gives the second one, waiting, with start 1200. If all
        // are over, the last one stays in the result.
        if (now.state != Now::over) break;
    }
    return now;
}

bool LimitedActivity::join() const {
    switch (id) {
    case closedTraining: return order("JQBG_JINRU");
    case nightBattle: return order("YeZhanMoveToMap");
    case battlefield: return openDialog(dialogOfActivity(id, 0));
    case worship:
        // If this fails, the order to join must not be sent.
        if (!quests::Worship::getme().go()) return false;
        [[fallthrough]];
    default: return order("LimitActivitiesJoin", id);
    }
}

std::string_view dialogOfActivity(int id, int index) {
    enum GuildActivity { siege = 1, secretRealm };
    switch (id) {
    // An index other than 1 or 2 leads to the third dialog.
    case LimitedActivity::guild: return index == siege ? "LczbOpenDialog" : index == secretRealm ? "GuildMiJing" : "GuildShouhu";
    case LimitedActivity::battlefield: return "KuaFuZhanChang";
    case LimitedActivity::fullJade: return "SuperExpJade";
    default: return "";
    }
}

int localMinuteOfDay(i64 secondsSince1970) {
    const std::time_t time = secondsSince1970;
    const std::tm* local = std::localtime(&time);
    // localtime returns null for a time it can't represent, which then counts as midnight.
    return local ? local->tm_hour * 60 + local->tm_min : 0;
}

}
