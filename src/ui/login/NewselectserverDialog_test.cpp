/*
 * Drives the login screen from outside: taps go to controls by number, and texts, requests, the
 * socket and the saved data are read back afterwards. The web service, the channel and, in many
 * tests, the game server are played by the test itself. A channel login runs in a fixed order:
 * withChannel shows the screen and asks for the notice, accept reports the user and asks for the
 * list, and answer then replies to the requests in the order they were sent. Tests that begin
 * without withChannel mostly use the account form instead.
 */
#include "ui/login/NewselectserverDialog.h"

#include "app/TestClient.h"
#include "buildSettings.h"
#include "engine/display/AssetManager.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/protectedStorage.h"
#include "game/login/LoginFlow.h"
#include "ui/login/AdvertisementDialog.h"
#include "ui/login/LoginService.h"

#include <gmock/gmock.h>

namespace login {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
constexpr auto screenName = "NewselectserverDialog";

// Data travels as a string that itself holds JSON, so its quotes are escaped: {"Ver": "v1"} is
// sent as {\"Ver\": \"v1\"}. Backslashes are not escaped, so the data must contain none.
std::string envelope(std::string_view data) { return R"({"ErrorCode": 0, "Data": ")" + replaceAll(data, "\"", "\\\"") + "\"}"; }

// Servers are numbered from 1, and a short list of statuses is filled up with 102. For example,
// listOf(5, {104, 101, 101}) gives 104, 101, 101, 102, 102, and its second server is 区2 at
// host2:9002 with tid 102. By default the first server has 101, the recommended status.
std::string listOf(int count, std::vector<int> statuses = {101}) {
    statuses.resize(std::size_t(count), 102);
    std::string list;
    for (int n = 1; n <= count; ++n)
        list +=
            formatText(R"(%s{"server_id": %d, "tid": "%d", "tradeid": 7, "server_address": "host%d:%d", "server_name": "区%d",)"
                       R"( "server_status": %d})",
                       n > 1 ? "," : "", n, n + 100, n, 9000 + n, n, statuses[std::size_t(n - 1)]);
    return envelope(R"({"Ver": "v1", "server_list": [)" + list + "]}");
}

// With the default peer a test answers the game's messages by hand through `server`; with
// TestClient::sampleServer it only waits for the progress it expects.
struct LoginScreen : TestClient {
    explicit LoginScreen(Peer peer = theTest) : TestClient(PROG_LOGIN, peer) { subject = screenName; }

    bool shows(int id) { return control(id).isOnScreen(); }
    std::string alert() const {
        const Alert* shown = alertdialogmanager::getme().shown();
        return shown ? shown->content : "";
    }
    // Gives the text of one label from each row of a list, in the list's own order; children that
    // are not a Row are passed over.
    std::vector<std::string> rows(int list, int label) {
        std::vector<std::string> texts;
        control(list).eachControl([&](Q8Component& row) {
            if (auto* cell = dynamic_cast<Row*>(&row)) texts.push_back(cell->get<Q8Label>(label).text());
        });
        return texts;
    }

