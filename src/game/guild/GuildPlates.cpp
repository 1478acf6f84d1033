/*
 * Fetches the guild names that are wanted and keeps the map of hostile guilds. A name is asked for
 * once while its reply is pending, and the reply goes to `WorldFacts`. The server's list of
 * enemies replaces the player's whole map.
 */
#include "game/guild/GuildPlates.h"

#include "engine/network/MsgProc.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/WorldFacts.h"
#include "game/creatures/roleModels.h"
#include "game/guild/OwnGuild.h"
#include "game/script/orders.h"

namespace guild {

GuildPlates::GuildPlates() {
    scope.listen(WorldFacts::getme().guildNameWanted, [this](int guildId) { requestGuildName(guildId); });
    MsgProc::getme().on(scope, [this](const stClientGetSingleGuildInfoRet& m) {
        hasRequestIds.erase(int(m.guildId));
        WorldFacts::getme().setGuildName(int(m.guildId), m.guildName);
    });
    // An id whose reply was lost with the old connection would otherwise not be asked for again.
    onRelogin(scope, [this] { hasRequestIds.clear(); });

    MsgProc::getme().on(scope, [](const strGlobalGuildSendFightList& m) { setEnemies(m.guildIds); });
    scope.listen(OwnGuild::getme().guildChanged, [] {
        if (OwnGuild::id() == 0) setEnemies({});
    });
}

void GuildPlates::requestGuildName(int guildId) {
    if (hasRequestIds.insert(guildId).second) ask(stClientGetSingleGuildInfo{.guildId = u32(guildId)});
}

void GuildPlates::setEnemies(std::span<const u32> guildIds) {
    auto& enemies = MainPlayer::getme().m_EnermyGuildMap;
    enemies.clear();
    int place = 0;
    // The ids 70 and 90 get the places 1 and 2; a repeated id keeps its later place.
    for (const u32 id : guildIds) enemies[int(id)] = ++place;
    if (const CreatureManager* creatures = CreatureManager::live()) creatures->setPlayerNameColor();
}

}
