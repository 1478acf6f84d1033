/*
 * Tests requests and downloads over real connections to small servers on the loopback address.
 * Each WebServer answers a single connection on its own thread, while the Web fixture runs frames
 * on the test's thread and collects the replies. A server's thread writes `heard`, so a test calls
 * `stop`, which joins the thread, before it reads that text.
 */
#include "engine/runtime/RequestController.h"

#include "engine/runtime/Downloads.h"
#include "engine/runtime/TestDevice.h"

#include <gmock/gmock.h>

#include <arpa/inet.h>
#include <unistd.h>

#include <thread>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Gives one prepared answer. With `aByte`, it sends the body byte by byte and waits this long after each.
struct WebServer {
    int door = socket(AF_INET, SOCK_STREAM, 0);
    std::string url, heard;
    std::thread thread;

    WebServer(const std::string& status, const std::string& body, const std::string& header = "", Milliseconds aByte = {}) {
        // The port stays 0, so the system picks a free one, which `getsockname` reads back for the
        // URL. Listening begins before the thread does, so a client can connect at once.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(door, reinterpret_cast<sockaddr*>(&address), size), 0);
        listen(door, 1);
        getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/list";
        // `header` must bring its own line end, because the last "\r\n" closes the head. Unless
        // `header` gives a length, the body ends where the connection closes.
        thread = std::thread{[this, aByte, body, head = "HTTP/1.0 " + status + "\r\n" + header + "\r\n"] {
            const int guest = accept(door, nullptr, nullptr);
            if (guest < 0) return;
            char bytes[4096];
            // A failed read gives -1, which is taken as an empty request.
            heard.assign(bytes, std::size_t(std::max<ssize_t>(read(guest, bytes, sizeof bytes), 0)));
            send(guest, head.data(), head.size(), MSG_NOSIGNAL);
            // MSG_NOSIGNAL turns a client that has hung up into a failed `send`, which ends the
            // loop, instead of a signal that ends the test program.
            const std::size_t piece = aByte > 0ms ? 1 : body.size();
            for (std::size_t at = 0; at < body.size() && send(guest, &body[at], piece, MSG_NOSIGNAL) > 0; at += piece)
                std::this_thread::sleep_for(aByte);
            close(guest);
        }};
    }
    void stop() {
        // Wakes a thread that still waits in `accept`, so the join can't hang on a server that
        // nobody has called. A second call finds nothing to join.
        shutdown(door, SHUT_RDWR);
        if (thread.joinable()) thread.join();
    }
    ~WebServer() { stop(), close(door); }
};

struct Web : testing::Test, TestDevice {
    std::unique_ptr<RequestController> web = RequestController::open();
    std::vector<RequestController::Reply> replies;
    Scope scope;

    // Otherwise a proxy named in the environment could receive the requests meant for these
    // servers.
    Web() { setenv("no_proxy", "127.0.0.1", 1); }
    void ask(const Scope& owner, WebRequest request) {
        web->requestdata(owner, std::move(request), [this](auto reply) { replies.push_back(reply); });
    }
    void await(std::size_t count) {
        // No handler may run inside `requestdata` itself. The loop gives up after 5000 turns of at
        // least 1 ms.
        EXPECT_TRUE(replies.empty());
        for (int i = 0; i < 5000 && replies.size() < count; ++i) frame(), std::this_thread::sleep_for(1ms);
    }
};

}

TEST_F(Web, ParametersGoOutAndTheReplyComesBack) {
    const std::string params = "name=" + RequestController::escape("侠 &");
    // The explicit length keeps the zero byte in the body, which must survive the way back.
    WebServer got{"200 OK", {"a\0b", 3}}, posted{"200 OK", {"a\0b", 3}};
    ask(scope, {.url = got.url + "?v=1", .params = params, .contentType = "application/json"});
    ask(scope, {.method = WebRequest::post, .url = posted.url, .params = params});
    await(2);
    got.stop(), posted.stop();
    EXPECT_THAT(replies, ElementsAre(std::string{"a\0b", 3}, std::string{"a\0b", 3}));
    EXPECT_THAT(got.heard, AllOf(HasSubstr("GET /list?v=1&name=%E4%BE%A0%20%26 "), HasSubstr("Content-Type: application/json")));
    EXPECT_THAT(posted.heard, AllOf(HasSubstr("POST /list "), testing::EndsWith(params)));
}

