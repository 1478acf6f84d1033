#include "ui/instances/bosses/bossData.h"

#include "engine/runtime/text.h"

#include <algorithm>

namespace instances {

std::map<int, Json> byNonzeroKey(const Json& object) {
    std::map<int, Json> members;
    for (const auto& [key, value] : object.members())
        if (const int number = leadingInt(key); number != 0) members.emplace(number, value);
    return members;
}

bool suitsRebirths(const Json& floor, int rebirths) {
    if (floor.has("mapmaxlevel")) return rebirths < floor.number("mapmaxlevel");
    if (floor.has("mapminlevel")) return rebirths > floor.number("mapminlevel");
    return std::ranges::count(Fields<':'>{floor.text("maplevel", "")}, rebirths, leadingInt) > 0;
}

}
