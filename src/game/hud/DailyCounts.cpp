/*
 * Turns HUD codes about daily activities into one table of done and allowed counts, indexed by
 * `Daily`. Handlers with further values store them before they call `take`, so that listeners to
 * `told` find everything up to date. Code 55 carries only a time and emits `limitedTimeTold`
 * instead.
 */
#include "game/hud/DailyCounts.h"

#include "game/hud/codes.h"

namespace hud {

namespace {
struct CountingCode {
    int code;
    Daily activity;
    std::string_view done, allowed; // the keys
};
constexpr CountingCode countingCodes[] = {{53, Daily::demonValley, "count", "maxcount"},
                                          {54, Daily::climbingTrial, "count", "maxcount"},
                                          {61, Daily::eliteQuest, "nowcount", "maxcount"},
                                          {65, Daily::worship, "worshipcnt", "maxcnt"}};
}

void DailyCounts::listenToServer() {
    // An activity whose message holds just two counts needs only a row in the table. The handlers
    // keep a reference to their row, so the table must outlive them, as a constant at namespace
    // level does.
    for (const CountingCode& row : countingCodes)
        onHudCode<Json>(row.code, [&row](const Json& data) {
            getme().take(row.activity, {data.number(row.done, 0), data.number(row.allowed, 0)});
        });
    onHudCode<Head>(4, [](const Head& head) {
        DailyCounts& daily = getme();
        daily.buycnt = head.number(3);
        daily.totalcnt = head.number(4);
        daily.oneKeyPrices = {head.number64(5), head.number64(6)};
        daily.take(Daily::loopQuest, {head.number(1), head.number(2)});
    });
    onHudCode<Json>(52, [](const Json& data) {
        DailyCounts& daily = getme();
        daily.IsChumo = data.number("open", 0);
        daily.guidesToChumo = data.number("yindao", 0) == 1;
        daily.take(Daily::demonSlaying, {data.number("count", 0), data.number("maxcount", 0)});
    });
    onHudCode<int>(55, [](int time) {
        getme().m_nXianShiTime = time;
        getme().limitedTimeTold();
    });
    // One code serves two activities; `type` tells them apart, and other types change nothing.
    onHudCode<Json>(63, [](const Json& data) {
        const std::string type = data.text("type", "");
        const Count count{data.number("count", 0), data.number("max", 0)};
        if (type == "CLFF") getme().take(Daily::materials, count);
        if (type == "WWRW") getme().take(Daily::prestige, count);
    });
}

void DailyCounts::take(Daily activity, Count count) {
    counts[std::size_t(activity)] = count;
    told(activity);
}

}
