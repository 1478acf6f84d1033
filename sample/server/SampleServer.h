#pragma once

#include "engine/runtime/Clock.h"
#include "server/Realm.h"

#include <memory>

class TestSocket;

// A login server and a game server in one, on 127.0.0.1. It does nothing between two calls of `poll`.
class SampleServer {
public:
    explicit SampleServer(u16 port = 0); // 0: any free one; throws when the port is taken
    ~SampleServer();

    u16 port() const { return realm.port; }
    void poll(Milliseconds now);
    void dropConnections();
    // Also serves a client that connects with this test socket. The socket must outlive the server.
    void serve(TestSocket&);

    Realm realm;

private:
    struct Connection;
    struct Sockets;

    void bind();
    void keepDoor();
    void accept();
    void acceptInMemory(TestSocket&);
    bool receive(Connection&); // false: the connection is over
    bool send(Connection&);

    std::unique_ptr<Sockets> sockets;
};
