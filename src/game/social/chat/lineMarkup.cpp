/*
 * A line's mark-up is put together from the channel's prefix, the speaker and the body, each in
 * the channel's ink, with inner inks for names and places. The body depends on what the line holds
 * and on whether a player wrote it: his text is escaped and loses its line breaks, while the
 * server's text keeps its own mark-up. The style changes only the speaker's form and the remark
 * after voice messages.
 */
#include "game/social/chat/lineMarkup.h"

#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"

namespace social {

namespace {

constexpr Ink officialNameInk{0x2699EA}, placeInk{0x00CC00}, voiceRemarkInk{0x33DD00};
constexpr int voiceRemark = 82, youSayTo = 87, saysToYou = 88; // entries of "system"

Ink inkOf(Channel channel) {
    switch (channel) {
    case Channel::CHAT_TYPE_REFMSG: return CHAT_COLOR_NEARBY;
    case Channel::CHAT_TYPE_WORLD: return CHAT_COLOR_WORLD;
    case Channel::CHAT_TYPE_CLAN: return CHAT_COLOR_GUILD;
    case Channel::CHAT_TYPE_GROUP: return CHAT_COLOR_GROUP;
    case Channel::CHAT_TYPE_PRIVATE: return CHAT_COLOR_PRIVATE;
    default: return CHAT_COLOR_SYS;
    }
}

std::string channelPrefix(Channel channel) {
    // A channel without an entry in the table simply gets no prefix.
    return BdfManager::getme().has("chatsystem", channel) ? text("chatsystem", channel) : "";
}

// After a line break, a player's text could look like a message from the game.
std::string withoutBreaks(std::string markup) {
    // The cast matters where `char` is signed: bytes of Chinese text would be negative there,
    // count as control characters and be replaced by spaces.
    std::ranges::replace_if(
        markup, [](char c) { return u8(c) < ' '; }, ' ');
    return markup;
}

std::string speakerMarkup(const ChatLine& line, LineStyle style) {
    const bool inStrip = style == LineStyle::strip, isPrivate = line.channel == Channel::CHAT_TYPE_PRIVATE;
    const std::string sender = shownName(line.sender);
    // This comes before the private forms, so a VIP's whisper looks like his other lines in the
    // strip. For level 3 the window shows "[VIP3]", the strip "[VIP]".
    if (line.vipLevel > 0 && (inStrip || !isPrivate))
        return CHAT_COLOR_SYS(inStrip ? "[VIP]" : formatText("[VIP%d]", line.vipLevel)) + CHAT_NAME_COLOR(sender + ':');
    if (line.sender.empty()) return {};
    if (isPrivate && !line.target.empty()) {
        // The player's own whisper names the receiver instead of himself.
        if (isOwnLine(line)) return text("system", youSayTo) + CHAT_NAME_COLOR(shownName(line.target) + ':');
        return CHAT_NAME_COLOR(sender) + text("system", saysToYou);
    }
    const bool isOfficial = line.channel == Channel::CHAT_TYPE_GM || (line.channel == Channel::CHAT_TYPE_SYSTEM && !inStrip);
    return (isOfficial ? officialNameInk : CHAT_NAME_COLOR)(sender + ':');
}

std::string contentMarkup(const ChatLine& line) {
    // The words and the map's name are escaped whoever sent them. For linked text, it depends on
    // `isPlayers`.
    if (const auto* voice = std::get_if<VoiceMessage>(&line.body)) return escapeMarkup(voice->words);
    if (const auto* place = std::get_if<SharedPlace>(&line.body))
        return "我的坐标:" + placeInk(formatText("【<u>%s%d,%d</u>】", escapeMarkup(place->mapName), place->x, place->y));

    std::string markup;
    for (const auto& piece : std::get<items::LinkedText>(line.body)) {
        if (const auto* link = std::get_if<items::ItemLink>(&piece)) markup += link->markup();
        else if (line.isPlayers()) markup += escapeMarkup(std::get<std::string>(piece));
        else markup += std::get<std::string>(piece);
    }
    return markup;
}

}

// The first test keeps a line without a sender from matching while the player's own name is empty.
bool isOwnLine(const ChatLine& line) { return !line.sender.empty() && line.sender == MainPlayer::getme().name(); }

std::string bodyMarkup(const ChatLine& line) {
    return line.isPlayers() ? withoutBreaks(contentMarkup(line)) : contentMarkup(line);
}

std::string lineMarkup(const ChatLine& line, LineStyle style) {
    const Ink ink = inkOf(line.channel);
    std::string body = bodyMarkup(line);
    if (style == LineStyle::strip && std::holds_alternative<VoiceMessage>(line.body))
        body += voiceRemarkInk('(' + text("system", voiceRemark) + ')');
    // The speaker's breaks are replaced for server lines too, whose body may keep its own.
    return ink(channelPrefix(line.channel)) + ink(withoutBreaks(speakerMarkup(line, style))) + ink(body);
}

}
