/*
 * Runs the login screen, from the channel's login to the request for a game server. onLoginPlat
 * starts either the channel's login or, if the account form is open, a direct connection. After
 * the channel's answer, loginISP stores the user and asks for the server list, and enter connects
 * to the chosen server. The buttons are held during each wait and released by the answer, an alert
 * or a timeout. showFace derives what is visible from the list panel and the channel's user, so it
 * must run after either changes.
 */
#include "ui/login/NewselectserverDialog.h"

#include "buildSettings.h"
#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"
#include "game/login/LoginFlow.h"
#include "game/sdk/channelSdk.h"
#include "game/sdk/channelTraits.h"
#include "ui/login/AdvertisementDialog.h"
#include "ui/login/LoginService.h"
#include "ui/login/noticedialog.h"

namespace login {

NewselectserverDialog::NewselectserverDialog() : SlidingScreen("server") {
    channelSdk& channel = channelSdk::getme();
    LoginService& service = LoginService::getme();

    loginButton.onTap([this] { onLoginPlat(); });
    for (const int choice : {0, 1})
        platformButtons[choice]->onTap([this, choice] {
            // The choice is sent before the login starts, so that the channel has it by then.
            channelSdk::getme().sendVelmoraPlatform(choice);
            onLoginPlat();
        });
    enterButton.onTap([this] { enter(); });
    logoutButton.onTap([this] { logout(); });
    get<Q8Panel>(9).onTap([this] { showListPage(true); });
    get<Q8Button>(26).onTap([this] { showListPage(false); });
    listen(listPage.selected, [this](const ServerEntry& server) {
        saved.choose(server);
        showServers();
        showListPage(false);
    });

    listen(channel.loggedIn, [this] { loginISP(); });
    listen(channel.loginFailed, [this] { holdButtons(false); });
    listen(channel.loggedOut, [this] {
        holdButtons(false);
        showListPage(false);
    });
    listen(channel.loginWanted, [this] { setOpenDoor(); });
    listen(service.listArrived, [this] { showServers(); });
    listen(service.listFailed, [this](const std::string& why) {
        // The page is filled from the saved list, so the player can still choose a server after a
        // failure.
        listPage.AssignServerList();
        alertdialogmanager::setAlertDialog(*this, {.content = why, .oneBtnName = "确认"});
    });
    listen(LoginFlow::getme().alerted, [this](const LoginAlert&) { holdButtons(false); });
    listen(Session::getme().progressChanged, [this](Progress now) {
        if (now == PROG_SELCHAR) slideOut(left);
    });
    service.requestNotice(*this, [](const LoginNotice& notice) {
        noticedialog::setNotice(notice.context);
        if (notice.ad) AdvertisementDialog::getme().Adshow();
    });

    setLocation(centred);
    loadLogo();
    constexpr int versionCaption = 159;
    version.setText(text("system", versionCaption) + buildSettings::appVersion);
    chosenServer.setShrink(true);
    showListPage(false);
    // If the channel already has a user, there is no login to wait for. This comes last, because
    // loginISP shows the servers and may set off the signals connected above.
    if (!channel.user().empty()) loginISP();
}

void NewselectserverDialog::onShow() {
    const Stage& stage = Stage::getme();
    // The corner is worked out on the stage and then converted, because each control's position
    // counts from its parent. On a stage 1280 wide, a control 200 wide gets x 1020 there. The
    // logout button sits above the version by that label's height.
    const auto keepInCorner = [&](Q8Component& control, float above) {
        const Point corner{stage.StageWidth - 60 - control.width(), stage.StageHeight - above - control.height()};
        control.setPosition(control.parent()->toLocal(corner));
    };
    keepInCorner(version, 0);
    keepInCorner(logoutButton, version.height());
}

void NewselectserverDialog::loadLogo() {
    // One app has its logo in the atlas. The others have a file for it.
    const bool inAtlas = deviceInfo::getAppID() == buildSettings::appIdWithLogoInAtlas;
    logo.setTexture(inAtlas ? atlases().find("sgamelogo") : AssetManager::getme().loadNow("gamelogo.png").texture());
    // Without a given position the logo is centred: 101 of free space gives 50.5, rounded to 51 so
    // that it lies on whole pixels.
    const auto place = [&](const char* key, float space) { // the app package may give the position of the file's logo
        const std::string given = inAtlas ? "" : deviceInfo::getBundleInfo(key);
        return given.empty() ? std::round(space / 2) : float(leadingInt(given));
    };
    logo.setPosition(place("logoPosX", logoArea.width() - logo.width()), place("logoPosY", logoArea.height() - logo.height()));
    logoArea.setBgImage("");
    logoArea.addChild(logo);
}

void NewselectserverDialog::showFace() {
    const bool front = !listPanel.visible(), loggedIn = !channelSdk::getme().user().empty();
    logoArea.setVisible(front);
    userPanel.setVisible(front && loggedIn);
    loginButton.setVisible(front && !loggedIn && !hasTwoPlatforms());
    for (Q8Button* button : platformButtons) button->setVisible(front && !loggedIn && hasTwoPlatforms());
}

// chooseListed comes first, because the last choice may be a server of the account form, which
// this screen doesn't offer.
void NewselectserverDialog::showServers() {
    saved.chooseListed();
    chosenServer.setText(saved.lastServer ? saved.lastServer->caption() : "请选择服务器");
    listPage.AssignServerList();
}

void NewselectserverDialog::showListPage(bool shown) {
    listPanel.setVisible(shown);
    showFace();
    if (!shown) return;
    // The page opens with the list known so far, and listArrived fills it again through
    // showServers.
    LoginService::getme().requestServerList();
    listPage.open();
}

// With the list open, back just returns to the front; from the front it asks the channel to exit.
bool NewselectserverDialog::back() {
    if (listPanel.visible()) showListPage(false);
    else channelSdk::getme().exit();
    return true;
}

bool NewselectserverDialog::hasTwoPlatforms() const { return channelHas(ChannelTrait::asksForPlatform); }

void NewselectserverDialog::setOpenDoor() {
    // On a desktop, the channel logs in the last account, so there must be one.
    const bool knowsWhom = !SystemUtil::isDesktop() || !saved.username.empty();
    // The login button is visible just when the list is closed, no user is logged in and there is
    // no choice of platform. With the account form open, onLoginPlat would submit it, which is
    // left to the player.
    if (knowsWhom && loginButton.visible() && !accountPanel.visible()) onLoginPlat();
}

void NewselectserverDialog::onLoginPlat() {
    if (accountPanel.visible()) {
        // An empty account gives no request; submit has told the player, and the buttons stay
        // enabled.
        if (auto request = accountForm.submit()) connect(std::move(*request));
        return;
    }
    // Held before the call, so that if the channel answers at once, its release comes after the
    // hold.
    holdButtons(true);
    channelSdk::getme().login(saved.username);
}

// The form is hidden so that rememberAccount won't save over this user. The username is stored
// before the list is requested, because the query contains it. Until the new list arrives, the
// saved one is shown.
void NewselectserverDialog::loginISP() {
    accountForm.setShown(false);
    saved.username = channelSdk::getme().user();
    get<Q8Label>(36).setText(green("<u><font size='25'>" + escapeMarkup(saved.username) + "</font></u>"));
    holdButtons(false);
    showFace();
    showServers();
    saved.saveMsg();
    LoginService::getme().requestServerList();
}

void NewselectserverDialog::enter() {
    if (!saved.lastServer) return;
    // The tap then just renews the list; the player has to tap again once the server accepts
    // logins.
    if (saved.lastServer->refused()) // the server may have opened since the last list
        return LoginService::getme().renewServerList();
    LoginRequest request = saved.lastServer->loginRequest();
    request.isISP = true;
    request.account = saved.username;
    connect(std::move(request));
}

// Both ways in end here. The buttons stay held until LoginFlow raises an alert or the time limit
// passes; on success the screen slides out.
void NewselectserverDialog::connect(LoginRequest request) {
    if (noticedialog* notice = noticedialog::live()) notice->Close();
    holdButtons(true);
    LoginFlow::getme().login(std::move(request));
}

// Disables the buttons, because the player mustn't enter the game before the channel has answered.
void NewselectserverDialog::logout() {
    holdButtons(true, channelSdk::longestLogout);
    channelSdk::getme().logout();
}

// If no answer comes, the buttons are enabled again after `longest`.
void NewselectserverDialog::holdButtons(bool held, Milliseconds longest) {
    for (Q8Button* button : {&loginButton, &enterButton, &logoutButton, platformButtons[0], platformButtons[1]})
        button->setEnabled(!held);
    // Stops the timer of an earlier hold, which could otherwise enable the buttons in the middle
    // of a later one, such as a logout soon after a login.
    buttonsHeld.stop();
    if (held) buttonsHeld = after(longest, [this] { holdButtons(false); });
}

}
