#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

// The web services that the client uses, on 127.0.0.1 with TLS and in their own thread. Give the client the certificate:
//
//     WebServer web{folder};
//     client.put(RequestController::open(web.certificate()));
//     WebServices::getme().moveTo(web.url());
//     web.spoil("content/assets/a.txt", WebServer::Fault::cut);
class WebServer {
public:
    // Serves the folder `content` at url() + "content/". If it is empty, the update check names no download address. `gameServer`
    // is the address of all game servers in the server list.
    explicit WebServer(const std::filesystem::path& content = {}, const std::string& gameServer = "127.0.0.1:8001");
    ~WebServer();

    const std::string& url() const; // "https://127.0.0.1:PORT/"
    static std::filesystem::path certificate();

    // Replaces the page's answer. `enveloped` wraps JSON data as clients expect it from the update check, server list and notice.
    void answer(const std::string& page, const std::string& body);
    static std::string enveloped(const std::string& jsonData);
    void redirect(const std::string& page, const std::string& address);

    enum class Fault {
        stall,   // no reply, and the connection stays open
        cut,     // the connection ends after half the body
        corrupt, // one byte of the body differs
        refuse   // status 503
    };
    void spoil(const std::string& page, Fault, int replies = 1);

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
