#pragma once

#include "engine/runtime/Client.h"

// The forbidden words that an edit box with `setFilter` masks.
class MaskedWords : public One<MaskedWords, Lifetime::run> {
public:
    MaskedWords();
    ~MaskedWords();

    // Replaces the list of regular expressions. A malformed one is logged and skipped.
    void setFilterText(const std::vector<std::string>& patterns);
    std::string mask(std::string_view text) const; // replaces each match, ignoring case, with one "*"

private:
    struct Pattern;
    std::vector<Pattern> all;
};
