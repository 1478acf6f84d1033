#pragma once

#include "engine/network/wire.h"

// A chat line, sent or received. Game masters' commands are sent as chat lines too.
struct ChatMessageEnDecoder {
    static constexpr MsgId value{2, 57};
    enum Channel : u8 {
        CHAT_TYPE_LASTTIME, // none has been chosen
        CHAT_TYPE_PRIVATE,
        CHAT_TYPE_REFMSG, // nearby
        CHAT_TYPE_SYSTEM,
        CHAT_TYPE_GROUP,
        CHAT_TYPE_CLAN,
        CHAT_TYPE_PRINCES,
        CHAT_TYPE_BOHOU,
        CHAT_TYPE_WORLD,
        CHAT_TYPE_SPEAKER,
        CHAT_TYPE_DEAL,
        CHAT_TYPE_RUMORS,
        CHAT_TYPE_SYSTEMNOTICE,
        CHAT_TYPE_GM,
        CHAT_TYPE_CENTER,
        CHAT_TYPE_PW,
        CHAT_TYPE_NOTICE,
        CHAT_TYPE_CLASS,
        CHAT_TYPE_SIMPLE,
        CHAT_TYPE_MONSTER = 198,
        CHAT_TYPE_CLIENT,
        CHAT_TYPE_GMCMD
    };

    u32 dwZoneid = 0;
    Channel btChatType = CHAT_TYPE_LASTTIME;
    u8 btCountryInfoId = 1;
    Text<MAX_NAME_LEN> szName; // of the sender
    Id64 dwSrcOnlyId;
    Text<MAX_NAME_LEN> szTargetName; // of a private line
    Id64 dwDestOnlyId;
    i32 dwSendTime = 0;
    bool boBanner = false; // it also runs through the HUD's marquee
    u32 dwVip = 0;         // see `vipLevelOf`
    u32 dwGuildId = 0;
    Skip<8> platformStatus;
    CountedText<i32> szChatMsg;
};
static_assert(wire::size<ChatMessageEnDecoder> == 143);
