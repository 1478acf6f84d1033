#pragma once

#include "engine/component/Ink.h"
#include "game/social/chat/ChatLine.h"

// The mark-up of a line. A player's text is escaped here, and nowhere earlier.
namespace social {

enum class LineStyle {
    window,
    strip // the main screen's small chat area
};

std::string lineMarkup(const ChatLine&, LineStyle);
std::string bodyMarkup(const ChatLine&); // without channel and sender

bool isOwnLine(const ChatLine&);

inline constexpr Ink CHAT_COLOR_SYS{0xFAC341}, CHAT_COLOR_WORLD{0xFAC341}, CHAT_COLOR_GUILD{0x53CF3F}, CHAT_COLOR_GROUP{0x5FDBFF},
    CHAT_COLOR_PRIVATE{0xC751F8}, CHAT_COLOR_NEARBY{0xF0EDD0}, CHAT_NAME_COLOR{0xBB7E56};

}
