/*
 * Runs an HTTPS server on a loopback port, in a thread of its own. Each connection goes round
 * through `readHead`, `readBody`, `answer` and `send`, as asynchronous operations on one
 * `io_context`, until an error or a fault ends it. What it replies comes from tables of redirects
 * and answers, and then from a folder. The public methods change these tables from the caller's
 * thread, so both sides take the service's mutex.
 */
#include "web/WebServer.h"

#include "engine/runtime/Files.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/read.hpp>
#include <asio/read_until.hpp>
#include <asio/ssl.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>
#include <nlohmann/json.hpp>

#include <atomic>
#include <charconv>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

using asio::ip::tcp;
using nlohmann::ordered_json;

namespace {

constexpr char notice[] = "<font color='#FFD76A'>欢迎来到青石镇！</font>\n"
                          "镇子东北门外有野狼出没，新来的侠客不妨先去练练手。\n"
                          "广场上的使者每天都有新任务，完成后记得领取奖励。\n"
                          "祝各位侠客一路顺风。";

struct Reply {
    int status = 200;
    // `header` holds whole header lines, each with its own "\r\n", because `answer` puts it
    // straight before Content-Length.
    std::string body, header = {};
};

// Decodes percent escapes: "%41" becomes "A". An escape that is cut short or has a wrong digit,
// such as "%4" or "%4g", stays as it is, and so does a plus sign.
std::string unescaped(std::string_view text) {
    std::string plain;
    for (std::size_t at = 0; at < text.size(); ++at) {
        unsigned char sign = 0;
        const char* digits = text.data() + at + 1;
        if (text[at] == '%' && at + 2 < text.size() && std::from_chars(digits, digits + 2, sign, 16).ptr == digits + 2) at += 2;
        else sign = static_cast<unsigned char>(text[at]);
        plain += char(sign);
    }
    return plain;
}

std::string serverList(const std::string& address) {
    const auto server = [&](int zone, const char* name, int status) {
        return ordered_json{{"server_id", zone},         {"tid", zone},         {"tradeid", 1},
                            {"server_address", address}, {"server_name", name}, {"server_status", status}};
    };
    // The three servers become a JSON array, because the library makes an object of a braced list
    // only if each element is a pair that begins with a string.
    return ordered_json{{"Ver", "1"},
                        {"server_list", {server(1, "青石镇", 101), server(2, "云梦泽", 104), server(3, "落霞山", 111)}}}
        .dump();
}

}

// The members' initializers have opened `door` before the constructor's body runs, so the port is
// known there. `tls` is declared before `io` and so outlives it, along with the connections that
// pending handlers in `io` still hold.
struct WebServer::Service {
    Service(std::filesystem::path folder, const std::string& gameServer) : content(std::move(folder)) {
        tls.use_certificate_chain_file(certificate());
        tls.use_private_key_file(WEB_CERTIFICATE "/key.pem", asio::ssl::context::pem);
        url = "https://127.0.0.1:" + std::to_string(door.local_endpoint().port()) + '/';

        const std::string cdn = content.empty() ? "" : url + "content/";
        answers["getUpdate.php"] = enveloped(ordered_json{{"cashurl", ""}, {"positiveurl", ""}, {"cdn", cdn}}.dump());
        answers["getServerList.php"] = enveloped(serverList(gameServer));
        answers["getNotice.php"] = enveloped(ordered_json{{"context", notice}, {"ad", content.empty() ? 0 : 1}}.dump());
        answers["idfa.php"] = "";
        answers["addtoken.php"] = "";
    }

    // The order decides: a redirect wins over an answer, and an answer over the order counter and
    // the folder. The request is recorded first, so `heard` also has those that end in 404 or are
    // spoilt later. The first order number is 1001.
    Reply reply(const Request& request) {
        const std::lock_guard lock{mutex};
        heard.push_back(request);
        if (const auto leads = redirects.find(request.page); leads != redirects.end())
            return {302, "", "Location: " + leads->second + "\r\n"};
        if (const auto answer = answers.find(request.page); answer != answers.end()) return {200, answer->second};
        if (request.page == "InitOrder.php") return {200, std::to_string(++orders)};
        constexpr std::string_view files = "content/";
        if (!content.empty() && request.page.starts_with(files))
            if (const auto bytes = Folder{content}.read(request.page.substr(files.size())))
                return {200, {bytes->begin(), bytes->end()}};
        return {404, ""};
    }

