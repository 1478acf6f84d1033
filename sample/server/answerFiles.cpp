// Reads the answer files for ScriptAnswers, and finds the mistakes in them.

#include "engine/runtime/Files.h"
#include "server/ScriptAnswers.h"

#include <algorithm>
#include <stdexcept>

namespace {

constexpr std::string_view blanks = " \t\r";

std::string_view trimmed(std::string_view line) {
    const auto first = line.find_first_not_of(blanks);
    return first == line.npos ? std::string_view{} : line.substr(first, line.find_last_not_of(blanks) + 1 - first);
}

// In an answer file, "say`hello" is a command for the client, and "add days 1" one for the server.
bool isCommand(std::string_view line) { return line.find('`') < line.find(' '); }

std::runtime_error mistake(const std::string& place, const std::string& what) { return std::runtime_error{place + ": " + what}; }

}

void ScriptAnswers::add(std::string_view text, const std::string& file) {
    read(text, file);
    check();
}

void ScriptAnswers::load(const std::filesystem::path& folder) {
    std::set<std::string> names; // sorted: the order must not depend on the file system
    for (const std::filesystem::path& file : std::filesystem::recursive_directory_iterator{folder})
        if (file.extension() == ".txt" && file.parent_path().filename() == "answers")
            names.insert(file.lexically_relative(folder).string());
    const Folder files{folder};
    for (const std::string& name : names) read(asText(files.read(name).value()), (folder / name).string());
    check();
}

void ScriptAnswers::read(std::string_view text, const std::string& file) {
    Block* block = nullptr;
    int number = 0;
    for (const std::string_view written : splitText(text, '\n')) {
        const std::string place = file + ':' + toText(++number);
        const std::string_view line = trimmed(written);
        if (line.starts_with('#')) continue;
        if (line.empty()) {
            block = nullptr;
        } else if (!block) {
            block = &readHead(line, file, place);
        } else if (blanks.find(written.front()) != blanks.npos && !block->lines.empty()) {
            block->lines.back().rest += line;
        } else if (isCommand(line)) {
            block->lines.push_back({"send", std::string{line}, place});
        } else {
            const Fields<' '> parts{line};
            block->lines.push_back({parts[0], parts.from(1), place});
        }
    }
}

ScriptAnswers::Block& ScriptAnswers::readHead(std::string_view line, const std::string& file, const std::string& place) {
    constexpr std::string_view keyword = " if ";
    const std::size_t end = line.find(keyword);
    const std::string head{trimmed(line.substr(0, end))};
    if (ScriptRequest{head}.stem.find_first_of(" `") != head.npos) throw mistake(place, "a block must begin with a request");

    Block block{.file = file, .place = place};
    for (const std::string_view condition : splitText(end == line.npos ? "" : line.substr(end + keyword.size()), ' ')) {
        const std::size_t sign = condition.find_first_of("=!<>");
        if (sign == 0 || sign == condition.npos || condition[sign] != '=' || condition.substr(sign).starts_with("=="))
            throw mistake(place, "a condition is written name=value");
        block.conditions.emplace(condition.substr(0, sign), condition.substr(sign + 1));
    }
    return addBlock(head, std::move(block));
}

ScriptAnswers::Block& ScriptAnswers::addBlock(const std::string& head, Block block) {
    const std::string stem = ScriptRequest{head}.stem;
    const bool oneForEachFile = std::ranges::count(std::array{onCreation, onLogin, onEmptied, onArrival, onLevel}, stem) > 0;
    std::vector<Block>& rivals = blocks[head];
    for (const Block& earlier : rivals) {
        if (oneForEachFile && earlier.file != block.file) continue;
        if (std::ranges::includes(block.conditions, earlier.conditions))
            throw mistake(block.place, head + " is answered already by " + earlier.place);
    }
    return rivals.emplace_back(std::move(block));
}

// The default in "${NAME=VALUE}" is the variable's first value everywhere, also for `add` and `if`.
void ScriptAnswers::noteFirstValues(const Line& line) {
    const std::string_view text = line.rest;
    for (std::size_t at = text.find("${"); at != text.npos; at = text.find("${", at + 1)) {
        const std::size_t end = text.find('}', at);
        if (end == text.npos) throw mistake(line.place, "${ is not closed");
        const Fields<'='> inside{text.substr(at + 2, end - at - 2)};
        if (inside.size() < 2 || inside[0].find('$') != text.npos) continue;
        const std::string& known = firstValues.emplace(inside[0], inside.from(1)).first->second;
        if (known != inside.from(1)) throw mistake(line.place, inside[0] + " has the default " + known + " elsewhere");
    }
}

void ScriptAnswers::check() {
    for (const auto& [head, rivals] : blocks) {
        for (const Block& block : rivals) {
            for (const Line& line : block.lines) {
                const auto word = words.find(line.word);
                if (word == words.end()) throw mistake(line.place, "unknown word " + line.word);
                if (splitText(line.rest, ' ').size() < word->second.leastArguments)
                    throw mistake(line.place, "too few arguments for " + line.word);
                noteFirstValues(line);
            }
            checkForCircles(block, {});
        }
    }
}

// All blocks that a line "answer …" may lead to.
std::vector<const ScriptAnswers::Block*> ScriptAnswers::reachedBy(const Line& answer) const {
    const ScriptRequest request{answer.rest};
    std::vector<const Block*> reached;
    if (answer.rest.find('$') == answer.rest.npos) {
        for (const Block* block : blocksFor(request)) {
            reached.push_back(block);
            if (block->conditions.empty()) break;
        }
        return reached;
    }
    for (const auto& [head, rivals] : blocks)
        if (ScriptRequest{head}.stem == request.stem)
            for (const Block& block : rivals) reached.push_back(&block);
    return reached;
}

void ScriptAnswers::checkForCircles(const Block& block, std::set<const Block*> way) const {
    way.insert(&block);
    for (const Line& line : block.lines) {
        if (line.word != "answer") continue;
        const std::vector<const Block*> reached = reachedBy(line);
        if (reached.empty()) throw mistake(line.place, "nothing answers " + line.rest);
        for (const Block* next : reached) {
            if (way.contains(next)) throw mistake(line.place, "answer " + line.rest + " leads in a circle");
            checkForCircles(*next, way);
        }
    }
}
