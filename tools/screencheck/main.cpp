// screen_check [OPTION…] [--except] [FEATURE or DIALOG…]: prints the faults of these screens, or with `--except` those of all
// others. Without names it checks all screens. README.md has the options.
// screen_check --play SEED…: a monkey plays the whole client, once for each seed.

#include "screencheck/check.h"
#include "screencheck/roughPlay.h"

#include <iostream>

namespace {

int play(const std::set<std::string>& seeds) {
    using namespace screencheck;
    std::vector<Job> jobs;
    for (const std::string& seed : seeds)
        jobs.emplace_back([&seed](Report& report) { playRoughly(unsigned(leadingInt(seed)), report); });
    const std::vector<Fault> faults = runApart(jobs);
    std::cout << table(faults) << faults.size() << " faults with " << seeds.size() << " seeds\n";
    return faults.empty() ? 0 : 1;
}

}

int main(int count, char** words) try {
    using namespace screencheck;
    std::set<std::string> names{words + 1, words + count};
    if (names.erase("--play") > 0) return play(names);
    const bool monkey = names.erase("--monkey") > 0;
    const bool loss = names.erase("--loss") > 0;
    const bool twice = names.erase("--twice") > 0;
    const bool second = names.erase("--second") > 0;
    const bool grown = names.erase("--grown") > 0;
    const bool foreign = names.erase("--foreign") > 0;
    if (foreign) setenv("WORLD", "build/foreign", 1);
    const bool except = names.erase("--except") > 0 || names.empty();

    std::vector<Subject> subjects = allSubjects();
    std::set<std::string> unknown = names;
    for (const Subject& subject : subjects) unknown.erase(subject.feature), unknown.erase(subject.dialog);
    if (!unknown.empty())
        throw std::runtime_error("no feature and no dialog is named " + *unknown.begin() +
                                 "; if it is new, build screen_check again");
    std::erase_if(subjects, [&](const Subject& s) { return (names.contains(s.feature) || names.contains(s.dialog)) == except; });
    std::vector<Fault> faults =
        check(subjects, {.monkey = monkey, .loss = loss, .twice = twice, .second = second, .grown = grown});
    if (foreign) std::erase_if(faults, [](const Fault& fault) { return fault.kind != "control" && fault.kind != "error"; });
    const bool noneOpened = std::ranges::count(faults, wayToAllScreens, &Fault::screen) > 0;
    std::cout << table(faults);
    if (noneOpened) std::cout << "no screen could be opened\n";
    else std::cout << faults.size() << " faults in " << subjects.size() << " screens\n";
    if (!faults.empty())
        std::cout << "tools/screencheck/README.md tells what the kinds mean, and how a layout says \"on purpose\".\n";
    return faults.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "screen_check: " << error.what() << '\n';
    return 1;
}
