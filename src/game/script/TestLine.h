#pragma once

#include "engine/component/TestScreen.h"
#include "game/login/Pulse.h"
#include "game/login/Session.h"
#include "game/login/records.h"
#include "game/script/TestScripts.h"
#include "game/script/orders.h"

#include <gtest/gtest.h>

// A player on a map, whose line to the server is as slow as the test wants, and breaks when it does.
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
    void echoAfter(Milliseconds delay) { // so long the line takes from now on
        server.push(stCretPing{});       // of the last ping, or there comes no other
        server.forget();
        passUntil([this] { return !server.sent<stCretPing>().empty(); });
        pass(delay);
        server.push(stCretPing{});
    }
    void work() override { TestNetwork::pump(); }
};
