// Runs the real client without a window from a script, one step a line. Ends with 0 when every step came true.

#include "Robot.h"
#include "app/Device.h"
#include "engine/runtime/TemporaryFolder.h"
#include "server/SampleServer.h"

#include <fstream>
#include <iostream>

namespace {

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

}

int main(int count, char** words) try {
    LaunchOptions options = LaunchOptions::parse({words + 1, words + count});
    if (options.others.size() != 1) throw std::invalid_argument(std::string{"usage: robot SCRIPT "} + LaunchOptions::usage);
    std::ifstream script{options.others[0]};
    if (!script) throw std::invalid_argument("can't read " + options.others[0]);

    const TemporaryFolder fresh;
    if (options.data.empty()) options.data = fresh.path;
    std::optional<SampleServer> server;
    if (!options.server) {
        server.emplace().realm.installFeatures();
        options.server = {"127.0.0.1", server->port()};
    }

    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const Device device{options, Device::none};
    const Scope run;
    if (server) run.everyFrame([&] { server->poll(Clock::getme().now()); });
    Morv_Main::getme().start();
    return follow(script, options.others[0], Robot{server ? &server->realm.world : nullptr}) ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "robot: " << error.what() << '\n';
    return 2;
}
