#include "engine/runtime/deviceInfo.h"

#include "engine/runtime/Platform.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"

namespace {

using Arguments = std::vector<NativeExtension::Argument>;

NativeExtension* onPhone() { return Platform::getme().device(); }
NativeExtension* onAndroid() { return SystemUtil::isAndroid() ? onPhone() : nullptr; }
NativeExtension* onIOS() { return SystemUtil::isIOS() ? onPhone() : nullptr; }

Json ask(NativeExtension* extension, std::string_view function, const Arguments& arguments = {}) {
    return extension ? extension->call(function, arguments) : Json{};
}

std::string textOr(std::string_view otherwise, NativeExtension* extension, std::string_view function) {
    return extension ? extension->call(function).text() : std::string{otherwise};
}

}

std::string deviceInfo::getAppID() { return textOr(SystemUtil::applicationId, onPhone(), "getAppID"); }
std::string deviceInfo::getBundleInfo(const std::string& key) { return ask(onPhone(), "getManifestMeta", {key}).text(); }

std::string deviceInfo::getDeviceid() { return textOr("context is null", onPhone(), "getDeviceID"); }
std::string deviceInfo::getDeviceModel() { return textOr("device is not ios", onIOS(), "getDeviceModel"); }
std::string deviceInfo::getDeviceToken() { return ask(onIOS(), "getDeviceToken").text(); }
std::string deviceInfo::getADIdentifier() { return ask(onPhone(), "getADIdentifier").text(); }
std::string deviceInfo::getIDFV() { return ask(onPhone(), "getIDFV").text(); }
std::string deviceInfo::getDeviceBuildVersion() { return ask(onPhone(), "getDeviceBuildVersion").text(); }
std::string deviceInfo::getDevicePower() { return textOr("context is null", onPhone(), "getDevicePower"); }
u32 deviceInfo::getSystemTime() { return u32(ask(onPhone(), "getSystemTime").number64()); }
bool deviceInfo::getDeviceMute() { return ask(onPhone(), "getDeviceMute").number() != 0; }
void deviceInfo::getNetworkStatus(const std::string& host) { ask(onPhone(), "getNetwork", {host}); }

void deviceInfo::onResume() {
    guarded("onResume", [] { ask(onPhone(), "onResume"); });
}

int deviceInfo::Width() { return ask(onAndroid(), "Width").number(); }
int deviceInfo::Height() { return ask(onAndroid(), "Height").number(); }
int deviceInfo::immersiveWidth() { return ask(onAndroid(), "immersiveWidth").number(); }
int deviceInfo::immersiveHeight() { return ask(onAndroid(), "immersiveHeight").number(); }
bool deviceInfo::isImmersiveModeSupported() { return ask(onAndroid(), "isImmersiveModeSupported").number() != 0; }
bool deviceInfo::immersiveMode(bool sticky) { return ask(onAndroid(), "immersiveMode", {sticky}).number() != 0; }
bool deviceInfo::leanMode() { return ask(onAndroid(), "leanMode").number() != 0; }
bool deviceInfo::showSystemUI() { return ask(onAndroid(), "showSystemUI").number() != 0; }
bool deviceInfo::showUnderSystemUI() { return ask(onAndroid(), "showUnderSystemUI").number() != 0; }
