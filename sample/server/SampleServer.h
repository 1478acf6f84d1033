#pragma once

#include "engine/runtime/Clock.h"
#include "server/Realm.h"

#include <memory>

class TestSocket;

// A login server and a game server in one, on 127.0.0.1. It has no thread and no clock: it works when it is polled, so a test can
// run it in the client's thread, with a simulated clock.
class SampleServer {
public:
    explicit SampleServer(u16 port = 0); // 0: any free one; throws when the port is taken
    ~SampleServer();

    u16 port() const { return realm.port; }
    void poll(Milliseconds now);
    void dropConnections();
    // Also accepts the connections that a client in this process makes with this socket, which must outlive the server. Their bytes
    // go through memory, so the system can't delay them.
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
