#pragma once

#include <algorithm>
#include <array>
#include <limits>

// A player gets one hero of each job, 1 to 3, in an order that depends on the player's own job.
namespace hero {

constexpr int jobCount = 3;
constexpr int HERO_OPEN_FIRST = 39, HERO_OPEN_SECOND = 62, HERO_OPEN_THIRD = 72; // the player's level at which each hero opens

constexpr bool isHeroJob(int job) { return job >= 1 && job <= jobCount; }

// The client counts heroes by job, but requests count them from 0. In requests, -1 means no hero, which is job 0 here.
constexpr int indexOfJob(int job) { return job - 1; }
constexpr int jobOfIndex(int index) { return index + 1; }

// The server names the warrior's row of the effect table; the other jobs' rows lie one and two strides behind it. 0: there is none.
constexpr int effectIdOfJob(int warriorsId, int job, int stride) {
    const int offset = isHeroJob(job) ? stride * indexOfJob(job) : 0;
    return warriorsId > 0 && warriorsId <= std::numeric_limits<int>::max() - offset ? warriorsId + offset : 0;
}

// The jobs of a player's first, second and third hero.
constexpr std::array<int, jobCount> heroOrder(int playerJob) {
    constexpr std::array<int, jobCount> byPlayerJob[] = {{3, 2, 1}, {1, 3, 2}, {2, 1, 3}};
    return byPlayerJob[std::clamp(playerJob, 1, jobCount) - 1];
}

// 1 for the player's first hero, up to 3 for the last.
constexpr int openingOrder(int playerJob, int heroJob) {
    const auto order = heroOrder(playerJob);
    return int(std::ranges::find(order, heroJob) - order.begin()) + 1;
}

}
