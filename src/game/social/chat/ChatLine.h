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

// A line of the chat, parsed once on arrival. A tap acts on this value, never on the text that shows.
struct ChatLine {
    Channel channel = Channel::CHAT_TYPE_SYSTEM;
    std::string sender, target; // as received; a line may have neither
    int vipLevel = 0;
    std::variant<items::LinkedText, SharedPlace, VoiceMessage> body; // not escaped; names have no "[12区]" before them
    std::string command;                                             // the first link's command; empty if the line has a sender

    bool isPlayers() const; // false: the server's, and its text is mark-up
    const items::ItemLink* firstLink(bool withSnapshot) const;
};

ChatLine parseChatLine(const ChatMessageEnDecoder&);

// The texts that other clients parse, so they must stay as they are, byte for byte.
std::string placeText(const SharedPlace&);
std::string voiceText(const VoiceMessage&);

}
