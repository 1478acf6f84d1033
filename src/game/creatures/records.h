#pragma once

#include "engine/network/wire.h"
#include "game/login/records.h"
#include "game/login/worldRecords.h"

// The server's number of a creature on the current map; 0 is nobody.
using CreatureId = u32;

// Appearance

struct stCretFeature {
    i8 btCretType; // enumCreature::Type
    stSimpleFeature Feature;
    u16 nTitleId;
    i8 btBattleCamp;
    u16 dwWingId;
    u32 n_bo_AllFeature;

    // The bits of `n_bo_AllFeature`.
    enum Status : u32 {
        STATE_Poisoning = 1u << 0,
        STATE_SpeedSlow = 1u << 1,
        STATE_Dizzy = 1u << 2,
        STATE_Petrifaction = 1u << 3,
        STATE_Mofadun = 1u << 4, // the magic shield
        STATE_FireWarn = 1u << 5,
        STATE_DEVILSTRUCT = STATE_FireWarn,
        STATE_Yinshen = 1u << 6, // invisible
        STATE_SPEEDUP = 1u << 11,
        // The client ignores the following bits.
        STATE_FangyuDun = 1u << 7,
        STATE_Zhonghun = 1u << 8,
        STATE_Deter = 1u << 9,
        STATE_Thorns = 1u << 10,
        STATE_Godbless = 1u << 12,
        STATE_Back = 1u << 13,
        STATE_Halo = 1u << 14,
        STATE_SUPERMon = 1u << 15,
        STATE_ZHANGGONG1 = 1u << 17,
        STATE_ZHANGGONG2 = 1u << 18,
        STATE_ZHANGGONG3 = 1u << 19,
        STATE_ZHANGGONG4 = 1u << 20,
        STATE_ZHANGGONG5 = 1u << 21,
        STATE_CORVELYOUXIDANIU = 1u << 24,
        STATE_CORVELYOUXIZHIZUN = 1u << 25,
        STATE_CORVELYOUXIDAREN = 1u << 27,
        STATE_ZhanshiJN = 1u << 28,
        STATE_Zhenbaqizhi = 1u << 29,
        STATE_Zuijiu1 = 1u << 30,
        STATE_Zuijiu2 = 1u << 31
    };
};
static_assert(wire::size<stCretFeature> == 25);

struct stPlayerFeature {
    stCretFeature common;
    u32 btGroupId; // the team; 0: none
    i8 btGroupMaster;
    i32 dwClanId;    // the guild; 0: none
    i8 btClanMaster; // the position in the guild
    u32 dwVip;       // see `vipLevelOf`
    i8 btNameColor;  // 1 to 3, by the PK value
    u32 wNowKilling; // the PK value: the score for killing other players
};
static_assert(wire::size<stPlayerFeature> == 44);

struct stNonPlayerFeature {
    static constexpr i32 blockedCell = -1; // this `dwCretTypeId` means that the record only blocks its cell

    stCretFeature common;
    u32 dwMonsterAudioId;
    u32 dwRefreshTime; // seconds until a dead boss is back
    CreatureId dwMasterTmpID;
    i32 dwCretTypeId; // its row in the monster or the NPC table
};
static_assert(wire::size<stNonPlayerFeature> == 41);

// Sight

// A creature other than a player comes into sight.
struct AvaterInSightCreationDecoder {
    static constexpr MsgId value{2, 2};
    stCretLocation location;
    CreatureId dwTmpId;
    Text<48> szMasterName, szShowName;
    i8 lifestate; // 1: dead
    u16 lvl;
    i32 nNowHp, nMaxHp, nNowMp, nMaxMp;
    i8 btDir;
    stNonPlayerFeature feature;
    i8 btType; // how the two names are combined
};
static_assert(wire::length<AvaterInSightCreationDecoder> == 180);

// A player comes into sight. The main player's own appearance arrives this way too.
struct PlayerIntoViewDecoder {
    static constexpr MsgId value{2, 6};
    stCretLocation location;
    CreatureId dwTmpId;
    Text<48> szShowName;
    i8 lifestate; // 1: dead
    u16 lvl;
    i32 nNowHp, nMaxHp, nNowMp, nMaxMp;
    i32 nMaxNG, nNowNG; // inner power: the most, and how much of it is spent
    i8 btDir;
    stPlayerFeature feature;
};
static_assert(wire::length<PlayerIntoViewDecoder> == 142);

