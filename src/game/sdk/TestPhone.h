/*
 * Brings the fake phone to a finished channel login by playing the SDK's part: it sets the
 * extensions' answers, starts the listeners, then reports the callbacks as JSON. The set-up goes
 * to the base class as a callback, so it has to work before this class's own part is constructed,
 * and uses static functions only. A test then sends further callbacks with tell and reads the
 * recorded calls.
 */
#pragma once

#include "game/creatures/TestCreatures.h"
#include "game/login/Session.h"
#include "game/sdk/channelSdk.h"
#include "game/sdk/startSdk.h"

// A phone whose player has logged in through the channel, as user 1, and is in the sample's town.
class TestPhone : public TestCreatures {
public:
    // With the label sample, this login gives the account sample_1. A test replaces the userName
    // part as text, so its spacing matters.
    static constexpr auto goodLogin =
        R"({"code": 1, "user": {"userId": "u", "userName": "", "channelUserId": "1", "token": "t<1>",
                                          "channelId": "5", "productCode": "p"}})";

    explicit TestPhone(Platform::System system, const std::string& channel = "sample", const std::string& appId = "a.game",
                       const std::function<void()>& beforeTheMap = {})
        : TestCreatures([&] {
              comeIn(system, channel, appId);
              if (beforeTheMap) beforeTheMap();
          }) {}

    static void tell(const std::string& callback, const std::string& values) {
        Platform::getme().channelExtension->report(callback, values);
        Platform::getme().deliver();
    }
    // Returns the extension's calls that begin with `start`, and clears its list of calls.
    static std::vector<std::string> take(TestExtension& extension, std::string_view start) {
        // The whole list is emptied first, so the calls that don't match are lost to a later take.
        std::vector<std::string> calls = std::exchange(extension.calls, {});
        std::erase_if(calls, [&](const std::string& call) { return !call.starts_with(start); });
        return calls;
    }

private:
    static void comeIn(Platform::System system, const std::string& channel, const std::string& appId) {
        Platform& phone = Platform::getme();
        phone.system = system;
        dynamic_cast<TestExtension&>(*phone.channelExtension).answers["getChannelLabel"] = '"' + channel + '"';
        dynamic_cast<TestExtension&>(*phone.deviceExtension).answers["getAppID"] = '"' + appId + '"';
        startSdk();
        channelSdk::getme().init();
        // This must come before onLogin: it fetches the label that onLogin puts before the user's
        // id.
        tell("onInit", R"({"code": 1})");
        tell("onLogin", goodLogin);

        Session& session = Session::getme();
        session.szAccount = channelSdk::getme().user();
        session.nSvrZoneid = "3";
        session.nTrueZoneid = "12";
        session.serverName = "青石";
        // This is 4294967303, which needs more than 32 bits; its lower half is 7, so a test can
        // tell which of the two a report holds.
        session.dwUserOnlyId = Id64{(u64{1} << 32) + 7};
    }
};