    void showAgain() { LoginFlow::getme().toSelectServer(), pass(100ms); }
    void restart() { // reads the saved login from the disk
        client.end(Lifetime::role);
        client.release<LoginData>();
        showAgain();
    }
    // Simulates a phone with a channel.
    void withChannel(const std::string& label = "ch") {
        // The answers are JSON values, hence the quotes inside the raw strings.
        native.platform.system = Platform::android;
        native.device.answers = {{"getAppID", R"("a.game")"}, {"getDeviceID", R"("0123456789abcdef")"}};
        // Logging out succeeds at once by default. A test that needs a logout still under way
        // replaces this reaction with an empty one.
        native.channel.reactions["logout"] = [this](auto&) {
            native.channel.report("onLogout", R"({"code": 1, "msg": "noLogin"})");
        };
        // The address and the label must be set before the screen is shown again, because showing
        // it already sends the request for the notice, which uses both.
        WebServices::getme().login = "https://login.test/";
        Session::getme().channelLabel = label;
        showAgain();
    }
    void loginEnds(const std::string& told) { native.channel.report("onLogin", told), pass(100ms); }
    // Code 1 means success. The account becomes the channel's label and this id, so "a&b" at
    // channel "ch" plays as "ch_a&b".
    void accept(const std::string& user) { loginEnds(R"({"code": 1, "user": {"channelUserId": ")" + user + "\"}}"); }
    auto timesAsked(std::string_view call) const { return std::ranges::count(native.channel.calls, call); }
    // Leaves the screen logged in with the given list. The notice's request is cleared before
    // accept and the device report is removed after it, so the request for the list is the only
    // one left for answer() to meet.
    void logInAtChannel(RequestController::Reply list) {
        withChannel();
        webRequests.asked.clear();
        accept("a&b");
        webRequests.asked.pop_back(); // the device report
        answer(std::move(list));
    }
    // Replies go to the oldest open request, so a test with several open must answer them in order
    // or clear those it doesn't care about.
    void answer(RequestController::Reply reply) { webRequests.answer(std::move(reply)), pass(100ms); }
    void tapLogo(int times) {
        while (times-- > 0) tap(1), pass(200ms);
    }
};

}

// The end is exclusive: 21 servers still fit one range, while the 22nd, at index 21, opens a range
// of its own.
TEST(ServerEntry, RangesAreCutByTwentyOneAndTheNewestComesFirst) {
    EXPECT_THAT(serverRanges(0), ElementsAre());
    EXPECT_THAT(serverRanges(21), ElementsAre(ServerRange{0, 21}));
    EXPECT_THAT(serverRanges(22), ElementsAre(ServerRange{21, 22}, ServerRange{0, 21}));
}

// An address without a colon keeps the default port 8001, but a colon must be followed by a whole
// valid port: nothing, 65536, -1 and 80x each empty the host.
TEST(ServerEntry, AnAddressWithABadPortLeadsNowhere) {
    for (const auto& [address, host, port] : {std::tuple{"a.test:77", "a.test", 77}, {"a.test", "a.test", 8001}}) {
        const LoginRequest request = ServerEntry{.address = address}.loginRequest();
        EXPECT_EQ(std::pair(request.host, int(request.port)), std::pair(std::string{host}, port));
    }
    for (const char* address : {"a.test:", "a.test:65536", "a.test:-1", "a.test:80x"})
        EXPECT_EQ(ServerEntry{.address = address}.loginRequest().host, "") << address;
}

TEST(LoginScreen, AsksTheServiceAndEntersTheRecommendedServerOnce) {
    LoginScreen game;
    game.withChannel();
    game.accept("a&b");
    // The notice is asked for when the screen shows; the list and the device report follow the
    // channel's login. The & in the account is sent as %26, or it would end the parameter early.
    ASSERT_EQ(game.webRequests.asked.size(), 3u);
    EXPECT_EQ(game.webRequests.asked[0].url, "https://login.test/getNotice.php");
    EXPECT_EQ(game.webRequests.asked[0].params, "appid=a.game&channel=ch&appver="s + buildSettings::appVersion);
    EXPECT_EQ(game.webRequests.asked[1].url, "https://login.test/getServerList.php");
    EXPECT_THAT(game.webRequests.asked[1].params, testing::StartsWith("channel=ch&ver=&account=ch_a%26b&appid="));
    EXPECT_THAT(game.webRequests.asked[1].params, testing::EndsWith("&dviceid=0123456789abcdef"));
    EXPECT_EQ(game.webRequests.asked[2].params, "&idfa=&mac=&deviceid=0123456789abcdef&account=ch_a%26b");
    // A failed reply for the notice, which is first in the queue; the next answer then reaches the
    // request for the list.
    game.answer({});
    game.answer(listOf(5, {104, 101, 101}));
    // Servers 2 and 3 both have status 101, and the first of them is taken.
    EXPECT_EQ(game.textOf(10), "区2（推荐）");

    game.tap(8);
    EXPECT_EQ(std::pair(game.socket.host, int(game.socket.port)), std::pair("host2"s, 9002));
    game.server.accept();
    game.server.push(PreAuthDecoder{});
    const TradeUserLogin sent = game.server.sent<TradeUserLogin>().at(0);
    // The zone is the server_id 2, appended to the account, and the true zone is the tid, 2 + 100.
    EXPECT_EQ(std::tuple(sent.common.szAccount, sent.common.dwTrueZoneid, sent.dwTradeID), std::tuple("ch_a&b@2", 102u, 7u));
    // The enter button is held while the server decides and freed again by the refusal.
    EXPECT_FALSE(game.control(8).enabled());
    game.server.push(stUserLoginRet{.nErrorCode = -2});
    EXPECT_TRUE(game.control(8).enabled());
}

