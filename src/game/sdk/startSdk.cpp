#include "game/sdk/startSdk.h"

#include "engine/runtime/Base64.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "game/sdk/AppStore.h"
#include "game/sdk/RoleReports.h"

namespace {

struct DeviceEvents : Scope, One<DeviceEvents, Lifetime::run> {
    DeviceEvents() {
        if (const auto& device = Platform::getme().deviceExtension)
            listen(device->status, [](const std::string& code, const std::string& level) { take(code, level); });
    }

private:
    static void take(const std::string& code, const std::string& level) {
        if (code == "networkstatus") networkStatus(level);
        else if (code == "NSLOG") filelog("native", Base64::decode(level));
        else if (!AppStore::sends(code)) filelog("native", "event", code);
    }

    static void networkStatus(const std::string& kind) {
        if (kind == "WIFI") Session::getme().GamesignalStr = "control_wifi";
        if (kind == "WWAN") Session::getme().GamesignalStr = "control_wwan";
        LoginFlow::getme().networkStatus(kind);
    }
};

}

void startSdk() {
    if (!SystemUtil::isDesktop()) guarded("device id", [] { Session::getme().deviceId = deviceInfo::getDeviceid(); });
    DeviceEvents::getme();
    RoleReports::getme();
}
