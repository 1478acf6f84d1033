#pragma once

#include "engine/runtime/Scope.h"

#include <filesystem>
#include <optional>
#include <string>

struct WebRequest {
    enum Method { get, post } method = get;
    std::string url;    // http or https
    std::string params; // "a=1&b=2", escaped: the query of a GET, the body of a POST
    std::string contentType;
    // Receives the bytes of a large reply as they arrive. `then` later gets an empty text. Return false to end the request.
    std::function<bool(std::string_view)> onBytes;
    // Called each frame with the received part of the reply, from 0 to 1, if its size is known. With this callback, the request
    // has no time limit while bytes keep arriving.
    std::function<void(float)> onProgress;
};

// The addresses of the web services, each with a '/' at its end. A service with an empty address isn't used.
struct WebServices : One<WebServices, Lifetime::run> {
    WebServices(); // takes the addresses from the build's settings
    void moveTo(const std::string& address) { login = update = pay = push = address; }

    std::string login, update, pay, push;
    std::string updateKey; // the public key that verifies an update's list of files
};

// Sends requests to web services.
class RequestController : public One<RequestController, Lifetime::run> {
public:
    // `trusted` is a file of certificates, which replace the system's.
    static std::unique_ptr<RequestController> open(const std::filesystem::path& trusted = {},
                                                   std::chrono::seconds patience = 30s);
    explicit RequestController(std::filesystem::path trusted = {}, std::chrono::seconds patience = {})
        : trusted(std::move(trusted)), patience(patience) {}
    virtual ~RequestController() = default;
    const std::filesystem::path trusted;
    // The time limit for a whole request. With `onProgress`, it limits how long the connection may receive almost nothing.
    const std::chrono::seconds patience;

    // `then` is called later, with the reply's bytes, or with nothing after a failure, which is logged. If `owner` ends, the
    // request is dropped.
    using Reply = std::optional<std::string>;
    virtual void requestdata(const Scope& owner, WebRequest, std::function<void(Reply)> then) = 0;

    static std::string escape(std::string_view value); // for a value in `params`
    using Query = std::initializer_list<std::pair<std::string_view, std::string>>;
    static std::string query(Query);
};
