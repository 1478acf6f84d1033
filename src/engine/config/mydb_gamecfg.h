#pragma once

#include "engine/config/creatureRows.h"
#include "engine/config/featureRows.h"
#include "engine/config/itemRows.h"
#include "engine/config/mapRows.h"
#include "engine/config/skillRows.h"
#include "engine/runtime/Client.h"

// The game's tables, read on the first `getme()`. References to rows stay valid.
//
//     monster(id).showName        the row, or a blank one
//     gate.find(id)               null when there is none
//     for (… : gate)              all rows
//     for (… : npcsOn(mapId))     all rows of one map
class mydb_gamecfg : public One<mydb_gamecfg, Lifetime::run> {
public:
    mydb_gamecfg();
    ~mydb_gamecfg();

    const ConfigTable<stItemBase, &stItemBase::id> item;
    const ConfigTable<stItemEffect, &stItemEffect::effectid> effect;
    const std::vector<stItemUseTip> itemUseTips; // an item may have a row for the player and one for his hero
    const ConfigTable<stAttireData, &stAttireData::id> attire;
    const stFightSoul& fightSoul(int job, int level) const; // a blank row if there is none

    const ConfigTable<stMagicBase, &stMagicBase::skillid, &stMagicBase::skilllvl> magic;
    const ConfigTable<stBuffInfoData, &stBuffInfoData::buffid, &stBuffInfoData::bufflevel> magicBuff;
    const ConfigTable<stDrugBuff, &stDrugBuff::buffid> drugBuff;
    const ConfigTable<stHeroMagic, &stHeroMagic::job, &stHeroMagic::sex> heroMagic;

    const ConfigTable<stMapInfo, &stMapInfo::id> mapInfo;             // by file id
    const ConfigTable<stWorldMapInfo, &stWorldMapInfo::nID> worldMap; // by map id
    const ConfigTable<stMapGate, &stMapGate::id> gate;
    const ConfigGroups<stMapGate, &stMapGate::srcmapid> gatesOn; // also gates whose `boshow` is false
    const ConfigTable<stNpcGen, &stNpcGen::npcid> npc;
    const ConfigGroups<stNpcGen, &stNpcGen::mapid> npcsOn;
    const ConfigGroups<stMinimapGen, &stMinimapGen::mapid> markersOn;
    const ConfigTable<stmapDoorMap, &stmapDoorMap::mapid> minimapDoors;
    const ConfigTable<stMapUiConfig, &stMapUiConfig::mapid> mapUi;
    const ConfigTable<stSafeZone, &stSafeZone::mapid> safeZone;

    const ConfigTable<stMonsterInfo, &stMonsterInfo::monid> monster;
    float dressScale(int dressId) const; // 1 if no monster has this dressId
    const ConfigTable<stClientBoss, &stClientBoss::monid, &stClientBoss::realmapid> boss;
    const ConfigTable<stClientBoss, &stClientBoss::dressid> bossShow;
    const ConfigTable<stTalkstruct, &stTalkstruct::id> npcTalk;
    const ConfigTable<stTaskNpcTalk, &stTaskNpcTalk::npcid> taskNpcTalk;
    const ConfigTable<stActiveNpc, &stActiveNpc::luaNpcid> activeNpc;

    const std::vector<stGuideStep> guideSteps;
    const std::vector<stNewFunction> newFunctions;
    const std::vector<stQuestChoice> questChoices;
    const ConfigTable<stDailyCharge, &stDailyCharge::id> dailyCharge;
    const ConfigTable<stYunActive, &stYunActive::type, &stYunActive::index> yunActive;
    const ConfigTable<stRewardHall, &stRewardHall::serId> rewardHall;

private:
    struct Shared;
    explicit mydb_gamecfg(const Shared&);

    using FightSouls = ConfigTable<stFightSoul, &stFightSoul::id>;
    std::vector<FightSouls> fightSouls; // by job; the table of job 0 is empty
    std::unordered_map<int, float> dressScales;
};
