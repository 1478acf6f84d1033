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

// The received lines, and where the player's next one is sent. Lines wait in a queue and enter the histories one at a time, so
// that no frame has to lay out more than one.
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

    void selectTab(Channel); // with the tab `allLines`, a line is sent where the last one was
    Channel tab() const { return selectedTab; }
    void setPrivateChat(std::string name);
    ChatDestination destination() const;             // of the next line
    std::optional<ChatDestination> useDestination(); // the same, and remembers its channel; a notice if the target is missing
    Signal<> destinationChanged;

    bool SendChat(const std::string& typed); // sends the text or runs a local command; false if it did neither
    void sharePlace();                       // a notice tells the player if it is refused

private:
    void receive(const ChatMessageEnDecoder&);
    void showSingleChat();
    void distribute(const SharedLine&);

    std::deque<ChatLine> queue;
    Timer pace;
    Milliseconds lastShowChat{};
    std::map<Channel, ChatHistory> histories;
    ChatHistory strip;

    Channel selectedTab = Channel::CHAT_TYPE_REFMSG; // this first value is used until a tab is chosen, whichever the window shows
    Channel lastUsed = Channel::CHAT_TYPE_LASTTIME;
    std::string privateName;
    std::optional<Milliseconds> placeSharedAt;
    Scope scope;
};

void walkToSharedPlace(const SharedPlace&); // event maps can't be entered or left that way

}
