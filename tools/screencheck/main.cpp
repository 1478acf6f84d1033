// screen_check [--monkey] [--except] [FEATURE or DIALOG…]: prints the faults of these screens, or of all. README.md tells more.

#include "screencheck/check.h"

#include <iostream>

int main(int count, char** words) try {
    using namespace screencheck;
    std::set<std::string> names{words + 1, words + count};
    const bool monkey = names.erase("--monkey") > 0;
    const bool except = names.erase("--except") > 0 || names.empty();

    std::vector<Subject> subjects = allSubjects();
    std::erase_if(subjects, [&](const Subject& s) { return (names.contains(s.feature) || names.contains(s.dialog)) == except; });
    const std::vector<Fault> faults = check(subjects, {.monkey = monkey});
    std::cout << table(faults) << faults.size() << " faults in " << subjects.size() << " screens\n";
    if (!faults.empty())
        std::cout << "tools/screencheck/README.md tells what the kinds mean, and how a layout says \"on purpose\".\n";
    return faults.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "screen_check: " << error.what() << '\n';
    return 1;
}
