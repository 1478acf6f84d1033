#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Scope.h"

namespace screencheck {

// The data that the server has told since this began or was cleared: the last message of each kind, in the order in which they came.
class ToldMessages {
public:
    struct Message {
        std::string kind; // "DIALOG`CODE`", or the record's number
        MsgId id;
        Bytes fields;
    };

    static constexpr u8 lastOfTheWorld = 2; // the groups up to here are about the connection and the moving world

    ToldMessages();
    void clear() { messages.clear(); }
    const std::vector<Message>& all() const { return messages; }

private:
    void hear(const RawMessage&);

    std::vector<Message> messages;
    Scope scope;
};

}
