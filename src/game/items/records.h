#pragma once

#include "engine/network/wire.h"

// What the player owns, and his requests about it. A `btPosition` or `btLocation` is an items::ContainerType.

struct stItemLocation {
    u8 btLocation;
    u8 btTableID; // the container's tab; always 0 from the client
    u8 btIndex;   // the slot, or the wear position

    bool operator==(const stItemLocation&) const = default;
};
static_assert(wire::size<stItemLocation> == 3);

// An extra property of a piece of equipment.
struct stNpProperty {
    i8 ntNpFrom; // its source, such as items::fineCastSource
    i8 btNpType; // the property's index
    i32 dwNpNum;

    bool operator==(const stNpProperty&) const = default;
};
static_assert(wire::size<stNpProperty> == 6);

// An item in a message. The client keeps it as an items::stItem.
struct stItemRecord {
    Id64 i64ItemID;
    i32 dwBaseID;
    stItemLocation Location;
    u32 dwLevel;
    i32 nValue;
    i32 nMaxValue;
    bool boIdent;
    i32 nDura;
    i32 nMaxDura;
    i32 dwCount;
    u32 btBinding;
    i8 btBornFrom;
    i32 dwMakerOnlyId;
    Text<MAX_NAME_LEN> szMaker;
    u32 dwEffId;
    i8 btQuality;
    i8 btStrengCount;
    wire::Bytes<32> dwLuaData;
    u32 dwExpireTime;
    i32 nInsureTimes;
    i8 btStrengCount2;
    i8 btNpPropertyCount;
    std::array<stNpProperty, 40> UnionData; // only for equipment
    Skip<40> ExtensionProperty;
};
static_assert(wire::size<stItemRecord> == 425);

struct BagItemDeleteDecoder {
    static constexpr MsgId value{3, 1};
    u8 btPosition;
    Id64 i64Id;
};
static_assert(wire::size<BagItemDeleteDecoder> == 9);

struct BagItemUpdateDecoder {
    static constexpr MsgId value{3, 2};
    u8 btPosition;
    stItemRecord item;
};
static_assert(wire::size<BagItemUpdateDecoder> == 426);

// The items of one container, perhaps in several parts. The client sends it without items to ask for the warehouse.
struct BagItemListDecoder {
    static constexpr MsgId value{3, 3};
    enum Part : i8 { first, middle, last, whole };
    Part btType;
    u8 btPosition;
    i8 btOpenCount;
    i32 dwSortCD;
    List<stItemRecord> items;
};
static_assert(wire::length<BagItemListDecoder> == 19);

struct BagItemArrangeEncoder {
    static constexpr MsgId value{3, 5};
};

struct SHItemArrangeEncoder {
    static constexpr MsgId value{3, 6};
    i8 btTabId;
};
static_assert(wire::size<SHItemArrangeEncoder> == 1);

// Sent: asks to move an item between containers. Received: the item has moved, unless there is an error.
struct stCretProcessingItemEndecoder {
    static constexpr MsgId value{3, 7};
    i32 nErrorCode;
    u32 dwtmpid;
    Id64 i64ItemId;
    stItemLocation srcLocation;
    stItemLocation destLocation;
};
static_assert(wire::size<stCretProcessingItemEndecoder> == 22);

struct stCretItemCountChanged {
    static constexpr MsgId value{3, 10};
    i8 btPosition;
    Id64 itemid;
    u32 dwcount;
};
static_assert(wire::size<stCretItemCountChanged> == 13);

struct stitemDestroyEncoder {
    static constexpr MsgId value{3, 13};
    i32 Errorcode;
    Id64 i64Id;
};
static_assert(wire::size<stitemDestroyEncoder> == 12);

struct SplitItemEnDecoder {
    static constexpr MsgId value{3, 15};
    i32 nErrorCode;
    Id64 i64Id;
    i32 nCount;
};
static_assert(wire::size<SplitItemEnDecoder> == 16);

struct AvatarUseItemDecoder {
    static constexpr MsgId value{3, 21};
    static constexpr i8 noSuchItem = 1;
    i8 btErrorCode;
    Id64 i64id;
};
static_assert(wire::size<AvatarUseItemDecoder> == 9);

// Drops an item on the ground.
struct stCretForsakeItemEnDeCoder {
    static constexpr MsgId value{3, 61};
    static constexpr i8 isBound = 33; // the item can only be destroyed
    i8 btErrorCode;
    Id64 i64Id;
    i32 dwGoldNum;
};
static_assert(wire::size<stCretForsakeItemEnDeCoder> == 13);

struct AvatarUseItemEncoder {
    static constexpr MsgId value{2, 108};
    Id64 i64id;
    i32 dwCretOwnerTempId;
    i32 dwCretTmpId;
};
static_assert(wire::size<AvatarUseItemEncoder> == 16);
