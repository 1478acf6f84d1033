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

// Native code that a phone's package brings along. It has functions that are called by name, and can send status events at any time.
// A port writes one subclass for each extension of its package; only the code in src/game/sdk knows what the calls mean.
class NativeExtension {
public:
    using Argument = std::variant<bool, int, std::string, std::vector<std::string>>;

    virtual ~NativeExtension() = default;

    // The value that the function gives, null for none. An error on the native side is an exception.
    virtual Json call(std::string_view function, const std::vector<Argument>& = {}) = 0;

    Signal<const std::string& /*code*/, const std::string& /*level*/> status;

    void report(std::string code, std::string level = {}); // for the native side, on any thread; `deliver` emits it
    void deliver();                                        // emits `status` for all that was reported

private:
    std::mutex mutex;
    std::vector<std::pair<std::string, std::string>> reported;
};

// The function's value, or null without an extension.
Json askNative(NativeExtension*, std::string_view function, const std::vector<NativeExtension::Argument>& = {});

// The system on which the game runs, and its native extensions, which a phone's program sets before it creates the game, `Morv_Main`.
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

    System system = buildsSystem; // a simulated phone sets another, so that the phones' branches run on a desktop too

    // The extensions to call: null on a desktop, and where the package has no such extension.
    NativeExtension* device() const { return onPhone(deviceExtension); }
    NativeExtension* voice() const { return onPhone(voiceExtension); }
    NativeExtension* channel() const { return onPhone(channelExtension); }
    NativeExtension* loader() const { return onPhone(loaderExtension); }

    // The package's extensions, to listen to their status.
    std::unique_ptr<NativeExtension> deviceExtension, voiceExtension, channelExtension;
    // Android: `start(module, cdn, cashurl, appurl)` runs a newer program than this one, and returns true when that has ended.
    std::unique_ptr<NativeExtension> loaderExtension;

    // Makes a view of web pages. Empty where there is none: pages then open in the browser.
    std::function<std::unique_ptr<WebView>()> openWebView;

    void deliver(); // the main loop calls it each frame: emits what the extensions have reported, except for the loader's

private:
    NativeExtension* onPhone(const std::unique_ptr<NativeExtension>& extension) const {
        return system == desktop ? nullptr : extension.get();
    }
};
