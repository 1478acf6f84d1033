// Guilds.

#include "Robot.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"

namespace {

std::string guildPlateNow(Words& words) {
    const std::string name = words.word("a player's name");
    std::optional<std::string> plate;
    if (const CreatureManager* creatures = CreatureManager::live())
        creatures->eachHuman([&](Player& player) {
            if (player.name() != name) return;
            const bool isEnemy = !player.isMainPlayer() && MainPlayer::getme().m_EnermyGuildMap.contains(player.guildId());
            plate = player.guildName().empty() ? "none" : player.guildName() + (isEnemy ? " 敌" : "");
        });
    if (!plate) throw std::runtime_error(name + " is not in sight");
    return *plate;
}

const Value guildValues[]{{"guildplate", guildPlateNow}};

}
