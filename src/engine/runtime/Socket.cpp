/*
 * Implements a TCP client on Asio that moves only when its owner calls it. `connect` starts the
 * name lookup or the connection, whose handlers run inside `poll`; `write` queues bytes, and
 * `flush` hands over as many as the system takes. Each connection has its own Link, by which a
 * late handler sees that it belongs to an earlier one. Errors on an open connection pass through
 * `check`, which turns them into the state `ended`.
 */
#include "engine/runtime/Socket.h"

#include <asio/connect.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <fcntl.h>
#include <netinet/tcp.h>

#include <array>

namespace {

using asio::ip::tcp;

class DeviceSocket final : public Socket {
public:
    explicit DeviceSocket(std::chrono::seconds mostSilence) : mostSilence(mostSilence) {}

    void connect(const std::string& host, u16 port) override {
        become(State::connecting);
        link = std::make_shared<Link>(io);
        // An IP address needs no resolver, which may still be busy with an earlier host name.
        asio::error_code noAddress;
        const auto address = asio::ip::make_address(host, noAddress);
        if (!noAddress) return tryEach(std::array{tcp::endpoint{address, port}});
        link->resolver.async_resolve(host, std::to_string(port), step([this](const auto& found) { tryEach(found); }));
    }

    void close() override {
        if (link) {
            asio::error_code ignored;
            link->resolver.cancel();
            link->socket.close(ignored);
        }
        // Cancelled handlers still run in a later `poll`. They no longer match `link`, so they
        // can't disturb the state `closed`.
        link.reset();
        unsent.clear();
        become(State::closed);
    }

    void poll() override {
        // An `io_context` that has run out of work stays stopped, and without this `poll` would
        // run no further handlers.
        io.restart();
        io.poll();
        flush();
    }

    void write(std::span<const u8> bytes) override {
        // Bytes written while connecting wait here until a `flush` finds the state `open`.
        unsent.insert(unsent.end(), bytes.begin(), bytes.end());
        flush();
        if (unsent.size() > mostUnsent) become(State::ended, "the peer takes nothing");
    }

    std::span<const u8> read() override {
        // An ended connection may still hold bytes that came before its end.
        if (state() != State::open && state() != State::ended) return {};
        asio::error_code error;
        const std::size_t size = link->socket.read_some(asio::buffer(received), error);
        check(error);
        return {received.data(), size};
    }

private:
    static constexpr std::size_t mostUnsent = 4 << 20;

    struct Link {
        explicit Link(asio::io_context& io) : resolver(io), socket(io) {}
        tcp::resolver resolver;
        tcp::socket socket;
    };

    // A handler for Asio. It does nothing if the connection has been closed since then.
    template <class F> struct Step {
        DeviceSocket& owner;
        // Keeps the socket and resolver alive until the handler has run, even after `close`.
        std::shared_ptr<Link> link;
        F then;
        void operator()(const asio::error_code& error, const auto& result) const {
            if (link != owner.link) return;
            if (error) owner.become(State::unreachable, error.message());
            else then(result);
        }
    };
    template <class F> Step<F> step(F then) { return {*this, link, std::move(then)}; }

    template <class Endpoints> void tryEach(const Endpoints& endpoints) {
        asio::async_connect(link->socket, endpoints, step([this](const tcp::endpoint&) { opened(); }));
        keepFromPrograms();
    }

    // A browser that the client starts would otherwise inherit the connection, and keep it open after the client's end.
    void keepFromPrograms() { fcntl(link->socket.native_handle(), F_SETFD, FD_CLOEXEC); }

    void opened() {
        keepFromPrograms(); // again, because another endpoint has another socket
        asio::error_code error;
        link->socket.set_option(tcp::no_delay{true}, error);
        // From here on, reads and writes report `would_block` instead of waiting.
        link->socket.non_blocking(true, error);
        limitSilence();
        // Must come before `check`, which acts only on an open connection, so that an error from
        // above ends it.
        become(State::open);
        check(error);
    }

    // The keep-alive option checks an idle connection. The user time-out limits how long sent bytes may stay unacknowledged.
    void limitSilence() {
        const auto set = [this](int level, int option, int value) {
            setsockopt(link->socket.native_handle(), level, option, &value, sizeof value);
        };
        // With 24 s, probes start after 8 idle seconds and repeat every 8. `mostSilence` must be
        // at least 3 s, or the third rounds down to 0, which the system refuses.
        const int third = int(mostSilence.count() / 3);
        set(SOL_SOCKET, SO_KEEPALIVE, 1);
        set(IPPROTO_TCP, TCP_KEEPIDLE, third);
        set(IPPROTO_TCP, TCP_KEEPINTVL, third);
        set(IPPROTO_TCP, TCP_USER_TIMEOUT, int(Milliseconds{mostSilence}.count()));
    }

    void flush() {
        if (state() != State::open || unsent.empty()) return;
        asio::error_code error;
        // May take only a part, or nothing if the system's buffer is full; the rest keeps its
        // order for the next call.
        const std::size_t size = link->socket.write_some(asio::buffer(unsent), error);
        unsent.erase(unsent.begin(), unsent.begin() + std::ptrdiff_t(size));
        check(error);
    }

    void check(const asio::error_code& error) {
        // `would_block` only means "not now". The first error gives the reason, since later ones
        // find the state changed.
        if (error && error != asio::error::would_block && state() == State::open) become(State::ended, error.message());
    }

    const std::chrono::seconds mostSilence;
    // Declared before `link`, because the resolver and socket refer to it and must go first.
    asio::io_context io;
    std::shared_ptr<Link> link;
    Bytes unsent, received = Bytes(64 << 10);
};

}

std::unique_ptr<Socket> Socket::ofDevice(std::chrono::seconds mostSilence) { return std::make_unique<DeviceSocket>(mostSilence); }
