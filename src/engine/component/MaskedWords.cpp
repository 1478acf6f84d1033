#include "engine/component/MaskedWords.h"

#include "engine/runtime/log.h"
#include "engine/runtime/utf8.h"

#include <regex>

namespace {

// Patterns match characters, not bytes: "[外内]" must not match one byte of another character.
std::wstring widened(std::string_view text) {
    const std::u32string characters = decodeUtf8(text);
    return {characters.begin(), characters.end()};
}

}

struct MaskedWords::Pattern {
    std::wregex words;
};

MaskedWords::MaskedWords() = default;
MaskedWords::~MaskedWords() = default;

void MaskedWords::setFilterText(const std::vector<std::string>& patterns) {
    all.clear();
    for (const std::string& pattern : patterns)
        if (!pattern.empty()) guarded("masked words", [&] { all.push_back({std::wregex{widened(pattern), std::regex::icase}}); });
}

std::string MaskedWords::mask(std::string_view text) const {
    std::wstring masked = widened(text);
    for (const Pattern& pattern : all) // match_not_null: a pattern that ends in "|" also matches the empty text
        masked = std::regex_replace(masked, pattern.words, L"*", std::regex_constants::match_not_null);
    return encodeUtf8(std::u32string{masked.begin(), masked.end()});
}