TEST(LoginScreen, EnterAsksWhetherAClosedServerHasOpened) {
    LoginScreen game;
    game.logInAtChannel(listOf(2, {102}));
    // No server has status 101, so nothing is chosen for the player.
    EXPECT_EQ(game.textOf(10), "请选择服务器");
    game.tap(8);
    // The first cell holds the newest server, 区2. It is still open when tapped; only the reply to
    // the request that opening the page sent puts it under maintenance.
    game.tap(9);
    game.tap(54);
    game.answer(listOf(2, {102, 111}));
    // The first reply leaves 区2 closed and the second opens it, but neither connects: the player
    // has to tap enter once more.
    for (const auto& [status, caption] : {std::pair{111, "区2（维护）"}, {102, "区2（流畅）"}}) {
        EXPECT_EQ(game.textOf(10), "区2（维护）");
        game.tap(8), game.pass(400ms), game.tap(8);
        EXPECT_EQ(game.webRequests.asked.size(), 1u) << "a second request would cancel the first";
        game.answer(listOf(2, {102, status}));
        EXPECT_EQ(game.textOf(10), caption);
        EXPECT_EQ(game.socket.state(), Socket::State::closed);
    }
    game.tap(8);
    EXPECT_EQ(game.socket.host, "host2");
}

TEST(LoginScreen, TheListPageOpensOnTheNewestServersAndTheChoiceIsRemembered) {
    LoginScreen game;
    std::vector statuses(50, 102);
    // Index 20 is 区21, the newest server of the oldest range and therefore the first cell when
    // that range is open.
    statuses[20] = 112;
    game.logInAtChannel(listOf(50, statuses));
    game.tap(9);
    game.answer(listOf(50, statuses));
    EXPECT_FALSE(game.shows(1) || game.shows(2) || game.shows(6));
    // Fifty servers make ranges of 8, 21 and 21, with the incomplete one on top. Cells also run
    // from the newest down, so the last of the eight is 区43.
    EXPECT_THAT(game.rows(27, 30), ElementsAre("43-50", "22-42", "1-21"));
    ASSERT_EQ(game.rows(58, 54).size(), 8u);
    EXPECT_EQ(game.rows(58, 54).back(), "区43（流畅）");

    // A point on the third row of the ranges, which is 1-21.
    const Point oldest = game.control(27).toGlobal({100, 170});
    game.tap(oldest);
    game.tap(54); // 区21 is closed
    EXPECT_TRUE(game.shows(5));
    EXPECT_EQ(game.webRequests.asked.size(), 1u) << "whether it has opened";
    // The second column of the first row is 区20, which is open, so choosing it closes the page.
    game.tap(game.control(58).toGlobal({400, 30}));
    EXPECT_TRUE(!game.shows(5) && game.shows(6) && !game.shows(2));

    game.webRequests.asked.clear();
    game.restart();
    EXPECT_EQ(LoginData::getme().serverList.size(), 50u);
    // The version is saved along with the list and sent with the next request.
    EXPECT_THAT(game.webRequests.asked.back().params, HasSubstr("&ver=v1&"));
    EXPECT_EQ(game.textOf(10), "区20（流畅）");
}

