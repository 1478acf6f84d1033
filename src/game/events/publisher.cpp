/*
 * Builds the addresses of the publisher's pages from the session's data and opens them in the
 * game's web view or in a browser. Both kinds of address share the same base; they differ in how
 * the name is written and whether the user id follows.
 */
#include "game/events/publisher.h"

#include "buildSettings.h"
#include "engine/component/Q8UIManager.h"
#include "engine/runtime/Base64.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/text.h"
#include "game/login/Session.h"
#include "game/sdk/channelSdk.h"

namespace events {

namespace {

constexpr std::string_view webView = "Q8StageWebView";

std::string addressOfRole(std::string_view page, std::string_view roleName) {
    // Starts the query itself, so `page` must not contain one.
    return formatText("%s?channelId=%s&roleName=%s&roleId=%s", page,
                      RequestController::escape(channelSdk::getme().getChannelLabel()), RequestController::escape(roleName),
                      Session::getme().dwUserOnlyId.linkText());
}

// The publisher's pages expect the word "null" from a player without a channel login.
std::string channelUserId() {
    constexpr std::string_view nobody = "null";
    const std::string& proof = Session::getme().szISPCheckParams;
    // An empty proof is not parsed; a parsed one without "userId" also gives "null".
    return proof.empty() ? std::string{nobody} : Json::parse(proof).text("userId", nobody);
}

}

std::string publisherAddress(std::string_view page) {
    return addressOfRole(page, Session::getme().szName) + "&userId=" + RequestController::escape(channelUserId());
}

// Base64 can contain "+", "/" and "=", which is why the encoded name is still escaped.
std::string shareLink(std::string_view page) { return addressOfRole(page, Base64::encode(Session::getme().szName)); }

std::string activityPage() {
    const std::string portal = buildSettings::publisherPortal;
    // An empty portal stays empty, so that `openPublisherPage` returns false for it.
    return portal.empty() ? portal : portal + "/activity/index";
}

bool openPublisherPage(std::string_view page) {
    if (page.empty()) return false;
    const std::string address = publisherAddress(page);
    if (!Platform::getme().openWebView) return Window::getme().browse(address);
    // The web view gets web addresses only.
    return isWebAddress(address) && openDialog(webView, {.argument = address});
}

void closePublisherPage() { closeDialog(webView); }

}
