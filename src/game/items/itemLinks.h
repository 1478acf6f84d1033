#pragma once

#include "engine/network/wire.h"
#include "game/items/stItem.h"

// An item inside a text of the chat or the marquee: <i>NAME,SNAPSHOT</i>, the snapshot in Base64.
namespace items {

struct stChatItemMsgStr {
    Id64 i64ItemID;
    i32 dwBaseID;
    u32 dwLevel;
    i32 nValue, nMaxValue, nDura, nMaxDura, dwCount;
    u32 dwEffId;
    i8 btQuality, btStrengCount;
    wire::Bytes<32> dwLuaData;
    u32 dwExpireTime;
    List<stNpProperty> nps;

    stItem item() const;
};

// Replaces each link by its item's name, in the item's colour. A link that can't be read stays as it is.
std::string withItemNames(std::string_view text);

}
