#pragma once

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace events {

// Tests an event's dialog in the whole client. The test plays the server.
class TestEvent : public testing::Test {
protected:
    using Texts = std::vector<std::string>;
    explicit TestEvent(const char* name) : name(name) {}

    void send(const std::string& code) { // "CODE" or "CODE`DATA"
        game.script(formatText("opendialog`%s`%s", name, code));
        game.pass(100ms);
    }
    void tap(int id) {
        game.tap(name, id);
        game.pass(100ms);
    }
    Texts news() { // the requests since the last call
        const Texts all = game.requests();
        return {all.begin() + std::ptrdiff_t(std::exchange(seen, all.size())), all.end()};
    }
    template <class T = Q8Component> T& get(int id) { return game.control<T>(name, id); }

    const char* const name;
    TestClient game;

private:
    std::size_t seen = 0;
};

}
