#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"
#include "engine/runtime/types.h"

#include <array>

namespace hud {

enum class Daily { loopQuest, demonSlaying, demonValley, climbingTrial, eliteQuest, materials, prestige, worship, count };

struct DailyDetails {
    int buycnt = 0, totalcnt = 0; // purchases of further loop quests: done today, and allowed
    std::array<i64, 2> oneKeyPrices{};
    int IsChumo = 0; // 1: demon slaying opens only tomorrow
    bool guidesToChumo = false;
    int m_nXianShiTime = 0; // from the server; unused
};

// How often each daily activity was done today, and may be done.
class DailyCounts : public DailyDetails, public One<DailyCounts, Lifetime::role> {
public:
    static void listenToServer();

    struct Count {
        int done = 0, allowed = 0;
        int left() const { return allowed - done; }
    };
    Count operator[](Daily activity) const { return counts[std::size_t(activity)]; }

    Signal<Daily> told;
    Signal<> limitedTimeTold;

private:
    void take(Daily, Count);

    std::array<Count, std::size_t(Daily::count)> counts;
};

}
