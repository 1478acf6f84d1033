#pragma once

#include "engine/network/wire.h"

// Guilds: message group 42. Its messages for inviting a player and banning him from chat are in game/social/guildNameRecords.h.
// Pages count from 1, and times are seconds since 1970.

struct stGuildDB {
    u32 dwID;
    Text<MAX_NAME_LEN> szName;
    u32 dwLevel;
    u32 dwCurExp;     // the funds
    u32 dwLevelUpExp; // the funds that the next level needs
    i64 i64StoreExp;
    u32 dwShenTaLevel, dwShenTaCurExp, dwShenTaMaxExp;
    u32 dwMaxPlayerCount;
    Text<512> szNotice; // mark-up
    double dwMasterOnlyId;
    u32 dwCreateTime, dwWeekFieldBoss, dwWeekGuildBoss, dwJoinNeedLvl;
    Text<512> szJoinNotice;
    Text<1024> szAliaNames;
};
static_assert(wire::size<stGuildDB> == 2160);

struct stSingleGuildinfo {
    static constexpr i8 hostile = 1; // a value of `btRelation`
    stGuildDB db;
    u32 dwCurGuildPlayerCount, dwCurGuildOnlineCount, dwGuildPlayerTotalLvl;
    Text<288> szAllMasters; // the officers, separated by commas, the leader first
    u32 dwRank;
    i8 btMasterSex, btMasterJob;
    i8 btRelation;
};
static_assert(wire::size<stSingleGuildinfo> == 2467);

struct stSingleGuildMemberInfo {
    Text<MAX_NAME_LEN> szName;
    i8 btJob, btSex;
    u32 dwLevel;
    u32 dwGuildPowerLvl; // the position
    Text<MAX_NAME_LEN> szAliaName;
    u32 dwDayGuildDedication, dwGuildDedication;
    u32 dwFightNum, dwRank;
    bool boOnline;
    std::array<i8, 8> platformStatus;
};
static_assert(wire::size<stSingleGuildMemberInfo> == 131);

struct stGSGuildInfo {
    u32 dwGuildId, dwGuildLevel;
    u32 dwPowerLeve; // the player's position
    Text<MAX_NAME_LEN> szGuildName;
    u32 dwCurExp, dwLevelUpExp;
    i64 i64StoreExp;
};
static_assert(wire::size<stGSGuildInfo> == 76);

struct stGuildEvent {
    u32 dwGuildId, dwEventTime;
    Text<256> szEventText; // mark-up; may end in "+" and the base id of an item
    u32 dwEventType;
};
static_assert(wire::size<stGuildEvent> == 268);

struct szAskJoinUserInfo {
    Text<MAX_NAME_LEN> szName;
    i8 btSex, btJob;
    u32 dwLevel;
    bool boOnline;
    u32 dwLastLoginOutTime;
};
static_assert(wire::size<szAskJoinUserInfo> == 59);

struct stGuildMember {
    double dwUserOnlyId;
    Text<MAX_NAME_LEN> szName, szAliaName;
    u32 dwGuildId, tInTime, dwGuildPowerLvl;
};
static_assert(wire::size<stGuildMember> == 116);

// The list, the search and single guilds

struct stGlobalGuildGetList {
    static constexpr MsgId value{42, 4};
    enum Asker : i8 { outsider, member };
    i8 btType;
    u32 dwPageNum;
};
static_assert(wire::size<stGlobalGuildGetList> == 5);

struct stGlobalGuildGetListRet {
    static constexpr MsgId value{42, 5};
    i8 btType;
    u32 dwMaxPage;
    List<stSingleGuildinfo> guilds;
};
static_assert(wire::size<stGlobalGuildGetListRet> == 9);

struct stGlobalClientSearchGuild {
    static constexpr MsgId value{42, 77};
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stGlobalClientSearchGuild> == 48);

struct stGlobalClientSearchGuildRet {
    static constexpr MsgId value{42, 78};
    stSingleGuildinfo guildinfo; // without a name if there is no such guild
};
static_assert(wire::size<stGlobalClientSearchGuildRet> == 2467);

struct stGlobalGuildCurGuildInfo {
    static constexpr MsgId value{42, 9};
    i8 btType;
    u32 dwGuildId;
};
static_assert(wire::size<stGlobalGuildCurGuildInfo> == 5);

