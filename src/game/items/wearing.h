#pragma once

#include "game/items/stItem.h"

#include <string>

// Where the tip's wear buttons put a piece of equipment. It may replace a better piece.
namespace items {

struct WearChoice {
    enum class Refusal { none, job = 1001, sex, level, noHero, heroNotOpen, rebirths }; // entries of "itemTips"

    Refusal refusal = Refusal::none;
    int position = 0;
    bool isSilent = false;
};

WearChoice wearOnPlayer(const stItem&); // doesn't check the required rebirths
WearChoice wearOnHero(const stItem&);

}