// A creature leaves sight.
struct AvaterInSightDecreationDecoder {
    static constexpr MsgId value{2, 3};
    CreatureId dwTmpId;
    i8 removetype, btCretType;
};
static_assert(wire::length<AvaterInSightDecreationDecoder> == 14);

// A creature gets another name, or a boss another owner.
struct stCretChangeName {
    static constexpr MsgId value{2, 111};
    CreatureId dwTmpId;
    Text<48> szShowName, szMasterName;
    u32 btType; // as in `AvaterInSightCreationDecoder`
};
static_assert(wire::length<stCretChangeName> == 112);

// Movement

enum class MoveType : i8 { step, rush, pushedBack, run };

// One step of the main player. The client shows it already.
struct AvaterMoveEncoder {
    static constexpr MsgId value{2, 30};
    i8 dir;
    i8 btsetp;               // 1 for a step, 0 when the cell stays the same
    u16 ncurx, ncury, ncurz; // after the step
    u32 ncura;               // a checksum of this step (`buildSettings::stepCheckWord`)
    MoveType movetype;
};
static_assert(wire::length<AvaterMoveEncoder> == 21);

// A creature moves, or the server corrects its place.
struct AvaterMoveDecoder {
    static constexpr MsgId value{2, 31};
    stCretLocation location;
    CreatureId dwTmpId;
    i8 dir, light;
    i8 moveerrorcode; // not 0: a correction
    i8 btmovesetp;    // 0 with `MoveType::step`: it only turns
    MoveType btMoveType;
};
static_assert(wire::length<AvaterMoveDecoder> == 27);

// A creature jumps to another cell of its map.
struct AvatarMapMoveDecoder {
    static constexpr MsgId value{2, 33};
    CreatureId dwTmpId;
    i8 spacemovetype; // 0 to 2 end the main player's walk
    i8 dir;
    u16 ncurx, ncury, ncurz;
};
static_assert(wire::length<AvatarMapMoveDecoder> == 20);

// The main player speaks to an NPC.
struct VisitNPCEncoder {
    static constexpr MsgId value{4, 40};
    CreatureId dwtmpid;
    u16 xDes, yDes; // the NPC's cell
};
static_assert(wire::length<VisitNPCEncoder> == 16);

// Fighting

// The main player attacks or casts.
struct AvatorMagicEncoder {
    static constexpr MsgId value{2, 50};
    CreatureId dwTempId;
    i32 nMagicId;
    i32 nHitMagicId; // a plain hit has the effect of this skill; 0: of none
    CreatureId dwTargetId;
    u16 nX, nY;
    bool boself;
};
static_assert(wire::length<AvatorMagicEncoder> == 29);

// A creature attacks or casts.
struct AvatorMagicDecoder {
    static constexpr MsgId value{2, 51};
    CreatureId dwTempId;
    u16 nX, nY, nZ;
    i8 btFightCmdType, btAtomType;
    i8 btDirect;
    i32 nMagicId;
    i8 btMagicLvl;
    i8 btErrorCode; // of the main player's own request
};
static_assert(wire::length<AvatorMagicDecoder> == 27);

// A creature dies or is revived.
struct CretLifestateChangeDecoder {
    static constexpr MsgId value{2, 70};
    CreatureId dwTempID;
    i8 change_type;
    i8 curLifeState; // 1: dead
    i8 btIsInFight;
};
static_assert(wire::length<CretLifestateChangeDecoder> == 15);

// A spell has been cast, and its effects begin.
struct AvatorSpellDecoder {
    static constexpr MsgId value{2, 150};
    static constexpr i8 keepsDirection = -1;
    CreatureId dwTempId, dwTargetId;
    i8 btDir;
    i32 nX, nY;
    i32 nMagicId;
    i32 dwActionTick; // for how many milliseconds the burst or the link is repeated

