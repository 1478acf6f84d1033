#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Scope.h"

namespace screencheck {

// Keeps the server's last message of each kind, in the order of arrival.
class ToldMessages {
public:
    struct Message {
        std::string kind; // the dialog and the code of a message of the server's scripts, else the message's id
        MsgId id;
        Bytes fields;
        bool operator==(const Message&) const = default;
    };

    static constexpr u8 lastOfTheWorld = 2; // message groups up to this one are about the connection, the map and its creatures

    ToldMessages();
    void clear() { messages.clear(); }
    const std::vector<Message>& all() const { return messages; }

private:
    void hear(const RawMessage&);

    std::vector<Message> messages;
    Scope scope;
};

}
