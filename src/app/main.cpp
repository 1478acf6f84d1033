#include "app/Device.h"
#include "app/Morv_Main.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"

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
} catch (const std::exception& error) {
    std::cerr << "morv can't start: " << error.what() << '\n';
    filelog("error", "can't start", error.what());
    SystemUtil::showError("游戏无法启动", std::string{"请检查显卡驱动、游戏文件和启动参数。\n\n"} + error.what());
    return 1;
}
