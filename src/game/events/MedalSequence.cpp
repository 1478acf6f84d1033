/*
 * Reads the medals' ids and finds the step that follows a given one.
 */
#include "game/events/MedalSequence.h"

#include "engine/config/BdfManager.h"

namespace events {

MedalSequence::MedalSequence() : ids(textNumbers("achievementMsg", 7)) {
    if (ids.empty()) return;
    FIRST_MEDAL_ID = ids.front();
    LAST_MEDAL_ID = ids.back();
}

std::optional<MedalSequence::Step> MedalSequence::after(Step now) const {
    if (now.stars < topStars) return Step{now.medal, now.stars + 1};
    // With the default ids, (160001, 5) leads to (160002, 1), and (160012, 5) to nothing.
    if (now.medal == LAST_MEDAL_ID) return {};
    return Step{now.medal + 1, 1};
}

}
