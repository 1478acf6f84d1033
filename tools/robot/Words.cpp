#include "Words.h"

#include "engine/runtime/text.h"

#include <cmath>

Words::Words(std::string_view line) {
    bool inQuotes = false;
    std::string word;
    for (const char letter : line) {
        if (letter == '"') inQuotes = !inQuotes;
        if (inQuotes || (letter != ' ' && letter != '\t' && letter != '\r')) word += letter;
        else if (!word.empty()) words.push_back(std::exchange(word, {}));
    }
    if (!word.empty()) words.push_back(word);
}

bool Words::skip(std::string_view word) {
    if (peek() != word) return false;
    words.pop_front();
    return true;
}

std::string Words::quoted(std::string_view what) {
    if (empty()) throw std::invalid_argument(formatText("%s is missing", what));
    std::string word = std::move(words.front());
    words.pop_front();
    return word;
}

std::string Words::word(std::string_view what) {
    const std::string word = quoted(what);
    const bool inQuotes = word.size() >= 2 && word.front() == '"' && word.back() == '"';
    return inQuotes ? word.substr(1, word.size() - 2) : word;
}

double Words::real(std::string_view what) {
    const std::string digits = quoted(what);
    if (!isNumber(digits)) throw std::invalid_argument(formatText("%s is wanted in place of %s", what, digits));
    return leadingReal(digits);
}

Milliseconds Words::seconds() { return Milliseconds{std::llround(real("a number of seconds") * 1000)}; }

Milliseconds Words::secondsAtEnd() {
    if (!empty()) {
        words.push_front(words.back());
        words.pop_back();
    }
    return seconds();
}

std::string Words::rest() { return empty() ? "" : text("a word"); }

std::string Words::text(std::string_view what) {
    std::string all = word(what);
    while (!empty()) all += ' ' + word(what);
    return all;
}

std::string Words::verbatim(std::string_view what) {
    std::string all = quoted(what);
    while (!empty()) all += ' ' + quoted(what);
    return all;
}
