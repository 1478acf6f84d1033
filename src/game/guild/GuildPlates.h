#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/types.h"

#include <span>
#include <unordered_set>

namespace guild {

// Requests the guild names for name plates, and keeps the main player's set of hostile guilds.
class GuildPlates : public One<GuildPlates, Lifetime::role> {
public:
    GuildPlates();

private:
    void requestGuildName(int guildId);
    static void setEnemies(std::span<const u32> guildIds);

    std::unordered_set<int> hasRequestIds; // requested, and not answered yet
    Scope scope;
};

}
