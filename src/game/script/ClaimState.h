#pragma once

#include <algorithm>
#include <array>
#include <vector>

// The states of a reward, in the order in which lists show them. An article for sale is `claimable`, a sold one `claimed`.
enum class ClaimState { claimable, notYet, claimed };

// Translates a number from the server into a state. The meaning differs, so each page chooses one of the `readings`:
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
constexpr ClaimReading usual{{notYet, claimable, claimed}, claimed};
constexpr ClaimReading usualElseNotYet{{notYet, claimable, claimed}, notYet};
constexpr ClaimReading claimableAtZero{{claimable, notYet, claimed}, notYet};
constexpr ClaimReading forSaleAtZero{{claimable, claimed, claimed}, claimed};
constexpr ClaimReading soldAtZero{{claimed, claimable, claimable}, claimable};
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
