#include "server/SampleServer.h"

#include "engine/runtime/Random.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/TestSocket.h"
#include "server/Reception.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

using asio::ip::tcp;

namespace {

// The server's side of a connection; destroying it ends the connection. Both calls return the number of bytes, or nothing if the
// connection is lost.
class ClientLine {
public:
    virtual ~ClientLine() = default;
    virtual std::optional<std::size_t> read(std::span<u8> into) = 0;
    virtual std::optional<std::size_t> write(std::span<const u8>) = 0;
};

class TcpLine final : public ClientLine {
public:
    explicit TcpLine(tcp::socket accepted) : socket(std::move(accepted)) {
        socket.set_option(tcp::no_delay{true}, error);
        socket.non_blocking(true);
    }
    std::optional<std::size_t> read(std::span<u8> into) override {
        return ifAlive(socket.read_some(asio::buffer(into.data(), into.size()), error));
    }
    std::optional<std::size_t> write(std::span<const u8> bytes) override {
        return ifAlive(socket.write_some(asio::buffer(bytes.data(), bytes.size()), error));
    }

private:
    std::optional<std::size_t> ifAlive(std::size_t count) const {
        if (error && error != asio::error::would_block) return {};
        return count;
    }
    tcp::socket socket;
    asio::error_code error;
};

class MemoryLine final : public ClientLine {
public:
    explicit MemoryLine(TestSocket& client) : client(client) {
        client.accept();
        scope.listen(client.writing, [this](std::span<const u8> bytes) {
            if (alive()) unread.insert(unread.end(), bytes.begin(), bytes.end());
        });
    }
    ~MemoryLine() override {
        if (alive()) client.hangUp();
    }
    std::optional<std::size_t> read(std::span<u8> into) override {
        if (unread.empty() && !alive()) return {};
        const std::size_t count = std::min(into.size(), unread.size());
        std::copy_n(unread.begin(), count, into.begin());
        unread.erase(unread.begin(), unread.begin() + std::ptrdiff_t(count));
        return count;
    }
    std::optional<std::size_t> write(std::span<const u8> bytes) override {
        if (!alive()) return {};
        client.arrive(bytes);
        return bytes.size();
    }

private:
    bool alive() const { return client.attempts == attempt && client.state() == Socket::State::open; }

    TestSocket& client;
    const int attempt = client.attempts; // differs for each connection of the same socket
    Bytes unread;
    Scope scope;
};

}

struct SampleServer::Connection {
    Connection(std::unique_ptr<ClientLine> line, Realm& realm) : line(std::move(line)), reception(peer, realm) {}

    std::unique_ptr<ClientLine> line;
    FrameCutter cutter;
    Peer peer;
    Reception reception;
    Random random{1};
    float unevenness = 0; // from 0 to 1; see `send`
};

struct SampleServer::Sockets {
    asio::io_context io;
    tcp::acceptor door{io};
    bool listening = false;
    TestSocket* inMemory = nullptr;
    std::list<Connection> connections;
};

SampleServer::SampleServer(u16 port) : sockets(std::make_unique<Sockets>()) {
    realm.port = port;
    bind();
    keepDoor();
}

SampleServer::~SampleServer() = default;

void SampleServer::bind() {
    tcp::acceptor& door = sockets->door;
    door = tcp::acceptor{sockets->io, tcp::v4()};
    door.set_option(tcp::acceptor::reuse_address{true});
    door.bind({asio::ip::address_v4::loopback(), realm.port});
    door.non_blocking(true);
    realm.port = door.local_endpoint().port();
}

// While `Scenario::gone` is set, the server keeps its port but doesn't listen.
void SampleServer::keepDoor() {
    const bool wanted = !realm.scenario.gone;
    if (std::exchange(sockets->listening, wanted) == wanted) return;
    if (wanted) return sockets->door.listen();
    dropConnections();
    bind();
}

void SampleServer::dropConnections() {
    for (const Visitor* visitor : realm.visitors) visitor->role.wasCutOff = true;
    sockets->connections.clear();
}

void SampleServer::serve(TestSocket& client) { sockets->inMemory = &client; }

void SampleServer::poll(Milliseconds now) {
    keepDoor();
    if (sockets->listening) accept();
    if (sockets->inMemory) acceptInMemory(*sockets->inMemory);
    realm.tick(now);
    sockets->connections.remove_if([&](Connection& connection) {
        connection.peer.now = now;
        if (!receive(connection)) return true;
        connection.reception.tick();
        return !send(connection);
    });
}

void SampleServer::accept() {
    for (asio::error_code error;;) {
        tcp::socket socket = sockets->door.accept(error);
        if (error) return;
        sockets->connections.emplace_back(std::make_unique<TcpLine>(std::move(socket)), realm);
    }
}

void SampleServer::acceptInMemory(TestSocket& client) {
    if (client.state() != Socket::State::connecting) return;
    if (!sockets->listening || client.port != port()) return client.refuse();
    sockets->connections.emplace_back(std::make_unique<MemoryLine>(client), realm);
}

bool SampleServer::receive(Connection& connection) {
    std::array<u8, 16 << 10> bytes;
    const auto count = connection.line->read(bytes);
    if (!count) return false;
    connection.cutter.feed({bytes.data(), *count});
    for (RawMessage message;;) {
        const auto found = connection.cutter.next(message);
        if (found != FrameCutter::Found::message) return found == FrameCutter::Found::nothing;
        if (!connection.peer.dismissed) connection.reception.receive(message);
    }
}

bool SampleServer::send(Connection& connection) {
    const Scenario& scenario = realm.scenario;
    Peer& peer = connection.peer;
    const auto isDue = [&] {
        const Milliseconds most = std::max(scenario.jitter, scenario.delay / 5);
        const Milliseconds extra{i64(float(most.count()) * connection.unevenness)};
        return peer.now - peer.outgoing.front().made >= scenario.delay + extra;
    };
    while (!peer.outgoing.empty() && isDue()) {
        Bytes& bytes = peer.outgoing.front().bytes;
        const auto sent = connection.line->write({bytes.data(), scenario.byteByByte ? 1 : bytes.size()});
        if (!sent) return false;
        if (*sent == 0) return true; // the connection takes no more for now
        bytes.erase(bytes.begin(), bytes.begin() + std::ptrdiff_t(*sent));
        if (bytes.empty()) {
            peer.outgoing.pop_front();
            connection.unevenness = connection.random.share();
        }
        if (scenario.byteByByte) break;
    }
    return !peer.dismissed || !peer.outgoing.empty();
}
