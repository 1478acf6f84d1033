#pragma once

#include <string_view>

// What is different for some channels, or for packages with some application ids. channelTraits.cpp has the table.
enum class ChannelTrait {
    asksForPlatform,        // the login screen offers two platforms
    returnsToLogin,         // a logout in the middle of the game opens the next login immediately
    encodesToken,           // the login servers get the channel's token in Base64
    takesNoRoleReports,     // no role reports to the channel's SDK
    takesNoFirstLogin,      // no report of an account's first login
    takesOnlyMilestones,    // of the role reports, only a new role, its entries and its levels
    takesPurchases,         // purchases in the mall are reported to the SDK
    hasFeePoints,           // the app's manifest has an id for each price
    hasPaymentPage,         // the publisher's page takes the money
    hasPaymentPageForToken, // a page of the channel takes the money, and needs the login's token
};

// Whether this player's channel or package has the trait.
bool channelHas(ChannelTrait);
