#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"

#include <unordered_map>

// Values from the server that aren't about a single creature.
class WorldFacts : public One<WorldFacts, Lifetime::role> {
public:
    int m_nAllpeopleNum = 100; // how many other players are shown at the same time

    int guildOwner() const { return royalGuild; }  // the guild that holds the royal city; 0: none
    const std::string* guildName(int guild) const; // null while it isn't known

    void setGuildOwner(int guild);
    void setGuildName(int guild, std::string name);
    Signal<> guildNamesChanged;

    void wantGuildName(int guild); // emits `guildNameWanted` if the name is unknown or empty
    Signal<int /*guild*/> guildNameWanted;

private:
    int royalGuild = 0;
    std::unordered_map<int, std::string> allGuildNames;
};
