#pragma once

#include "engine/component/TestScreen.h"
#include "game/login/Pulse.h"
#include "game/login/Session.h"
#include "game/login/records.h"
#include "game/script/TestScripts.h"
#include "game/script/orders.h"

#include <gtest/gtest.h>

// A player on a map, with a connection that the test can delay and break.
struct Line : testing::Test, TestScreen {
    TestScripts server;
    Scope screen;

    Line() {
        Pulse::getme();
        LuaScript::getme();
        Questions::getme();
        Session::getme().SetGameProgress(PROG_GAME);
        server.open();
    }
    void comeBack() {
        server.forget();
        server.open();
        Questions::getme().goOut();
    }
    void echoPing() {
        pass(1100ms);
        server.push(stCretPing{});
    }
    void echoAfter(Milliseconds delay) { // sets the delay from now on
        server.push(stCretPing{});       // answers the last ping: the client sends the next one only after that
        server.forget();
        passUntil([this] { return !server.sent<stCretPing>().empty(); });
        pass(delay);
        server.push(stCretPing{});
    }
    void work() override { TestNetwork::pump(); }
};
