#pragma once

#include "engine/runtime/RequestController.h"

namespace login {

struct LoginNotice {
    std::string context; // mark-up
    bool ad = false;     // the advertisement is shown too
};

// The web service that sends the list of servers and the notice of the day.
class LoginService : public One<LoginService, Lifetime::run> {
public:
    // Renews the list in LoginData, and cancels a running request. Without a web service, it lists only the command line's
    // server.
    void requestServerList();
    void renewServerList(); // the same, unless a request is already running
    bool awaitsList() const { return listRequest.has_value(); }
    Signal<> listArrived;
    Signal<const std::string&> listFailed; // the text for the player, in mark-up

    void requestNotice(const Scope& owner, std::function<void(const LoginNotice&)> then) const; // calls `then` only after success

private:
    WebRequest request(std::string_view page, RequestController::Query) const;
    void listAnswered(const RequestController::Reply&);
    void offerGivenServer();

    std::optional<Scope> listRequest;
};

}
