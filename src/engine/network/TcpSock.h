#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Clock.h"
#include "engine/runtime/Socket.h"

#include <optional>

// The one connection to a server. It sends records, and queues the messages that arrive until MsgProc takes them.
//
// It has a gate: from a connection's beginning until the game server has let the player in, only the handshake is sent. So callers of `send`
// needn't check whether there is a connection, or to which server.
class TcpSock : public One<TcpSock, Lifetime::run> {
public:
    enum class Purpose { login, game, serverChange };
    static constexpr Milliseconds connectLimit = 10s;

    // An attempt ends in `failed`, or in `opened` and perhaps later `lost`. All are emitted by `poll`, and never after `close` or the
    // next ConnectServer. Each waits until the queue is empty: a server's last messages say why it disconnects, or what to send to the next server.
    Signal<Purpose> opened, failed, lost;
    // Emitted for each message before it is queued. Set `taken` to keep it out of the queue.
    Signal<const RawMessage&, bool& /*taken*/> arrived;

    // Closes any current connection or attempt first. Without a host, it connects to the same server as last time.
    void ConnectServer(Purpose, std::string_view host = {}, u16 port = 8001);
    void close();                      // keeps the queue
    void giveUp(std::string_view why); // empties the queue, closes and emits `lost`
    void ClearBuff();                  // empties the queue
    bool connected() const { return phase == Phase::open && socket.state() == Socket::State::open; }
    bool connecting() const { return phase == Phase::connecting; }
    const std::string& host() const { return lastHost; }

    // Before `openGate` or without a connection the message is dropped, and the answer is false.
    template <wire::Message T> bool send(const T& message) { return Send(writer.frame(message), isOpen()); }
    bool send(RawMessage message) { return Send(writer.frame(message), isOpen()); }
    void openGate() { gateIsOpen = true; }
    bool isOpen() const { return gateIsOpen && connected(); }
    Signal<> refused; // emitted when `send` drops a message that a touch or a key has caused

    // For the login, and for what keeps the connection alive: the gate lets these through.
    template <wire::Message T> bool sendHandshake(const T& message) { return Send(writer.frame(message), connected()); }

    void poll();                      // the main loop calls it once in each turn, before it handles the messages
    std::optional<RawMessage> next(); // the oldest of the queue; valid until the next poll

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
        std::size_t start, size; // of its fields
    };
    std::vector<Queued> queue;
    Bytes fields;
    std::size_t oldest = 0; // the first of the queue that is not taken yet
};
