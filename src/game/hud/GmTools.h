#pragma once

#include "engine/display/FrameStatistics.h"
#include "engine/runtime/Client.h"
#include "game/hud/chatRecords.h"

#include <optional>

namespace hud {

// The switches of the GM console. They apply until the program ends, whether or not the console is open.
class GmTools : public One<GmTools, Lifetime::run> {
public:
    bool boStopAutoqst_GM = false; // true: an idle character doesn't continue its main quest automatically
    bool stopsAutoQuest() const;   // the switch counts only for a game master

    void toggleStatistics();

private:
    std::optional<FrameStatistics> statistics;
};

// For "@debug" in the chat. Opens the console for a game master or in a development build, and returns false for anybody else.
bool openConsoleIfAllowed();

// All chat lines are sent through this, those of the console too. Returns false if nothing was sent: the text is empty, or the connection is lost.
bool sendChatMsg(std::string words, ChatMessageEnDecoder::Channel = ChatMessageEnDecoder::CHAT_TYPE_LASTTIME,
                 const std::string& privateTarget = {});

}