    // Counts down the replies still to be spoilt. After `spoil(page, fault, 1)`, the first call
    // returns the fault and leaves 0, and the second returns nothing. It locks the mutex itself,
    // so it must not be called while `reply` holds it.
    std::optional<Fault> faultOf(const std::string& page) {
        const std::lock_guard lock{mutex};
        const auto spoilt = faults.find(page);
        if (spoilt == faults.end() || spoilt->second.second == 0) return {};
        --spoilt->second.second;
        return spoilt->second.first;
    }

    void accept();

    std::string url;
    std::filesystem::path content;
    std::map<std::string, std::string> answers, redirects;
    std::map<std::string, std::pair<Fault, int>> faults;
    std::vector<Request> heard;
    int orders = 1000;
    std::mutex mutex; // protects answers, redirects, faults, heard and orders
    // Atomic instead of under the mutex, since `send` reads it for each piece while another thread
    // may set it. The initial value amounts to no limit.
    std::atomic<std::size_t> bytesASecond = SIZE_MAX;

    asio::ssl::context tls{asio::ssl::context::tls_server};
    asio::io_context io;
    // Port 0 lets the system choose a free one.
    tcp::acceptor door{io, {asio::ip::address_v4::loopback(), 0}};
    std::thread thread;
};

struct WebServer::Connection : std::enable_shared_from_this<Connection> {
    Connection(Service& service, tcp::socket socket) : service(service), line(std::move(socket), service.tls) {
        line.lowest_layer().set_option(tcp::no_delay{true});
    }

    // Wraps the handler of an asynchronous operation. After an error, the connection ends.
    template <class Then> auto next(Then then) {
        // The handler owns a share of the connection, which therefore lives as long as an
        // operation is pending. When a handler starts no other operation, the last share goes and
        // the socket closes. `size` is empty for the handshake and the timer.
        return [self = shared_from_this(), then](asio::error_code error, auto... size) {
            if (!error) then(size...);
        };
    }

    void start() {
        line.async_handshake(asio::ssl::stream_base::server, next([this] { readHead(); }));
    }

    void readHead() {
        // The read may bring more than the head. `size` ends after the blank line, and the rest
        // stays in `received` as the beginning of the body.
        asio::async_read_until(line, asio::dynamic_buffer(received), "\r\n\r\n", next([this](std::size_t size) {
                                   const std::string head = received.substr(0, size);
                                   received.erase(0, size);
                                   readBody(head);
                               }));
    }

    void readBody(const std::string& head) {
        constexpr std::string_view length = "Content-Length: ";
        std::size_t size = 0;
        if (const std::size_t at = head.find(length); at != head.npos)
            std::from_chars(head.data() + at + length.size(), head.data() + head.size(), size);

        // "GET /a/b?x=1 HTTP/1.1" gives "a/b?x=1", without the first slash, which is how the
        // tables name their pages.
        const std::string target = head.substr(head.find('/') + 1, head.find(" HTTP/") - head.find('/') - 1);
        // Without a question mark, this is the target's size: the page is then the whole target
        // and the query is empty.
        const std::size_t question = std::min(target.find('?'), target.size());
        const Request request{unescaped(target.substr(0, question)), target.substr(std::min(question + 1, target.size())), ""};
        // Part of the body may have come with the head: if 4 of 10 bytes are here, 6 are missing.
        // Without a Content-Length, `size` is 0 and nothing more is read.
        const std::size_t missing = size - std::min(size, received.size());
        asio::async_read(line, asio::dynamic_buffer(received), asio::transfer_exactly(missing),
                         next([this, request, size](std::size_t) {
                             // A copy, because what the lambda captured is const.
                             Request whole = request;
                             whole.body = received.substr(0, size);
                             received.erase(0, size);
                             answer(whole);
                         }));
    }

