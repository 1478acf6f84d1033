#include "game/guild/positions.h"

#include "engine/config/BdfManager.h"
#include "engine/runtime/text.h"

#include <algorithm>

namespace guild {

namespace {

struct Authority {
    Position holder;
    std::vector<int> beyondReach;
    std::vector<int> appoints;
    bool expels;
};

const Authority authorities[]{
    {leader, {}, {leader, deputy, elder, captain, elite, ordinary}, true},
    {deputy, {leader}, {elder, captain, elite, ordinary}, true},
    {elder, {leader, deputy}, {captain, elite, ordinary}, false},
    {captain, {leader, deputy, elder}, {elite, ordinary}, false},
};

const Authority* authorityOver(int own, int other) {
    const auto found = std::ranges::find(authorities, own, &Authority::holder);
    return found == std::end(authorities) || std::ranges::count(found->beyondReach, other) > 0 ? nullptr : found;
}

}

std::string positionName(int position) { return Fields<'#'>{text("guild", 0)}[std::size_t(position)]; }

std::optional<Colour> positionColour(int position) {
    constexpr u32 POST_COLOR[]{0xEADF9D, 0xEA0000, 0xE800E8, 0xE1E100, 0x00EC00, 0x2894FF};
    if (position < 0 || position >= std::ssize(POST_COLOR)) return {};
    return Colour{POST_COLOR[position]};
}

bool mayAppoint(int own, int other, Position to) {
    const Authority* authority = authorityOver(own, other);
    return authority && std::ranges::count(authority->appoints, to) > 0;
}

bool mayExpel(int own, int other) {
    const Authority* authority = authorityOver(own, other);
    return authority && authority->expels;
}

}
