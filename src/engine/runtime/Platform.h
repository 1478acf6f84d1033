#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/WebView.h"

#ifdef __APPLE__
#include <TargetConditionals.h>
#endif

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// Native code in a phone's package, with functions that are called by name. A port to a phone writes a subclass for each
// extension of its package.
class NativeExtension {
public:
    using Argument = std::variant<bool, int, std::string, std::vector<std::string>>;

    virtual ~NativeExtension() = default;

    // Returns null if the function has no result. Throws after an error on the native side.
    virtual Json call(std::string_view function, const std::vector<Argument>& = {}) = 0;

    Signal<const std::string& /*code*/, const std::string& /*level*/> status;

    void report(std::string code, std::string level = {}); // for the native side, on any thread; `deliver` emits it
    void deliver();

private:
    std::mutex mutex;
    std::vector<std::pair<std::string, std::string>> reported;
};

// Calls the function. Returns null if there is no extension.
Json askNative(NativeExtension*, std::string_view function, const std::vector<NativeExtension::Argument>& = {});

// The system on which the game runs, and a phone's native extensions. A phone's program must set the extensions before it creates
// `Morv_Main`.
class Platform : public One<Platform, Lifetime::run> {
public:
    enum System { desktop, android, ios };
#if defined(__ANDROID__)
    static constexpr System buildsSystem = android;
#elif defined(__APPLE__) && TARGET_OS_IPHONE
    static constexpr System buildsSystem = ios;
#else
    static constexpr System buildsSystem = desktop;
#endif

    System system = buildsSystem; // tests change it, to run the code for phones on a desktop

    // Null on a desktop, and if the package has no such extension.
    NativeExtension* device() const { return onPhone(deviceExtension); }
    NativeExtension* voice() const { return onPhone(voiceExtension); }
    NativeExtension* channel() const { return onPhone(channelExtension); }
    NativeExtension* loader() const { return onPhone(loaderExtension); }

    // Use these to listen to `status`, and the functions above to call an extension.
    std::unique_ptr<NativeExtension> deviceExtension, voiceExtension, channelExtension;
    // Android only. Its function `start(module, cdn, cashurl, appurl)` runs the newer program `module`, and returns true after
    // that has ended.
    std::unique_ptr<NativeExtension> loaderExtension;

    // Makes a web view. If this is empty, pages open in the browser.
    std::function<std::unique_ptr<WebView>()> openWebView;

    void deliver(); // emits the reports of all extensions except the loader; called each frame

private:
    NativeExtension* onPhone(const std::unique_ptr<NativeExtension>& extension) const {
        return system == desktop ? nullptr : extension.get();
    }
};
