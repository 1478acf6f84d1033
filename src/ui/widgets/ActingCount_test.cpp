/*
 * Runs one count of three seconds in three ways, undisturbed, stopped and restarted, and compares
 * the log of numbers and acts.
 */
#include "ui/widgets/ActingCount.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

TEST(ActingCount, ActsOnceOrNever) {
    enum Meanwhile { nothing, stops, restarts };
    const struct {
        Meanwhile meanwhile;
        std::string log;
    } cases[] = {{nothing, "3210!"}, {stops, "32"}, {restarts, "323210!"}};
    TestClient game;
    for (const auto& c : cases) {
        const Scope owner;
        std::string log;
        ActingCount count{owner, [&](int left) { log += toText(left); }, [&] { log += '!'; }};
        count.start(3);
        // By 1.5 seconds "32" is logged. A restart then writes 3 at once and runs in full, giving
        // "32" and "3210!" with a single act.
        game.pass(1500ms);
        if (c.meanwhile == stops) count.stop();
        if (c.meanwhile == restarts) count.start(3);
        game.pass(5s);
        EXPECT_EQ(log, c.log);
    }
}
