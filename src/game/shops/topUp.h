#pragma once

#include "engine/runtime/text.h"
#include "game/sdk/PayInterface.h"

// What the player can buy for real money.
namespace shops {

// Behind the code in field 0, each field is "type#rmb#yb#index#status#per". The result is sorted by the index.
std::vector<ChargeOffer> readChargeOffers(const Fields<'+'>&);

// The terms for an amount that the player types, in yuan.
struct CustomAmount {
    int least = 648, most = 100'000;
    double rebateRatio = 0.2;

    ChargeOffer offerFor(std::string_view typed) const; // of the nearest amount that is allowed
};

}
