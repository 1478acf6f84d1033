#pragma once

#include "server/ScriptRequest.h"

#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <set>

class Visitor;

// The sample server's answers to script requests: blocks of text (see answers/README.md), or a feature's code. answerFiles.cpp
// reads and checks the text.
class ScriptAnswers {
public:
    using Variables = std::map<std::string, std::string, std::less<>>;
    using Code = std::function<void(Visitor&, const Fields<','>& arguments)>;
    using Word = std::function<bool(Visitor&, const Fields<' '>& arguments)>; // false: skips the rest of the answer

    // The occasions for `announce`. Each answer file may have a block for them.
    static constexpr std::string_view onCreation = "OnCreation", onLogin = "OnLogin", onEmptied = "OnEmptied",
                                      onArrival = "OnArrival", onLevel = "OnLevel";

    ScriptAnswers();

    // The next four functions throw if there is a mistake. Add a word before the texts that use it.
    void onRequest(const std::string& head, Code); // "Name", or "Name(arguments)" for only these arguments
    void addWord(const std::string& name, std::size_t leastArguments, Word);
    void add(std::string_view text, const std::string& file = "text");
    void load(const std::filesystem::path& folder); // reads all files `answers/*.txt` in the folder, at any depth

    bool answer(Visitor&, std::string_view request) const;    // false: the request has neither a block nor code
    void announce(Visitor&, std::string_view occasion) const; // performs the first fitting block of each file
    std::string firstValue(std::string_view variable) const;
    std::vector<std::string> heads() const; // of all blocks, without their conditions

private:
    struct Line {
        std::string word, rest; // for a game command, `word` is "send"
        std::string place;      // "file:line"
    };
    struct Block {
        std::string file, place;
        std::set<std::pair<std::string, std::string>> conditions; // a variable or an argument, and the value that it must have
        std::vector<Line> lines;
        Code code; // in place of lines
    };
    struct KnownWord {
        std::size_t leastArguments;
        Word act; // null for "answer" and "after", which `perform` handles itself
    };
    struct Step {
        Line line;
        ScriptRequest request;
    };

    std::vector<const Block*> blocksFor(const ScriptRequest&) const; // in the order in which they are tried
    static bool fits(const Block&, Visitor&, const ScriptRequest&);
    void begin(Visitor&, const ScriptRequest&, std::deque<Step>&) const;
    void perform(Visitor&, std::deque<Step>) const;

    void read(std::string_view text, const std::string& file);
    Block& addBlock(const std::string& head, Block);
    Block& readHead(std::string_view line, const std::string& file, const std::string& place);
    void noteFirstValues(const Line&);
    void check();
    std::vector<const Block*> reachedBy(const Line& answer) const;
    void checkForCircles(const Block&, std::set<const Block*> way) const;

    std::map<std::string, std::vector<Block>, std::less<>> blocks; // by their head, without the conditions
    std::map<std::string, KnownWord, std::less<>> words;
    Variables firstValues;
};
