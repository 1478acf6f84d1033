#pragma once

#include "game/creatures/records.h"

// Values

struct AvatorAbilityDecoder {
    static constexpr MsgId value{2, 59};
    CreatureId dwTempId;
    stARpgAbility ability;
    i8 dwType; // 0: the main player; otherwise the job of a hero
    u32 fightPower;
};
static_assert(wire::length<AvatorAbilityDecoder> == 241);

struct stCretGetAbility {
    static constexpr MsgId value{2, 175};
    CreatureId dwTargetTmpId;
    stARpgAbility TargetAbility;
};
static_assert(wire::length<stCretGetAbility> == 236);

struct ExperienceUpDecoder {
    static constexpr MsgId value{2, 55};
    static constexpr i8 ofHero = 1, onlyReported = 2; // values of `nType`; with any other, the experience is the main player's
    i64 i64Exp, dwAdd;
    i8 nType;
};
static_assert(wire::length<ExperienceUpDecoder> == 25);

// Anybody's level has changed.
struct GradeUpDecoder {
    static constexpr MsgId value{2, 56};
    CreatureId dwTempId;
    i64 i64LeftExp, i64MaxExp;
    u32 dwLevel, LevelUpTime;
    i8 btShow;
};
static_assert(wire::length<GradeUpDecoder> == 37);

// A creature's magic points after a cast.
struct AvatarSpellChangeDecoder {
    static constexpr MsgId value{2, 164};
    CreatureId dwTempId;
    i32 nChangeMp, nMp, nMaxMp;
    bool boShow;
};
static_assert(wire::length<AvatarSpellChangeDecoder> == 25);

// A buff of the main player, or the effect that his next hit will have.
struct AvatorNextHitEffectDecoder {
    static constexpr MsgId value{2, 152};
    enum Action : i8 { nextHit, added, removed, refreshed };
    i32 dwMagicID;
    Action btBuffOrAction;
    u32 dwTime; // seconds; a buff that is `added` with 0 has no end
    i8 btLevel;
    i32 nValue;
};
static_assert(wire::length<AvatorNextHitEffectDecoder> == 22);

// The main player's pet has appeared, or is gone.
struct stCretPetDie {
    static constexpr MsgId value{2, 173};
    i8 btLife;
    u32 dwPetBaseId; // the id of its look
};
static_assert(wire::length<stCretPetDie> == 13);

// Sent both ways.
struct stCretPkModelEnDecoder {
    static constexpr MsgId value{2, 167};
    i8 btPkModel;
};
static_assert(wire::length<stCretPkModelEnDecoder> == 9);

// Sent both ways.
struct stHeroState {
    static constexpr MsgId value{2, 100};
    static constexpr i8 HERO_STATE_FOLLOW = 0, HERO_STATE_ATTACK = 1, HERO_STATE_DEFENCE = 4;
    i8 btState;
};
static_assert(wire::length<stHeroState> == 9);

// Purses

struct GoldChangeDecoder {
    static constexpr MsgId value{2, 54};
    i32 nGold, nChanged;
    bool boMax; // the player can carry no more, and nothing has changed
};
static_assert(wire::length<GoldChangeDecoder> == 17);

struct stCretBindGoldChangeCmd {
    static constexpr MsgId value{2, 182};
    u32 dwBindGold;
    i32 nChanged;
    bool boMax;
};
static_assert(wire::length<stCretBindGoldChangeCmd> == 17);

struct OriginalCoinChangeDecoder {
    static constexpr MsgId value{2, 88};
    i32 dwZhuGold, nChanged;
};
static_assert(wire::length<OriginalCoinChangeDecoder> == 16);

struct OriginalBindCoinChangeDecoder {
    static constexpr MsgId value{2, 89};
    i32 dwGiftZhuGold, nChanged;
};
static_assert(wire::length<OriginalBindCoinChangeDecoder> == 16);

