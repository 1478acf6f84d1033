/*
 * Asks the phone's device extension for facts, by the name of a native function. onPhone,
 * onAndroid and onIOS choose the extension, or null where the question doesn't apply, and the
 * functions below turn null into their neutral answer. Nothing is remembered between calls except
 * the package's id.
 */
#include "engine/runtime/deviceInfo.h"

#include "engine/runtime/Platform.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"

namespace {

NativeExtension* onPhone() { return Platform::getme().device(); }
// The system is looked up at each call, so these two follow a change of platform, as the tests
// make.
NativeExtension* onAndroid() { return SystemUtil::isAndroid() ? onPhone() : nullptr; }
NativeExtension* onIOS() { return SystemUtil::isIOS() ? onPhone() : nullptr; }

// `otherwise` stands in only for a missing extension. If the extension answers with an empty text,
// that is returned.
std::string textOr(std::string_view otherwise, NativeExtension* extension, std::string_view function) {
    return extension ? extension->call(function).text() : std::string{otherwise};
}

struct PackageId : One<PackageId, Lifetime::run> { // a cache, because many callers need it
    std::string told;
};

}

std::string deviceInfo::getAppID() {
    // Comes before the cache, so a desktop's id is not stored there.
    if (!onPhone()) return std::string{SystemUtil::applicationId};
    std::string& id = PackageId::getme().told;
    // An empty answer isn't kept as the id: the next call asks again, until the extension knows
    // it.
    if (id.empty()) id = onPhone()->call("getAppID").text();
    return id;
}
std::string deviceInfo::getBundleInfo(const std::string& key) { return askNative(onPhone(), "getManifestMeta", {key}).text(); }

std::string deviceInfo::getDeviceid() { return textOr("context is null", onPhone(), "getDeviceID"); }
std::string deviceInfo::getDeviceModel() { return textOr("device is not ios", onIOS(), "getDeviceModel"); }
// Outside iOS, the model is the text "device is not ios", which doesn't match, so the answer is
// false.
bool deviceInfo::hasNotch() { return getDeviceModel() == "iPhone10,3"; }
std::string deviceInfo::getDeviceToken() { return askNative(onIOS(), "getDeviceToken").text(); }
std::string deviceInfo::getADIdentifier() { return askNative(onPhone(), "getADIdentifier").text(); }
std::string deviceInfo::getIDFV() { return askNative(onPhone(), "getIDFV").text(); }
std::string deviceInfo::getDeviceBuildVersion() { return askNative(onPhone(), "getDeviceBuildVersion").text(); }
std::string deviceInfo::getDevicePower() { return textOr("context is null", onPhone(), "getDevicePower"); }
// The answer is read with 64 bits and then cut to its low 32: 4294967301 would become 5.
u32 deviceInfo::getSystemTime() { return u32(askNative(onPhone(), "getSystemTime").number64()); }
bool deviceInfo::getDeviceMute() { return askNative(onPhone(), "getDeviceMute").number() != 0; }
void deviceInfo::getNetworkStatus(const std::string& host) { askNative(onPhone(), "getNetwork", {host}); }

// An exception from the extension is logged here and doesn't reach the caller. The other functions
// let it through.
void deviceInfo::onResume() {
    guarded("onResume", [] { askNative(onPhone(), "onResume"); });
}

// From here on, an iPhone counts like a desktop: onAndroid gives null, so the extension isn't
// called and the answer is 0 or false.
int deviceInfo::Width() { return askNative(onAndroid(), "Width").number(); }
int deviceInfo::Height() { return askNative(onAndroid(), "Height").number(); }
int deviceInfo::immersiveWidth() { return askNative(onAndroid(), "immersiveWidth").number(); }
int deviceInfo::immersiveHeight() { return askNative(onAndroid(), "immersiveHeight").number(); }
bool deviceInfo::isImmersiveModeSupported() { return askNative(onAndroid(), "isImmersiveModeSupported").number() != 0; }
bool deviceInfo::immersiveMode(bool sticky) { return askNative(onAndroid(), "immersiveMode", {sticky}).number() != 0; }
bool deviceInfo::leanMode() { return askNative(onAndroid(), "leanMode").number() != 0; }
bool deviceInfo::showSystemUI() { return askNative(onAndroid(), "showSystemUI").number() != 0; }
bool deviceInfo::showUnderSystemUI() { return askNative(onAndroid(), "showUnderSystemUI").number() != 0; }
