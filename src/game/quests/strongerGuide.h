#pragma once

#include <string>
#include <vector>

namespace quests {

// A group of links in the guide that shows how to become stronger.
struct Suggestions {
    struct Link {
        std::string words;   // mark-up
        std::string command; // for `followLink`
    };
    std::string title;
    std::vector<Link> links;
};

// The groups to show at this level. The player's settings keep what was once offered or has expired, in case his level falls.
std::vector<Suggestions> suggestAt(int level);

}
