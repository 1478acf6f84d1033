/*
 * Connects the game to the phone's extensions at the start. startSdk first stores the device's id
 * in Session, then creates the objects that live for the whole run. DeviceEvents listens to the
 * device extension and sorts its events by their code: network changes go to Session and
 * LoginFlow, native log lines to the log, and unknown codes are logged.
 */
#include "game/sdk/startSdk.h"

#include "engine/runtime/Base64.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/development.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "game/sdk/AppStore.h"
#include "game/sdk/RoleReports.h"

#include <algorithm>

namespace {

struct DeviceEvents : Scope, One<DeviceEvents, Lifetime::run> {
    DeviceEvents() {
        if (const auto& device = Platform::getme().deviceExtension)
            listen(device->status, [](const std::string& code, const std::string& level) { take(code, level); });
    }

private:
    static void take(const std::string& code, const std::string& level) {
        // These events are known but have no effect; they are listed so that they don't fill the
        // log as unknown.
        constexpr std::string_view unused[]{"mutechange", "androidWindowFocusIn", "androidWindowFocusOut"};
        if (code == "networkstatus") networkStatus(level);
        else if (code == "NSLOG") logNative(level);
        else if (!AppStore::sends(code) && std::ranges::count(unused, code) == 0) filelog("native", "unknown event", code);
    }

    static void logNative(const std::string& line) { // not in players' builds: it may hold ids and tokens
        if (development::isOn) filelog("native", Base64::decode(line));
    }

    static void networkStatus(const std::string& kind) {
        // Another kind, such as NO, leaves the icon as it was, but LoginFlow is told of each kind.
        if (kind == "WIFI") Session::getme().GamesignalStr = "control_wifi";
        if (kind == "WWAN") Session::getme().GamesignalStr = "control_wwan";
        LoginFlow::getme().networkStatus(kind);
    }
};

}

void startSdk() {
    if (!SystemUtil::isDesktop()) {
        std::string& id = Session::getme().deviceId;
        id.clear(); // stays empty if the phone can't return it
        guarded("device id", [&id] { id = deviceInfo::getDeviceid(); });
    }
    // The first getme creates the object, and the constructor of DeviceEvents starts the
    // listening; its result isn't needed here.
    DeviceEvents::getme();
    AppStore::getme();
    RoleReports::getme();
}
