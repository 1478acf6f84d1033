/*
 * Finds item links in a text and turns them into pieces or coloured names. `readItemLinks` locates
 * the tags and lets `readItemLink` judge what is between them; `withItemNames` joins the pieces
 * again, with `markup` in place of each link.
 */
#include "game/items/itemLinks.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "engine/display/Markup.h"
#include "engine/runtime/Base64.h"

namespace items {

namespace {

std::optional<ItemLink> readItemLink(std::string_view inside, LinkKinds kinds) {
    const Fields<','> fields{inside};
    // Digits alone count as a base ID, so "NAME,2020" gives 2020. With `snapshotsOnly` the same
    // digits are decoded as Base64 instead.
    const bool holdsId = !fields[1].empty() && fields[1].find_first_not_of("0123456789") == std::string::npos;
    if (holdsId && kinds == LinkKinds::all) return ItemLink{.name = fields[0], .baseId = fields.number(1)};
    const Bytes bytes = Base64::decodeToByteArray(fields[1]);
    // Also turns away plain italics, whose second field is empty, and "AAAA", which decodes to
    // just three bytes.
    if (bytes.size() < wire::size<stChatItemMsgStr>) return std::nullopt;
    const auto snapshot = wire::Reader{bytes}.next<stChatItemMsgStr>();
    return ItemLink{.name = fields[0], .baseId = snapshot.dwBaseID, .snapshot = snapshot};
}

}

stItem stChatItemMsgStr::item() const {
    stItem linked{.i64ItemID = i64ItemID,
                  .dwBaseID = dwBaseID,
                  .dwCount = dwCount,
                  .dwEffId = int(dwEffId),
                  .btQuality = btQuality,
                  .dwLuaData = dwLuaData,
                  .Nonpareils = nps};
    // The sender may have invented properties. A rune's tip would look up their names.
    const auto isUnknown = [](const stNpProperty& extra) { return !BdfManager::getme().has("propertyName", extra.btNpType); };
    // `ItemBase` is checked first because `row` needs an entry in the item table.
    if (linked.ItemBase() && isRune(linked.row())) std::erase_if(linked.Nonpareils, isUnknown);
    return linked;
}

std::string ItemLink::markup() const {
    // The name comes from the sender, so its mark-up is escaped before colour tags go around it.
    const std::string shown = escapeMarkup(name);
    if (snapshot) return Ink{snapshot->item().getShowColor()}(shown);
    const stItemBase* row = getItemBase(baseId);
    return row && row->namecolor != 0 ? Ink{row->namecolor}(shown) : "<i>" + shown + "</i>";
}

LinkedText readItemLinks(std::string_view text, LinkKinds kinds) {
    constexpr std::string_view opening = "<i>", closing = "</i>";
    LinkedText pieces;
    std::string words;
    for (std::size_t end; (end = text.find(closing)) != text.npos; text.remove_prefix(end + closing.size())) {
        // The nearest opening tag before the closing one counts: in "<i>x<i>a,5</i>" the first tag
        // stays text. If there is none, `inside` wraps around but isn't used.
        const std::size_t start = text.substr(0, end).rfind(opening), inside = start + opening.size();
        auto link = start == text.npos ? std::nullopt : readItemLink(text.substr(inside, end - inside), kinds);
        // An unreadable link goes into `words` with its closing tag and joins the text that
        // follows.
        words += text.substr(0, link ? start : end + closing.size());
        if (!link) continue;
        // Pushed even when empty, so texts and links alternate, with a text at both ends:
        // "<i>a,5</i>" gives "", the link and "".
        pieces.emplace_back(std::exchange(words, {}));
        pieces.emplace_back(std::move(*link));
    }
    pieces.emplace_back(words.append(text));
    return pieces;
}

std::string withItemNames(std::string_view text) {
    std::string converted;
    for (const auto& piece : readItemLinks(text)) {
        const auto* link = std::get_if<ItemLink>(&piece);
        converted += link ? link->markup() : std::get<std::string>(piece);
    }
    return converted;
}

}