TEST(LoginScreen, ALateListLeavesTheRangeThatThePlayerHasTurnedTo) {
    LoginScreen game;
    game.logInAtChannel(listOf(50));
    game.tap(9);
    const Point oldest = game.control(27).toGlobal({100, 170});
    // The player turns to the oldest range while the request sent on opening is still unanswered.
    // The page must stay at those 21 servers instead of jumping to the 8 newest.
    game.tap(oldest);
    game.answer(listOf(50));
    EXPECT_EQ(game.rows(58, 54).size(), 21u);
    game.tap(26), game.tap(9);
    EXPECT_EQ(game.rows(58, 54).size(), 8u) << "opened again, at the newest";
}

TEST(LoginScreen, AFailedRefreshKeepsTheListAndShowsNoMarkupOfTheService) {
    // In order: no reply, a reply that isn't JSON, an error from the service whose text must be
    // escaped, data without a list, and a server without its other fields. The last two give the
    // player no message.
    const std::pair<RequestController::Reply, std::string> cases[]{
        {std::nullopt, "获取服务器列表失败"},
        {"<html>502</html>", "获取服务器列表失败"},
        {R"({"ErrorCode": 3, "Message": "<b>忙"})", "获取区表错误:&lt;b&gt;忙"},
        {envelope(R"({"Ver": "v2"})"), ""},
        {envelope(R"({"Ver": "v2", "server_list": [{"server_id": 1}]})"), ""}};
    LoginScreen game;
    game.expectError("server list the data has no");
    game.logInAtChannel(listOf(3));
    for (const auto& [reply, told] : cases) {
        game.tap(9);
        game.answer(reply);
        EXPECT_EQ(game.alert(), told);
        EXPECT_EQ(game.rows(58, 54).size(), 3u);
        // The version must not move on without its list, or the next request would name a list
        // that was never stored.
        EXPECT_EQ(LoginData::getme().serverListVersion, "v1");
        while (game.shows(5)) game.key(Key::escape), game.pass(100ms);
    }
}

TEST(LoginScreen, SaysThatThereIsNoListOnlyAfterAFailure) {
    LoginScreen game;
    game.expectError("server list the data has no");
    game.withChannel();
    game.accept("me");
    game.webRequests.asked.clear();
    // A valid envelope without a list counts as a failure just as a missing reply does. Until
    // either arrives, the label stays hidden, since a list may still come.
    for (const RequestController::Reply& reply : {RequestController::Reply{}, RequestController::Reply{envelope("{}")}}) {
        game.tap(9);
        EXPECT_FALSE(game.shows(88));
        game.answer(reply);
        EXPECT_TRUE(game.shows(88));
        while (game.shows(5)) game.key(Key::escape), game.pass(100ms);
    }
}

TEST(LoginScreen, OnlyTheNewestRequestCountsAndALostServerStaysChosen) {
    LoginScreen game;
    game.logInAtChannel(listOf(3, {102, 102, 101}));
    // Opening the page twice sends two requests. The reply with nine servers belongs to the first
    // and is dropped; the one with two belongs to the second and counts.
    game.tap(9), game.tap(26), game.tap(9);
    game.answer(listOf(9));
    EXPECT_EQ(game.rows(58, 54).size(), 3u);
    game.answer(listOf(2));
    EXPECT_EQ(game.rows(58, 54).size(), 2u);
    EXPECT_TRUE(game.shows(28)) << "the list page still offers it";
    // 区3 is missing from the new list, so its name stands without a status, which is what
    // caption() gives for status 0.
    EXPECT_EQ(game.textOf(10), "区3");
}

