#pragma once

#include <string_view>

// What differs for some channels, or for some application ids.
enum class ChannelTrait {
    asksForPlatform,        // the login screen offers two platforms
    returnsToLogin,         // a logout in the middle of the game always leads to the next login
    encodesToken,           // the login servers get the channel's token in Base64
    takesNoRoleReports,     // no role reports to the channel's SDK
    takesNoFirstLogin,      // no report of an account's first login
    takesOnlyMilestones,    // reports only a new character, its entry into the game and its new levels
    takesPurchases,         // purchases in the mall are reported to the SDK
    hasFeePoints,           // the app's manifest has an id for each price
    hasPaymentPage,         // the publisher's page takes the money
    hasPaymentPageForToken, // a page of the channel takes the money, and needs the login's token
};

bool channelHas(ChannelTrait);
