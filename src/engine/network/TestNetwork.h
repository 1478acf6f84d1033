#pragma once

#include "engine/network/MsgProc.h"
#include "engine/runtime/TestSocket.h"
#include "engine/runtime/Window.h"

// The server's side of the connection, for a test. Make it a member of a fixture that derives from TestDevice:
//
//     TestNetwork server;
//     server.open();
//     server.push(stMailGetNewMailDecoder{.dwCount = 1});
//     EXPECT_EQ(server.sent<stMailQueryEncoder>().size(), 1u);
//
// When `open` or `push` returns, the client has handled the messages.
class TestNetwork {
public:
    TestSocket& socket = dynamic_cast<TestSocket&>(Socket::getme());

    void open(TcpSock::Purpose purpose = TcpSock::Purpose::game) {
        TcpSock::getme().ConnectServer(purpose, "127.0.0.1");
        accept();
        TcpSock::getme().openGate();
    }
    void accept() { socket.accept(), pump(); }
    void refuse() { socket.refuse(), pump(); }
    void close() { socket.hangUp(), pump(); }

    template <wire::Message T> void push(const T& message) { pushBytes(writer.frame(message)); }
    void pushBytes(std::span<const u8> bytes) { socket.arrive(bytes), pump(); }

    // The messages of type T that the client has sent since the last `forget`.
    template <wire::Message T> std::vector<T> sent() const {
        std::vector<T> records;
        eachSent([&](RawMessage message) {
            if (message.id == T::value) records.push_back(message.as<T>());
        });
        return records;
    }
    std::vector<MsgId> sentIds() const {
        std::vector<MsgId> ids;
        eachSent([&](RawMessage message) { ids.push_back(message.id); });
        return ids;
    }
    void forget() { socket.written.clear(); }

    // Does the main loop's work for the network. Call it in the fixture's `work` if `pass` must handle messages too.
    static void pump() {
        const Window::Hearing nobody{Window::getme(), false};
        TcpSock::getme().poll();
        MsgProc::getme().DoMsg();
    }

private:
    template <class F> void eachSent(F f) const {
        FrameCutter cutter;
        cutter.feed(socket.written);
        for (RawMessage message; cutter.next(message) == FrameCutter::Found::message;) f(message);
    }
    FrameWriter writer;
};
