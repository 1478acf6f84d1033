/*
 * Reads the offers for real money from a message, and works out the terms for an amount that the
 * player types.
 */
#include "game/shops/topUp.h"

#include <algorithm>
#include <cmath>

namespace shops {

std::vector<ChargeOffer> readChargeOffers(const Fields<'+'>& fields) {
    std::vector<ChargeOffer> offers;
    for (std::size_t i = 1; i < fields.size(); ++i) {
        const Fields<'#'> offer{fields[i]};
        if (offer.empty()) continue;
        offers.push_back({offer.number(0), offer.number(1), offer.number64(2), offer.number(3), offer.number(4), offer.real(5)});
    }
    // Offers with the same index stay in the order of the message.
    std::ranges::stable_sort(offers, {}, &ChargeOffer::index);
    return offers;
}

// The rebate is rounded down in yuan before it is turned into ingots: 648 * 0.2 = 129.6 gives 129,
// so 12900 ingots.
ChargeOffer CustomAmount::offerFor(std::string_view typed) const {
    const int yuan = std::max(std::min(leadingInt(typed), most), least);
    return {.rmb = yuan,
            .yb = i64{yuan} * ChargeOffer::ingotsPerYuan,
            .status = 1,
            .per = std::floor(yuan * rebateRatio) * ChargeOffer::ingotsPerYuan};
}

}
