/*
 * Holds back the start of the client until the channel's SDK has initialized, and asks the player
 * to retry or quit if that fails. A retry goes through `startChannel` again, with the same
 * listeners.
 */
#include "app/ChannelGate.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/Window.h"
#include "game/sdk/Statistics.h"
#include "game/sdk/channelSdk.h"

ChannelGate::ChannelGate(std::function<void()> pass) {
    channelSdk& channel = channelSdk::getme();
    scope.listen(channel.sdkinited, [this, pass = std::move(pass)] {
        scope.end(); // `sdkinited` may be emitted again
        busyBox.reset();
        scenery.reset();
        Statistics::getme().data_init();
        pass();
    });
    scope.listen(channel.initFailed, [this] { askPlayer(); });
    // Comes after both `listen` calls, since `init` may report its result before it returns.
    startChannel();
}

void ChannelGate::startChannel() {
    // A desktop needs no waiting screen.
    if (!SystemUtil::isDesktop()) {
        scenery.emplace(AssetManager::getme().loadNow(backgroundPath("login_dlbg")), Stage::getme().background);
        busyBox.emplace().setMessage("游戏初始化");
    }
    channelSdk::getme().init();
}

void ChannelGate::askPlayer() {
    // Only the busy box goes; the scenery stays behind the question until a retry replaces it.
    busyBox.reset();
    alertdialogmanager::setAlertDialog(scope, {.content = "游戏初始化失败，请重试",
                                               .oneBtnName = "重 试",
                                               .oneBtnFun = [this] { startChannel(); },
                                               .twoBtnName = "退 出",
                                               .twoBtnFun = [] { Window::getme().closed(); }});
}
