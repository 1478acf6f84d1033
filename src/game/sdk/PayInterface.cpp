#include "game/sdk/PayInterface.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/text.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"
#include "game/sdk/channelSdk.h"

#include <algorithm>

namespace {

// "6,9001" for the first of the fixed prices, and so on; empty for any other amount.
std::string chargeCode(int yuan) {
    constexpr int prices[] = {6, 30, 50, 98, 198, 298, 488, 648}, firstProduct = 9001;
    const int* price = std::ranges::find(prices, yuan);
    return price == std::end(prices) ? "" : formatText("%d,%d", yuan, firstProduct + (price - prices));
}

std::string withQuery(std::string_view page, std::initializer_list<std::pair<std::string, std::string>> values) {
    std::string address{page};
    char separator = '?';
    for (const auto& [key, value] : values)
        address += std::exchange(separator, '&') + key + '=' + RequestController::escape(value);
    return address;
}

}

std::string paymentAddress(std::string_view page, const Payer& payer, int yuan) {
    if (payer.channelLabel.find("ios_main") != std::string::npos)
        return withQuery(page, {{"user_id", payer.userId},
                                {"player_name", payer.roleName},
                                {"server_id", payer.zoneId + '_' + payer.trueZoneId + "区"},
                                {"charge_info", chargeCode(yuan)},
                                {"level", toText(payer.level)},
                                {"suplevel", toText(payer.rebirths)}});
    if (payer.channelLabel == "ios_quillon" && !payer.token.empty())
        return withQuery(page, {{"app_key", payer.appKey}, {"access_token", payer.token}});
    return {};
}

void PayInterface::pay(const ChargeOffer& offer) {
    constexpr i64 fenPerYuan = 100;
    if (!PAYURLSTATIC.empty()) requestPay(offer);
    else placeOrder(fenPerYuan * (channelSdk::getme().chargetest ? 1 : offer.rmb));
}

void PayInterface::placeOrder(i64) { alertdialogmanager::setAlertDialog({.content = "这个版本没有接入支付渠道，无法充值"}); }

void PayInterface::requestPay(const ChargeOffer& offer) const {
    const Session& session = Session::getme();
    const channelSdk& channel = channelSdk::getme();
    const MainPlayer& player = MainPlayer::getme();
    const Payer payer{.channelLabel = channel.getChannelLabel(),
                      .userId = session.szISPCheckParams.empty() ? "" : Json::parse(session.szISPCheckParams).text("userId", ""),
                      .token = channel.userToken(),
                      .appKey = appKey,
                      .roleName = player.name(),
                      .zoneId = session.nSvrZoneid,
                      .trueZoneId = session.nTrueZoneid,
                      .level = player.level(),
                      .rebirths = player.m_nRLevel};
    const std::string address = paymentAddress(PAYURLSTATIC, payer, offer.rmb);
    if (!address.empty()) Window::getme().browse(address);
}