struct stCretHonorChanged {
    static constexpr MsgId value{2, 82};
    u32 dwHonor;
    i32 nAdd;
};
static_assert(wire::length<stCretHonorChanged> == 16);

struct AvatarguildJiFenDecoder {
    static constexpr MsgId value{2, 91};
    u32 dwJiFen;
    i32 nChanged;
};
static_assert(wire::length<AvatarguildJiFenDecoder> == 16);

// The client ignores it.
struct AvatarguildgongxianDecoder {
    static constexpr MsgId value{2, 145};
    u32 dwJiFen;
    i32 nChanged;
};
static_assert(wire::length<AvatarguildgongxianDecoder> == 16);

// Inner power

struct stCretChuanNeigongzhifasong {
    static constexpr MsgId value{2, 143};
    CreatureId dwTmpId;
    i32 nNeigongmax, nNeigongnum; // the most, and how much of it is spent
};
static_assert(wire::length<stCretChuanNeigongzhifasong> == 20);

// The client ignores it.
struct stCretNGValueChange {
    static constexpr MsgId value{2, 71};
    CreatureId dwtmpid;
    i32 nNowNG, nMaxNG, nChange;
};
static_assert(wire::length<stCretNGValueChange> == 24);

struct stCretChuanNeiGongAddExp {
    static constexpr MsgId value{2, 144};
    u32 nNeiGongExp;
};
static_assert(wire::length<stCretChuanNeiGongAddExp> == 12);

// Looks

// What has changed in a creature's looks: pairs of a tag and a value, whose length depends on the tag.
struct AvaterIconDecoder {
    static constexpr MsgId value{2, 40};
    CreatureId dwTmpId;
    i8 crettype;
    i32 dwCount; // the length of `tags` in bytes
    Rest<u8> tags;
};
static_assert(wire::length<AvaterIconDecoder> == 17);

// The same for a player, with other tags from 7 on.
struct PlayerIconDecoder {
    static constexpr MsgId value{2, 41};
    CreatureId dwTmpId;
    i8 crettype;
    i32 dwCount;
    Rest<u8> tags;
};
static_assert(wire::length<PlayerIconDecoder> == 17);

struct stCretFeatureEXItem {
    static constexpr u32 treasureBox = 88; // the `dwbaseId` of a treasure box
    u32 dwbaseId, dwCount;
    u32 dwTmpTime; // seconds left
};

// What a creature carries visibly.
struct stCretFeatureEx {
    static constexpr MsgId value{2, 4};
    CreatureId dwTmpId;
    List<stCretFeatureEXItem, u32> FeatureExArr;
};
static_assert(wire::length<stCretFeatureEx> == 16);

// The world

// Sent both ways: the request to pick up a ground item, and its result.
struct AvatarPickItemEndecoder {
    static constexpr MsgId value{2, 160};
    enum Result : i8 { PICK_SUCCESS, PICK_NOOWNER, PICK_NOITEM, PICK_NOBAG, PICK_NOXY, PICK_MAGICPET };
    Result btErrorCode;
    Id64 i64Id;
    u16 wX, wY;
};
static_assert(wire::length<AvatarPickItemEndecoder> == 21);

// A notice at a point of the stage.
struct stTipMsg {
    static constexpr MsgId value{2, 136};
    i32 posx, posy;
    u32 nSize;
    Rest<u8> text; // three fields, separated by backticks: a dialog, a `NoticePlace`, the text
};
static_assert(wire::length<stTipMsg> == 20);

struct PlayerBanMsg {
    static constexpr MsgId value{2, 5};
    u32 dwBanTime;
};
static_assert(wire::length<PlayerBanMsg> == 12);

// The client ignores it.
struct stCretSafeZoneTypeDecoder {
    static constexpr MsgId value{2, 171};
    u32 btSafeZoneType;
};
static_assert(wire::length<stCretSafeZoneTypeDecoder> == 12);
