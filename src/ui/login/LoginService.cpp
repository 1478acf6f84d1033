/*
 * Fetches the server list and the login notice from the web service. A reply is JSON twice over:
 * an envelope with an error code, whose "Data" is a string that must be parsed again. A new list
 * goes into LoginData first, and then listArrived tells the screens to read it there; listFailed
 * carries a text for the player instead. `listRequest` both owns the running request and shows
 * that there is one.
 */
#include "ui/login/LoginService.h"

#include "buildSettings.h"
#include "engine/config/BdfManager.h"
#include "engine/display/Markup.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "ui/login/LoginData.h"

namespace login {

namespace {

// The service doesn't know desktops, so they use the name of a phone channel.
std::string channelOr(const char* onDesktop) { return SystemUtil::isDesktop() ? onDesktop : Session::getme().channelLabel; }

std::string phonesId() {
    if (SystemUtil::isDesktop()) return {};
    return SystemUtil::isIOS() ? deviceInfo::getADIdentifier() : deviceInfo::getDeviceid();
}

// The fields of every reply.
struct Envelope {
    int errorCode;
    std::string message;
    std::string data; // contains JSON
};

// An exception while the reply is read becomes an empty result, so callers test for that first and
// then for errorCode.
std::optional<Envelope> opened(const RequestController::Reply& reply) {
    try {
        const Json keys = Json::parse(reply.value());
        return Envelope{keys.number("ErrorCode"), keys.text("Message", ""), keys.text("Data", "")};
    } catch (const std::exception&) { // the error isn't logged: it may contain the account
        filelog("login", "the web service gave no reply that can be read");
        return {};
    }
}

}

WebRequest LoginService::request(std::string_view page, RequestController::Query query) const {
    // The page's name is joined on directly, so the configured address must already end with its
    // separator.
    return {.url = WebServices::getme().login + std::string{page},
            .params = RequestController::query(query),
            .contentType = "application/json:charset=utf-8"};
}

// saved.username goes into the query, so a caller with a new user must store it first.
void LoginService::requestServerList() {
    if (WebServices::getme().login.empty()) return offerGivenServer();
    const LoginData& saved = LoginData::getme();
    WebRequest asked = request("getServerList.php", {{"channel", channelOr("ios_brask")},
                                                     {"ver", saved.serverListVersion},
                                                     {"account", saved.username},
                                                     {"appid", deviceInfo::getAppID()},
                                                     {"appver", buildSettings::appVersion},
                                                     {"statid", deviceInfo::getBundleInfo("STATISTICS_ID")},
                                                     {"dviceid", phonesId()}});
    // emplace destroys the Scope of a request that is still running, which cancels it, and makes
    // the owner of the new one.
    RequestController::getme().requestdata(listRequest.emplace(), std::move(asked),
                                           [this](const RequestController::Reply& reply) { listAnswered(reply); });
}

// Suits callers that may ask repeatedly, such as a button: requestServerList would cancel and
// restart the request each time.
void LoginService::renewServerList() {
    if (!awaitsList()) requestServerList();
}

void LoginService::listAnswered(const RequestController::Reply& reply) {
    constexpr int noList = 160;
    // Comes before the signals, so that listeners see awaitsList() as false and can ask again.
    listRequest.reset();
    const auto envelope = opened(reply);
    if (!envelope) return listFailed(text("system", noList));
    // The message comes from the service as plain text, but listFailed carries mark-up, hence the
    // escaping.
    if (envelope->errorCode != 0) return listFailed("获取区表错误:" + escapeMarkup(envelope->message));
    // The list is read in full before takeList is entered, so data that can't be read leaves the
    // saved list as it was.
    guarded("server list", [&] {
        const Json data = Json::parse(envelope->data);
        LoginData::getme().takeList(readServerList(data["server_list"]), data.text("Ver", ""));
    });
    listArrived();
}

void LoginService::offerGivenServer() {
    auto server = givenServer();
    if (!server) return;
    // As a listed and recommended server it can be picked by chooseListed, which passes over
    // developer choices. A listed choice from an earlier run is kept.
    server->developer = false;
    server->status = ServerEntry::recommended;
    LoginData::getme().takeList({*server}, "");
    listArrived();
}

// Without a service address, a readable reply or an errorCode of 0, the caller simply hears
// nothing.
void LoginService::requestNotice(const Scope& owner, std::function<void(const LoginNotice&)> then) const {
    if (WebServices::getme().login.empty()) return;
    WebRequest asked =
        request("getNotice.php",
                {{"appid", deviceInfo::getAppID()}, {"channel", channelOr("brenn")}, {"appver", buildSettings::appVersion}});
    RequestController::getme().requestdata(owner, std::move(asked),
                                           [then = std::move(then)](const RequestController::Reply& reply) {
                                               const auto envelope = opened(reply);
                                               if (!envelope || envelope->errorCode != 0) return;
                                               // `then` runs inside the guard too, so an exception
                                               // from it is treated like one from the parsing.
                                               guarded("login notice", [&] {
                                                   const Json data = Json::parse(envelope->data);
                                                   then({data.text("context", ""), data.number("ad", 0) == 1});
                                               });
                                           });
}

}