TEST_F(Web, EveryFailureIsAnsweredWithNothing) {
    // The file exists, so a request for it, direct or through the redirect, would succeed if curl
    // were allowed to open it.
    Files::getme().data.write("secret", asBytes("secret"));
    const std::string file = "file://" + (data.path / "secret").string();
    WebServer missing{"404 Not Found", "sorry"}, sly{"302 Found", "", "Location: " + file + "\r\n"}, gone{"200 OK", ""},
        endless{"200 OK", std::string(17 << 20, 'x')};
    // Its address stays known, but nobody answers there any more. The body of `endless`, 17 MiB,
    // is over the 16 MiB that may be gathered.
    gone.stop();
    for (const std::string& url : {missing.url, sly.url, gone.url, endless.url, file, std::string{}}) ask(scope, {.url = url});
    await(6);
    EXPECT_EQ(replies, std::vector<RequestController::Reply>(6));
}

TEST_F(Web, AReplyThatMayTakeItsTimeMustStillGetOn) {
    web = RequestController::open({}, 1s);
    // 50 bytes at 100 ms each take 5 s, far beyond the patience of 1 s, and ten bytes a second are
    // too few to keep the request alive.
    const WebServer slow{"200 OK", std::string(50, 'x'), "", 100ms};
    ask(scope, {.url = slow.url, .onProgress = [](float) {}});
    await(1);
    EXPECT_THAT(replies, ElementsAre(std::nullopt));
}

TEST_F(Web, AnOwnerThatHasGoneHearsNothing) {
    WebServer first{"200 OK", "first"}, second{"200 OK", "second"};
    // The temporary Scope ends with this statement, before the first frame.
    ask(Scope{}, {.url = first.url});
    ask(scope, {.url = second.url});
    await(1);
    pass(1s);
    EXPECT_THAT(replies, ElementsAre("second"));
}

TEST_F(Web, AStreamedReplyMayBeLargeAndTellsHowFarItIs) {
    // 17 MiB would be too much for a gathered reply, but is allowed for a streamed one.
    constexpr std::size_t size = 17 << 20;
    WebServer server{"200 OK", std::string(size, 'x'), "Content-Length: " + std::to_string(size) + "\r\n"};
    std::vector<float> shares;
    std::size_t streamed = 0;
    ask(scope, {.url = server.url,
                .onBytes = [&](std::string_view bytes) { return (streamed += bytes.size()) > 0; },
                .onProgress = [&](float share) { shares.push_back(share); }});
    await(1);
    EXPECT_THAT(replies, ElementsAre(""));
    EXPECT_EQ(streamed, size);
    server.stop();
    EXPECT_THAT(server.heard, testing::Not(HasSubstr("Accept-Encoding"))); // a few compressed bytes could unpack to any size
    EXPECT_TRUE(std::ranges::is_sorted(shares) && shares.at(0) < 1 && shares.back() == 1);
}

TEST_F(Web, TwoClientsThatDownloadTheSameFileGetItWhole) {
    const std::string body(16 << 20, 'x');
    const std::filesystem::path place = data.path / "file";
    // At 1 ms a byte, the second server would need more than four hours for 16 MiB, so its
    // download is surely unfinished when the first one is done.
    const WebServer servers[]{{"200 OK", body}, {"200 OK", body, "", 1ms}};
    std::optional<Downloads> clients[2];
    for (int i : {0, 1}) {
        clients[i].emplace(std::vector{Downloads::File{servers[i].url, place, FileList::Content::of(asBytes(body))}}, "", 30s);
        while (clients[i]->advance(1ms).bytes == 0) {}
    }
    while (clients[0]->advance(10ms).files == 0) {}
    // Dropping the unfinished download must not harm the file that the other has completed.
    clients[1].reset();
    EXPECT_TRUE(Files::getme().data.read("file") == Bytes(body.begin(), body.end()));
}
