/*
 * Passes the game's requests to the channel's SDK and turns the SDK's callbacks into signals. On a
 * phone a request returns without a result; the answer arrives later in take, which parses it and
 * hands it to one handler. A desktop has no such callbacks, so login, logout and exit finish the
 * work themselves. A login fills the account, the channel's user and the proof in Session before
 * it is announced, because listeners may read them at once. Reports are side work, and their
 * failure must not stop the game.
 */
#include "game/sdk/channelSdk.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/Markup.h"
#include "engine/runtime/Base64.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/LoginFlow.h"
#include "game/sdk/Statistics.h"
#include "game/sdk/channelTraits.h"

namespace {

// A missing code counts as 0, so an empty object is a failure too.
bool isSuccess(const Json& told) { return told.number("code", 0) == 1; }

NativeExtension* sdk() { return Platform::getme().channel(); }

}

channelSdk::channelSdk() {
    if (const auto& channel = Platform::getme().channelExtension)
        scope.listen(channel->status, [this](const std::string& callback, const std::string& told) { take(callback, told); });
}

// Takes a callback of the SDK, with a JSON object. Unreadable JSON counts as a failure, or the game would wait for ever.
void channelSdk::take(const std::string& callback, const std::string& told) {
    // A new callback needs a row here and a handler with the same signature; a name without a row
    // is only logged.
    constexpr std::pair<std::string_view, void (channelSdk::*)(const Json&)> callbacks[]{
        {"onInit", &channelSdk::onInit},
        {"onLogin", &channelSdk::onLogin},
        {"onLogout", &channelSdk::onLogout},
        {"onPay", &channelSdk::onPay},
        {"onChannelExit", &channelSdk::onChannelExit},
        {"onGameExit", &channelSdk::onGameExit},
    };
    const auto known = std::ranges::find(callbacks, callback, [](const auto& row) { return row.first; });
    if (known == std::end(callbacks)) return filelog("channel", "unknown callback", callback);
    Json values;
    try {
        // If this throws, values stays empty and the handler still runs: onInit then ends in
        // initFailed and onLogin in loginFailed. The handlers of logout and exit don't look at the
        // code, so they act as usual.
        values = Json::parse(told);
    } catch (const std::exception&) { // don't log its text: it may contain the login's token
        filelog("error", "the channel's data can't be read", callback);
    }
    (this->*known->second)(values);
}

// The start

void channelSdk::init() {
    // An earlier success is kept, so a second init on a phone emits sdkinited again without
    // starting the SDK twice.
    ready |= SystemUtil::isDesktop();
    if (ready) return sdkinited();
    // A call during the start is dropped, as the answer to the first call serves both.
    if (std::exchange(isStarting, true)) return;
    // Without an extension, or if the call throws, no onInit will follow, so the start has to end
    // here.
    if (!sdk() || !guarded("start of the channel", [] { askNative(sdk(), "init"); })) startEnded(false);
}

void channelSdk::onInit(const Json& told) {
    const auto takeLabel = [] { Session::getme().channelLabel = askNative(sdk(), "getChannelLabel").text(); };
    if (!isSuccess(told)) filelog("channel", "it can't start", told.text("msg", ""));
    // The label is asked for only after a success, and a start without it counts as failed:
    // accounts, the login proof and the channel's traits depend on it.
    startEnded(isSuccess(told) && guarded("label of the channel", takeLabel));
}

void channelSdk::startEnded(bool well) {
    // Both flags are set before the signals, so a listener of initFailed may call init again
    // immediately.
    isStarting = false;
    ready = well;
    if (ready) sdkinited();
    else initFailed();
}

const std::string& channelSdk::getChannelLabel() const { return Session::getme().channelLabel; }

// Login and logout

void channelSdk::login(const std::string& lastAccount) {
    if (!SystemUtil::isDesktop()) {
        askNative(sdk(), "login");
        return;
    }
    // On a desktop the last account is accepted as it is, and only an empty one fails.
    account = lastAccount;
    if (!account.empty()) return loggedIn();
    alertdialogmanager::setAlertDialog({.content = "这台设备上还没有登录过的账号"});
    loginFailed();
}

void channelSdk::onLogin(const Json& told) {
    // A success without a user is a failure, since no account could be made from it.
    loggedInAtSdk = isSuccess(told) && told.has("user");
    if (!loggedInAtSdk) return loginFailed();
    isOnLogin = channelHas(ChannelTrait::returnsToLogin);
    const Json user = told["user"];
    channelUser = {.userId = user.text("userId", ""),
                   .userName = user.text("userName", ""),
                   .channelUserId = user.text("channelUserId", ""),
                   .token = user.text("token", ""),
                   .channelId = user.text("channelId", ""),
                   .productCode = user.text("productCode", "")};
    // The label keeps equal ids of different channels apart: sample and 1 give sample_1.
    account = getChannelLabel() + '_' + channelUser.channelUserId;
    writeLoginProof();
    loggedIn();
    getLoginhttp();
}

void channelSdk::writeLoginProof() {
    Session& session = Session::getme();
    // The app's own platform id goes first, then the user's name, then the label. With no platform
    // id, a user Rain gives Rain, and a user without a name on the channel sample gives sample.
    session.platfromIdStr = deviceInfo::getBundleInfo("platformID");
    if (session.platfromIdStr.empty()) session.platfromIdStr = channelUser.userName;
    if (session.platfromIdStr.empty()) session.platfromIdStr = getChannelLabel();
    // For a channel with this trait the token t<1> is sent as dDwxPg==. Only the proof is encoded;
    // userToken still returns the plain token.
    const bool encodes = channelHas(ChannelTrait::encodesToken);
    session.szISPCheckParams = jsonObject({{"pf", getChannelLabel()},
                                           {"productCode", channelUser.productCode},
                                           {"channel", channelUser.channelId},
                                           {"userId", channelUser.userId},
                                           {"token", encodes ? Base64::encode(channelUser.token) : channelUser.token},
                                           {"platform", session.platfromIdStr}});
}

