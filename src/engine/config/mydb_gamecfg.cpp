/*
 * Loads the tables together when the object is built, and answers the two lookups that need more
 * than one table call. The public constructor reads the files with several uses into a temporary
 * `Shared`, then delegates to the private one, which fills the const members and finally the fight
 * souls and dress scales.
 */
#include "engine/config/mydb_gamecfg.h"

#include "engine/config/BdfManager.h"

// The files that are read into more than one table.
struct mydb_gamecfg::Shared {
    // Feeds both `gate` and `gatesOn`, so the file is read, and a problem with it logged, only
    // once.
    std::vector<stMapGate> gates = readRows<stMapGate>("mydb_mapgate_tbl");
    std::vector<stNpcGen> npcs = readRows<stNpcGen>("mydb_npcgen_tbl");
    std::vector<stMonsterInfo> monsters = readRows<stMonsterInfo>("mydb_monster_tbl");
    std::vector<stClientBoss> bosses = readRows<stClientBoss>("clientdb_boss_tbl");
};

// The temporary lives until the delegated constructor has finished, so the reference to it stays
// valid there.
mydb_gamecfg::mydb_gamecfg() : mydb_gamecfg(Shared{}) {}
mydb_gamecfg::~mydb_gamecfg() = default;

// clang-format off
mydb_gamecfg::mydb_gamecfg(const Shared& shared)
    : item(readRows<stItemBase>("mydb_item_base_tbl"), OfTwinRows::first),
      effect(readRows<stItemEffect>("mydb_effect_base_tbl", TableFormat::commas)),
      itemUseTips(readRows<stItemUseTip>("clientdb_itemusetips_config")),
      attire(readRows<stAttireData>("attiredatas")),
      magic(readRows<stMagicBase>("mydb_magic_tbl"), OfTwinRows::first),
      magicBuff(readRows<stBuffInfoData>("mydb_magicbuff_tbl")),
      drugBuff(readRows<stDrugBuff>("mydb_drugbuff_tbl")),
      heroMagic(readRows<stHeroMagic>("clientdb_heroMagic_tbl")),
      mapInfo(readRows<stMapInfo>("mapinfo", TableFormat::xml)),
      worldMap(readRows<stWorldMapInfo>("worldmap", TableFormat::xml)),
      gate(shared.gates),
      gatesOn(shared.gates),
      npc(shared.npcs),
      npcsOn(shared.npcs),
      markersOn(readRows<stMinimapGen>("mydb_minimapgen_tbl")),
      minimapDoors(readRows<stmapDoorMap>("mydb_smallmapdoor_tbl")),
      mapUi(readRows<stMapUiConfig>("clientdb_mapui_config")),
      safeZone(stSafeZone::list(text("mapblockpoint", 0))),
      monster(shared.monsters),
      boss(shared.bosses),
      bossShow(shared.bosses, OfTwinRows::first),
      npcTalk(readRows<stTalkstruct>("clientdb_npctalk_tbl")),
      taskNpcTalk(readRows<stTaskNpcTalk>("clientdb_taskNpc_talk"), OfTwinRows::first),
      activeNpc(readRows<stActiveNpc>("clientdb_activeNpc")),
      guideSteps(readRows<stGuideStep>("clientdb_guideconfig_tbl")),
      newFunctions(readRows<stNewFunction>("clientdb_newfun_info")),
      questChoices(readRows<stQuestChoice>("clientdb_questChoose_tbl")),
      dailyCharge(readRows<stDailyCharge>("clientdb_dailyCharge_tbl")),
      yunActive(readRows<stYunActive>("clientdb_yunActive")),
      rewardHall(readRows<stRewardHall>("clientdb_rewardHall")) {
    // clang-format on
    fightSouls.emplace_back(std::vector<stFightSoul>{});
    // The empty table added above takes index 0, so the table of each job lands at the index equal
    // to its number. Keep this order.
    for (const int job : {1, 2, 3})
        fightSouls.emplace_back(readRows<stFightSoul>(formatText("fighsoulcfg%d", job)), OfTwinRows::first);
    // Goes over the raw rows, so twin rows both count, and the last row with a given `dressId`
    // wins. A scale of 1500 is stored as 1.5.
    for (const stMonsterInfo& row : shared.monsters)
        if (row.monid > 0) dressScales[row.dressId] = float(row.scale) / 1000;
}

const stFightSoul& mydb_gamecfg::fightSoul(int job, int level) const {
    constexpr int idsPerJob = 1000;
    // Without the limit, job 1 at level 1001 would ask for id 2001, which is in the range of job
    // 2.
    const bool hasTable = job > 0 && job < std::ssize(fightSouls) && level < idsPerJob;
    // Job 3 at level 1 looks up 3001. The empty table at index 0 supplies the blank row, so the
    // returned reference is always to a real object.
    return hasTable ? fightSouls[job](job * idsPerJob + level) : fightSouls[0](0);
}

float mydb_gamecfg::dressScale(int dressId) const {
    const auto scale = dressScales.find(dressId);
    return scale == dressScales.end() ? 1 : scale->second;
}
