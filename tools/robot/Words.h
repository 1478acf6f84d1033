#pragma once

#include "engine/runtime/Clock.h"

#include <deque>
#include <string>

// The unread words of a step's line. Blanks separate words, except between double quotes. Each read removes a word, and throws with
// `what` in the reason when there is none or it is no number.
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
    std::string rest();                          // all words, with a blank between two
    std::string text(std::string_view what);     // the same, but there must be one
    std::string verbatim(std::string_view what); // the same, and their quotes stay

private:
    std::deque<std::string> words;
};
