#pragma once

#include "game/sdk/voicesdk.h"
#include "game/social/chat/Chat.h"

namespace social {

// Records and plays the chat's voice messages through `voicesdk`, and silences the game meanwhile.
class VoiceChat : public One<VoiceChat, Lifetime::role> {
public:
    VoiceChat();
    ~VoiceChat();

    bool startRecording(const ChatDestination&); // false: it can't, or it is recording already
    void sendRecording();                        // goes to `startRecording`'s destination after the service has recognised it
    void cancelRecording();

    void toggle(const SharedLine&); // plays a line's voice message, or stops it
    bool playsByTap(const SharedLine& line) const { return line == tappedLine; }
    Signal<> playbackChanged;

private:
    static void connect();
    void deliver(const voicesdk::Recording&);
    void AddAutoPlayAudio(const ChatLine&);
    void playNextWaiting();
    bool play(const std::string& address);
    void playbackEnded();

    bool isRecording = false;
    std::optional<ChatDestination> recordedFor;
    int answersAwaited = 0;   // recordings that the service is still working on
    Milliseconds answerDue{}; // later than this, the awaited answers count as lost

    bool isPlayingAudio = false;
    SharedLine tappedLine;
    std::map<Channel, std::deque<std::string>> waiting; // addresses
    Scope scope;
};

}
