#pragma once

#include "engine/runtime/RequestController.h"

namespace login {

struct LoginNotice {
    std::string context; // mark-up
    bool ad = false;     // the advertisement shows with it
};

// The login web service: it has the list of servers and the notice of the day.
class LoginService : public One<LoginService, Lifetime::run> {
public:
    // Without a service there is no notice, and no server but the one that the command line names.
    //
    // A good reply goes into LoginData; after any other the list there stays. A newer request replaces a running one.
    void requestServerList();
    bool awaitsList() const { return listRequest.has_value(); }
    Signal<> listArrived;
    Signal<const std::string&> listFailed; // the text for the player, in mark-up

    void requestNotice(const Scope& owner, std::function<void(const LoginNotice&)> then) const; // `then` gets no errors

private:
    WebRequest request(std::string_view page, RequestController::Query) const;
    void listAnswered(const RequestController::Reply&);
    void offerGivenServer();

    std::optional<Scope> listRequest;
};

}
