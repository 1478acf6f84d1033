#pragma once

#include "engine/runtime/Client.h"

// The words that filtering edit boxes don't let stand.
class MaskedWords : public One<MaskedWords, Lifetime::run> {
public:
    MaskedWords();
    ~MaskedWords();

    // Regular expressions, in place of those before. One that is malformed costs a line in the log.
    void setFilterText(const std::vector<std::string>& patterns);
    std::string mask(std::string_view text) const; // each match, in either case, becomes one "*"

private:
    struct Pattern;
    std::vector<Pattern> all;
};
