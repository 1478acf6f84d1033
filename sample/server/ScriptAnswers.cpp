#include "server/ScriptAnswers.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/text.h"

#include <stdexcept>

namespace {

constexpr std::string_view blanks = " \t\r";

std::string_view trimmed(std::string_view line) {
    const auto first = line.find_first_not_of(blanks);
    return first == line.npos ? std::string_view{} : line.substr(first, line.find_last_not_of(blanks) + 1 - first);
}

}

ScriptAnswers::ScriptAnswers(const std::filesystem::path& folder) {
    const Folder files{folder};
    for (const auto& entry : std::filesystem::directory_iterator{folder})
        if (entry.path().extension() == ".txt") add(asText(files.read(entry.path().filename().string()).value()));
}

void ScriptAnswers::add(std::string_view text) {
    std::vector<std::string>* answer = nullptr;
    for (const std::string_view line : splitText(text, '\n')) {
        const std::string_view words = trimmed(line);
        if (words.starts_with('#')) continue;
        if (words.empty()) {
            answer = nullptr;
        } else if (!answer) {
            const auto [entry, fresh] = commands.try_emplace(std::string{words});
            if (!fresh) throw std::runtime_error("two answers to " + entry->first);
            answer = &entry->second;
        } else if (blanks.find(line.front()) != blanks.npos && !answer->empty()) {
            answer->back() += words;
        } else {
            answer->emplace_back(words);
        }
    }
}

std::span<const std::string> ScriptAnswers::to(std::string_view request) const {
    for (const std::string_view key : {request, request.substr(0, request.find('('))})
        if (const auto found = commands.find(key); found != commands.end()) return found->second;
    return {};
}
