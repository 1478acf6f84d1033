#pragma once

#include "engine/network/wire.h"
#include "game/items/records.h"

// Times are seconds since 1970. An error code other than 0 is an entry of the texts "mailsystem".

struct stMailSummary {
    u32 dwMailID;
    Text<MAX_NAME_LEN> szSenderName;
    Text<64> szTitle;
    bool boRead;
    bool boAccessory; // it still holds attachments
    bool boPaid;
    u32 tSendTime;
    bool boSystem;
};
static_assert(wire::size<stMailSummary> == 124);

struct stMailDetail {
    u32 dwMailID;
    Id64 dwSenderID;
    Id64 dwReceiverID;
    Text<MAX_NAME_LEN> szSenderName;
    Text<MAX_NAME_LEN> szReceiverName;
    u32 tSendTime;
    Text<64> szTitle;
    Text<512> szNotice; // the body, as mark-up
    bool boRead;
    i8 btGoldType;
    u32 dwGold;
    u16 wReveivedItem;
    bool boSystem;
    bool boPaid;
    bool boReturn;
    List<stItemRecord> items;
};
static_assert(wire::size<stMailDetail> == 711);

struct stMailQueryEncoder {
    static constexpr MsgId value{8, 1};
};

struct stMailQueryRetDecoder {
    static constexpr MsgId value{8, 2};
    static constexpr i8 boxIsEmpty = 15; // no error
    i8 bterrorcode;
    List<stMailSummary> mails;
};
static_assert(wire::size<stMailQueryRetDecoder> == 5);

struct stMailQueryDetailEncoder {
    static constexpr MsgId value{8, 3};
    u32 dwMailID;
};
static_assert(wire::size<stMailQueryDetailEncoder> == 4);

struct stMailGetNewMailDecoder {
    static constexpr MsgId value{8, 4};
    u32 dwCount;
};
static_assert(wire::size<stMailGetNewMailDecoder> == 4);

struct stMailGetItemEncoder {
    static constexpr MsgId value{8, 7};
    u32 dwMailID;
    Id64 i64itemid; // always 0
};
static_assert(wire::size<stMailGetItemEncoder> == 12);

// The server doesn't confirm this. The client's list changes when the next list arrives.
struct stMailDeleteMailEncoder {
    static constexpr MsgId value{8, 8};
    bool bodeleteAll;
    std::array<u32, 10> dwMailIDs; // 0: unused
};
static_assert(wire::size<stMailDeleteMailEncoder> == 41);

struct stMailQueryDetailRetDecoder {
    static constexpr MsgId value{8, 9};
    i8 bterrorcode;
    stMailDetail MailDetail;
};
static_assert(wire::size<stMailQueryDetailRetDecoder> == 712);

struct stMailGetItemRetDecoder {
    static constexpr MsgId value{8, 12};
    i8 bterrorcode;
    u32 dwMailID;
    u16 wReveivedItem;
    i8 btGoldType;
    u32 dwGold;
    Id64 i64itemid;
    List<stItemRecord> items;
};
static_assert(wire::size<stMailGetItemRetDecoder> == 24);
