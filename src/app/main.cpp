#include "app/Device.h"
#include "app/Morv_Main.h"
#include "engine/runtime/SystemUtil.h"

#include <algorithm>
#include <iostream>

int main(int count, char** arguments) try {
    const std::span words{arguments + 1, arguments + count};
    if (std::ranges::count(words, std::string_view{"--help"})) {
        std::cout << "usage: morv " << LaunchOptions::usage << '\n';
        return 0;
    }
    const LaunchOptions options = LaunchOptions::parse(words, SystemUtil::worldFolder());
    if (!options.others.empty()) throw std::invalid_argument("there is no option " + options.others.front());

    const Device device{options, Device::window};
    Morv_Main& program = Morv_Main::getme();
    program.drawsOnlyChanges = true;
    for (program.launch(options.start); !program.leaving(); program.awaitNextFrame()) program.frame();
} catch (const std::invalid_argument& error) {
    std::cerr << "morv: " << error.what() << '\n';
    return 2;
} catch (const std::exception& error) {
    std::cerr << "morv can't start: " << error.what() << '\n';
    return 1;
}
