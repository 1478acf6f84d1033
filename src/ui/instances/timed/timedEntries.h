#pragma once

#include "ui/instances/RewardEntry.h"

namespace instances {

// The entry to the map `closedTraining`.
class JiQingBiguan final : public RewardEntry {
public:
    JiQingBiguan();
};

// The entry to the temple.
class JiaLanShenDian final : public RewardEntry {
public:
    JiaLanShenDian();
};

// The entry to the gold dungeon. Its request and rewards are the same as the temple's.
class JinZhuFuben final : public RewardEntry {
public:
    JinZhuFuben();
};

}
