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
        echo(0ms);
    }
    void echoAfter(Milliseconds time) { // from now on
        delay = time;
        pass(2s + time);
    }
    void echo(Milliseconds after) {
        for (const Pulse& pulse = Pulse::getme(); pulse.awaited() && *pulse.awaited() + after <= clock.now();)
            server.push(stCretPing{});
    }
    void work() override {
        TestNetwork::pump();
        echo(delay);
    }

    Milliseconds delay = 1h; // of the pings' echoes
};
