/*
 * A received message becomes a `ChatLine` whose body is the first form that fits: a voice message,
 * a shared place, or text with item links. Text that fails a stricter form falls through to the
 * next one, so malformed input is still shown as text. `placeText` and `voiceText` write the forms
 * that `readPlace` and `readVoice` read, so each pair must change together. Nothing is escaped
 * here, and `isPlayers` tells later code whether it has to be.
 */
#include "game/social/chat/ChatLine.h"

#include "engine/runtime/Base64.h"
#include "engine/runtime/text.h"
#include "game/creatures/vipLevel.h"
#include "game/script/formats.h"

namespace social {

namespace {

// What follows the first `opening` up to the next apostrophe; empty if either is missing.
std::string_view linkTargetAfter(std::string_view text, std::string_view opening) {
    const std::size_t at = text.find(opening);
    if (at == text.npos) return {};
    // The opening may contain an apostrophe itself, so the search for the closing one has to start
    // behind it. The result points into the caller's text.
    text.remove_prefix(at + opening.size());
    const std::size_t end = text.find('\'');
    return end == text.npos ? std::string_view{} : text.substr(0, end);
}

bool isWholeNumber(std::string_view text) {
    constexpr std::size_t mostDigits = 9;
    // Nine digits give at most 999,999,999, which fits into a 32-bit int. Signs and spaces are
    // refused, and so are negative coordinates.
    return !text.empty() && text.size() <= mostDigits && text.find_first_not_of("0123456789") == text.npos;
}

std::optional<SharedPlace> readPlace(std::string_view text) {
    // From "sendluapack`3`120`85`Town'" the fields are 3, 120, 85 and Town: map 3, cell 120,85.
    const Fields<'`'> link{linkTargetAfter(text, "我的坐标:<a href='event:sendluapack`")};
    if (!isWholeNumber(link[0]) || !isWholeNumber(link[1]) || !isWholeNumber(link[2])) return std::nullopt;
    return SharedPlace{link.number(0), link.number(1), link.number(2), link[3]};
}

// A player can type a voice message's text by hand. Without this check, the voice service would open local files too.
bool isPlayable(std::string_view address) {
    return isWebAddress(address) && std::ranges::all_of(address, [](char c) { return (c & 0x80) == 0; });
}

std::optional<VoiceMessage> readVoice(std::string_view text) {
    if (!text.starts_with('{')) return std::nullopt;
    Json payload;
    try {
        payload = Json::parse(text);
    } catch (const std::exception&) { return std::nullopt; }
    const std::string words = payload.text("text", ""), address = Base64::decode(payload.text("soundaddr", ""));
    // An absent field reads as empty, so JSON that lacks one of the three stays ordinary text.
    if (words.empty() || payload.text("time", "").empty() || !isPlayable(address)) return std::nullopt;
    // A negative length becomes 0.
    return VoiceMessage{getRealName(words), address, Milliseconds{std::max(payload.number("time"), 0)}};
}

// Anybody can type a link with a base id, to make his text coloured or italic. So players' links of this kind work only in the
// guild's channel.
items::LinkKinds linkKindsOf(const ChatLine& line) {
    return line.isPlayers() && line.channel != Channel::CHAT_TYPE_CLAN ? items::LinkKinds::snapshotsOnly : items::LinkKinds::all;
}

}

bool ChatLine::isPlayers() const {
    constexpr Channel serversOwn[] = {Channel::CHAT_TYPE_SYSTEM, Channel::CHAT_TYPE_SYSTEMNOTICE, Channel::CHAT_TYPE_GM,
                                      Channel::CHAT_TYPE_CENTER};
    // The text of lines that fail this test is used as mark-up without escaping. A sender's line
    // on a channel outside the list counts as a player's.
    return !sender.empty() && std::ranges::count(serversOwn, channel) == 0;
}

// Returns the first link that has a snapshot, or the first that has none, as asked. The pointer
// leads into this line's body and is valid only as long as that is unchanged.
const items::ItemLink* ChatLine::firstLink(bool withSnapshot) const {
    const auto* pieces = std::get_if<items::LinkedText>(&body);
    if (!pieces) return nullptr;
    for (const auto& piece : *pieces)
        if (const auto* link = std::get_if<items::ItemLink>(&piece); link && link->snapshot.has_value() == withSnapshot)
            return link;
    return nullptr;
}

ChatLine parseChatLine(const ChatMessageEnDecoder& message) {
    ChatLine line{.channel = message.btChatType,
                  .sender = message.szName,
                  .target = message.szTargetName,
                  .vipLevel = vipLevelOf(message.dwVip)};
    const std::string text = getRealName(message.szChatMsg);
    // Only a line without a sender gets a command, so a player can't put one into his text.
    if (line.sender.empty()) line.command = linkTargetAfter(message.szChatMsg, "<a href='event:");

    // Places are read only from lines with a sender. In other lines the same link stays in the
    // text, and `command` carries its target.
    if (auto voice = readVoice(text)) line.body = std::move(*voice);
    else if (auto place = line.sender.empty() ? std::nullopt : readPlace(text)) line.body = std::move(*place);
    else line.body = items::readItemLinks(text, linkKindsOf(line));
    return line;
}

std::string placeText(const SharedPlace& place) {
    // The map's name is written twice: once in the link, where `readPlace` finds it, and once in
    // the visible label.
    return formatText("我的坐标:<a href='event:sendluapack`%d`%d`%d`%s'><font  color='#cc00'>【<u>%s%d,%d</u>】</font>",
                      place.map, place.x, place.y, place.mapName, place.mapName, place.x, place.y);
}

std::string voiceText(const VoiceMessage& voice) {
    // The length is sent as a text of whole milliseconds, so 2.5 s becomes "2500".
    return jsonObject(
        {{"text", voice.words}, {"soundaddr", Base64::encode(voice.address)}, {"time", toText(voice.length.count())}});
}

}
