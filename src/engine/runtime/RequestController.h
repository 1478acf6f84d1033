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
    // For a large reply: is given its bytes as they arrive, and the reply itself is then empty. `false` ends the request.
    std::function<bool(std::string_view)> onBytes;
    // Called each frame with the received share of the reply, from 0 to 1, if its size is known. With this callback, the request
    // may take any time as long as bytes keep coming.
    std::function<void(float)> onProgress;
};

// The addresses of the web services, each up to its last '/'. A service without an address isn't used.
struct WebServices : One<WebServices, Lifetime::run> {
    WebServices(); // the addresses that the build has set
    void moveTo(const std::string& address) { login = update = pay = push = address; }

    std::string login, update, pay, push;
    std::string updateKey; // the public key for the maker's signature of an update's list of files
};

// Sends requests to web services. The program gives the client a real one, a test gives it TestRequests.
class RequestController : public One<RequestController, Lifetime::run> {
public:
    // Trusts the system's certificates. With a file of certificates it trusts those instead.
    static std::unique_ptr<RequestController> open(const std::filesystem::path& trusted = {},
                                                   std::chrono::seconds patience = 30s);
    explicit RequestController(std::filesystem::path trusted = {}, std::chrono::seconds patience = {})
        : trusted(std::move(trusted)), patience(patience) {}
    virtual ~RequestController() = default;
    const std::filesystem::path trusted; // that file of certificates, or empty
    // The longest time for a whole request; for one with `onProgress`, how long its connection may receive almost nothing.
    const std::chrono::seconds patience;

    // `then` is called once, in a later frame: with the reply's bytes, or with nothing after a failure, which is logged and not tried
    // again. The owner's end drops the request.
    using Reply = std::optional<std::string>;
    virtual void requestdata(const Scope& owner, WebRequest, std::function<void(Reply)> then) = 0;

    static std::string escape(std::string_view value); // for a value in `params`
    using Query = std::initializer_list<std::pair<std::string_view, std::string>>;
    static std::string query(Query); // "a=1&b=2", with escaped values
};
