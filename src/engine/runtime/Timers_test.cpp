#include "engine/runtime/Scope.h"
#include "engine/runtime/TestClock.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

struct TimersTest : testing::Test {
    Client client;
    TestClock& clock = static_cast<TestClock&>(client.put<Clock>(std::make_unique<TestClock>()));
    Scope owner;
    std::vector<int> calls;

    void pass(Milliseconds time, Milliseconds frame = 10ms) {
        for (Milliseconds end = clock.now() + time; clock.now() < end;) {
            clock.pass(frame);
            Timers::getme().runDelays();
            Timers::getme().runTimers();
        }
    }
};

TEST_F(TimersTest, CountsItsCallsAndEndsAfterTheLast) {
    const Timer timer = owner.every(
        1000ms, [&](int count) { calls.push_back(count); }, 3);
    pass(990ms);
    EXPECT_THAT(calls, ElementsAre());
    EXPECT_TRUE(timer.running());
    pass(10s);
    EXPECT_THAT(calls, ElementsAre(1, 2, 3));
    EXPECT_FALSE(timer.running());
}

TEST_F(TimersTest, DoesNotMakeUpForALongFrame) {
    owner.every(100ms, [&](int count) { calls.push_back(count); });
    pass(1050ms, 350ms);
    EXPECT_THAT(calls, ElementsAre(1, 2, 3));
}

TEST_F(TimersTest, StopsInItsOwnCallAndInAnothers) {
    Timer first, second;
    first = owner.everyFrame([&] { calls.push_back(1), first.stop(), second.stop(); });
    second = owner.everyFrame([&] { calls.push_back(2); });
    pass(50ms);
    EXPECT_THAT(calls, ElementsAre(1));
    second.stop();
}

TEST_F(TimersTest, FallsSilentWithItsOwner) {
    owner.every(10ms, [&] { calls.push_back(1), owner.end(); });
    owner.after(10ms, [&] { calls.push_back(2), owner.after(0ms, [&] { calls.push_back(3); }); });
    pass(50ms);
    EXPECT_THAT(calls, ElementsAre(2, 1));
}

TEST_F(TimersTest, AFailingCallLeavesTheOthers) {
    owner.every(10ms, [] { throw std::runtime_error("broken"); });
    owner.every(10ms, [&](int count) { calls.push_back(count); });
    pass(20ms);
    EXPECT_THAT(calls, ElementsAre(1, 2));
}
