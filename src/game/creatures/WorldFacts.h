#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"

#include <unordered_map>

// What the server has sent that isn't about a single creature. It outlasts a change of map, and may arrive before the first map.
class WorldFacts : public One<WorldFacts, Lifetime::role> {
public:
    int m_nAllpeopleNum = 100; // how many other players are shown at the same time

    int guildOwner() const { return royalGuild; }  // the guild that holds the royal city; 0: none
    const std::string* guildName(int guild) const; // null while it isn't known

    // Both update the guild names that are shown at the players in sight.
    void setGuildOwner(int guild);
    void setGuildName(int guild, std::string name);
    Signal<> guildNamesChanged; // emitted after either call

    void wantGuildName(int guild); // emits `guildNameWanted` if the name is unknown or empty
    Signal<int /*guild*/> guildNameWanted;

private:
    int royalGuild = 0;
    std::unordered_map<int, std::string> allGuildNames;
};
