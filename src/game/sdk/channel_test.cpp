/*
 * Tests the channel's login, logout, payment and reports, the device's network events and the role
 * reports against fake extensions. A test builds a TestPhone, which is already logged in, sends
 * callbacks as the SDK would, and compares the recorded calls, the emitted signals and the state
 * in Session. Many calls are compared as whole strings, so the order of the JSON fields counts.
 * The lists of calls also hold what the set-up caused, so several tests clear them before the step
 * they examine.
 */
#include "engine/component/alertdialogmanager.h"
#include "game/combat/state/Gains.h"
#include "game/creatures/WorldFacts.h"
#include "game/login/LoginFlow.h"
#include "game/sdk/TestPhone.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Words = std::vector<std::string>;

// No alert gives an empty text, so a test can expect silence in the same way as a message.
std::string shownAlert() {
    const Alert* shown = alertdialogmanager::getme().shown();
    return shown ? shown->content : "";
}

// The events of the role reports that `extension` has received since the last call.
Words eventsTold(TestExtension& extension) {
    Words events;
    for (const std::string& call : std::exchange(extension.calls, {})) {
        constexpr std::string_view key = R"("_id":")";
        // The event is the text between the key and the next quote: "_id":"levelUp" gives levelUp,
        // and an empty id gives an empty word. A call without the key is skipped, except the
        // registration, which is recognised by its beginning.
        if (const std::size_t at = call.find(key); at != call.npos)
            events.push_back(call.substr(at + key.size(), call.find('"', at + key.size()) - at - key.size()));
        else if (call.starts_with(R"(dataStatitics("register")")) events.emplace_back("register");
    }
    return events;
}

}

// The cases follow the order in which the platform is chosen: the label if nothing else is there,
// then the user's name, then the app's own platform id. The last channel also encodes its token,
// but userToken must still return the plain one.
TEST(channelSdk, ALoginBecomesTheAccountAndItsProof) {
    const struct {
        std::string channel, platformID, userName, platform, token;
    } cases[]{
        {"sample", "", "", "sample", "t<1>"},
        {"sample", "", "Rain", "Rain", "t<1>"},
        {"pavik", "7", "Rain", "7", "dDwxPg=="},
    };
    for (const auto& c : cases) {
        TestPhone game{Platform::android, c.channel};
        // The phone has already logged in without this answer, so the second onLogin below is
        // needed to make the proof again.
        game.native.device.answers[R"(getManifestMeta("platformID"))"] = '"' + c.platformID + '"';
        game.tell("onLogin", replaceAll(game.goodLogin, R"("userName": "")", R"("userName": ")" + c.userName + '"'));
        const Session& session = Session::getme();
        EXPECT_EQ(channelSdk::getme().user(), c.channel + "_1");
        EXPECT_EQ(channelSdk::getme().userToken(), "t<1>");
        EXPECT_EQ(session.platfromIdStr, c.platform);
        EXPECT_EQ(session.szISPCheckParams,
                  formatText(R"({"pf":"%s","productCode":"p","channel":"5","userId":"u","token":"%s","platform":"%s"})",
                             c.channel, c.token, c.platform));
    }
}

// Covers unreadable data, a success without a user, and a start whose label can't be fetched. Each
// must emit its failure signal, or the login screen would keep waiting.
TEST(channelSdk, ADamagedAnswerIsAFailure) {
    TestPhone game{Platform::android};
    Scope scope;
    Words failed;
    scope.listen(channelSdk::getme().initFailed, [&] { failed.emplace_back("start"); });
    scope.listen(channelSdk::getme().loginFailed, [&] { failed.emplace_back("login"); });
    game.tell("onLogin", "{damaged");
    game.tell("onLogin", R"({"code": 1})");
    game.tell("onInit", "");
    game.native.channel.reactions["getChannelLabel"] = [](const auto&) { throw std::runtime_error("on purpose"); };
    game.tell("onInit", R"({"code": 1})");
    EXPECT_EQ(failed, (Words{"login", "login", "start", "start"}));
}

// The cases are a plain logout, one whose message forbids the next login, and a channel that
// ignores this message in the middle of the game, logs out once more itself and asks for the login
// after 500 ms.
TEST(channelSdk, ALogoutLeadsToTheLoginScreenAndMostlyOnToTheNextLogin) {
    const struct {
        std::string channel, message;
        Milliseconds nextLogin; // 0: immediately; -1: none
        bool logsOutAgain;
    } cases[]{{"sample", "", 0ms, false}, {"sample", "noLogin", -1ms, false}, {"android_relog", "noLogin", 500ms, true}};
    for (const auto& c : cases) {
        TestPhone game{Platform::android, c.channel};
        Scope scope;
        Words told;
        scope.listen(channelSdk::getme().loggedOut,
                     [&] { told.push_back("out at " + toText(int{Session::getme().progress()})); });
        scope.listen(channelSdk::getme().loginWanted, [&] { told.emplace_back("login"); });
        game.native.channel.calls.clear();
        // The fake SDK answers from inside the logout call, the earliest possible moment. The
        // answer must be recognised as the game's own and emit nothing.
        game.native.channel.reactions["logout"] = [&](const auto&) { game.native.channel.report("onLogout", R"({"code": 1})"); };
        game.tell("onLogout", R"({"code": 1, "msg": ")" + c.message + "\"}");
        EXPECT_EQ(channelSdk::getme().user(), "");
        // The progress is already 1 when loggedOut is emitted, so listeners find the game out of
        // the world. Only a login wanted immediately is in the list at this point.
        EXPECT_EQ(told, c.nextLogin == 0ms ? (Words{"out at 1", "login"}) : Words{"out at 1"});
        // The flag counts as 0 or 1, so a second logout call would fail here too.
        EXPECT_EQ(std::ranges::count(game.native.channel.calls, "logout()"), c.logsOutAgain);
        // This is just longer than the delay of 500 ms. Afterwards the list has one entry if no
        // login follows, otherwise two; a second loggedOut would make it longer.
        game.pass(600ms);
        EXPECT_EQ(told.size(), c.nextLogin < 0ms ? 1u : 2u);
    }
}

