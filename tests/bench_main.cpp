/*
 * Collects the benchmarks, runs those chosen on the command line and prints their figures. Bench
 * objects register themselves by name when constructed, and main() walks the resulting map in
 * order of name. The timing helpers warm up, alternate the two sides and return medians, unless
 * --once reduces them to one call each.
 */
#include "bench.h"
#include "engine/display/TestStage.h"
#include "engine/runtime/log.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <string>
#include <vector>

namespace {

// A local static exists from its first use, so Bench objects in other source files can register
// before main(), whatever the order of initialisation.
auto& benches() {
    static std::map<std::string, std::function<void()>, std::less<>> all;
    return all;
}

bool runsOnce = false;

}

// emplace keeps the first benchmark if a name is used twice.
Bench::Bench(std::string_view name, std::function<void()> run) { benches().emplace(name, std::move(run)); }

Medians selfTimedInTurns(int rounds, const std::function<double()>& ours, const std::function<double()>& other) {
    if (runsOnce) return {ours(), other()};
    ours(); // to warm up
    other();
    std::vector<double> mine, theirs;
    for (int i = 0; i < rounds; ++i) {
        mine.push_back(ours());
        theirs.push_back(other());
    }
    return {median(mine), median(theirs)};
}

Medians inTurns(int rounds, const std::function<void()>& ours, const std::function<void()>& other) {
    return selfTimedInTurns(
        rounds, [&] { return elapsedTime(ours); }, [&] { return elapsedTime(other); });
}

void figure(std::string_view name, double ours, std::string_view unit, double other, std::string_view heldAgainst) {
    fmt::print("{} {:.4g} {}, {} {:.4g}, ratio {:.3f}\n", name, ours, unit, heldAgainst, other, ours / other);
    std::fflush(stdout);
}

void figure(std::string_view name, double ours, std::string_view unit) {
    fmt::print("{} {:.4g} {}\n", name, ours, unit);
    std::fflush(stdout);
}

// benchmarks [--once] [--except] [NAME…]: runs all benchmarks, or only the named ones.
// --except: all but the named ones. --once: each a single time, as a test.
int main(int count, char** words) {
    // Set before SDL is started, so that no display or sound device is needed.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    std::vector<std::string_view> names{words + 1, words + count};
    runsOnce = std::erase(names, "--once") > 0;
    // Both options must be erased before names are checked. Without names this is true, and as no
    // benchmark is then listed, all of them run.
    const bool areLeftOut = std::erase(names, "--except") > 0 || names.empty();
    for (const std::string_view name : names)
        if (!benches().contains(name)) {
            std::fprintf(stderr, "no benchmark is named %.*s\n", int(name.size()), name.data());
            return 1;
        }
    logOnlyErrors();
    TestStage::storeOfBlocks = Graphics::pictures;
    for (const auto& [name, run] : benches())
        if ((std::ranges::count(names, name) > 0) != areLeftOut) run();
}
