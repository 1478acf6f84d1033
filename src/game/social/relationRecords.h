#pragma once

#include "engine/network/wire.h"

// A player is identified by his name. An error code other than 0 is an entry of the texts "friendsystem".

enum RelationList : i32 { LIST_FRIEND, LIST_BLOCK, LIST_ENEMY }; // the values of `btType`

struct stRelationInfo {
    static constexpr i8 online = 1; // of `btState`; any other value is offline
    Id64 dwOnlyId;
    Text<MAX_NAME_LEN> szName;
    i32 fuchou;
    i32 Killed;
    u32 tAddTime;
    i32 nRelationDegree;
    u32 dwLevel;
    i8 btSex;
    i8 btJob;
    i8 btState;
    u32 tOfflineTime;
    i8 btLocationState;
    Text<MAX_NAME_LEN> mapname;
    std::array<i8, 8> platformStatus;
    Text<MAX_NAME_LEN> guildname;
};
static_assert(wire::size<stRelationInfo> == 188);

struct stRelationGetList {
    static constexpr MsgId value{10, 1};
    i32 btType;
};
static_assert(wire::size<stRelationGetList> == 4);

struct stRelationGetListRet {
    static constexpr MsgId value{10, 2};
    i32 btType;
    List<stRelationInfo> friendlist;
};
static_assert(wire::size<stRelationGetListRet> == 8);

struct stRelationAdd {
    static constexpr MsgId value{10, 3};
    i32 btType;
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stRelationAdd> == 52);

struct stRelationAddRet {
    static constexpr MsgId value{10, 4};
    i8 btErrorCode;
    i32 btType;
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stRelationAddRet> == 53);

// Another player asks to become a friend.
struct stRelationAddQuery {
    static constexpr MsgId value{10, 5};
    Text<MAX_NAME_LEN> szName;
    Text<MAX_NAME_LEN> szVerify;
    u32 dwLevel;
    i8 btJob;
    i8 btSex;
};
static_assert(wire::size<stRelationAddQuery> == 102);

// Sent: accepts a request; a refusal isn't sent. Received: the answer to this player's own request.
struct stRelationAddAnswerQuery {
    static constexpr MsgId value{10, 6};
    Text<MAX_NAME_LEN> szName;
    bool boAgree;
};
static_assert(wire::size<stRelationAddAnswerQuery> == 49);

// Somebody was added to any of the three lists.
struct stRelationAddFriend {
    static constexpr MsgId value{10, 8};
    i32 btType;
    stRelationInfo friendInfo;
};
static_assert(wire::size<stRelationAddFriend> == 192);

struct stRelationListDelete {
    static constexpr MsgId value{10, 9};
    i32 btType;
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stRelationListDelete> == 52);

struct stRelationDelete {
    static constexpr MsgId value{10, 10};
    i32 btType;
    Id64 dwOnlyId; // always 0
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stRelationDelete> == 60);

struct stRelationDeleteRet {
    static constexpr MsgId value{10, 11};
    i8 btErrorCode;
    i32 btType;
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stRelationDeleteRet> == 53);

// The client never requests the messages below.

struct stFindResult {
    Id64 dwOnlyId;
    Text<MAX_NAME_LEN> szName;
    u32 dwLevel;
    i8 btSex;
    i8 btJob;
    std::array<i8, 8> platformStatus;
};
static_assert(wire::size<stFindResult> == 70);

struct stRelationSearchFriendRet {
    static constexpr MsgId value{10, 13};
    List<stFindResult> results;
};
static_assert(wire::size<stRelationSearchFriendRet> == 4);

struct stRelationRecordQuestRet {
    static constexpr MsgId value{10, 23};
    List<u8> killedlist; // GB2312 text
};
static_assert(wire::size<stRelationRecordQuestRet> == 4);

struct stRelationLocationRet {
    static constexpr MsgId value{10, 25};
    i8 btErrorCode;
    i32 btType;
    Id64 dwOnlyId;
    Text<MAX_NAME_LEN> szName;
    Text<MAX_NAME_LEN> szMapName;
    i32 mapid;
    i32 nX;
    i32 nY;
};
static_assert(wire::size<stRelationLocationRet> == 121);

struct stRelationSetAddFriendTypeRet {
    static constexpr MsgId value{10, 30};
    i8 btError;
    i32 nType;
};
static_assert(wire::size<stRelationSetAddFriendTypeRet> == 5);
