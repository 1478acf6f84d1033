/*
 * Plays the server's part through `TestNetwork`: the tests push records, edit the settings, and
 * look at what the client sends back. They cover records of odd sizes, the defaults of a new
 * character, a change made without a connection, and the switches of the automatic skills.
 */
#include "game/settings/UserSettings.h"

#include "engine/network/TestNetwork.h"
#include "engine/runtime/TestDevice.h"
#include "game/script/orders.h"

#include <gtest/gtest.h>

namespace {

using Record = UserSettings::Record;

// `settings` is fetched before the constructor's body runs, and the listener is registered before
// the line opens, so no record can be missed.
struct Settings : testing::Test, TestDevice {
    Settings() {
        UserSettings::listenToServer();
        server.open();
    }
    TestNetwork server;
    UserSettings& settings = UserSettings::getme();
};

// Has the id and the first two fields of the real record but a free number of bytes after them, so
// that a test can send bodies that are too short or too long.
struct RawSettings {
    static constexpr MsgId value = Record::value;
    bool boNewHuman;
    i32 nSize;
    Rest<> options;
};

TEST_F(Settings, OnlyWhatWasStoredCounts) {
    const struct {
        int storedSize;
        std::size_t bytesSent;
        bool music, byte72, byte73, lastByte;
    } cases[] = {{78, 78, true, true, true, true},
                 {60, 78, true, true, false, false},
                 {78, 60, true, true, false, false},
                 {90, 83, true, true, true, true},
                 {-5, 78, false, false, false, false}};
    // All option bytes are sent as 1, so a field reads false only where its byte was cleared or
    // missing. `boStrongGX` is the 60th option byte and `boStrongWW` the 61st, which puts the
    // limit of 60 between them.
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.storedSize << " of " << c.bytesSent);
        server.push(RawSettings{false, c.storedSize, Bytes(c.bytesSent, 1)});
        EXPECT_EQ(settinginfo().boBGMusic, c.music);
        EXPECT_EQ(settings.marker("boStrongGX"), c.byte72);
        EXPECT_EQ(settings.marker("boStrongWW"), c.byte73);
        EXPECT_EQ(settinginfo().hasSend2Svr, c.lastByte);
        EXPECT_EQ(settinginfo().nSize, 78);
    }
    EXPECT_TRUE(server.sentIds().empty());
}

TEST_F(Settings, ANewRoleAnswersWithTheDefaultsAndNothingGoesOutBefore) {
    settings.setAuoSkill(1003, true);
    settings.send();
    EXPECT_TRUE(server.sentIds().empty());

    // `boFps` must not survive, because the defaults are built on the client's own record.
    // `auto1003`, set there earlier, must.
    server.push(Record{.boNewHuman = true, .boFps = true});
    ASSERT_EQ(server.sent<Record>(), std::vector{settinginfo()});
    EXPECT_TRUE(settinginfo().boKeepHp && settinginfo().hasSend2Svr && settinginfo().auto1003);
    EXPECT_FALSE(settinginfo().boNewHuman || settinginfo().boFps);
}

TEST_F(Settings, WhatALostLineKeptBackGoesOutOnTheWayBack) {
    server.push(Record{});
    server.close();
    settings.setAuoSkill(1003, true);
    EXPECT_FALSE(settings.send());
    server.open();
    // `send` has already put the changed record into `stored`, so this older one would pass for
    // news. The question that is still open keeps `receive` from applying it.
    server.push(Record{}); // the record from before the change
    EXPECT_TRUE(settinginfo().auto1003);
    Questions::getme().goOut();
    EXPECT_EQ(server.sent<Record>(), std::vector{settinginfo()});
}

TEST_F(Settings, EachSkillHasItsOwnSwitchButTheFireWallReadsOff) {
    for (int skill = 1000; skill <= 3010; ++skill) {
        const std::string field = "auto" + std::to_string(skill);
        settings.setAuoSkill(skill, true);
        // The field is looked up by its name, independently of the table in UserSettings.cpp, so a
        // wrong pair there would show. Ids without a field must stay without effect.
        EXPECT_EQ(settings.marker(field), wire::HasProperty<Record>(field)) << skill;
        EXPECT_EQ(settings.isAutoSkill(skill), settings.marker(field) && skill != 2008) << skill;
        settings.setAuoSkill(skill, false);
    }
}

}
