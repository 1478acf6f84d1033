#pragma once

#include "engine/network/wire.h"
#include "game/login/records.h"

// An error code other than 0 is an entry of the texts "teamsystemecode". Some records named "Encoder" or "Decoder" are both sent
// and received.

// What the server does with invitations and applications to a player.
enum TeamMode : i8 { TEAM_MODE_MANUAL, TEAM_MODE_REJECT, TEAM_MODE_AUTO };

struct stSendSingleMemberInfoBase {
    Id64 dwOnlyId;
    Text<MAX_NAME_LEN> szName;
    i8 job;
    u32 lvl;
    u32 HP, MaxHP, MP, MaxMP;
    u32 dwGuildId;
    Text<MAX_NAME_LEN> map;
    stSimpleFeature Feature;
    u32 dwShenJia, dwFaBao;
    i32 nFightScore, dwWeaponShineID, nZhanGong;
    i8 btPlatForm;
    std::array<i8, 7> btPlatStatus;
    i8 btSex;
};
static_assert(wire::size<stSendSingleMemberInfoBase> == 173);

struct TeamBuildEncoder {
    static constexpr MsgId value{40, 1};
};

struct TeamBuildDecoder {
    static constexpr MsgId value{40, 2};
    Id64 dwOnlyid;
    u32 dwGroupId;
    i8 btErrorCode;
};
static_assert(wire::size<TeamBuildDecoder> == 13);

struct TeamQuitEncoder {
    static constexpr MsgId value{40, 3};
    Id64 dwOnlyid; // the player's own
};
static_assert(wire::size<TeamQuitEncoder> == 8);

struct TeamQuitDecoder {
    static constexpr MsgId value{40, 4};
    Id64 dwLeaveOnlyId, dwNowMasterId;
    i8 btGroupType;
    i8 btErrorCode;
};
static_assert(wire::size<TeamQuitDecoder> == 18);

struct TeamKickoutEncoder {
    static constexpr MsgId value{40, 5};
    Id64 dwOnlyid;
};
static_assert(wire::size<TeamKickoutEncoder> == 8);

struct TeamKickoutDecoder {
    static constexpr MsgId value{40, 6};
    Id64 dwKickOutOnlyId;
    i8 btErrorCode;
};
static_assert(wire::size<TeamKickoutDecoder> == 9);

// An application. Sent: only the captain's name. Received: the applicant.
struct TeamAgreeJoinEncoder {
    static constexpr MsgId value{40, 7};
    Text<MAX_NAME_LEN> szName;
    i8 btJob;
    u32 dwLevel;
    i8 btSex;
};
static_assert(wire::size<TeamAgreeJoinEncoder> == 54);

// Sent: accepts an application; `boAllow` is always true. Received: whether the applicant has joined.
struct TeamAgreeJoinDecoder {
    static constexpr MsgId value{40, 8};
    Text<MAX_NAME_LEN> szName, szMasterName;
    u32 dwGroupId;
    bool boAllow;
    i8 btErrorCode;
};
static_assert(wire::size<TeamAgreeJoinDecoder> == 102);

// A team's members. The request fills in only the team's id.
struct TeamInfomationDecoder {
    static constexpr MsgId value{40, 9};
    u32 dwGroupId;
    Id64 dwMasterId; // only its low half is compared with the members' ids
    List<stSendSingleMemberInfoBase> members;
};
static_assert(wire::size<TeamInfomationDecoder> == 16);

// An invitation. Sent: only the invitee's name. Received: the inviter.
struct TeamInviteEnDecoder {
    static constexpr MsgId value{40, 10};
    Text<MAX_NAME_LEN> szName;
    u32 dwLevel;
    i8 btJob;
    i8 btSex;
    i8 btNum; // the members of the inviter's team
};
static_assert(wire::size<TeamInviteEnDecoder> == 55);

// Sent: accepts an invitation; `boAllow` is always true. Received: whether the invitee has joined.
struct TeamAgreeInviteEnDecoder {
    static constexpr MsgId value{40, 11};
    Text<MAX_NAME_LEN> szInvitorName, szMasterName;
    u32 dwGroupId;
    bool boAllow;
    i8 btErrorCode;
};
static_assert(wire::size<TeamAgreeInviteEnDecoder> == 102);

struct UpdateAvaterLocationDecoder {
    static constexpr MsgId value{40, 14};
    Id64 dwonlyid;
    u16 nX, nY;
};
static_assert(wire::size<UpdateAvaterLocationDecoder> == 12);

// Sent: makes a member the captain. Received: asks this player to become the captain.
struct TeamChangeCaptainEnDecoder {
    static constexpr MsgId value{40, 16};
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<TeamChangeCaptainEnDecoder> == 48);

struct TeamReplyCaptainEnDecoder {
    static constexpr MsgId value{40, 17};
    Text<MAX_NAME_LEN> szName, szMasterName;
    bool boAllow;
    i8 btErrorCode;
};
static_assert(wire::size<TeamReplyCaptainEnDecoder> == 98);

struct stGlobalPlayerGroupChange {
    static constexpr MsgId value{40, 20};
    u16 dwGroupId; // 0: the player is in no team now
    bool boMaster;
    u32 dwGroupMemberCount;
};
static_assert(wire::size<stGlobalPlayerGroupChange> == 7);

struct TeamInviteMasterDecoder {
    static constexpr MsgId value{40, 21};
    Text<MAX_NAME_LEN> szPlayerName;
    i8 btErrorCode;
};
static_assert(wire::size<TeamInviteMasterDecoder> == 49);

struct TeamInvitePlayerDecoder {
    static constexpr MsgId value{40, 22};
    Text<MAX_NAME_LEN> szInvitorName;
    i8 btErrorCode;
};
static_assert(wire::size<TeamInvitePlayerDecoder> == 49);

struct TeamBaseInfoEncoder {
    static constexpr MsgId value{40, 32};
    i8 btType; // a TeamMode
};
static_assert(wire::size<TeamBaseInfoEncoder> == 1);

struct TeamBaseInfoDecoder {
    static constexpr MsgId value{40, 33};
    i8 btErrorCode;
    i8 btType; // the TeamMode now in force
};
static_assert(wire::size<TeamBaseInfoDecoder> == 2);
