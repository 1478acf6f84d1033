/*
 * Takes over what the server tells about a creature's kind and side, and marks the look or the
 * plate only if a value differs. `takeIdentity` must run before `setName`, which reads the table
 * row stored there.
 */
#include "game/creatures/CreatureIdentity.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/NPC.h"

void CreatureIdentity::takeIdentity(const CreatureFeature& feature) {
    // NPCs have a table of their own, so their row numbers mustn't be looked up among the
    // monsters.
    const bool monster = feature.btCretType == enumCreature::TYPE_MONSTER;
    const Kind toldKind{.type = feature.btCretType,
                        .tableRow = feature.cretTypeId,
                        .dress = dressOf(feature.Feature),
                        .boss = monster && mydb_gamecfg::getme().monster(feature.cretTypeId).isboss == 1};
    const Side toldSide{.master = feature.masterId,
                        .group = feature.groupId,
                        .leadsGroup = feature.isGroupMaster,
                        .guild = feature.guildId,
                        .battleCamp = feature.btBattleCamp};
    set(kind, toldKind, lookChanged);
    set(side, toldSide, plateChanged);
    changeTitleId(feature.nTitleId);
    setAudioId(feature.monsterAudioId);
}

void CreatureIdentity::setName(std::string_view name) {
    if (cretTypeId() != NPC::statueId) return set(plate.name, std::string{name}, plateChanged);
    const Fields<','> parts{name};
    set(plate.name, parts[0], plateChanged);
    setGuildName(parts[1]);
}

bool CreatureIdentity::belongsToMainPlayer() const {
    // 0 means no master. Without this line, a main player whose id is still 0 would own all
    // creatures without one.
    if (side.master == 0) return false;
    const MainPlayer* player = MainPlayer::live();
    return player && side.master == player->id();
}

void CreatureIdentity::changeGroupId(u32 group, bool isGroupMaster) {
    set(side.group, group, plateChanged);
    set(side.leadsGroup, isGroupMaster, plateChanged);
}
