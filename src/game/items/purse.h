#pragma once

#include "engine/runtime/types.h"

// Whether the player can pay.
namespace items {

bool isGoldSatisfy(i64 price);  // with gold and bound gold together
bool isMoneySatisfy(i64 price); // with the premium currency

// Offers a top-up to a player who lacks premium currency. If the hint is empty, the prompt shows its own text.
void showChargeInvoke(bool hasCharged, std::string_view hint = {});

}
