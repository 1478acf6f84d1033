/*
 * Posts the phone's push token, together with the account and the character, to the push service.
 * Nothing is stored, so each call sends the token again.
 */
#include "game/sdk/PushNotifications.h"

#include "engine/runtime/Base64.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/deviceInfo.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"
#include "game/script/formats.h"

void PushNotifications::sendTokenToGame() const {
    const std::string& service = WebServices::getme().push;
    // Checked first, so the phone isn't even asked for a token that nobody wants.
    if (!isOpenPush || service.empty()) return;
    std::string token = replaceAllSpace(deviceInfo::getDeviceToken()); // the phone writes it as "<0123 4567 …>"
    if (token.starts_with('<')) token.erase(0, 1);
    if (token.ends_with('>')) token.pop_back();
    // Tested after the stripping, so a bare "<>" counts as no token too.
    if (token.empty()) return;
    const Session& session = Session::getme();
    const std::string record = jsonObject({{"account", session.szAccount},
                                           {"onlyid", session.dwUserOnlyId.text()},
                                           {"name", MainPlayer::getme().name()},
                                           {"token", token}});
    // The JSON text travels in Base64 as plain text. The answer is ignored: a failure is neither
    // shown nor retried here.
    RequestController::getme().requestdata(scope,
                                           {.method = WebRequest::post,
                                            .url = service + "addtoken.php",
                                            .params = Base64::encode(record),
                                            .contentType = "text/plain"},
                                           [](const RequestController::Reply&) {});
}
