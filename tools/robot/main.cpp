// Runs the client without a window from a script. README.md explains the options and the steps.

#include "Phone.h"
#include "Robot.h"
#include "app/Device.h"
#include "engine/display/Graphics.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/TestSocket.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"
#include "server/SampleServer.h"

#include <fstream>
#include <iostream>

namespace {

// Plays nothing, but reports a missing sound file as the device does.
class CheckedSounds final : public Sounds {
    Q8Sound PlayEffectSound(const std::string& name, Gains, Priority) override {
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

// With `losesLine`, the connection is cut once in the second half of the script.
bool follow(const std::vector<std::string>& script, const std::string& name, Robot robot, bool losesLine) {
    const auto waits = [](const std::string& step) { return step.starts_with("wait"); };
    for (std::size_t line = 0; line < script.size(); ++line) try {
            robot.take(script[line]);
            const bool isQuiet = waits(script[line]) && line + 1 < script.size() && !waits(script[line + 1]);
            if (!losesLine || line < script.size() / 2 || !isQuiet || !robot.isInTheGame()) continue;
            losesLine = false;
            robot.loseLine();
        } catch (const std::exception& error) {
            std::cerr << name << ':' << line + 1 << ": " << script[line] << "\n    " << error.what() << '\n';
            return false;
        }
    return true;
}

struct RobotOptions {
    std::optional<Platform::System> phone;
    bool terse = false;           // see `Scenario::terse`; the connection is also cut once
    std::string_view delay = "0"; // of the answers from the robot's own server; see `Scenario::delayBy`
    Milliseconds shortestFrame{}, longestFrame{};
    Robot::Thumb thumb = Robot::Thumb::none;
};

bool play(const std::vector<std::string>& script, LaunchOptions options, const RobotOptions& own, ErrorWatch& errors) {
    const TemporaryFolder fresh;
    if (options.data.empty()) options.data = fresh.path;
    const Device device{options, options.server ? Device::none : Device::simulated};
    Client::current().put<Sounds>(std::make_unique<CheckedSounds>());
    Graphics::getme().storeOfBlocks = Graphics::blocks; // decoding the textures would take most of the time

    std::optional<SampleServer> server;
    if (!options.server) {
        server.emplace().realm.installFeatures();
        server->realm.scenario.terse = own.terse;
        server->realm.scenario.delayBy(own.delay);
        server->serve(dynamic_cast<TestSocket&>(Socket::getme()));
        Session::getme().givenServer = {"127.0.0.1", server->port()};
    }
    if (own.phone) becomePhone(*own.phone, server ? &server->realm : nullptr);
    Morv_Main::getme().launch(options.start);
    Robot robot{server ? &*server : nullptr, errors};
    robot.shortestFrame = own.shortestFrame;
    robot.longestFrame = own.longestFrame;
    robot.thumb = own.thumb;
    return follow(script, options.others[0], robot, own.terse);
}

RobotOptions takeOptions(std::vector<char*>& words) {
    const auto take = [&words](std::string_view name) -> std::optional<std::string_view> {
        const auto option = std::ranges::find(words, name);
        if (option == words.end()) return {};
        const std::string_view value = option + 1 == words.end() ? "" : option[1];
        words.erase(option, option + (value.empty() ? 1 : 2));
        return value;
    };
    RobotOptions options{.terse = std::erase(words, std::string_view{"--terse"}) > 0};
    if (const auto system = take("--phone")) {
        if (system != "android" && system != "ios") throw std::invalid_argument("--phone needs android or ios");
        options.phone = system == "ios" ? Platform::ios : Platform::android;
    }
    if (const auto delay = take("--delay")) options.delay = *delay;
    if (const auto frames = take("--frames")) {
        const Fields<'-'> ends{*frames};
        options.shortestFrame = Milliseconds{ends.number(0)};
        options.longestFrame = Milliseconds{ends.number(1)};
        if (options.shortestFrame <= 0ms || options.longestFrame < options.shortestFrame)
            throw std::invalid_argument("--frames needs milliseconds, such as 70-120");
    }
    if (const auto lifted = take("--thumb")) {
        if (lifted != "before" && lifted != "after") throw std::invalid_argument("--thumb needs before or after");
        options.thumb = lifted == "before" ? Robot::Thumb::liftedBefore : Robot::Thumb::liftedAfter;
    }
    return options;
}

std::vector<std::string> readScript(const std::string& file) {
    std::ifstream script{file};
    std::vector<std::string> steps;
    for (std::string step; std::getline(script, step);) steps.push_back(step);
    if (!script.eof()) throw std::invalid_argument("can't read " + file); // a folder opens, but can't be read
    return steps;
}

}

int main(int count, char** arguments) try {
    std::vector<char*> words{arguments + 1, arguments + count};
    const RobotOptions own = takeOptions(words);
    const LaunchOptions options = LaunchOptions::parse(words);
    if (options.others.size() != 1)
        throw std::invalid_argument(std::string{"usage: robot SCRIPT [--phone android|ios] [--delay MS[-MS]] [--frames MS-MS] "
                                                "[--thumb before|after] [--terse] "} +
                                    LaunchOptions::usage);
    const std::vector<std::string> script = readScript(options.others[0]);

    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ErrorWatch errors;
    if (!play(script, options, own, errors)) return 1;
    const std::string faults = errors.verdict();
    std::cerr << faults;
    return faults.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "robot: " << error.what() << '\n';
    return 2;
}
