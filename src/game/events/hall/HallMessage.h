#pragma once

#include "engine/runtime/text.h"
#include "game/items/Reward.h"

#include <map>

namespace events {

// A message to the reward hall. Its parts are separated by "+": the code, fixed fields, states, and then perhaps lists of awards.
// The lists begin at the first element that has both a "-" and a "=". Here "1-200=5=1" means: for day 1, five bound items of id 200.
//
//     4+3+2+0+1+1-200=5=1+2-617=1=0-25=2=1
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
    std::vector<AwardList> awards(char behindHead) const; // in the message's order
    std::map<int, items::Rewards> awardsByHead(char behindHead) const;

private:
    Fields<'+'> elements;
    std::size_t firstAward = 0;
};

}
