/*
 * Feeds the input to parseChatLine() twice, as a world message and as a system message, and aborts
 * if a result breaks a rule.
 */
#include "game/social/chat/ChatLine.h"

#include <cstdlib>

namespace {

// Unlike assert, this also works in builds with NDEBUG.
void require(bool holds) {
    if (!holds) std::abort();
}

}

// The input is what another player has typed.
extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size) {
    using namespace social;
    const std::string typed{asText({data, size})};
    const ChatLine line = parseChatLine({.btChatType = Channel::CHAT_TYPE_WORLD, .szName = "someone", .szChatMsg = typed});
    // A player's text must never yield a command, whatever it contains.
    require(line.isPlayers() && line.command.empty());

    if (const auto* place = std::get_if<SharedPlace>(&line.body)) require(place->map >= 0 && place->x >= 0 && place->y >= 0);
    if (const auto* voice = std::get_if<VoiceMessage>(&line.body))
        require(voice->address.starts_with("http") && voice->length >= 0ms);
    if (const items::ItemLink* link = line.firstLink(true)) require(link->snapshot->nps.size() < size);

    const ChatLine systems = parseChatLine({.btChatType = Channel::CHAT_TYPE_SYSTEM, .szChatMsg = typed});
    // A system message may carry one, but only if it appears literally in an event link.
    require(systems.command.empty() || typed.find("<a href='event:" + systems.command + '\'') != typed.npos);
    return 0;
}
