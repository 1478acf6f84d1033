// Runs the real client without a window from a script, one step a line. Ends with 0 when every step came true.

#include "Phone.h"
#include "Robot.h"
#include "app/Device.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Socket.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/log.h"
#include "server/SampleServer.h"

#include <fstream>
#include <iostream>

namespace {

// Plays nothing, but misses a sound's file as the device does.
class CheckedSounds final : public Sounds {
    Q8Sound PlayEffectSound(const std::string& name, Gains, bool) override {
        check(name);
        return {};
    }
    void PlayBGSound(const std::string& name) override { check(name); }

    static void check(const std::string& name) {
        const Folder& assets = Files::getme().assets;
        const std::string path = "assets/sounds/" + name;
        if (!assets.exists(path + ".ogg") && !assets.exists(path + ".wav")) filelog("sound", "cannot play", name);
    }
};

bool follow(std::istream& script, const std::string& name, Robot robot) {
    int number = 0;
    for (std::string step; std::getline(script, step);) try {
            ++number;
            robot.take(step);
        } catch (const std::exception& error) {
            std::cerr << name << ':' << number << ": " << step << "\n    " << error.what() << '\n';
            return false;
        }
    return true;
}

bool play(std::istream& script, LaunchOptions options, std::optional<Platform::System> phone, ErrorWatch& errors) {
    const TemporaryFolder fresh;
    if (options.data.empty()) options.data = fresh.path;
    const Device device{options, options.server ? Device::none : Device::simulated};
    Client::current().put<Sounds>(std::make_unique<CheckedSounds>());

    std::optional<SampleServer> server;
    if (!options.server) {
        server.emplace().realm.installFeatures();
        server->serve(dynamic_cast<TestSocket&>(Socket::getme()));
        Session::getme().givenServer = {"127.0.0.1", server->port()};
    }
    if (phone) becomePhone(*phone, server ? &server->realm : nullptr);
    Morv_Main::getme().launch(options.start);
    return follow(script, options.others[0], Robot{server ? &*server : nullptr, errors});
}

}

// `--phone android` or `--phone ios`, which is taken out of the words.
std::optional<Platform::System> takePhone(std::vector<char*>& words) {
    const auto option = std::ranges::find(words, std::string_view{"--phone"});
    if (option == words.end()) return {};
    const std::string_view system = option + 1 == words.end() ? "" : option[1];
    if (system != "android" && system != "ios") throw std::invalid_argument("--phone needs android or ios");
    words.erase(option, option + 2);
    return system == "ios" ? Platform::ios : Platform::android;
}

int main(int count, char** arguments) try {
    std::vector<char*> words{arguments + 1, arguments + count};
    const auto phone = takePhone(words);
    const LaunchOptions options = LaunchOptions::parse(words);
    if (options.others.size() != 1)
        throw std::invalid_argument(std::string{"usage: robot SCRIPT [--phone android|ios] "} + LaunchOptions::usage);
    std::ifstream script{options.others[0]};
    if (!script) throw std::invalid_argument("can't read " + options.others[0]);

    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ErrorWatch errors;
    if (!play(script, options, phone, errors)) return 1;
    const std::string faults = errors.verdict();
    std::cerr << faults;
    return faults.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "robot: " << error.what() << '\n';
    return 2;
}
