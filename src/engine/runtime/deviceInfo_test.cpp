/*
 * Runs the questions of deviceInfo against a fake phone that records each call and gives prepared
 * answers. The first test asks each question in its table on each system and checks both the
 * answer and the calls made. The package's id has its own test, because its cache makes the number
 * of calls depend on earlier ones.
 */
#include "engine/runtime/deviceInfo.h"

#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/TestDevice.h"

#include <gmock/gmock.h>

namespace {

constexpr Platform::System systems[]{Platform::desktop, Platform::android, Platform::ios};

// Turns numbers into text, so that all the cases can share one type of function.
std::string written(auto answer) { return std::to_string(answer); }

}

TEST(deviceInfo, AsksThePhoneOrAnswersNeutrally) {
    using namespace deviceInfo;
    // `call` is the native call as the fake records it, with its arguments, and `neutral` is the
    // answer where no call may be made. The two flags name the phones that must be asked: one
    // `false` at the end means only iOS, `true, false` only Android.
    const struct {
        std::string (*ask)();
        std::string call, neutral;
        bool onAndroid = true, onIOS = true;
    } cases[]{
        {[] { return getBundleInfo("customBg"); }, R"(getManifestMeta("customBg"))", ""},
        {getDeviceid, "getDeviceID()", "context is null"},
        {getDeviceModel, "getDeviceModel()", "device is not ios", false},
        {getDeviceToken, "getDeviceToken()", "", false},
        {getADIdentifier, "getADIdentifier()", ""},
        {getIDFV, "getIDFV()", ""},
        {getDeviceBuildVersion, "getDeviceBuildVersion()", ""},
        {getDevicePower, "getDevicePower()", "context is null"},
        {[] { return written(getSystemTime()); }, "getSystemTime()", "0"},
        {[] { return written(int{getDeviceMute()}); }, "getDeviceMute()", "0"},
        {[] { return written(Width()); }, "Width()", "0", true, false},
        {[] { return written(Height()); }, "Height()", "0", true, false},
        {[] { return written(immersiveWidth()); }, "immersiveWidth()", "0", true, false},
        {[] { return written(immersiveHeight()); }, "immersiveHeight()", "0", true, false},
        {[] { return written(int{isImmersiveModeSupported()}); }, "isImmersiveModeSupported()", "0", true, false},
        {[] { return written(int{immersiveMode()}); }, "immersiveMode(true)", "0", true, false},
        {[] { return written(int{leanMode()}); }, "leanMode()", "0", true, false},
        {[] { return written(int{showSystemUI()}); }, "showSystemUI()", "0", true, false},
        {[] { return written(int{showUnderSystemUI()}); }, "showUnderSystemUI()", "0", true, false},
    };
    TestDevice game;
    for (const auto& c : cases)
        for (const Platform::System system : systems) {
            game.native.platform.system = system;
            // Forgets the calls of the round before, so that the check below sees exactly this
            // round's.
            game.native.device.calls.clear();
            // "1" works as a text, as a number and as true, so one answer fits each case.
            game.native.device.answers[c.call] = "1";
            // A desktop matches neither system, so it is expected to make no call.
            const bool asked = system == Platform::android ? c.onAndroid : system == Platform::ios && c.onIOS;
            EXPECT_EQ(c.ask(), asked ? "1" : c.neutral) << c.call << " on " << system;
            EXPECT_EQ(game.native.device.calls, asked ? std::vector{c.call} : std::vector<std::string>{}) << " on " << system;
        }
    // The loop ended with iOS, so this is a phone whose extension is missing. It must answer as a
    // desktop does.
    game.native.platform.deviceExtension.reset();
    EXPECT_EQ(getDeviceid(), "context is null");
}

TEST(deviceInfo, LearnsThePackagesIdOnce) {
    TestDevice game;
    EXPECT_EQ(deviceInfo::getAppID(), SystemUtil::applicationId);
    game.native.platform.system = Platform::android;
    // The fake has no answer yet. This empty id must not be cached, or the next lines would fail.
    EXPECT_EQ(deviceInfo::getAppID(), "");
    game.native.device.answers["getAppID"] = R"("a.game")";
    for (int i = 0; i < 2; ++i) EXPECT_EQ(deviceInfo::getAppID(), "a.game");
    // One call gave the empty id and one the real id. The second round of the loop came from the
    // cache.
    EXPECT_EQ(game.native.device.calls.size(), 2u);
}
