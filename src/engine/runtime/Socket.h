#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/types.h"

#include <string>

// A TCP client with one connection at a time. No call blocks: the owner calls `poll`, then checks `state`.
class Socket : public One<Socket, Lifetime::run> {
public:
    enum class State {
        closed,
        connecting,
        unreachable,
        open,
        ended // lost, or closed by the peer; what arrived before can still be read
    };

    // The connection ends if the peer acknowledges nothing for this long, not even keep-alive probes.
    static std::unique_ptr<Socket> ofDevice(std::chrono::seconds mostSilence = 24s);
    virtual ~Socket() = default;

    virtual void connect(const std::string& host, u16 port) = 0; // only in the state `closed`
    virtual void close() = 0;                                    // in any state; drops bytes that haven't been read
    virtual void poll() = 0;
    virtual void write(std::span<const u8>) = 0;
    virtual std::span<const u8> read() = 0; // some of the received bytes, valid until the next read; empty if there are none

    State state() const { return current; }
    const std::string& fault() const { return reason; } // why it is unreachable or has ended

protected:
    void become(State state, std::string why = {}) { current = state, reason = std::move(why); }

private:
    State current = State::closed;
    std::string reason;
};
