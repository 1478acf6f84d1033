#pragma once

#include "engine/runtime/text.h"
#include "game/sdk/PayInterface.h"

// What the player can buy for real money.
namespace shops {

// Field 0 is the message's code. Each other field is an offer, "type#rmb#yb#index#status#per". The result is sorted by index.
std::vector<ChargeOffer> readChargeOffers(const Fields<'+'>&);

// The terms for an amount in yuan that the player types.
struct CustomAmount {
    int least = 648, most = 100'000;
    double rebateRatio = 0.2;

    ChargeOffer offerFor(std::string_view typed) const; // for the nearest allowed amount
};

}