TEST(channelSdk, AFailedPaymentSaysWhyInPlainText) {
    TestPhone game{Platform::android};
    // The code decides first: with code 1 even the text of a cancelled payment shows nothing. The
    // case with an alert comes last, as nothing here closes it again.
    const std::pair<std::string, std::string> cases[]{
        {R"({"code": 1, "msg": "pay failure by cancel"})", ""},
        {R"({"code": 0, "msg": "pay failure by cancel"})", ""},
        {R"({"code": 0, "msg": "pay failure by <b>余额不足"})", "支付失败:&lt;b&gt;余额不足"},
    };
    for (const auto& [result, alert] : cases) {
        game.tell("onPay", result);
        EXPECT_EQ(shownAlert(), alert);
    }
}

TEST(channelSdk, TellsOfPurchasesOnlyWhereTheChannelAsks) {
    // Either the app's setting or the trait is enough. The channel test takes no role reports, but
    // still gets purchases if the setting asks for them.
    const std::tuple<std::string, std::string, bool> cases[]{
        {"sample", "", false}, {"sample", "1", true}, {"android_quillon", "", true}, {"test", "1", true}};
    for (const auto& [channel, upLoadItem, isTold] : cases) {
        TestPhone game{Platform::android, channel};
        game.native.device.answers[R"(getManifestMeta("UpLoadItem"))"] = '"' + upLoadItem + '"';
        TestPhone::me().m_dwMoney = 90;
        // Clear the calls only after the money is set, because a change of money is itself
        // reported to the channel.
        game.native.channel.calls.clear();
        channelSdk::getme().uploadItemInfo(101, 2, 10);
        // There is no item with this id, so at most the first of the two calls is reported.
        channelSdk::getme().uploadItemInfo(-1, 2, 10);
        EXPECT_EQ(game.native.channel.calls,
                  isTold ? Words{R"(setExtData("{"money":10,"bindMoney":0,"leftMoney":90,"leftBindMoney":0,"itemCount":2,)"
                                 R"("itemName":"金创药","itemDesc":"","_id":"buyItem"}"))"}
                         : Words{});
    }
}

TEST(DeviceEvents, AnotherNetworkLeadsToAReLogin) {
    TestPhone game{Platform::android};
    // The order matters: NO has no icon of its own and keeps the one that WIFI has set. Only the
    // change to WWAN asks for a new login.
    const std::tuple<std::string, std::string, bool> reports[]{
        {"WIFI", "control_wifi", false}, {"NO", "control_wifi", false}, {"WWAN", "control_wwan", true}};
    for (const auto& [kind, icon, isLost] : reports) {
        game.native.device.report("networkstatus", kind);
        game.frame();
        EXPECT_EQ(Session::getme().GamesignalStr, icon);
        EXPECT_EQ(Session::getme().isReconnect, isLost) << kind;
    }
}