TEST(LoginScreen, TheLoginButtonRestsWhileTheChannelIsAsked) {
    LoginScreen game;
    game.withChannel();
    game.tap(2), game.tap(2);
    // The second tap falls on a held button. A failed login frees it at once, and without any
    // report it comes free after five seconds, which makes three calls in all.
    EXPECT_EQ(game.timesAsked("login()"), 1);
    game.loginEnds(R"({"code": 0})");
    game.tap(2);
    game.pass(5s + 100ms);
    game.tap(2);
    EXPECT_EQ(game.timesAsked("login()"), 3);

    game.accept("me");
    game.showAgain();
    EXPECT_TRUE(game.shows(6) && !game.shows(2) && !game.shows(4));
    game.tap(12);
    game.pass(100ms);
    EXPECT_TRUE(!game.shows(6) && game.shows(2));
}

TEST(LoginScreen, NobodyEntersWhileTheChannelLogsHimOut) {
    LoginScreen game;
    game.logInAtChannel(listOf(1));
    game.native.channel.reactions["logout"] = [](auto&) {};
    game.tap(12);
    // Longer than the usual five seconds of holdButtons: while a logout is pending, the buttons
    // must not come free by time alone.
    game.pass(8s);
    game.tap(8), game.tap(12);
    EXPECT_EQ(game.socket.state(), Socket::State::closed);
    EXPECT_EQ(game.timesAsked("logout()"), 1);
    game.native.channel.report("onLogout", R"({"code": 1, "msg": "noLogin"})");
    game.pass(100ms);
    EXPECT_TRUE(game.shows(2) && game.control(2).enabled());

    game.accept("me");
    game.tap(8); // a player who is entering a server can't log out
    game.tap(12);
    EXPECT_EQ(game.timesAsked("logout()"), 1);
}

TEST(LoginScreen, AChannelWithTwoPlatformsWaitsForThePlayersChoice) {
    LoginScreen game;
    game.withChannel("vmk");
    // With two platforms the login can't begin by itself, because the channel must first be told
    // which one is meant. Button 60 is the second, sent as plat 1 ahead of login().
    NewselectserverDialog::getme().setOpenDoor();
    EXPECT_FALSE(game.shows(2));
    game.tap(60);
    EXPECT_THAT(game.native.channel.calls, ElementsAre(R"(setExtData("{"_id":"platform","plat":1}"))", "login()"));
}

TEST(LoginScreen, TheNoticeShowsOnceARunAndTheAdvertisementAboveIt) {
    LoginScreen game;
    game.expectError("not a web address file:");
    game.withChannel();
    game.answer(envelope(R"({"context": "开服", "ad": "1"})"));
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre(screenName, "noticedialog", "AdvertisementDialog"));
    game.tap("AdvertisementDialog", 1);
    game.tap("noticedialog", 2);
    game.showAgain();
    // A second notice in the same run is fetched but not shown.
    game.answer(envelope(R"({"context": "又开服"})"));
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre(screenName));

    // Only the web address reaches the browser; the file address ends in the error announced
    // above.
    for (const char* url : {"https://shop.test/", "file:///etc/passwd"}) {
        AdvertisementDialog::getme().Adshow(url);
        game.tap("AdvertisementDialog", 1);
        game.pass(300ms);
    }
    EXPECT_THAT(game.window.browsed, ElementsAre("https://shop.test/"));
}

TEST(LoginScreen, BackAsksBeforeItLeavesTheGame) {
    LoginScreen game;
    Scope scope;
    int left = 0;
    scope.listen(game.window.closed, [&] { ++left; });
    // Pressing Escape never leaves by itself; the window closes only when the question is
    // confirmed.
    game.key(Key::escape), game.key(Key::escape);
    EXPECT_EQ(left, 0);
    game.key(Key::escape);
    alertdialogmanager::getme().ok();
    EXPECT_EQ(left, 1);
}

