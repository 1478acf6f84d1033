#pragma once

#include <algorithm>
#include <array>
#include <limits>

// A player gets one hero of each job, 1 to 3, in an order that depends on the player's own job.
namespace hero {

constexpr int jobCount = 3;
constexpr int HERO_OPEN_FIRST = 39, HERO_OPEN_SECOND = 62, HERO_OPEN_THIRD = 72; // the player's level at which each hero opens

constexpr bool isHeroJob(int job) { return job >= 1 && job <= jobCount; }

// Requests send a hero's job as 0 to 2, or -1 for no hero. Elsewhere jobs are 1 to 3, and 0 is no hero.
constexpr int indexOfJob(int job) { return job - 1; }
constexpr int jobOfIndex(int index) { return index + 1; }

// The server sends the effect id for job 1. The id for job 2 is higher by `stride`, the one for job 3 by 2 * `stride`.
constexpr int effectIdOfJob(int warriorsId, int job, int stride) {
    const int offset = isHeroJob(job) ? stride * indexOfJob(job) : 0;
    return warriorsId > 0 && warriorsId <= std::numeric_limits<int>::max() - offset ? warriorsId + offset : 0;
}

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
