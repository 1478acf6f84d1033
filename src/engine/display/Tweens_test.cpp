/*
 * Tests that a new movement replaces a running one, reaches its goal exactly, and may be destroyed
 * by its own completion.
 */
#include "engine/display/Tweens.h"

#include "engine/display/Image.h"
#include "engine/runtime/TestDevice.h"

#include <gtest/gtest.h>

TEST(Glide, ANewOneReplacesTheOldAndEndsExactlyAtItsGoal) {
    TestDevice device;
    Box box;
    Glide glide{box};
    std::string told;
    const Scope scope;
    scope.listen(glide.movecomplete, [&] { told += "signal"; });

    glide.moveto(100'000, 0, Glide::usual, [&] { told += "old "; });
    // After 120 of 250 ms the curve has covered 1 - 0.52³, about 0.86 of the way; an even movement
    // would be at 48,000.
    device.pass(120ms);
    EXPECT_GT(box.x(), 60'000); // quick at first
    glide.moveto(-226, 0.1f, Glide::usual, [&] { told += "new "; });
    device.pass(240ms);
    EXPECT_TRUE(glide.moving());
    device.pass(20ms);
    EXPECT_EQ(box.position(), (Point{-226, 0.1f}));
    EXPECT_EQ(told, "new signal");
}

TEST(Glide, ItsCompletionMayDestroyIt) {
    TestDevice device;
    Box box;
    auto glide = std::make_unique<Glide>(box);
    glide->moveto(10, 0, 100ms, [&] { glide.reset(); });
    device.pass(200ms);
    EXPECT_FALSE(glide);
}
