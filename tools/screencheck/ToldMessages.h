#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Scope.h"

namespace screencheck {

// The data that the server has sent since this was created or cleared: the last message of each kind, in the order in which they came.
class ToldMessages {
public:
    struct Message {
        std::string kind; // "DIALOG`CODE`", or the record's number
        MsgId id;
        Bytes fields;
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
