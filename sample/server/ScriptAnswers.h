#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What the sample server's scripts answer, as text files hold it: answers/README.md tells how to write them. Knows no network.
class ScriptAnswers {
public:
    ScriptAnswers() = default;
    explicit ScriptAnswers(const std::filesystem::path& folder); // all of its *.txt; throws when it is not there

    void add(std::string_view text); // throws when a request has its answer already

    // The commands for "Name(arguments)": those written for these very arguments, else those for the bare name, else none.
    std::span<const std::string> to(std::string_view request) const;

private:
    std::map<std::string, std::vector<std::string>, std::less<>> commands;
};
