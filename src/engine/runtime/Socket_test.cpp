/*
 * Tests the device's socket against real loopback connections, with both ends in one thread. The
 * fixture owns the listening socket and the accepted `peer`, and its `until` drives the client by
 * polling and reading in turns. What the client reads gathers in `received`.
 */
#include "engine/runtime/Socket.h"

#include <gmock/gmock.h>

#include <linux/filter.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

namespace {

using namespace std::chrono_literals;
using State = Socket::State;

struct RealSocket : testing::Test {
    std::unique_ptr<Socket> client = Socket::ofDevice();
    int listener = ::socket(AF_INET, SOCK_STREAM, 0), peer = -1;
    u16 port = 0;
    Bytes received;

    RealSocket() {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        // Bound but not yet listening: the port is reserved, yet refuses connections until `open`
        // is called.
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~RealSocket() { close(peer), close(listener); }

    template <class F> bool until(F done) {
        // Gives up after 10,000 turns of at least 1 ms. `done` is called once more at the end, so
        // it must bear repetition.
        for (int turn = 0; turn < 10'000 && !done(); ++turn) {
            client->poll();
            const auto more = client->read();
            received.insert(received.end(), more.begin(), more.end());
            std::this_thread::sleep_for(1ms);
        }
        return done();
    }
    bool reaches(State state) {
        return until([&] { return client->state() == state; });
    }
    // A failed ASSERT leaves only this method, so tests wrap the call in ASSERT_NO_FATAL_FAILURE
    // to stop as well. The system completes the connection by itself, so `accept` may follow later
    // in the same thread.
    void open(const char* host) {
        listen(listener, 4);
        client->connect(host, port);
        ASSERT_TRUE(reaches(State::open));
        peer = accept(listener, nullptr, nullptr);
    }
};

TEST_F(RealSocket, FindsAHostByNameAndReadsItsLastWords) {
    ASSERT_NO_FATAL_FAILURE(open("localhost"));
    ASSERT_EQ(write(peer, "bye", 3), 3);
    shutdown(peer, SHUT_RDWR);
    EXPECT_TRUE(reaches(State::ended));
    EXPECT_EQ(asText(received), "bye");
}

TEST_F(RealSocket, APortWhereNobodyListensIsUnreachable) {
    client->connect("127.0.0.1", port);
    EXPECT_TRUE(reaches(State::unreachable));
}

TEST_F(RealSocket, ClosedAttemptsDoNotTroubleTheNext) {
    for (const char* host : {"localhost", "127.0.0.1"}) client->connect(host, port), client->close();
    // Runs the handlers of the cancelled attempts, which must not change the state.
    client->poll();
    EXPECT_EQ(client->state(), State::closed);
    // This attempt's handlers are still pending when the next connection starts.
    client->connect("127.0.0.1", port), client->close();
    open("127.0.0.1");
}

TEST_F(RealSocket, KeepsWhatASlowPeerCannotTakeYetButNotWithoutEnd) {
    ASSERT_NO_FATAL_FAILURE(open("127.0.0.1"));
    // Exactly the 4 MiB that may stay unsent, so this first write can't end the connection.
    Bytes sent(4 << 20), arrived(sent.size());
    // 251 divides no power of two, so a lost or repeated block shows: byte 4096 is 80, not 0
    // again.
    for (std::size_t i = 0; i < sent.size(); ++i) sent[i] = u8(i % 251);
    client->write(sent);
    std::size_t count = 0;
    until([&] {
        count += std::size_t(std::max<ssize_t>(0, recv(peer, arrived.data() + count, arrived.size() - count, MSG_DONTWAIT)));
        return count == sent.size();
    });
    EXPECT_TRUE(arrived == sent);
    // The peer has stopped reading, so up to 80 MiB must overflow the system's buffers and then
    // the client's own limit.
    for (int i = 0; i < 20 && client->state() == State::open; ++i) client->write(sent);
    EXPECT_EQ(client->state(), State::ended);
}

TEST_F(RealSocket, EndsWithTheClientAlthoughAProgramThatItHasStartedRunsOn) {
    ASSERT_NO_FATAL_FAILURE(open("localhost"));
    // `cat` runs until `pclose` ends its input. Had it inherited the connection, the peer would
    // see no end within the 2 s below.
    FILE* program = popen("cat", "w");
    client.reset();
    pollfd end{.fd = peer, .events = POLLIN, .revents = 0};
    EXPECT_EQ(::poll(&end, 1, 2000), 1);
    pclose(program);
}

TEST_F(RealSocket, NoticesALineThatDiesWithoutAWord) {
    client = Socket::ofDevice(3s);
    // Without words, the keep-alive probes must notice the loss; with words, the limit on
    // unacknowledged bytes.
    for (const bool hasWords : {false, true}) {
        ASSERT_NO_FATAL_FAILURE(open("127.0.0.1"));
        sock_filter nothing{BPF_RET | BPF_K, 0, 0, 0};
        const sock_fprog dropped{1, &nothing}; // the peer now ignores all packets
        ASSERT_EQ(setsockopt(peer, SOL_SOCKET, SO_ATTACH_FILTER, &dropped, sizeof dropped), 0);
        if (hasWords) client->write(asBytes("ping"));
        EXPECT_TRUE(reaches(State::ended)) << hasWords;
        client->close(), close(peer);
    }
}

}