TEST(RoleReports, FollowANewRoleByWhatItsChannelTakes) {
    // The empty words are reports with an empty _id, such as the one for a change of money. An
    // application id with merrow leaves them out, and the channel test gets no reports.
    const Words life{"createRole", "enterServer", "", "", "levelUp"};
    const struct {
        std::string channel, appId;
        Words toChannel;
    } cases[]{
        {"sample", "a.game", life}, {"sample", "a.merrow", {"createRole", "enterServer", "levelUp"}}, {"test", "a.game", {}}};
    for (const auto& c : cases) {
        // The registration and the new role must happen after the channel's login but before the
        // map, as they do for a real new player.
        TestPhone game{Platform::android, c.channel, c.appId, [] {
                           LoginFlow::getme().accountRegistered();
                           LoginFlow::getme().roleCreated({.szPlayerName = "[S12]Rain", .dwUserOnlyId = Id64{9}});
                       }};
        game.me().m_dwMoney = 600;
        WorldFacts::getme().setGuildName(5, "天下");
        PlayerIntoViewDecoder looks = game.player(game.ownId, game.start, "[S12]Rain");
        looks.feature.dwClanId = 5;
        game.me().featureChanged(looks.feature);
        combat::Gains::getme().levelChanged({10, 11, 1'700'000'100});
        combat::Gains::getme().levelChanged({11, 12}); // without a time, nothing is reported
        game.pass(2s);
        Words toStatistics = life;
        // The statistics get the registration where the channel gets the new role; the other
        // events are the same.
        toStatistics[0] = "register";
        EXPECT_EQ(eventsTold(game.native.device), toStatistics);
        EXPECT_EQ(eventsTold(game.native.channel), c.toChannel) << c.channel << ' ' << c.appId;
    }
}

// The money changes last, so its report is the last call on both extensions. The two differ in the
// role's id: of 4294967303 the statistics get the lower 32 bits, 7, and the channel gets the whole
// number. The name loses its [S12].
TEST(RoleReports, HaveAllFieldsInTheirOrder) {
    TestPhone game{Platform::ios};
    auto map = TestMap::record(TestMap::field, {30, 30});
    map.szName = "[S12]Rain";
    game.server.push(map);
    game.me().m_dwMoney = 70;
    const std::string common = R"("roleName":"Rain","roleLevel":10,"zoneId":"3","zoneName":"青石","balance":70,"vip":"1",)"
                               R"("partyName":"无帮派","_id":"","extra":1700000000,"rolepos":)";
    EXPECT_EQ(game.native.device.calls.back(),
              R"(dataStatitics("roleData","{"userId":"sample_1","roleId":"7",)" + common + R"("-1"}"))");
    EXPECT_EQ(game.native.channel.calls.back(),
              R"(setExtData("{"roleId":"4294967303",)" + common + R"("-1","leveUptime":"0","job":"0"}"))");
}

TEST(RoleReports, AFailingServiceCostsThePlayerNothing) {
    TestPhone game{Platform::android};
    for (TestExtension* extension : {&game.native.device, &game.native.channel})
        for (const char* report : {"dataStatitics", "setExtData"})
            extension->reactions[report] = [](const auto&) { throw std::runtime_error("on purpose"); };
    // The change of money causes the reports, and both extensions throw at them. The assignment
    // itself must still succeed.
    EXPECT_NO_THROW(game.me().m_dwMoney = 70);
}

TEST(RoleReports, TellTheChannelOfALeaveOnlyAfterALostConnection) {
    for (const bool isLost : {false, true}) {
        TestPhone game{Platform::android};
        // The results are ignored; the calls only empty the lists, so the entry into the game
        // isn't counted below.
        eventsTold(game.native.channel), eventsTold(game.native.device);
        if (isLost) TestMap::relogin();
        LoginFlow::getme().toSelectServer();
        EXPECT_EQ(eventsTold(game.native.channel), isLost ? Words{"leave"} : Words{});
        EXPECT_EQ(eventsTold(game.native.device), Words{"leaveServer"});

        // The role's life ends and a new one begins on the same phone. The entry must be reported
        // again, so nothing may remember that it was reported before.
        game.client.end(Lifetime::role);
        game.server.open();
        Session::getme().admit();
        game.enter(TestMap::field, {30, 30});
        EXPECT_THAT(eventsTold(game.native.device), testing::Contains("enterServer"));
    }
}
