/*
 * Splits a message at its first award list: what comes before is fields and states, the rest is
 * lists.
 */
#include "game/events/hall/HallMessage.h"

#include "game/events/rewards.h"

#include <algorithm>

namespace events {

HallMessage::HallMessage(Fields<'+'> given) : elements(std::move(given)) {
    const auto isList = [](std::string_view one) { return one.find('-') != one.npos && one.find('=') != one.npos; };
    // A state such as "2=2" has no "-", so it isn't taken for a list. Without lists this is the
    // number of elements.
    firstAward = std::size_t(std::ranges::find_if(elements, isList) - elements.begin());
}

std::vector<std::string> HallMessage::statesFrom(std::size_t index) const {
    std::vector<std::string> states;
    for (; index < firstAward; ++index) states.push_back(elements[index]);
    return states;
}

std::vector<HallMessage::AwardList> HallMessage::awards(char behindHead) const {
    std::vector<AwardList> lists;
    for (std::size_t i = firstAward; i < elements.size(); ++i) {
        const std::string_view list = elements[i];
        if (list.empty()) continue;
        const std::size_t headEnd = list.find(behindHead);
        // The first sign ends the head: "2=200=5=1-617=1" gives 2 and "200=5=1-617=1". A bare "2"
        // has no rewards.
        lists.push_back({leadingInt(list), headEnd == list.npos ? items::Rewards{} : parseRewards(list.substr(headEnd + 1))});
    }
    return lists;
}

std::map<int, items::Rewards> HallMessage::awardsByHead(char behindHead) const {
    std::map<int, items::Rewards> byHead;
    // If a head occurs twice, the later list wins.
    for (AwardList& list : awards(behindHead)) byHead[list.head] = std::move(list.rewards);
    return byHead;
}

}
