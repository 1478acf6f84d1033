#pragma once

#include <string>
#include <vector>

namespace quests {

// One group of the guide that shows how to become stronger, with the links that it offers now.
struct Suggestions {
    struct Link {
        std::string words;   // mark-up
        std::string command; // for `followLink`
    };
    std::string title;
    std::vector<Link> links;
};

// The groups of the texts "strongerguide" that show at a level. A link that has once been offered stays, and one that has expired
// stays away: this call notes both in the role's settings.
std::vector<Suggestions> suggestAt(int level);

}