struct stGlobalGuildCurGuildInfoRet {
    static constexpr MsgId value{42, 10};
    i8 btType;
    stSingleGuildinfo guildinfo;
};
static_assert(wire::size<stGlobalGuildCurGuildInfoRet> == 2468);

struct stClientGetSingleGuildInfo {
    static constexpr MsgId value{42, 84};
    u32 guildId;
};
static_assert(wire::size<stClientGetSingleGuildInfo> == 4);

struct stClientGetSingleGuildInfoRet {
    static constexpr MsgId value{42, 85};
    u32 guildId;
    Text<MAX_NAME_LEN> guildName;
};
static_assert(wire::size<stClientGetSingleGuildInfoRet> == 52);

// Founding

struct stCreatGlobalGuild {
    static constexpr MsgId value{42, 1};
    enum Operation : i8 { create = 0, other = 2, checkName = 3 }; // the client never sends `other`, but shows its result
    i8 btOPType;
    Text<MAX_NAME_LEN> szGuildName;
    Text<512> szGuildNotice;
};
static_assert(wire::size<stCreatGlobalGuild> == 561);

struct stCreatGlobalGuildRet {
    static constexpr MsgId value{42, 2};
    i8 btOPType;
    u32 dwGuildId;
    i8 errorcode; // unless 0, an entry of the texts "guildErrorCode"
};
static_assert(wire::size<stCreatGlobalGuildRet> == 6);

// Applications and invitations

// The client sets only the names.
struct stGlobalGuildAskJoinGuild {
    static constexpr MsgId value{42, 6};
    Text<MAX_NAME_LEN> szName;
    u8 btSex, btJob;
    u32 dwLevel;
    bool boOnline;
    Text<MAX_NAME_LEN> szGuildName;
};
static_assert(wire::size<stGlobalGuildAskJoinGuild> == 103);

struct stGlobalGuildAskJoinGuildRet {
    static constexpr MsgId value{42, 7};
    i8 btErrorCode;
    i32 nCount;
};
static_assert(wire::size<stGlobalGuildAskJoinGuildRet> == 5);

struct stGlobalGuildCancelAskJoin {
    static constexpr MsgId value{42, 17};
    Text<MAX_NAME_LEN> szName, szGuildName;
};
static_assert(wire::size<stGlobalGuildCancelAskJoin> == 96);

struct stGlobalGuildGetAskJoinList {
    static constexpr MsgId value{42, 18};
};
static_assert(wire::size<stGlobalGuildGetAskJoinList> == 0);

struct stGlobalGuildGetAskJoinListRet {
    static constexpr MsgId value{42, 19};
    List<stSingleGuildinfo> guilds; // those that the player has applied to
};
static_assert(wire::size<stGlobalGuildGetAskJoinListRet> == 4);

struct stGlobalGuildAskJoinGuildUser {
    static constexpr MsgId value{42, 34};
    i32 nPage;
};
static_assert(wire::size<stGlobalGuildAskJoinGuildUser> == 4);

struct stGlobalGuildAskJoinGuildUserRet {
    static constexpr MsgId value{42, 35};
    i32 nPage, nMaxPage, nMaxCount;
    List<szAskJoinUserInfo> applicants;
};
static_assert(wire::size<stGlobalGuildAskJoinGuildUserRet> == 16);

// An officer's decision on an application.
struct stGlobalGuildMasterRetAskJoin {
    static constexpr MsgId value{42, 8};
    Text<MAX_NAME_LEN> szJoinName, szMasterName, szGuildName;
    u32 dwGuildId;
    bool boAllow;
    i8 btErrorCode;
};
static_assert(wire::size<stGlobalGuildMasterRetAskJoin> == 150);

struct stGuildApply {
    static constexpr MsgId value{42, 79};
    i8 btState; // 0: no applicants wait
};
static_assert(wire::size<stGuildApply> == 1);

// Received: an invitation. Sent: the answer, with the same two names.
struct stGlobalGuildInviteInterRet {
    static constexpr MsgId value{42, 65};
    enum Answer : i8 { accept = 1, refuse = 2 };
    i8 btAgree;
    Text<MAX_NAME_LEN> szName; // the inviter
    Text<MAX_NAME_LEN> szGuildName;
    u32 dwGuildLevel;
    u32 dwPowerLevel; // the inviter's position
};
static_assert(wire::size<stGlobalGuildInviteInterRet> == 105);

// Members and positions

