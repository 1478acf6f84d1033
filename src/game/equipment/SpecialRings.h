#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

#include <map>
#include <optional>

namespace equipment {

constexpr int teleportRing = 1, ringGuide = 19;

struct SpecialRing {
    int idx = 0; // from 1
    int icon = 0;
    int skillId = 0; // 0: none
    int effecId = 0;
    std::string condition;
};
std::vector<SpecialRing> specialRingsOf(int job);

class SpecialRings : public One<SpecialRings, Lifetime::role> {
public:
    enum State { locked, ready, active };

    void setScriptMsg(const Json& byNumber);
    bool isKnown() const { return states.has_value(); }
    State stateOf(int ring) const;

private:
    std::optional<std::map<int, int>> states;
};

}
