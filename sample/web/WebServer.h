#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

// All web services of the client in one small server on 127.0.0.1, with TLS. It has a thread of its own, so it also answers a client
// that does nothing but wait. A client must be given its certificate:
//
//     WebServer web{folder};
//     client.put(RequestController::open(web.certificate()));
//     WebServices::getme().moveTo(web.url());
//     web.spoil("content/assets/a.txt", WebServer::Fault::cut);
class WebServer {
public:
    // The content folder is served below url() + "content/"; without one the update check names no content server. All entries
    // of the list of servers have the address `gameServer`.
    explicit WebServer(const std::filesystem::path& content = {}, const std::string& gameServer = "127.0.0.1:8001");
    ~WebServer();

    const std::string& url() const; // "https://127.0.0.1:PORT/"
    static std::filesystem::path certificate();

    // Replaces the page's usual answer from now on. `enveloped` wraps data as the update check, server list and notice do.
    void answer(const std::string& page, const std::string& body);
    static std::string enveloped(const std::string& jsonData);
    void redirect(const std::string& page, const std::string& address);

    enum class Fault {
        stall,   // no reply, and the connection stays open
        cut,     // the connection ends after half the body
        corrupt, // one byte of the body differs
        refuse   // status 503
    };
    void spoil(const std::string& page, Fault, int replies = 1); // spoils the next replies for this page

    void slowDown(std::size_t bytesASecond); // limits the speed of each connection

    struct Request {
        std::string page; // "getUpdate.php", "content/assets/a.txt"
        std::string query, body;
    };
    std::vector<Request> heard() const; // all requests since the start, in order

private:
    struct Connection;
    struct Service;
    std::unique_ptr<Service> service;
};
