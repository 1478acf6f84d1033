#pragma once

#include <algorithm>
#include <array>
#include <vector>

// Whether the player can claim a reward, in the order in which lists show them. A ware for sale is `claimable`, a sold one `claimed`.
enum class ClaimState { claimable, notYet, claimed };

// What the server's numbers mean. They differ from page to page, so each page names its reading:
//
//     const ClaimState state = readings::usual(gift.number("bj"));
struct ClaimReading {
    std::array<ClaimState, 3> known; // the states for the numbers 0, 1 and 2
    ClaimState otherwise;

    constexpr ClaimState operator()(int number) const {
        return number >= 0 && number < int(known.size()) ? known[std::size_t(number)] : otherwise;
    }
};

namespace readings {
using enum ClaimState;
constexpr ClaimReading usual{{notYet, claimable, claimed}, claimed};           // most fields "bj" and "state"
constexpr ClaimReading usualElseNotYet{{notYet, claimable, claimed}, notYet};  // the same, but only 2 counts as claimed
constexpr ClaimReading claimableAtZero{{claimable, notYet, claimed}, notYet};  // premium finance, online and login rewards
constexpr ClaimReading forSaleAtZero{{claimable, claimed, claimed}, claimed};  // the mystery shop, the server-opening gifts
constexpr ClaimReading soldAtZero{{claimed, claimable, claimable}, claimable}; // the panic-buy, and every field "leftcnt"
}

enum class ClaimOrder {
    asSent,
    ascending, // by state, and within a state by key
    descending // by state, and within a state from the highest key down
};

// Sorts anything that has a `state` and a `key`. Equal entries keep the server's order.
template <class Entry> void sortClaims(std::vector<Entry>& entries, ClaimOrder order = ClaimOrder::ascending) {
    if (order == ClaimOrder::asSent) return;
    std::ranges::stable_sort(entries, [order](const Entry& a, const Entry& b) {
        if (a.state != b.state) return a.state < b.state;
        return order == ClaimOrder::ascending ? a.key < b.key : b.key < a.key;
    });
}
