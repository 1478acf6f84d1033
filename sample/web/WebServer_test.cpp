/*
 * Tests the web server with the client's own `RequestController`. The fixture starts a server on a
 * folder of the test's data and makes the client trust its certificate. `ask` then sends requests
 * and runs frames until enough replies have come.
 */
#include "web/WebServer.h"

#include "engine/runtime/RequestController.h"
#include "engine/runtime/TestDevice.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Optional;

namespace {

struct SampleWeb : testing::Test, TestDevice {
    WebServer server{data.path / "new"};
    Scope scope;

    SampleWeb() {
        // Keeps a proxy named in the environment from getting the requests for this computer.
        setenv("no_proxy", "127.0.0.1", 1);
        client.put(RequestController::open(WebServer::certificate()));
        Files::getme().data.write("new/assets/a.txt", asBytes("new"));
    }
    // Returns the replies in the order they came. `answered` may be less than the number of pages,
    // for a request that gets no reply; after 5000 frames it gives up.
    std::vector<RequestController::Reply> ask(std::vector<std::string> pages, std::size_t answered = 1) {
        std::vector<RequestController::Reply> replies;
        for (const std::string& page : pages)
            RequestController::getme().requestdata(scope, {.url = server.url() + page, .onProgress = {}},
                                                   [&](const auto& reply) { replies.push_back(reply); });
        for (int i = 0; i < 5000 && replies.size() < answered; ++i) {
            frame();
            std::this_thread::sleep_for(1ms);
        }
        return replies;
    }
};

}

TEST_F(SampleWeb, IsTrustedByWhoKnowsItsCertificate) {
    EXPECT_THAT(ask({"content/assets/a.txt"}), ElementsAre(Optional(std::string{"new"})));
    client.put(RequestController::open());
    EXPECT_THAT(ask({"content/assets/a.txt"}), ElementsAre(std::nullopt));
    // Still 1: the second attempt failed in the handshake, before the server could read a request.
    EXPECT_EQ(server.heard().size(), 1u);
}

TEST_F(SampleWeb, CannotLeadARequestOutOfItsEncryption) {
    asio::io_context io;
    asio::ip::tcp::acceptor plain{io, {asio::ip::address_v4::loopback(), 0}};
    // Lets the loop below look for a connection in each frame without waiting for one.
    plain.non_blocking(true);
    server.redirect("idfa.php", "http://127.0.0.1:" + std::to_string(plain.local_endpoint().port()) + '/');
    for (const char* scheme : {"https", "HTTPS"}) {
        // Starts with a value, so the loop can tell "no reply yet" from a failed request, which is
        // `nullopt`. If the client did connect to `plain`, the value would remain and the check
        // would fail.
        RequestController::Reply reply{"none"};
        // `substr(5)` drops "https" from the address, so each spelling of the scheme takes its
        // place.
        RequestController::getme().requestdata(scope, {.url = scheme + server.url().substr(5) + "idfa.php"},
                                               [&](const auto& came) { reply = came; });
        asio::error_code nobody;
        for (int i = 0; i < 1000 && reply && !plain.accept(nobody).is_open(); ++i) {
            frame();
            std::this_thread::sleep_for(1ms);
        }
        EXPECT_EQ(reply, std::nullopt) << scheme;
    }
}

TEST_F(SampleWeb, SpoilsAsManyRepliesAsItIsTold) {
    const struct {
        WebServer::Fault fault;
        RequestController::Reply first;
    } cases[]{{WebServer::Fault::cut, {}}, {WebServer::Fault::refuse, {}}, {WebServer::Fault::corrupt, "ndw"}};
    for (const auto& c : cases) {
        server.spoil("content/assets/a.txt", c.fault);
        EXPECT_THAT(ask({"content/assets/a.txt"}), ElementsAre(c.first));
        EXPECT_THAT(ask({"content/assets/a.txt"}), ElementsAre(Optional(std::string{"new"})));
    }
    server.spoil("idfa.php", WebServer::Fault::stall);
    // The stalled page never replies, so the one reply is the empty body of the other page.
    EXPECT_THAT(ask({"idfa.php", "addtoken.php"}), ElementsAre(Optional(std::string{})));
}
