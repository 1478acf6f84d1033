#include "game/sdk/PayInterface.h"

#include "buildSettings.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/network/records.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"
#include "engine/runtime/utf8.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"
#include "game/script/formats.h"
#include "game/sdk/AppStore.h"
#include "game/sdk/Statistics.h"
#include "game/sdk/channelSdk.h"
#include "game/sdk/channelTraits.h"

#include <algorithm>

namespace {

constexpr std::size_t longestOrderId = 52;
constexpr Milliseconds orderLifetime = 5min, pauseBetweenOrders = 500ms;

// `amount` is in ingots. The order has `Lifetime::role`, so that a late answer can't make the next account pay.
struct OrderUnderWay : One<OrderUnderWay, Lifetime::role> {
    int amount = 0;
    Scope scope;
};

// The price and its product number: "6,9001" for 6 yuan. Empty if `yuan` isn't one of the fixed prices.
std::string chargeCode(int yuan) {
    constexpr int prices[] = {6, 30, 50, 98, 198, 298, 488, 648}, firstProduct = 9001;
    const int* price = std::ranges::find(prices, yuan);
    return price == std::end(prices) ? "" : formatText("%d,%d", yuan, firstProduct + (price - prices));
}

// Empty if the device has no such id, so that the player can still pay.
std::string idFrom(std::string (*ask)()) {
    std::string id;
    guarded("an id of the device", [&] { id = ask(); });
    return id;
}

int feePoint(int amount) {
    if (!channelHas(ChannelTrait::hasFeePoints)) return 1;
    const std::string point = deviceInfo::getBundleInfo("feePoint" + toText(amount));
    return point.empty() ? 1 : leadingInt(point);
}

void tellPlayer(std::string words) { alertdialogmanager::setAlertDialog({.content = std::move(words), .oneBtnName = "确定"}); }
void tellThatNobodyTakesMoney() { tellPlayer("这个版本没有接入支付渠道，无法充值"); }

}

PayInterface::PayInterface() {
    scope.listen(AppStore::getme().transactionEnded,
                 [this](const AppStore::Outcome& outcome) { UpdatedTransactions(outcome.type == "transactionFailed"); });
}

void PayInterface::init() {
    if (!SystemUtil::isIOS() || std::exchange(iapInited, true)) return;
    const Bytes items = Files::getme().assets.load("items.info").value_or(Bytes{});
    const std::string list = replaceAllSpace(fromGB2312(asText(items)));
    std::vector<std::string> ids;
    for (const std::string_view id : splitText(list, ',')) ids.emplace_back(id);
    AppStore::getme().IAP_getProducts(ids);
}

void PayInterface::pay(const ChargeOffer& offer) {
    if (!PAYURLSTATIC.empty()) return requestPay(offer);
    if (OrderUnderWay::live()) return lockCell(true); // also locks a ChargeDialog that was opened after the order
    if (WebServices::getme().pay.empty()) return tellThatNobodyTakesMoney();
    OrderUnderWay::getme().amount = ChargeOffer::ingotsPerYuan * (chargetest ? 1 : offer.rmb);
    lockCell(true);
    requestOrder();
}

// Payment through the channel

void PayInterface::requestOrder() {
    const bool isIOS = SystemUtil::isIOS();
    const MainPlayer& player = MainPlayer::getme();
    const Session& session = Session::getme();
    WebRequest order{.url = WebServices::getme().pay + "InitOrder.php",
                     .params = RequestController::query({{"userId", session.getAccount()},
                                                         {"userName", player.name()},
                                                         {"zoneId", session.nTrueZoneid},
                                                         {"appId", deviceInfo::getAppID()},
                                                         {"appVer", std::string{SystemUtil::applicationVersion}},
                                                         {"idfa", isIOS ? idFrom(deviceInfo::getADIdentifier) : "undefined"},
                                                         {"idfv", isIOS ? idFrom(deviceInfo::getIDFV) : "undefined"},
                                                         {"level", toText(player.level())},
                                                         {"suplevel", toText(player.m_nRLevel.get())},
                                                         {"imei", idFrom(deviceInfo::getDeviceid)}}),
                     .contentType = "application/json:charset=utf-8"};
    RequestController::getme().requestdata(OrderUnderWay::getme().scope, std::move(order),
                                           [this](const RequestController::Reply& reply) { orderAnswered(reply); });
}

