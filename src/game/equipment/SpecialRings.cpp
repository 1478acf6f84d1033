#include "game/equipment/SpecialRings.h"

#include "engine/config/BdfManager.h"

namespace equipment {

std::vector<SpecialRing> specialRingsOf(int job) {
    constexpr int effectsEntry = 4, effectsPerJob = 1000;
    const std::vector<int> effects = textNumbers("specialRing", effectsEntry);
    std::vector<SpecialRing> rings;
    for (const Json& ring : textJson("specialRing", job).sequence()) {
        const std::size_t index = rings.size();
        rings.push_back({.idx = int(index) + 1,
                         .icon = ring.number("icon", 0),
                         .skillId = ring.number("sid", 0),
                         .effecId = index < effects.size() ? effects[index] + effectsPerJob * (job - 1) : 0,
                         .condition = ring.text("cond", "")});
    }
    return rings;
}

void SpecialRings::setScriptMsg(const Json& byNumber) {
    std::map<int, int> told;
    for (const auto& [ring, state] : byNumber.members()) told[leadingInt(ring)] = state.number();
    states = std::move(told);
}

SpecialRings::State SpecialRings::stateOf(int ring) const {
    const int told = states && states->contains(ring) ? states->at(ring) : locked;
    return told == ready || told == active ? State(told) : locked;
}

}
