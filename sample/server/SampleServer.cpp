#include "server/SampleServer.h"

#include "server/Reception.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

using asio::ip::tcp;

struct SampleServer::Connection {
    Connection(tcp::socket socket, Realm& realm) : socket(std::move(socket)), reception(peer, realm) {}

    tcp::socket socket;
    FrameCutter cutter;
    Peer peer;
    Reception reception;
};

struct SampleServer::Sockets {
    asio::io_context io;
    tcp::acceptor door{io};
    bool listening = false;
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

// A server that is gone keeps its port, so that it can come back there.
void SampleServer::keepDoor() {
    const bool wanted = !realm.scenario.gone;
    if (std::exchange(sockets->listening, wanted) == wanted) return;
    if (wanted) return sockets->door.listen();
    dropConnections();
    bind();
}

void SampleServer::dropConnections() { sockets->connections.clear(); }

void SampleServer::poll(Milliseconds now) {
    keepDoor();
    if (sockets->listening) accept();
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
        socket.set_option(tcp::no_delay{true}, error);
        socket.non_blocking(true);
        sockets->connections.emplace_back(std::move(socket), realm);
    }
}

bool SampleServer::receive(Connection& connection) {
    std::array<u8, 16 << 10> bytes;
    asio::error_code error;
    connection.cutter.feed({bytes.data(), connection.socket.read_some(asio::buffer(bytes), error)});
    if (error && error != asio::error::would_block) return false;
    for (RawMessage message;;) {
        const auto found = connection.cutter.next(message);
        if (found != FrameCutter::Found::message) return found == FrameCutter::Found::nothing;
        if (!connection.peer.dismissed) connection.reception.receive(message);
    }
}

bool SampleServer::send(Connection& connection) {
    const Scenario& scenario = realm.scenario;
    Peer& peer = connection.peer;
    while (!peer.outgoing.empty() && peer.now - peer.outgoing.front().made >= scenario.delay) {
        Bytes& bytes = peer.outgoing.front().bytes;
        asio::error_code error;
        const std::size_t sent = connection.socket.write_some(asio::buffer(bytes, scenario.byteByByte ? 1 : bytes.size()), error);
        if (error) return error == asio::error::would_block;
        bytes.erase(bytes.begin(), bytes.begin() + std::ptrdiff_t(sent));
        if (bytes.empty()) peer.outgoing.pop_front();
        if (scenario.byteByByte) break;
    }
    return !peer.dismissed || !peer.outgoing.empty();
}