// Reports to the login service on which device the account is used.
void channelSdk::getLoginhttp() {
    const std::string& service = WebServices::getme().login;
    if (service.empty()) return;
    const std::string params = RequestController::query(
        {{"idfa", deviceInfo::getADIdentifier()}, {"mac", ""}, {"deviceid", deviceInfo::getDeviceid()}, {"account", account}});
    // The reply is ignored: the login has already been announced and doesn't depend on this
    // report.
    RequestController::getme().requestdata(
        scope, {.url = service + "idfa.php", .params = '&' + params, .contentType = "application/json:charset=utf-8"},
        [](const RequestController::Reply&) {});
}

void channelSdk::logout() {
    // On a phone the account stays until onLogout clears it, but purchases are no longer reported
    // from here on. A desktop gets no callback, so it clears the account and emits loggedOut
    // itself.
    if (!SystemUtil::isDesktop()) {
        askNative(sdk(), "logout");
        loggedInAtSdk = false;
        return;
    }
    account.clear();
    loggedOut();
}

void channelSdk::onLogout(const Json& told) {
    constexpr std::string_view staysOut = "noLogin";
    if (ownLogout.running()) return ownLogout.stop(); // the answer to this function's own `logout` call
    // Read this before toSelectServer, which takes the game back to the login and so changes the
    // progress.
    const bool wasInGame = Session::getme().progress() == PROG_GAME;
    channelUser = {};
    account.clear();
    LoginFlow::getme().toSelectServer();
    loggedOut();
    if (wasInGame && channelHas(ChannelTrait::returnsToLogin)) {
        // The timer must run before logout is called, because the SDK may answer during the call.
        // Otherwise that answer would count as another logout, and emit loggedOut and loginWanted
        // once more. If no answer comes within 30 s, the next onLogout is taken as a new one.
        ownLogout = scope.after(longestLogout, [] {});
        logout();
        // This waits a fixed time, not for the SDK's answer. In this branch a noLogin message has
        // no effect.
        scope.after(500ms, [this] { loginWanted(); });
    } else if (told.text("msg", "") != staysOut) {
        loginWanted();
    }
}

void channelSdk::sendVelmoraPlatform(int choice) {
    if (SystemUtil::isAndroid()) setRoleData(jsonObject({{"_id", "platform"}, {"plat", choice}}));
}

// Payment

void channelSdk::pay(int total, int count, const std::string& callBackInfo, const std::string& callBackUrl) {
    askNative(sdk(), "pay", {total, "元宝", count, callBackInfo, callBackUrl});
}

void channelSdk::onPay(const Json& told) {
    constexpr std::string_view failure = "pay failure by ", cancelled = "pay failure by cancel";
    if (isSuccess(told)) return Statistics::getme().data_payfinish();
    std::string why = told.text("msg", "");
    // Compare the whole text before the prefix is cut off below. A player who has cancelled needs
    // no alert.
    if (why == cancelled) return;
    if (const std::size_t at = why.find(failure); at != why.npos) why.erase(at, failure.size());
    // The reason comes from outside and may contain markup: <b> must appear as these three
    // characters, not make the text bold.
    alertdialogmanager::setAlertDialog({.content = "支付失败:" + escapeMarkup(why), .oneBtnName = "确定"});
}

// Leaving the game

void channelSdk::exit() {
    if (!SystemUtil::isDesktop()) {
        askNative(sdk(), "exit");
        return;
    }
    constexpr int question = 184, stay = 9;
    alertdialogmanager::setAlertDialog(
        {.content = text("system", question), .oneBtnFun = [] { Window::getme().closed(); }, .twoBtnName = text("system", stay)});
}

// Here the game closes without a question; onGameExit asks the player first.
void channelSdk::onChannelExit(const Json&) { leaveGame(); }

void channelSdk::onGameExit(const Json&) {
    alertdialogmanager::setAlertDialog(
        {.content = "是否退出游戏?", .oneBtnName = "确定", .oneBtnFun = [this] { leaveGame(); }, .twoBtnName = "取消"});
}

void channelSdk::leaveGame() {
    // The SDK is released while the game is still running, before the window closes.
    askNative(sdk(), "release");
    Window::getme().closed();
}

// Reports

void channelSdk::setRoleData(const std::string& report) {
    // An exception from the SDK ends here, so a report can't interrupt the purchase or other
    // action that caused it.
    guarded("report to the channel", [&] { askNative(sdk(), "setExtData", {report}); });
}

void channelSdk::uploadItemInfo(int itemId, int count, int cost) {
    // Either the trait or the app's own setting is enough. An unknown item id and a player who
    // isn't logged in at the SDK lead to no report.
    const bool isAsked = channelHas(ChannelTrait::takesPurchases) || deviceInfo::getBundleInfo("UpLoadItem") == "1";
    const stItemBase* item = mydb_gamecfg::getme().item.find(itemId);
    if (!loggedInAtSdk || !isAsked || !item) return;
    const MainPlayer& player = MainPlayer::getme();
    setRoleData(jsonObject({{"money", cost},
                            {"bindMoney", 0},
                            {"leftMoney", player.m_dwMoney.get()},
                            {"leftBindMoney", player.m_dwBindMoney.get()},
                            {"itemCount", count},
                            {"itemName", item->name},
                            {"itemDesc", ""},
                            {"_id", "buyItem"}}));
}
