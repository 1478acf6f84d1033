#pragma once

#include "engine/runtime/Client.h"
#include "game/items/Reward.h"

#include <map>

namespace events {

// The reward hall's lists. The server may send them only once, so they outlast the dialog.
struct HallAwards : One<HallAwards, Lifetime::role> {
    std::map<int, items::Rewards> signIn; // by the count of sign-ins
    std::map<int, items::Rewards> login;  // by day
    std::vector<int> onlineSeconds;       // how long each online reward takes
};

}
