#include "app/Device.h"
#include "app/Morv_Main.h"

#include <iostream>

int main(int count, char** words) try {
    const LaunchOptions options = LaunchOptions::parse({words + 1, words + count});
    if (!options.others.empty()) throw std::invalid_argument("there is no option " + options.others.front());

    const Device device{options, Device::window};
    Morv_Main& program = Morv_Main::getme();
    program.drawsOnlyChanges = true;
    for (program.launch(options.start); !program.leaving(); program.awaitNextFrame()) program.frame();
} catch (const std::invalid_argument& error) {
    std::cerr << "morv: " << error.what() << '\n'; // `./play --help` lists the options
    return 2;
} catch (const std::exception& error) {
    std::cerr << "morv can't start: " << error.what() << '\n';
    return 1;
}
