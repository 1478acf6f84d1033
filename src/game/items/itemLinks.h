#pragma once

#include "engine/network/wire.h"
#include "game/items/stItem.h"

#include <optional>
#include <variant>

// Links to items in chat and marquee texts: <i>NAME,SNAPSHOT</i> with the snapshot in Base64, or <i>NAME,BASE ID</i>.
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

struct ItemLink {
    std::string name; // as the sender wrote it
    int baseId = 0;
    std::optional<stChatItemMsgStr> snapshot;

    std::string markup() const; // the name in the item's colour
};

// A text, split at its links. A link that can't be read stays text.
using LinkedText = std::vector<std::variant<std::string, ItemLink>>;
enum class LinkKinds { all, snapshotsOnly };
LinkedText readItemLinks(std::string_view text, LinkKinds = LinkKinds::all);

std::string withItemNames(std::string_view text);

}
