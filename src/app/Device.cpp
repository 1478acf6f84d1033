/*
 * Reads the command line and builds the client's services from it. The constructor's order
 * matters: files come first, because the log, the installation and the packs need them, and the
 * window comes before the graphics. The `Screen` decides which services are real and which are
 * test versions that make a run repeatable.
 */
#include "app/Device.h"

#include "app/Morv_Main.h"
#include "app/userFiles.h"
#include "engine/display/Bitmap.h"
#include "engine/display/GlGraphics.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/Random.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/TestClock.h"
#include "engine/runtime/TestSocket.h"
#include "engine/runtime/TestWindow.h"
#include "engine/runtime/development.h"
#include "engine/runtime/log.h"
#include "launcher/Vrell_Mobile.h"
#include "launcher/installation.h"

#include <charconv>

namespace {

// Splits at the last colon, so that the host may contain some: "[::1]:8001" gives "[::1]" and
// 8001. An empty host, port 0 and anything after the digits are refused.
ServerAddress readAddress(std::string_view text) {
    const std::size_t colon = text.rfind(':');
    // Without a colon, `npos + 1` is 0 and this is the whole text; the check of `colon` below
    // refuses it.
    const std::string_view digits = text.substr(colon + 1);
    ServerAddress address{std::string{text.substr(0, colon)}};
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), address.port);
    if (colon == text.npos || address.host.empty() || error != std::errc{} || end != digits.end() || address.port == 0)
        throw std::invalid_argument(std::string{text} + " is not HOST:PORT");
    return address;
}

void showIcon() {
    guarded("load icon.png", [] {
        const std::optional<Bytes> file = Files::getme().assets.read("icon.png");
        // Throws so that a missing file ends the same way as one that can't be decoded, inside
        // `guarded`.
        if (!file) throw std::runtime_error("no such file");
        const Bitmap icon = Bitmap::decode(*file);
        Window::getme().setIcon(icon.width, icon.height, icon.pixels);
    });
}

}

LaunchOptions LaunchOptions::parse(std::span<char* const> words, std::filesystem::path assets) {
    LaunchOptions options{.assets = std::move(assets)};
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string name = *word;
        // Moves the loop's own iterator to the next word, so an option must call it exactly once.
        // The next word is taken whatever it is: "--data --cdn" makes "--cdn" the folder. `name`
        // is a copy and still names the option in the error.
        const auto value = [&]() -> std::string_view {
            if (++word == words.end()) throw std::invalid_argument(name + " needs a value");
            return *word;
        };
        if (name == "--server") options.server = readAddress(value());
        else if (name == "--assets") options.assets = value();
        else if (name == "--data") options.data = value();
        else if (name == "--cdn") options.start.cdn = value();
        else if (name == "--cashurl") options.start.cashurl = value();
        else if (development::isOn && name == "--web") options.web = value();
        else if (development::isOn && name == "--trust") options.trusted = value();
        else if (development::isOn && name == "--update-key") options.updateKey = value();
        else if (name.starts_with('-')) throw std::invalid_argument("there is no option " + name);
        else options.others.push_back(name);
    }
    return options;
}

Device::Device(const LaunchOptions& options, Screen screen) {
    Files& files = client.put(options.data.empty() ? openUserFiles(options.assets, SystemUtil::documentsDirectory())
                                                   : openGivenFolder(options.assets, options.data));
    // `value()` throws if there is no place for the log, so the client doesn't start without one.
    openLog(files.installation.place(SystemUtil::logFile).value());
    // A clock of its own, a fixed seed and jobs run by hand take away what differs between runs.
    if (screen == simulated) {
        client.put<Clock>(std::make_unique<TestClock>());
        client.put(std::make_unique<Random>(1));
        client.put(std::make_unique<Jobs>(Jobs::Mode::byHand));
    }
    Clock::getme();
    // The update key is only used together with `--web`; alone it has no effect.
    if (!options.web.empty()) {
        WebServices::getme().moveTo(options.web);
        WebServices::getme().updateKey = options.updateKey;
    }
    installation::use(files);
    if (!Vrell_Mobile::hasWork()) Morv_Main::loadAssets(); // no update will replace these packs, so they can load now
    client.put<Socket>(screen == simulated ? std::make_unique<TestSocket>() : Socket::ofDevice());
    client.put(RequestController::open(options.trusted));
    if (screen == window) {
        client.put(Window::open(std::string{SystemUtil::applicationName}));
        showIcon();
        // OpenGL needs the context of an open window.
        GlGraphics::install();
        client.put(Sounds::open());
    } else {
        client.put<Window>(std::make_unique<TestWindow>());
    }
    Session::getme().deviceId = installationId();
    // Stays empty without `--server`.
    Session::getme().givenServer = options.server;
}
