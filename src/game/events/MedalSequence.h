#pragma once

#include <optional>
#include <vector>

namespace events {

// The medals in the order in which they are earned. The item ids of the medals are consecutive.
struct MedalSequence {
    static constexpr int topStars = 5;

    MedalSequence(); // from the string table

    struct Step {
        int medal, stars;
        bool operator==(const Step&) const = default;
    };
    std::optional<Step> after(Step) const; // empty after the last star of the last medal
    int gradeOf(int medal) const { return medal - FIRST_MEDAL_ID + 1; }

    std::vector<int> ids;
    int FIRST_MEDAL_ID = 160001, LAST_MEDAL_ID = 160012; // used if the string table lists no medals
};

}
