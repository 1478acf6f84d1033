#include "game/sdk/channelSdk.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/Window.h"
#include "game/login/Session.h"

const std::string& channelSdk::getChannelLabel() const { return Session::getme().channelLabel; }

void channelSdk::login(const std::string& lastAccount) {
    account = lastAccount;
    if (!account.empty()) return loggedIn();
    alertdialogmanager::setAlertDialog({.content = "这台设备上还没有登录过的账号"});
    loginFailed();
}

void channelSdk::logout() {
    account.clear();
    token.clear();
    loggedOut();
}

void channelSdk::exit() {
    alertdialogmanager::setAlertDialog(
        {.content = text("system", 184), .oneBtnFun = [] { Window::getme().closed(); }, .twoBtnName = text("system", 9)});
}
