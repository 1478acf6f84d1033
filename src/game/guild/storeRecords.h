#pragma once

#include "engine/network/wire.h"
#include "game/items/records.h"

// The guild's storehouse: message group 43.

struct stDonateLog {
    Text<MAX_NAME_LEN> szName;
    i8 btAction;
    stItemRecord item;
    u32 dwTime;
};
static_assert(wire::size<stDonateLog> == 478);

// `dwStoreId` is always 0. In all results, a `btError` of 0 means success.

struct stBeginDonateEquip {
    static constexpr MsgId value{43, 1};
    Id64 i64ItemId;
    u32 dwStoreId;
};
static_assert(wire::size<stBeginDonateEquip> == 12);

struct stBeginDonateEquipRet {
    static constexpr MsgId value{43, 2};
    u8 btError;
    stItemRecord item;
    u32 dwStoreId;
};
static_assert(wire::size<stBeginDonateEquipRet> == 430);

struct stViewGuildPackage {
    static constexpr MsgId value{43, 3};
    u32 dwStoreId;
};
static_assert(wire::size<stViewGuildPackage> == 4);

struct stViewGuildPackageRet {
    static constexpr MsgId value{43, 4};
    enum Segment : u8 { first, middle, last, only };
    u8 dwStoretype; // a Segment
    u32 dwStoreId;
    List<stItemRecord> items;
};
static_assert(wire::size<stViewGuildPackageRet> == 9);

struct stWantGetGuildPackageItem {
    static constexpr MsgId value{43, 5};
    Id64 i64ItemId;
};
static_assert(wire::size<stWantGetGuildPackageItem> == 8);

struct stSucessGetGuildPackageItem {
    static constexpr MsgId value{43, 7};
    u8 btError;
    stItemRecord item;
};
static_assert(wire::size<stSucessGetGuildPackageItem> == 426);

// The client never requests the log.
struct stGuildDonateItemLog {
    static constexpr MsgId value{43, 10};
};

struct stGuildDonateItemLogRet {
    static constexpr MsgId value{43, 11};
    u8 btError;
    List<stDonateLog, u32> lines;
};
static_assert(wire::size<stGuildDonateItemLogRet> == 5);

struct stGuidMasterRecoverItem {
    static constexpr MsgId value{43, 14};
    Id64 i64ItemId;
    i32 itemlv;  // the level limit that the player has chosen
    bool islast; // it is the last item of this recycling
};
static_assert(wire::size<stGuidMasterRecoverItem> == 13);

struct stGuidMasterRecoverItemRet {
    static constexpr MsgId value{43, 15};
    u8 btError;
};
static_assert(wire::size<stGuidMasterRecoverItemRet> == 1);
