#pragma once

#include "engine/runtime/text.h"
#include "game/items/Reward.h"

#include <map>

namespace events {

// A message to the reward hall. "+" separates its parts: the code, fixed fields, states, and then perhaps lists of awards. The
// list "1-200=5=1" means: for day 1, five bound items of id 200.
class HallMessage {
public:
    explicit HallMessage(Fields<'+'>);

    const std::string& operator[](std::size_t index) const { return elements[index]; } // 0 is the code
    int number(std::size_t index) const { return elements.number(index); }
    std::vector<std::string> statesFrom(std::size_t index) const; // up to the awards

    struct AwardList {
        int head; // a count of sign-ins, a day, or seconds
        items::Rewards rewards;
    };
    bool hasAwards() const { return firstAward < elements.size(); }
    std::vector<AwardList> awards(char behindHead) const; // `behindHead` is the sign after the head: '-' or '='
    std::map<int, items::Rewards> awardsByHead(char behindHead) const;

private:
    Fields<'+'> elements;
    std::size_t firstAward = 0;
};

}
