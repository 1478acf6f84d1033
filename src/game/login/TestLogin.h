#pragma once

#include "engine/network/TestNetwork.h"
#include "engine/runtime/TestDevice.h"
#include "game/login/LoginFlow.h"

// A client at its login screen.
class TestLogin : public TestDevice {
public:
    // Without `real`, the test plays the server with a TestNetwork.
    explicit TestLogin(std::unique_ptr<Socket> real = {}) : flow(flowOn(std::move(real))) {
        session.SetGameProgress(PROG_LOGIN);
        scope.listen(flow.alerted, [this](const LoginAlert& alert) { alerts.push_back(alert); });
        scope.listen(flow.busy, [this](std::string_view text) { busyText = text; });
        scope.listen(session.progressChanged, [this](Progress now) { fullReturns += now == PROG_LOGIN && !session.isReconnect; });
    }

    LoginFlow& flow;
    Session& session = Session::getme();
    std::vector<LoginAlert> alerts;
    std::string busyText;
    int fullReturns = 0; // changes to PROG_LOGIN outside a re-login
    Scope scope;

protected:
    void work() override { TestNetwork::pump(); }

private:
    LoginFlow& flowOn(std::unique_ptr<Socket> real) {
        if (real) client.put(std::move(real));
        return LoginFlow::getme();
    }
};