TEST(LoginScreen, ADamagedRecordIsDeleted) {
    LoginScreen game;
    const DataFolder& folder = Files::getme().data;
    // The record is JSON cut off before its end, written once as plain bytes and once through
    // writeProtected, so that the second is properly sealed around broken text.
    for (const bool sealed : {false, true}) {
        const std::string_view damaged = R"({"username": "half")";
        sealed ? writeProtected("savedata.cfg", damaged) : folder.write("savedata.cfg", asBytes(damaged));
        game.restart();
        EXPECT_FALSE(folder.exists("savedata.cfg"));
        EXPECT_TRUE(game.shows(2));
    }
}

TEST(LoginScreen, TakesItsLogoFromTheFileUnlessTheBuildHasItInTheAtlas) {
    const LoginScreen game;
    const bool inAtlas = SystemUtil::applicationId == buildSettings::appIdWithLogoInAtlas;
    // The separate texture is absent exactly in the build that has the logo in its atlas.
    EXPECT_EQ(AssetManager::getme().getTexture("gamelogo") == nullptr, inAtlas);
}

TEST(LoginScreen, WithoutAWebServiceTheLastAccountEntersTheGivenServer) {
    LoginScreen game{TestClient::sampleServer};
    LoginData::getme().username = buildSettings::developerAccount;
    // Four quick taps put the account form away if it is showing, so that the login goes through
    // the enter button.
    if (game.shows(4)) game.tapLogo(4);
    NewselectserverDialog::getme().setOpenDoor();
    game.tap(8);
    game.passUntil([] { return Session::getme().progress() == PROG_SELCHAR; });
    EXPECT_TRUE(game.webRequests.asked.empty());
}

TEST(AccountForm, ANewcomerGetsInWithOneTap) {
    LoginScreen game{TestClient::sampleServer};
    // Nothing is typed, so what the form holds at first must be enough.
    game.tap(2);
    game.passUntil([] { return Session::getme().progress() == PROG_SELCHAR && !dialogOnScreen(screenName); });
}

TEST(AccountForm, RemembersWhoPlayedLastButNotInTheClear) {
    LoginScreen game;
    // The second account is refused with -2 and must not replace the first, which the server
    // accepted.
    for (const auto& [account, code] : {std::pair{"阿青", 0}, {"refused", -2}}) {
        game.showAgain();
        game.control<Q8Edit>(34).setText(account);
        game.control<Q8Edit>(35).setText("sesame");
        game.tap(2);
        game.server.accept();
        game.server.push(PreAuthDecoder{});
        game.server.push(stUserLoginRet{.nErrorCode = code});
    }
    // The password must come back after a restart, yet its plain text must not appear in the file.
    EXPECT_EQ(asText(Files::getme().data.read("savedata.cfg").value()).find("sesame"), std::string::npos);
    game.restart();
    EXPECT_EQ(std::pair(game.control<Q8Edit>(34).text(), game.control<Q8Edit>(35).text()), std::pair("阿青"s, "sesame"s));
}

TEST(AccountForm, KeepsWhatIsTypedWhenTheServerHangsUp) {
    LoginScreen game;
    game.control<Q8Edit>(34).setText("another");
    game.tap(2);
    game.server.accept();
    game.server.close();
    alertdialogmanager::getme().ok();
    game.pass(100ms);
    EXPECT_EQ(game.textOf(34), "another");
}

TEST(AccountForm, FurtherTapsLeaveALoginThatASlowServerIsAnswering) {
    LoginScreen game;
    for (const char* account : {"mistyped", "right"}) {
        game.control<Q8Edit>(34).setText(account);
        game.tap(2);
        game.server.accept();
        // Six seconds outlast the five for which a tap holds the button, so the next tap does
        // reach the form. A changed account then starts a new login, while further taps with the
        // same one start none.
        game.pass(6s);
    }
    const auto tapOn = [&] {
        for (int taps = 0; taps < 3; ++taps) game.tap(2), game.pass(6s);
    };
    tapOn();
    game.server.push(PreAuthDecoder{});
    tapOn();
    game.server.push(stUserLoginRet{});
    EXPECT_EQ(Session::getme().progress(), PROG_SELCHAR);
    EXPECT_EQ(game.socket.attempts, 2) << "one for each account";
}

