#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Clock.h"
#include "engine/runtime/Socket.h"

#include <optional>

// The one connection to a server. It queues the received messages until MsgProc takes them.
//
// On a new connection, only `sendHandshake` sends. `send` drops its messages until the game server has let the player in and
// LoginFlow calls `openGate`.
class TcpSock : public One<TcpSock, Lifetime::run> {
public:
    enum class Purpose { login, game, serverChange };
    static constexpr Milliseconds connectLimit = 10s;

    // ConnectServer leads to `opened` or `failed`, and `lost` may follow `opened`. These signals wait until the queued messages
    // are handled, because one may explain the disconnection. After `close`, the old connection emits nothing.
    Signal<Purpose> opened, failed, lost;
    Signal<const RawMessage&> arrived; // emitted before the message waits in the queue

    // Closes any current connection first. Without a host, it connects to the last host and port again.
    void ConnectServer(Purpose, std::string_view host = {}, u16 port = 8001);
    void close();                      // keeps the queued messages
    void giveUp(std::string_view why); // empties the queue; closes an open connection and emits `lost`
    void ClearBuff();                  // empties the queue
    bool connected() const { return phase == Phase::open && socket.state() == Socket::State::open; }
    bool connecting() const { return phase == Phase::connecting; }
    const std::string& host() const { return lastHost; }
    std::size_t unfinished() const { return cutter.left(); } // the bytes of a frame that hasn't arrived whole

    // Drops the message and returns false if the gate is closed or there is no connection.
    template <wire::Message T> bool send(const T& message) { return Send(writer.frame(message), isOpen()); }
    bool send(RawMessage message) { return Send(writer.frame(message), isOpen()); }
    void openGate() { gateIsOpen = true; }
    bool isOpen() const { return gateIsOpen && connected(); }
    Signal<> refused; // emitted if a message that the player has caused is dropped

    // Sends through the closed gate too: for the login, and to keep the connection alive.
    template <wire::Message T> bool sendHandshake(const T& message) { return Send(writer.frame(message), connected()); }

    void poll();                      // the main loop calls it once per frame, before it handles the messages
    std::optional<RawMessage> next(); // takes the oldest message from the queue; valid until the next `poll`

private:
    enum class Phase { closed, connecting, open };

    bool Send(std::span<const u8> frame, bool mayGo);
    void awaitConnection();
    void receive();
    void enqueue(const RawMessage&);
    void dropTaken();
    void end(const Signal<Purpose>& how, std::string_view why);

    Socket& socket = Socket::getme();
    Phase phase = Phase::closed;
    Purpose purpose = Purpose::login;
    bool gateIsOpen = false;
    Milliseconds deadline{};
    std::string lastHost;
    u16 lastPort = 0;

    FrameWriter writer;
    FrameCutter cutter;
    struct Queued {
        MsgId id;
        std::size_t start, size; // the place of its fields in `fields`
    };
    std::vector<Queued> queue;
    Bytes fields;
    std::size_t oldest = 0; // the index of the first message that `next` hasn't returned yet
};