void PayInterface::orderAnswered(const RequestController::Reply& reply) {
    OrderUnderWay::getme().scope.after(pauseBetweenOrders, [this] {
        Client::current().release<OrderUnderWay>();
        lockCell(false);
    });
    const std::string orderId = replaceAllSpace(reply.value_or(""));
    if (orderId.empty()) tellPlayer("订单号错误,请重新发起!");
    else if (countCharacters(orderId) <= longestOrderId) startPayment(orderId);
    else stClientErrorMsg::sendClientError(MainPlayer::getme().name() + ":orderId too long", orderId);
}

void PayInterface::startPayment(const std::string& orderId) {
    if (SystemUtil::isDesktop()) return tellThatNobodyTakesMoney();
    const std::string& service = WebServices::getme().pay;
    const Session& session = Session::getme();
    const std::string userId = session.getAccount();
    const int amount = OrderUnderWay::getme().amount;
    const Milliseconds now = Clock::getme().now();

    channelSdk::getme().pay(amount, SystemUtil::isIOS() ? 1 : feePoint(amount),
                            jsonObject({{"userId", userId},
                                        {"order", orderId},
                                        {"zoneId", session.nTrueZoneid},
                                        {"notifyUrl", service + "callback/quillon_tessaly/pay.php"}}),
                            service + "pay.php");
    pending.push_back({orderId, userId, amount, now});
    Statistics::getme().data_paystart(orderId, jsonObject({{"orderId", orderId},
                                                           {"userId", userId},
                                                           {"paymentType", "SDKPAY"},
                                                           {"currencyType", "CNY"},
                                                           {"money", toText(amount / ChargeOffer::ingotsPerYuan)},
                                                           {"virtualmoney", toText(amount)},
                                                           {"productName", "元宝"},
                                                           {"productCount", toText(amount)},
                                                           {"roleLevel", toText(MainPlayer::getme().level())},
                                                           {"time", now.count()}}));
}

void PayInterface::checkFinishPay(i64 moneyValue) {
    constexpr i64 packs[]{600, 3000, 5000, 9800, 19800, 29800, 48800, 64800};
    const Milliseconds now = Clock::getme().now();
    std::erase_if(pending, [&](const PendingOrder& order) { return now - order.time >= orderLifetime; });
    if (std::ranges::count(packs, moneyValue) == 0) return;
    // Takes the newest order, since the player may have given up an earlier one.
    const auto paid = std::find_if(pending.rbegin(), pending.rend(), [&](const PendingOrder& order) {
        return order.virtualmoney == moneyValue && order.userId == Session::getme().getAccount();
    });
    if (paid == pending.rend()) return;
    Statistics::getme().data_payfinish(paid->orderId);
    pending.erase(std::next(paid).base());
}

// Payment on a web page

std::string paymentAddress(std::string_view page, const Payer& payer, int yuan) {
    const std::string start = std::string{page} + '?';
    if (channelHas(ChannelTrait::hasPaymentPage))
        return start + RequestController::query({{"user_id", payer.userId},
                                                 {"player_name", payer.roleName},
                                                 {"server_id", payer.zoneId + '_' + payer.trueZoneId + "区"},
                                                 {"charge_info", chargeCode(yuan)},
                                                 {"level", toText(payer.level)},
                                                 {"suplevel", toText(payer.rebirths)}});
    if (channelHas(ChannelTrait::hasPaymentPageForToken) && !payer.token.empty())
        return start + RequestController::query({{"app_key", payer.appKey}, {"access_token", payer.token}});
    return {};
}

void PayInterface::requestPay(const ChargeOffer& offer) const {
    const Session& session = Session::getme();
    const MainPlayer& player = MainPlayer::getme();
    const Payer payer{.userId = session.szISPCheckParams.empty() ? "" : Json::parse(session.szISPCheckParams).text("userId", ""),
                      .token = channelSdk::getme().userToken(),
                      .appKey = buildSettings::paymentPageAppKey,
                      .roleName = player.name(),
                      .zoneId = session.nSvrZoneid,
                      .trueZoneId = session.nTrueZoneid,
                      .level = player.level(),
                      .rebirths = player.m_nRLevel};
    const std::string address = paymentAddress(PAYURLSTATIC, payer, offer.rmb);
    if (address.empty()) tellThatNobodyTakesMoney();
    else Window::getme().browse(address);
}
