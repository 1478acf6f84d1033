#include "server/SampleServer.h"

#include "buildSettings.h"
#include "game/login/Pulse.h"
#include "game/login/TestLogin.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

#include <thread>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The real login flow on real sockets. Loading a map is simulated, and takes the time `loading`.
struct Player : TestLogin {
    SampleServer server;
    Scenario& scenario = server.realm.scenario;
    Milliseconds loading = 200ms;
    std::vector<InitGameStageDecoder> maps;

    Player() : TestLogin(Socket::ofDevice()) {
        MsgProc::getme().on(scope, [this](const InitGameStageDecoder& map) {
            maps.push_back(map);
            scope.after(loading, [this] { session.SetGameProgress(PROG_GAME); });
        });
    }
    void work() override {
        server.poll(clock.now());
        // Real sockets need real time.
        if (session.progress() != PROG_GAME) std::this_thread::sleep_for(20us);
        TestLogin::work();
    }
    bool reaches(Progress wanted) {
        for (auto left = 60'000ms; left > 0ms && session.progress() != wanted; left -= frameTime) pass(frameTime);
        return session.progress() == wanted;
    }
    void logIn(bool isISP = false, const char* password = buildSettings::developerPassword) {
        flow.login({"127.0.0.1", server.port(), "1", "1", 1, isISP, buildSettings::developerAccount, password});
    }
    bool enter(bool isISP = false) {
        logIn(isISP);
        if (!reaches(PROG_SELCHAR)) return false;
        flow.chooseRole(1);
        return reaches(PROG_GAME);
    }
};

TEST(SampleServer, LeadsIntoTheTown) {
    const struct {
        const char* name;
        bool isISP;
        Scenario scenario;
    } cases[]{
        {"account", false, {}}, {"platform", true, {}}, {"slow", false, {.delay = 4s}}, {"bytes", false, {.byteByByte = true}}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Player player;
        player.scenario = c.scenario;
        ASSERT_TRUE(player.enter(c.isISP));
        EXPECT_EQ(player.flow.roles().size(), 3u);
        ASSERT_EQ(player.maps.size(), 1u);
        EXPECT_EQ(player.maps[0].szName, "苏映雪");
        EXPECT_EQ(player.maps[0].szMapName, "青石镇");
        EXPECT_THAT(player.alerts, IsEmpty());
    }
}

TEST(SampleServer, RefusesAWrongPassword) {
    Player player;
    player.logIn(false, "guess");
    player.pass(2s);
    EXPECT_EQ(player.session.progress(), PROG_LOGIN);
    EXPECT_THAT(player.alerts, ElementsAre(testing::Field(&LoginAlert::index, -1)));
}

TEST(SampleServer, MakesARoleWhoseNameIsFree) {
    Player player;
    player.logIn();
    ASSERT_TRUE(player.reaches(PROG_SELCHAR));
    player.flow.createRole("云无涯", 2, 3);
    player.pass(2s);
    EXPECT_THAT(player.alerts, ElementsAre(LoginAlert{.section = "loginerrortxt", .index = -1}));

    player.flow.createRole("白小棠", 2, 3);
    ASSERT_TRUE(player.reaches(PROG_GAME));
    EXPECT_EQ(player.session.szName, "白小棠");
}

TEST(SampleServer, AnswersInTheWorld) {
    Player player;
    player.server.realm.answers.load("sample/server");
    std::vector<std::string> heard;
    MsgProc::getme().on(player.scope, [&](const AvaterStageReadyEncoder&) { heard.push_back("ready"); });
    MsgProc::getme().on(player.scope, [&](const stQuestScriptDataDecoder& command) { heard.push_back(command.str); });
    ASSERT_TRUE(player.enter());
    Milliseconds delay = 1h;
    player.scope.listen(Pulse::getme().measured, [&](Milliseconds measured, auto) { delay = measured; });

    TcpSock::getme().send(AvaterStageReadyEncoder{});
    TcpSock::getme().send(stQuestClientDataEncoder{.str = "Echo()"});
    player.pass(5s);
    EXPECT_THAT(heard, ElementsAre("ready", "returnstr`青石镇欢迎你"));
    EXPECT_LT(delay, 1s);
}

TEST(SampleServer, TellsNothingTwiceWhenTerse) {
    Host host;
    host.realm.scenario.terse = true;
    host.realm.answers.add("OnLogin\nall`\n\nOnEmptied\nemptied`");
    const auto told = [&host] {
        std::vector<std::string> beforeTheMap;
        const Guest guest{host, "云无涯"};
        FrameCutter cutter;
        cutter.feed(guest.bytes);
        for (RawMessage message;
             cutter.next(message) == FrameCutter::Found::message && message.id != InitGameStageDecoder::value;)
            if (message.id == stQuestScriptDataDecoder::value) beforeTheMap.push_back(message.as<stQuestScriptDataDecoder>().str);
        return beforeTheMap;
    };
    EXPECT_THAT(told(), ElementsAre("all`", "emptied`"));
    EXPECT_THAT(told(), ElementsAre("all`", "emptied`")); // everything again, because the client had ended the connection
    const Guest present{host, "云无涯"};
    host.server.dropConnections();
    EXPECT_THAT(told(), ElementsAre("emptied`"));
    EXPECT_THAT(told(), ElementsAre("all`", "emptied`"));
}

TEST(SampleServer, HasARoleInTheWorldOnce) {
    Host host;
    const Guest lost = Guest::ready(host, "云无涯"), back = Guest::ready(host, "云无涯");
    EXPECT_EQ(host.realm.world.find(lost.id), nullptr);
    EXPECT_NE(host.realm.world.find(back.id), nullptr);
}

TEST(SampleServer, AFirstLoginGivesUpIfTheGameServerIsAway) {
    Player player;
    player.scenario.closesAt = AvaterLoginEncoder::value;
    EXPECT_FALSE(player.enter());
    player.pass(1min);
    EXPECT_EQ(player.fullReturns, 1);
}

TEST(SampleServer, ReLogins) {
    const struct {
        const char* name;
        Scenario scenario;
        Milliseconds lasts;
        Progress ends;
        std::vector<int> alerts = {};
        Milliseconds loading = 200ms;
    } cases[]{
        {"a short loss", {}, 0s, PROG_GAME},
        {"back after 30 s", {.gone = true}, 30s, PROG_GAME},
        {"gone", {.gone = true}, 1h, PROG_LOGIN},
        {"slow", {.delay = 7s}, 1h, PROG_GAME},
        {"mute", {.delay = 1h}, 1h, PROG_LOGIN},
        {"a map that loads for long", {}, 0s, PROG_GAME, {}, 60s},
        {"closing at the login", {.closesAt = NormalUserLogin::value}, 1h, PROG_LOGIN},
        {"closing at the game login for longer than nine attempts", {.closesAt = AvaterLoginEncoder::value}, 100s, PROG_GAME},
        {"closing at the choice for a while", {.closesAt = SelectAvaterEncoder::value}, 12s, PROG_GAME},
        {"still logged in for a while", {.loginCode = -6}, 12s, PROG_GAME},
        {"refusing the account", {.loginCode = -3}, 1h, PROG_LOGIN, {-3}},
        {"refusing the role", {.choiceCode = -5}, 1h, PROG_LOGIN, {-5}},
        {"still holding the lost session", {.gameLoginCode = -2}, 100s, PROG_GAME},
        {"turning away once", {.gameLoginCode = -1}, 6s, PROG_GAME},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Player player;
        ASSERT_TRUE(player.enter());
        player.scenario = c.scenario;
        player.loading = c.loading;
        player.scope.after(c.lasts, [&] { player.scenario = {}; });
        player.server.dropConnections();
        player.pass(1s);
        EXPECT_EQ(player.busyText, "第1次重登陆中,请稍候");
        for (int seconds = 0; seconds < 180 && player.session.isReconnect; ++seconds) player.pass(1s);

        const bool back = c.ends == PROG_GAME;
        EXPECT_EQ(player.session.progress(), c.ends);
        EXPECT_EQ(player.busyText, "");
        EXPECT_EQ(player.fullReturns, back ? 0 : 1);
        EXPECT_EQ(player.maps.size(), back ? 2u : 1u);
        EXPECT_EQ(TcpSock::getme().connected(), back);
        std::vector<int> codes;
        for (const LoginAlert& alert : player.alerts) codes.push_back(alert.index);
        EXPECT_EQ(codes, c.alerts);
    }
}

}
