#include "game/creatures/WorldFacts.h"

#include "game/creatures/CreatureManager.h"

namespace {
void renewGuildNames() {
    if (const CreatureManager* creatures = CreatureManager::live()) creatures->eachHuman(&Player::changeGuildName);
}
}

const std::string* WorldFacts::guildName(int guild) const {
    const auto known = allGuildNames.find(guild);
    return guild == 0 || known == allGuildNames.end() || known->second.empty() ? nullptr : &known->second;
}

void WorldFacts::wantGuildName(int guild) {
    const auto known = allGuildNames.find(guild);
    if (known == allGuildNames.end() || known->second.empty()) guildNameWanted(guild);
}

void WorldFacts::setGuildOwner(int guild) {
    royalGuild = guild;
    renewGuildNames();
    guildNamesChanged();
}

void WorldFacts::setGuildName(int guild, std::string name) {
    allGuildNames[guild] = std::move(name);
    renewGuildNames();
    guildNamesChanged();
}
