#include "game/creatures/creatures.h"

#include "game/creatures/CreatureManager.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/creatures/PlayerActions.h"
#include "game/creatures/WorldFacts.h"
#include "game/script/LuaScript.h"

namespace {

void limitPlayersShown(const ScriptCommand& command) {
    constexpr int usualCount = 30; // if the server sends 0 or less
    const int count = leadingInt(command[1]);
    WorldFacts::getme().m_nAllpeopleNum = startsWithInt(command[1]) && count <= 0 ? usualCount : count;
}

// An id above 2^31 becomes negative, as in the players' records.
void nameRoyalGuild(const ScriptCommand& command) { WorldFacts::getme().setGuildOwner(int(leadingI64(command[1]))); }

// The command "walkto`X,Y". There may be more values before X.
void takeStep(const ScriptCommand& command) {
    const Fields<','> values{command[1]};
    if (values.size() < 2 || !MainPlayer::live()) return;
    const auto coordinate = [&](std::size_t fromEnd) { return std::clamp(values.number(values.size() - fromEnd), 0, 0xFFFF); };
    PlayerActions::getme().walkto({coordinate(2), coordinate(1)});
}

}

void startCreatures() {
    MsgProc_Cret::getme();
    LuaScript& scripts = LuaScript::getme();
    scripts.onVerb("mapplaynum", limitPlayersShown);
    scripts.onVerb("guildowner", nameRoyalGuild);
    scripts.onVerb("walkto", takeStep);
}

void updateCreatures(Milliseconds now) {
    CreatureManager* creatures = CreatureManager::live();
    if (!creatures) return;
    creatures->update(now);
    creatures->Process();
}
