/*
 * Compares two programs, each run as a new process to its end: one starts the game up to its login
 * screen, the other only shows an empty window. A run that fails throws, so it gives no figure.
 */
#include "bench.h"
#include "engine/runtime/TemporaryFolder.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <stdexcept>
#include <vector>

namespace {

void runToItsEnd(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    // Stays -1 if the process can't be started; an exit code other than 0 or a signal makes it
    // nonzero too.
    int status = -1;
    if (posix_spawn(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0) waitpid(process, &status, 0);
    if (status != 0) throw std::runtime_error(words[0] + " failed");
}

const Bench start{"start", [] {
                      const TemporaryFolder data;
                      const auto [game, window] = inTurns(
                          11,
                          [&] {
                              runToItsEnd({START_PROGRAMS "/first_screen", "--data", data.path.string()});
                          },
                          [] { runToItsEnd({START_PROGRAMS "/empty_window"}); });
                      figure("start", game, "ms", window, "an empty window");
                  }};

}
