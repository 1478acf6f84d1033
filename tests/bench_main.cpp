#include "bench.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <string>
#include <vector>

namespace {

auto& benches() {
    static std::map<std::string, std::function<void()>, std::less<>> all;
    return all;
}

}

Bench::Bench(std::string_view name, std::function<void()> run) { benches().emplace(name, std::move(run)); }

Medians selfTimedInTurns(int rounds, const std::function<double()>& ours, const std::function<double()>& other) {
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

void figure(std::string_view name, double ours, double other) {
    std::printf("%.*s %.4g %.4g %.3f\n", int(name.size()), name.data(), ours, other, ours / other);
    std::fflush(stdout);
}

void figure(std::string_view name, double ours) {
    std::printf("%.*s %.4g\n", int(name.size()), name.data(), ours);
    std::fflush(stdout);
}

int main(int count, char** words) {
    if (count < 2)
        for (const auto& [name, run] : benches()) run();
    for (int i = 1; i < count; ++i) {
        const auto bench = benches().find(std::string_view{words[i]});
        if (bench == benches().end()) {
            std::fprintf(stderr, "no benchmark is named %s\n", words[i]);
            return 1;
        }
        bench->second();
    }
}
