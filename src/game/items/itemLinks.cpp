#include "game/items/itemLinks.h"

#include "engine/component/Ink.h"
#include "engine/display/Markup.h"
#include "engine/runtime/Base64.h"

namespace items {

namespace {

std::optional<std::string> nameOfLink(std::string_view link) {
    const Fields<','> fields{link};
    const Bytes snapshot = Base64::decodeToByteArray(fields[1]);
    wire::Reader from{snapshot};
    const stItem item = from.next<stChatItemMsgStr>().item();
    if (from.truncated()) return std::nullopt;
    return Ink{item.getShowColor()}(escapeMarkup(fields[0]));
}

}

stItem stChatItemMsgStr::item() const {
    return {.i64ItemID = i64ItemID,
            .dwBaseID = dwBaseID,
            .dwCount = dwCount,
            .dwEffId = int(dwEffId),
            .btQuality = btQuality,
            .dwLuaData = dwLuaData,
            .Nonpareils = nps};
}

std::string withItemNames(std::string_view text) {
    constexpr std::string_view opening = "<i>", closing = "</i>";
    std::string converted;
    for (std::size_t end; (end = text.find(closing)) != text.npos; text.remove_prefix(end + closing.size())) {
        const std::size_t start = text.substr(0, end).rfind(opening), inside = start + opening.size();
        const auto name = start == text.npos ? std::nullopt : nameOfLink(text.substr(inside, end - inside));
        if (name) converted.append(text.substr(0, start)).append(*name);
        else converted.append(text.substr(0, end + closing.size()));
    }
    return converted.append(text);
}

}