    static constexpr i32 playedOnTarget = 4007; // the `nMagicId` of a spell that begins at its target
    CreatureId origin() const { return nMagicId == playedOnTarget ? dwTargetId : dwTempId; }
};
static_assert(wire::length<AvatorSpellDecoder> == 33);

// A creature is hit.
struct AvaterBeatenDecoder {
    static constexpr MsgId value{2, 151};
    static constexpr i32 miss = 2; // a value of `nDamageType`
    CreatureId dwTmpId, dwAcTmpID; // the victim, the attacker
    i32 npower, nDamageType;
    i32 nHp, nMaxhp; // after the hit
    i32 wdMagicID, nAddDamage;
};
static_assert(wire::length<AvaterBeatenDecoder> == 40);

// A character

// DC, MC and SC are the physical, magic and taoist attack; AC and MAC the physical and magic defence; Juck is dodging.
struct stARpgAbility {
    i32 nMaxHP, nMaxMP, nMaxAttack, nMinAttack;
    i32 nMaxDC, nMinDC, nMaxMC, nMinMC, nMaxSC, nMinSC, nMaxAC, nMinAC, nMaxMAC, nMinMAC;
    i32 nHit, nHitRatio, nJuck, nJuckRatio, nCrit, nCritRatio, nCritResi, nCritResiRatio, nAtkCrit, nLucky;
    i32 nRestoreHp, nRestoreMp, nMoveSpeed, nPalsyRatio, nPalsyResiRatio, nCoAtkPower;
    i32 nAtkAdd1, nAtkReduce1, nAtkAdd2, nAtkReduce2, nAtkAdd3, nAtkReduce3;
    i32 nAtkAddMon, nAtkReduceMon, nAtkAddBoss, nAtkReduceBoss, nAtkAddHero, nAtkReduceHero;
    i32 nInnerValue, nInnerRestore, nInnerResi, nFinalDamageAdd, nFinalDamageReduce;
    i32 nCritAdd2BOSS, nAtkCritAdd2BOSS, nCoAtkReduce, nCritReduce, nRestoreAnger;
    i32 nCoAtt2Monster, nCoAtt2Player, nCoAttLvl, nHpPer;

    i32 getPropValue(int ordinal) const { // counted from 1; an unknown ordinal gives 0
        const auto values = std::bit_cast<std::array<i32, 56>>(*this);
        return ordinal >= 1 && ordinal <= int(values.size()) ? values[std::size_t(ordinal - 1)] : 0;
    }
};
static_assert(wire::size<stARpgAbility> == 224);

struct AvatarBaseAbilityDecoder {
    static constexpr MsgId value{2, 64};
    i32 dwLevel;
    i64 i64NowExp, i64MaxExp;
    i32 nNowHp, nNowMp, dwGold;
    u32 dwSavedGold, dwBindGold;
    u32 dwZhuGold, dwGiftsGold; // the premium currency (`dwBindRmb` is added to it), and the bound one
    u32 dwJiFenGold;            // guild points
    u32 dwAchiPoint;
    i64 i64NowSpirit;
    u16 wNowSoulDevil, wNowKilling;
    i8 btPkModel;
    u32 dwHonorNum, dwGuildDedication, dwExperience;
    i8 btStorageCount;
    i64 i64Fame, i64TotalFame, i64Diamond;
    i32 nNeigongMax, nNeigongnum; // inner power: the most, and how much of it is spent
    u32 nFight, dwBindRmb;
    i64 i64MaxHeroExp;
};
static_assert(wire::length<AvatarBaseAbilityDecoder> == 138);

struct HeroInfoDecoder {
    static constexpr MsgId value{2, 42};
    i8 btGmLv;
    i8 btHeroJob, btHeroSex; // job 0: the player has no hero
    i8 btMainRlvl, btHeroRlvl;
    u16 wHeroLvl;
    i8 btHeroState;   // not 0: dead
    u32 dwReliveTime; // seconds
};
static_assert(wire::length<HeroInfoDecoder> == 20);

struct BossStatus {
    int bossId = 0;
    std::string bossName, mapName;
    int bossLvl = 0;
    int nowHp = 0, maxHp = 0;
};
