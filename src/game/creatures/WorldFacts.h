#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"

#include <unordered_map>

// What the server has said about all players at once. It outlasts a change of map, and may come before the first map.
class WorldFacts : public One<WorldFacts, Lifetime::role> {
public:
    int m_nAllpeopleNum = 100; // other players that are shown at once

    int guildOwner() const { return royalGuild; }  // the guild that holds the royal city; 0: none
    const std::string* guildName(int guild) const; // null while it isn't known

    // Both renew the guild names of all in sight.
    void setGuildOwner(int guild);
    void setGuildName(int guild, std::string name);
    Signal<> guildNamesChanged; // emitted after that

    void wantGuildName(int guild); // emits `guildNameWanted` if the name is unknown or empty
    Signal<int /*guild*/> guildNameWanted;

private:
    int royalGuild = 0;
    std::unordered_map<int, std::string> allGuildNames;
};
