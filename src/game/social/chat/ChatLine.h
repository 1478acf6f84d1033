#pragma once

#include "engine/runtime/Clock.h"
#include "game/hud/chatRecords.h"
#include "game/items/itemLinks.h"

namespace social {

using Channel = ChatMessageEnDecoder::Channel;

struct SharedPlace {
    int map = 0, x = 0, y = 0;
    std::string mapName;
};

struct VoiceMessage {
    std::string words;
    std::string address; // http or https
    Milliseconds length{};
};

// A received chat line.
struct ChatLine {
    Channel channel = Channel::CHAT_TYPE_SYSTEM;
    std::string sender, target; // as received; a line may have neither
    int vipLevel = 0;
    std::variant<items::LinkedText, SharedPlace, VoiceMessage> body; // not escaped
    std::string command;                                             // the first link's command; empty if the line has a sender

    bool isPlayers() const; // false: it is from the server, and its text is mark-up
    const items::ItemLink* firstLink(bool withSnapshot) const;
};

ChatLine parseChatLine(const ChatMessageEnDecoder&);

// Other clients parse these texts, so they must stay the same, byte for byte.
std::string placeText(const SharedPlace&);
std::string voiceText(const VoiceMessage&);

}
