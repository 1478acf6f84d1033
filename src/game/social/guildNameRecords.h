#pragma once

#include "engine/network/wire.h"

// Sent: invites a player into the sender's guild. Received: `nError` is why that failed.
struct stGlobalGuildInviteInter {
    static constexpr MsgId value{42, 64};
    i32 nError;
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stGlobalGuildInviteInter> == 52);

// The royal city's owner bans a player from chat.
struct stHalvardMasterBlanUser {
    static constexpr MsgId value{42, 45};
    u8 btChatType; // always 0
    Text<MAX_NAME_LEN> szName;
};
static_assert(wire::size<stHalvardMasterBlanUser> == 49);