TEST(AccountForm, APhoneCallCostsNoLoginWhoseAnswerCameInTime) {
    // The two leads place the answer before a frame that handles messages and before one that
    // doesn't.
    for (const Milliseconds lead : {0ms, TestClient::frameTime}) { // only every second frame handles messages
        LoginScreen game;
        game.tap(2);
        game.server.accept();
        game.server.push(PreAuthDecoder{});
        game.pass(lead);
        game.socket.arrive(FrameWriter{}.frame(stUserLoginRet{}));
        // The clock jumps without a frame in between, as when the game is suspended. The answer
        // already waiting must be handled before the login is given up as too slow.
        game.clock.pass(35s);
        game.pass(100ms);
        EXPECT_EQ(game.alert(), "");
        EXPECT_EQ(Session::getme().progress(), PROG_SELCHAR);
    }
}

TEST(AccountForm, AnAccountOfThreePartsNamesItsZonesAndTakesTheDeveloperPassword) {
    LoginScreen game{TestClient::sampleServer};
    // The parts after the account are the zone and the true zone, here 5 and 6. The wrong password
    // does no harm because this account gets the developer's.
    game.control<Q8Edit>(34).setText(buildSettings::developerAccount + "@5@6"s);
    game.control<Q8Edit>(35).setText("wrong");
    game.tap(2);
    game.passUntil([] { return Session::getme().progress() == PROG_SELCHAR; });
    EXPECT_EQ(Session::getme().nSvrZoneid + '/' + Session::getme().nTrueZoneid, "5/6");
}

TEST(AccountForm, FourQuickTapsOnTheLogoTurnItAndFiveAfterAPause) {
    LoginScreen game;
    game.tapLogo(4);
    EXPECT_FALSE(game.shows(4));
    // Added to the 200 ms that tapLogo leaves after its last tap, this puts a full second between
    // the two runs.
    game.pass(800ms);
    game.tapLogo(4);
    EXPECT_FALSE(game.shows(4));
    game.tapLogo(1);
    EXPECT_TRUE(game.shows(4));
}

TEST(AccountForm, OwnServersAreAddedDeletedAndKept) {
    LoginScreen game;
    // A given server would take precedence over the list, as the end of this test shows.
    Session::getme().givenServer.reset();
    game.restart();
    const std::size_t builtIn = AccountServers{}.all().size();
    // In the saved text # ends a server and @ parts its fields, so a name containing # is not
    // accepted and only two servers are kept.
    for (const char* name : {"甲", "乙", "丙#丁"}) {
        game.tap(15), game.tap(37), game.pass(300ms);
        game.control<Q8Edit>(45).setText(name);
        game.control<Q8Edit>(46).setText("10.0.0.9:77");
        game.tap(51), game.tap(50), game.pass(300ms);
    }
    EXPECT_EQ(LoginData::getme().SvrConfig, "甲@10.0.0.9:77@1@1@1#乙@10.0.0.9:77@1@1@1#");

    game.tap(15);
    // Rows are 62 high and own servers follow the built-in ones, so this hits the delete control
    // of 甲; with two built-in servers y would be 2 * 62 + 30 = 154.
    game.tap(game.control(57).toGlobal({356, float(builtIn) * 62 + 30}));
    game.restart();
    EXPECT_EQ(AccountServers{}.all().size(), builtIn + 1);
    EXPECT_EQ(game.textOf(16), "乙");
    game.tap(2);
    EXPECT_EQ(std::pair(game.socket.host, int(game.socket.port)), std::pair("10.0.0.9"s, 77));

    Session::getme().givenServer = {"given.test", 88};
    game.restart();
    game.pass(300ms);
    game.tap(2);
    EXPECT_EQ(std::pair(game.socket.host, int(game.socket.port)), std::pair("given.test"s, 88));
}

}
