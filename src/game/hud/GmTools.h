#pragma once

#include "engine/display/FrameStatistics.h"
#include "engine/runtime/Client.h"
#include "game/hud/chatRecords.h"

#include <optional>

namespace hud {

// The switches of the GM console.
class GmTools : public One<GmTools, Lifetime::run> {
public:
    bool boStopAutoqst_GM = false; // stops an idle character from continuing its main quest
    bool stopsAutoQuest() const;

    void toggleStatistics();

private:
    std::optional<FrameStatistics> statistics;
};

// For "@debug" in the chat. Returns false if the player may not open the console.
bool openConsoleIfAllowed();

// Returns false if the text is empty or the connection is lost.
bool sendChatMsg(std::string words, ChatMessageEnDecoder::Channel = ChatMessageEnDecoder::CHAT_TYPE_LASTTIME,
                 const std::string& privateTarget = {});

}
