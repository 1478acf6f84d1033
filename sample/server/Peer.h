#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Clock.h"

#include <deque>

// The connection to one client. `send` queues a message, and SampleServer transmits it.
class Peer {
public:
    template <wire::Message T> void send(const T& message) {
        const auto frame = writer.frame(message);
        outgoing.push_back({now, Bytes(frame.begin(), frame.end())});
    }
    void hangUp() { dismissed = true; } // ends the connection after everything is sent
    std::size_t queued() const { return outgoing.size(); }
    void breakAfter(std::size_t messages) { // of those that are queued; the rest is lost
        outgoing.resize(messages);
        hangUp();
    }

    Milliseconds now{};

private:
    friend class SampleServer;
    struct Frame {
        Milliseconds made;
        Bytes bytes;
    };
    FrameWriter writer;
    std::deque<Frame> outgoing;
    bool dismissed = false;
};

// Calls each handler whose record type has the message's id.
template <class Owner, class... Record> void route(RawMessage message, Owner& owner, void (Owner::*... handler)(const Record&)) {
    ((message.id == Record::value ? (owner.*handler)(message.as<Record>()) : void()), ...);
}