    void answer(const Request& request) {
        Reply reply = service.reply(request);
        const auto fault = service.faultOf(request.page);
        if (fault == Fault::refuse) reply = {503, ""};
        // Flips the lowest bit of the middle byte, so the length stays right: "new" becomes "ndw".
        if (fault == Fault::corrupt && !reply.body.empty()) reply.body[reply.body.size() / 2] ^= 1;
        // Gives the length of the full body even if `cut` sends only half, so the client can tell
        // that some is missing.
        sending = "HTTP/1.1 " + std::to_string(reply.status) + " \r\n" + reply.header +
                  "Content-Length: " + std::to_string(reply.body.size()) + "\r\n\r\n";
        sending += fault == Fault::cut ? reply.body.substr(0, reply.body.size() / 2) : reply.body;

        if (fault == Fault::stall) readHead(); // sends nothing, and waits until the client gives up
        else send(0, fault != Fault::cut);
    }

    // Sends `sending` from `first` on, in ten pieces a second: at 1000 bytes a second, 100 bytes
    // each. A piece has at least one byte, or a very low speed would never finish. The timer
    // starts before the write, so the time for writing counts as part of the pause. `sending` must
    // not change meanwhile, since asio doesn't copy the buffer.
    void send(std::size_t first, bool goesOn) {
        constexpr int piecesASecond = 10;
        const std::size_t size = std::min(sending.size() - first, std::max<std::size_t>(service.bytesASecond / piecesASecond, 1));
        const bool isLast = first + size == sending.size();
        pause.expires_after(std::chrono::milliseconds{1000 / piecesASecond});
        asio::async_write(line, asio::buffer(&sending[first], size), next([=, this](std::size_t) {
                              if (!isLast) pause.async_wait(next([=, this] { send(first + size, goesOn); }));
                              else if (goesOn) readHead();
                          }));
    }

    Service& service;
    asio::ssl::stream<tcp::socket> line;
    asio::steady_timer pause{service.io};
    std::string received, sending;
};

void WebServer::Service::accept() {
    door.async_accept([this](asio::error_code error, tcp::socket socket) {
        if (!error) std::make_shared<Connection>(*this, std::move(socket))->start();
        // Accepts again even after an error; this pending operation also keeps `io.run()` from
        // returning.
        accept();
    });
}

WebServer::WebServer(const std::filesystem::path& content, const std::string& gameServer)
    : service(std::make_unique<Service>(content, gameServer)) {
    // Must come before the thread starts, because `run()` returns at once when there is no work.
    service->accept();
    service->thread = std::thread{[this] { service->io.run(); }};
}

WebServer::~WebServer() {
    // An accept is always pending, so only `stop` lets the thread finish. It must be joined before
    // the service that it uses is destroyed.
    service->io.stop();
    service->thread.join();
}

// Needs no lock, as the address doesn't change after the constructor.
const std::string& WebServer::url() const { return service->url; }

std::filesystem::path WebServer::certificate() { return WEB_CERTIFICATE "/certificate.pem"; }

void WebServer::answer(const std::string& page, const std::string& body) {
    const std::lock_guard lock{service->mutex};
    service->answers[page] = body;
}

std::string WebServer::enveloped(const std::string& jsonData) {
    // `Data` is a string that contains JSON, not a nested object, so a client has to parse twice.
    return ordered_json{{"ErrorCode", 0}, {"Message", ""}, {"Data", jsonData}}.dump();
}

void WebServer::redirect(const std::string& page, const std::string& address) {
    const std::lock_guard lock{service->mutex};
    service->redirects[page] = address;
}

void WebServer::spoil(const std::string& page, Fault fault, int replies) {
    const std::lock_guard lock{service->mutex};
    // Replaces an earlier fault of this page together with what was left of its count.
    service->faults[page] = {fault, replies};
}

void WebServer::slowDown(std::size_t bytesASecond) { service->bytesASecond = bytesASecond; }

std::vector<WebServer::Request> WebServer::heard() const {
    const std::lock_guard lock{service->mutex};
    return service->heard;
}