struct stGlobalGuildMemberList {
    static constexpr MsgId value{42, 11};
    u32 dwPageNum;
    i8 btType;
    bool boShowOffLine;
};
static_assert(wire::size<stGlobalGuildMemberList> == 6);

struct stGlobalGuildMemberListRet {
    static constexpr MsgId value{42, 12};
    u32 dwMaxPage;
    u32 dwAskJoinNum; // how many applicants wait
    List<stSingleGuildMemberInfo> members;
};
static_assert(wire::size<stGlobalGuildMemberListRet> == 12);

struct stGlobalGuildSelfInfo {
    static constexpr MsgId value{42, 46};
};
static_assert(wire::size<stGlobalGuildSelfInfo> == 0);

struct stGlobalGuildSelfInfoRet {
    static constexpr MsgId value{42, 47};
    stSingleGuildMemberInfo self;
};
static_assert(wire::size<stGlobalGuildSelfInfoRet> == 131);

struct stGlobalGuildChangePowerLvl {
    static constexpr MsgId value{42, 15};
    Text<MAX_NAME_LEN> szName;
    u32 dwPowerLvl;
};
static_assert(wire::size<stGlobalGuildChangePowerLvl> == 52);

struct stGlobalGuildChangePowerLvlRet {
    static constexpr MsgId value{42, 16};
    Text<MAX_NAME_LEN> szMasterName; // who changed it
    Text<MAX_NAME_LEN> szName;
    u32 dwPowerLvl;
    bool boChanged;
};
static_assert(wire::size<stGlobalGuildChangePowerLvlRet> == 101);

struct stGlobalGuildMemberLeave {
    static constexpr MsgId value{42, 22};
    enum Way : i8 { leave, expel };
    i8 btType;
    Text<MAX_NAME_LEN> szName; // who is expelled
    Text<MAX_NAME_LEN> szMasterName;
};
static_assert(wire::size<stGlobalGuildMemberLeave> == 97);

// Sent: asks for the summary of the player's guild. Received: the summary.
struct stGlobalGuildChangeGuild {
    static constexpr MsgId value{42, 3};
    double dwOnlyId; // the guild's id
    stGSGuildInfo guildinfo;
};
static_assert(wire::size<stGlobalGuildChangeGuild> == 84);

struct stGlobalGuildMasterInfo {
    static constexpr MsgId value{42, 49};
    u32 dwGuildId;
    List<stGuildMember> officers;
};
static_assert(wire::size<stGlobalGuildMasterInfo> == 8);

// The notice and the events

struct stGlobalGuildChangeNotice {
    static constexpr MsgId value{42, 20};
    i8 btType;
    u32 dwLevel;
    Text<512> szGuildNotice;
};
static_assert(wire::size<stGlobalGuildChangeNotice> == 517);

struct stGlobalGuildChangeNoticeRet {
    static constexpr MsgId value{42, 21};
    i8 btType;
    i8 btErrorCode;
};
static_assert(wire::size<stGlobalGuildChangeNoticeRet> == 2);

struct stGloalClientGuildEvent {
    static constexpr MsgId value{42, 75};
    i8 btType; // the category, 0 or 1
    Id64 i64OnlyId;
    u32 dwGuildId;
};
static_assert(wire::size<stGloalClientGuildEvent> == 13);

struct stGloalClientGuildEventRet {
    static constexpr MsgId value{42, 76};
    List<stGuildEvent> events; // the oldest first
};
static_assert(wire::size<stGloalClientGuildEventRet> == 4);

// War

struct stGlobalGuildAddToDiplomacy {
    static constexpr MsgId value{42, 27};
    static constexpr i8 war = 3; // a value of `btType`
    i8 btType;
    Text<MAX_NAME_LEN> szGuildName;
};
static_assert(wire::size<stGlobalGuildAddToDiplomacy> == 49);

struct stGlobalGuildAddToDiplomacyRet {
    static constexpr MsgId value{42, 28};
    i8 btType;
    Text<MAX_NAME_LEN> szGuildName;
    i8 btErrorCode;
};
static_assert(wire::size<stGlobalGuildAddToDiplomacyRet> == 50);

struct strGlobalGuildSendFightList {
    static constexpr MsgId value{42, 33};
    List<u32> guildIds; // all guilds at war with the player's guild
};
static_assert(wire::size<strGlobalGuildSendFightList> == 4);
