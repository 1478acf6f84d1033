#pragma once

#include <string_view>

// What is different for some channels, or for packages with some application ids. channelTraits.cpp has the table of who is meant.
enum class ChannelTrait {
    asksForPlatform,        // the login screen offers two platforms
    returnsToLogin,         // a logout in the middle of the game leads straight to the next login
    encodesToken,           // the login servers get its token in Base64
    takesNoRoleReports,     // the channel itself
    takesNoFirstLogin,      // no report of an account's first login
    takesOnlyMilestones,    // of the role reports, only a new role, its entries and its levels
    takesPurchases,         // it is told of what is bought in the mall
    hasFeePoints,           // the package's manifest numbers the prices
    hasPaymentPage,         // the publisher's page takes the money
    hasPaymentPageForToken, // a page of its own does, for the login's token
};

// For this player's channel and package.
bool channelHas(ChannelTrait);
