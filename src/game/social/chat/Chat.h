#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/social/chat/ChatLine.h"

#include <deque>
#include <map>

namespace social {

using SharedLine = std::shared_ptr<const ChatLine>;

// The newest lines of one list, oldest first.
struct ChatHistory {
    explicit ChatHistory(std::size_t limit) : limit(limit) {}
    void add(SharedLine);

    std::size_t limit;
    std::deque<SharedLine> lines;
    std::size_t everAdded = 0; // tells a screen how many lines it has missed
};

struct ChatDestination {
    Channel channel = Channel::CHAT_TYPE_LASTTIME;
    std::string target; // of a private line
    bool operator==(const ChatDestination&) const = default;
};

// The chat lines that the player has received, and the destination of his next line.
class Chat : public One<Chat, Lifetime::role> {
public:
    static constexpr Channel allLines = Channel::CHAT_TYPE_LASTTIME;

    Chat();
    static void claimSystemLines(); // takes the lines that the server's scripts send to the HUD

    // Reading

    void AddChat(ChatLine);
    void addSystemLine(std::string markup);
    void clear();
    bool openTestLog = false; // logs each line as it was received

    const ChatHistory& history(Channel tab) const { return histories.at(tab); } // `allLines`, or one of the five with a tab
    const ChatHistory& stripHistory() const { return strip; }                   // for the small chat area of the main screen
    Signal<> historiesChanged;
    Signal<const SharedLine&> lineShown;

    // Writing

    void selectTab(Channel); // in the tab `allLines`, the next line goes to the channel of the last one
    Channel tab() const { return selectedTab; }
    void setPrivateChat(std::string name);
    ChatDestination destination() const;
    std::optional<ChatDestination> useDestination(); // also remembers its channel; null if a private line has no target
    Signal<> destinationChanged;

    bool SendChat(const std::string& typed); // sends the text or runs a local command; false if it did neither
    void sharePlace();

private:
    void receive(const ChatMessageEnDecoder&);
    void showSingleChat();
    void distribute(const SharedLine&);

    std::deque<ChatLine> queue;
    Timer pace;
    Milliseconds lastShowChat{};
    std::map<Channel, ChatHistory> histories;
    ChatHistory strip;

    Channel selectedTab = Channel::CHAT_TYPE_REFMSG; // until the player selects a tab, his lines go to this channel
    Channel lastUsed = Channel::CHAT_TYPE_LASTTIME;
    std::string privateName;
    std::optional<Milliseconds> placeSharedAt;
    Timer kickExpected; // runs while a notice may have announced that the server will close this connection
    Scope scope;
};

void walkToSharedPlace(const SharedPlace&); // refuses to lead into or out of an event map

}
