#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"

#include <array>

namespace hud {

enum class Daily { loopQuest, demonSlaying, demonValley, climbingTrial, eliteQuest, materials, prestige, worship, count };

// What the server has sent about the daily activities, besides their counts.
struct DailyDetails {
    int buycnt = 0, totalcnt = 0; // further runs of the loop quest: bought today, and the most that can be bought
    std::array<int, 2> oneKeyPrices{};
    int IsChumo = 0; // demon slaying is open
    bool guidesToChumo = false;
    int m_nXianShiTime = 0; // of the limited-time quest; 0: there is none
};

// How often each daily activity has been done today, and how often it may be done.
class DailyCounts : public DailyDetails, public One<DailyCounts, Lifetime::role> {
public:
    static void listenToServer();

    struct Count {
        int done = 0, allowed = 0;
        int left() const { return allowed - done; }
    };
    Count operator[](Daily activity) const { return counts[std::size_t(activity)]; }

    Signal<Daily> told; // emitted with each message, even if nothing has changed
    Signal<> limitedTimeTold;

private:
    void take(Daily, Count);

    std::array<Count, std::size_t(Daily::count)> counts;
};

}
