/*
 * Decides by a table whether the current channel or application has a trait. A row names a trait,
 * the way to compare and a word; channelHas looks for a row of the wanted trait whose comparison
 * holds. The channel's label comes from Session, where channelSdk puts it at the end of its start,
 * so ask about a channel only after that.
 */
#include "game/sdk/channelTraits.h"

#include "engine/runtime/deviceInfo.h"
#include "game/login/Session.h"

#include <algorithm>

namespace {

using enum ChannelTrait;

enum Match { channelIs, channelContains, appIdContains };
// A trait may have several rows, and one match is enough. A trait without a matching row is
// absent.
constexpr struct {
    ChannelTrait trait;
    Match match;
    std::string_view word;
} traits[]{
    {asksForPlatform, channelIs, "vmk"},
    {returnsToLogin, channelIs, "android_relog"},
    {encodesToken, channelIs, "pavik"},
    {takesNoRoleReports, channelIs, "test"},
    {takesPurchases, channelIs, "android_quillon"},
    {hasPaymentPage, channelContains, "ios_main"},
    {hasPaymentPageForToken, channelIs, "ios_quillon"},
    {takesNoFirstLogin, appIdContains, "vq"},
    {takesOnlyMilestones, appIdContains, "merrow"},
    {hasFeePoints, appIdContains, "stennic"},
};

bool holds(Match match, std::string_view word) {
    const std::string& channel = Session::getme().channelLabel;
    switch (match) {
    case channelIs: return channel == word;
    case channelContains: return channel.find(word) != channel.npos;
    // A part of the id is enough: a.merrow matches merrow.
    case appIdContains: return deviceInfo::getAppID().find(word) != std::string::npos;
    }
    return false;
}

}

bool channelHas(ChannelTrait wanted) {
    return std::ranges::any_of(traits, [&](const auto& row) { return row.trait == wanted && holds(row.match, row.word); });
}
