#pragma once

#include "engine/runtime/Clock.h"

#include <deque>
#include <string>

// The unread words of a script's line. Blanks separate them, except between double quotes. Reading a word removes it. If the word
// is missing or no number, the exception's message contains `what`.
class Words {
public:
    explicit Words(std::string_view line);

    bool empty() const { return words.empty(); }
    std::string_view peek() const { return empty() ? std::string_view{} : words.front(); }
    bool skip(std::string_view word); // takes the next word only if it is this one

    std::string quoted(std::string_view what); // with its quotes, if it has any
    std::string word(std::string_view what);
    double real(std::string_view what);
    int number(std::string_view what) { return int(real(what)); }
    Milliseconds seconds();
    Milliseconds secondsAtEnd();
    std::string rest();                          // all words, separated by blanks
    std::string text(std::string_view what);     // the same, but throws if there is none
    std::string verbatim(std::string_view what); // the same as `text`, but keeps the quotes

private:
    std::deque<std::string> words;
};
