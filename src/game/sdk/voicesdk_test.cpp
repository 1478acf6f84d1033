/*
 * Checks the two voice classes against a simulated extension. The code under test calls the
 * extension, `TestVoice` notes the calls as text, and `tell`, `recognise` and `report` play the
 * extension's answers. `service.calls()` hands over the calls noted so far and forgets them, so
 * each check sees what happened since the previous one.
 */
#include "game/sdk/voicesdk.h"

#include "engine/runtime/TestDevice.h"
#include "game/sdk/TestVoice.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Voice : testing::Test, TestDevice {
    const TestVoice service{native.voice};
    Scope scope;
    // The comma expression switches to a phone before `getme` runs, because on a desktop the calls
    // would do nothing. `service` is declared first, so it is already in place by then.
    voicesdk& voice = (native.platform.system = Platform::ios, voicesdk::getme());
};

}

// An empty room id goes out as the text "null", as the `login` case shows.
TEST_F(Voice, CallsTheExtensionByItsNamesAndOnADesktopNothing) {
    const struct {
        std::function<void(const VoiceSDK&)> operation;
        const char* call;
    } cases[] = {
        {[](auto& sdk) { sdk.newIntent(); }, "newIntent()"},
        {[](auto& sdk) { sdk.init("1000001", false, "{}", "s"); }, R"(init("1000001",false,"{}","s"))"},
        {[](auto& sdk) { sdk.login("", "7", "侠"); }, R"(login("null","7","侠"))"},
        {[](auto& sdk) { sdk.loginBinding("r", "7", "侠"); }, R"(loginBinding("r","7","侠"))"},
        {[](auto& sdk) { sdk.logout(); }, "logout()"},
        {[](auto& sdk) { sdk.setMicMode(2); }, "setMicMode(2)"},
        {[](auto& sdk) { sdk.openMic(); }, "openMic()"},
        {[](auto& sdk) { sdk.closeMic(); }, "closeMic()"},
        {[](auto& sdk) { sdk.record(4); }, "record(4)"},
        {[](auto& sdk) { sdk.stoprecord(); }, "stoprecord()"},
        {[](auto& sdk) { sdk.cancelrecord(); }, "cancelrecord()"},
        {[](auto& sdk) { sdk.playAudio("a", "b"); }, R"(playAudio("a","b"))"},
        {[](auto& sdk) { sdk.stopAudio(); }, "stopAudio()"},
    };
    // The same operation runs on both systems. The first `calls()` has emptied the list, so the
    // second proves that the desktop added nothing.
    for (const auto& [operation, call] : cases) {
        native.platform.system = Platform::android;
        operation(VoiceSDK::getme());
        EXPECT_THAT(service.calls(), ElementsAre(std::string{"orvanevoice"} + call));
        native.platform.system = Platform::desktop;
        operation(VoiceSDK::getme());
        EXPECT_THAT(service.calls(), IsEmpty());
    }
}

// `init` may be repeated until the extension reports success, and is silent after that.
TEST_F(Voice, IsInitialisedUntilItIsReadyAndRecordsWhileItIsLoggedIn) {
    const auto callsOfInit = [&] {
        voice.init("7", "\"侠\"", "game.test");
        return service.calls();
    };
    // The quotes in the nickname must arrive escaped, since the name travels inside a JSON text.
    const auto init =
        ElementsAre("orvanevoicenewIntent()", testing::HasSubstr(R"(,false,"{"uid":"7","nickname":"\"侠\""}","game.test"))"));
    EXPECT_THAT(callsOfInit(), init);
    // Code 1 means failure, so the next `init` must start the service again.
    service.tell("SDKINITED", 1);
    EXPECT_THAT(callsOfInit(), init);
    service.tell("SDKINITED");
    EXPECT_THAT(callsOfInit(), IsEmpty());

    const struct {
        const char* event;
        int code;
        bool logined;
    } steps[] = {{"Login", 1, false}, {"Login", 0, true}, {"errormessage", 1, true}, {"LogOut", 1, false}};
    // The steps build on each other: the error message in the third leaves the login of the second
    // standing, while "LogOut" ends it even with code 1. The five calls are `playAudio`, `record`,
    // `stoprecord`, `cancelrecord` and `stopAudio`.
    for (const auto& step : steps) {
        service.tell(step.event, step.code);
        EXPECT_EQ(voice.logined(), step.logined);
        EXPECT_EQ(voice.playAudio("http://a"), step.logined);
        voice.record(1);
        voice.stoprecord();
        voice.cancelrecord();
        voice.stopAudio();
        EXPECT_EQ(service.calls().size(), step.logined ? 5u : 0u);
    }
}

TEST_F(Voice, ItsAnswerMayComeAsATextOrAsAnObject) {
    std::vector<std::string> heard;
    scope.listen(voice.recorded,
                 [&](const voicesdk::Recording& r) { heard.push_back(r.text + r.url + toText(r.voicetime.count())); });
    service.recognise("你好", "http://a", 1500);
    // The same message once more, with `data` as a nested object. Both must be heard alike: text,
    // address and 1500 milliseconds joined into one string.
    native.voice.report(R"({"callbackType":"voice_message","code":0,"data":{"text":"你好","url":"http://a","voicetime":1500}})");
    frame();
    EXPECT_THAT(heard, ElementsAre("你好http://a1500", "你好http://a1500"));
}
