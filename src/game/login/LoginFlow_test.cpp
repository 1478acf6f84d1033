/*
 * Plays whole logins, re-logins and pings against a simulated server and clock, and checks the
 * messages sent, the alerts and the session's progress. The fixture's steps build on each other:
 * `toRoles` ends at the list of characters, `enter` goes on from there into the game, and
 * `toRelogin` loses that game again. Each step needs the one before, because LoginFlow ignores
 * answers that come outside their step. Messages go in as records or, where the layout itself
 * matters, as bytes at fixed offsets. `forget` drops what was sent so far, so that the next
 * expectation sees only later messages.
 */
#include "game/login/LoginFlow.h"

#include "buildSettings.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/log.h"
#include "game/login/Pulse.h"
#include "game/login/TestLogin.h"
#include "game/login/proofs.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;

namespace {

// A message built from byte offsets, because the records themselves are under test.
struct LaidOut {
    // Starts as zeros, so a field that a test doesn't set is expected to be 0 on the wire. Offsets
    // count from the start of the frame: 6 bytes of head, 2 of message id, then the fields.
    Bytes bytes;
    LaidOut(u8 cmd, u8 subcmd, std::size_t length) : bytes(length) { bytes[6] = cmd, bytes[7] = subcmd; }

    // Doesn't check the size: the field must end within `length`. It returns the object, so that
    // calls can be chained.
    LaidOut& raw(std::size_t offset, std::span<const u8> field) { return std::ranges::copy(field, &bytes[offset]), *this; }
    LaidOut& text(std::size_t offset, std::string_view field) { return raw(offset, asBytes(field)); }
    // The type decides how many bytes are overwritten: `at(8, 1)` sets four, `at<u8>(10, 1)` one.
    // A wrong type would spill into the next field.
    template <class T> LaidOut& at(std::size_t offset, T field) {
        return raw(offset, std::bit_cast<std::array<u8, sizeof(T)>>(field));
    }
    // The span points into `bytes`, so the LaidOut must outlive the message.
    RawMessage message() const { return {{bytes[6], bytes[7]}, std::span{bytes}.subspan(8)}; }
};

// Sets no id, so a re-login can find such a character again by its name only.
stSelectPlayerInfo role(const char* name, i32 lastLogin = 0) { return {.szName = name, .lastlogintime = lastLogin}; }

struct Road : TestLogin {
    TestNetwork server;
    // The zone and the true zone differ, so that a mix-up shows: 12 is expected at offset 193 of
    // the login and 34 at 197.
    LoginRequest request{"login.test", 7000, "12", "34", 5, false, "abc", "密码abc"};

    // Needs a connection attempt that is still open. The greeting makes the flow send the account,
    // after which it waits for the list.
    void greet() {
        server.accept();
        server.push(PreAuthDecoder{});
    }
    // Neither default character has a login time, and in `list` a later slot wins a tie, so slot
    // 1, Bob, is offered.
    void toRoles(std::vector<stSelectPlayerInfo> roles = {role("Ann"), role("Bob")}) {
        flow.login(request);
        greet();
        server.push(stUserLoginRet{.playsers = std::move(roles)});
    }
    // Takes slot 1 whatever its name, so the list needs two entries. The answer brings a host
    // name, which `hostOf` prefers to the address.
    void choose() {
        flow.chooseRole(1);
        server.push(SelectAvaterDecoder{.szName = "Bob", .port = 7100, .szPXRip = "game.test"});
    }
    void toGame() {
        toRoles();
        enter();
    }
    // No real map loads here, so the progress is set to PROG_GAME by hand. That is what ends a
    // re-login in LoginFlow.
    void enter() {
        choose();
        server.accept();
        server.push(stUserReLoginRet{});
        server.push(InitGameStageDecoder{});
        session.SetGameProgress(PROG_GAME);
        server.forget();
    }
    // The loss sets the count to 1, and the tick after 5 seconds makes the first attempt with
    // count 2. The connection to the login server is then waiting for `greet`.
    void toRelogin() {
        toGame();
        server.close();
        pass(5s);
    }

    void push(const LaidOut& layout) { server.pushBytes(FrameWriter{}.frame(layout.message())); }
    // Compares the whole stream, so a surplus message or a wrong order fails as well. The list
    // must not be empty, since the failure text names its first message.
    void expectSent(std::initializer_list<LaidOut> layouts) {
        Bytes expected;
        for (const LaidOut& layout : layouts) std::ranges::copy(FrameWriter{}.frame(layout.message()), back_inserter(expected));
        EXPECT_EQ(socket.written, expected) << "from message " << layouts.begin()->message().id.text();
        server.forget();
    }
};

// The part that both kinds of login share; they differ in length and in the fields added later.
// Fields are packed without gaps: the float at 13 directly follows the byte at 12.
LaidOut commonLogin(std::size_t length) {
    return LaidOut{1, 3, length}.at<u8>(10, 1).at<u8>(12, 255).at(13, 2.f).text(65, "abc@12").at(193, 12).at(197, 34);
}

// One continuous conversation: later messages must repeat values from earlier answers, so the
// steps can't be reordered.
TEST(LoginFlow, SpeaksTheHandshakeByteForByte) {
    Road road;
    road.session.platfromIdStr = "77";
    road.flow.login(road.request);
    road.server.accept();
    road.expectSent({LaidOut{1, 1, 16}.at(8, buildSettings::preLoginCheckCode).at(12, 2.f)});

    road.push(LaidOut{1, 2, 40}.text(12, "\1\2\3\4\5\6\7\10"));
    // No device id has been set, and "error" is expected in its place at 17. The platform login
    // below sets one and expects it at the same offset.
    road.expectSent({commonLogin(222)
                         .text(17, "error")
                         .text(113, "12")
                         .text(129, buildSettings::accountAdChannel)
                         .text(201, "\xb9\x5f\xcc\xb2\xff\x92\x40\x9d\x1a\xa5\x3d\x13\x4b\x87\xbc\xb1")
                         .at(217, 0x5dab636e)});

    // Each character takes 106 bytes from offset 36 on, so the second name is at 36 + 106 = 142.
    // The 0x111 must come back in the game login.
    road.push(LaidOut{1, 4, 36 + 2 * 106}.at(12, 0x111).at(32, 2).text(36, "Ann").text(142, "Bob"));
    // The name must go out in the encoding of the wire, where this character takes the two bytes
    // d4 c6.
    road.flow.createRole("云", 2, 3);
    road.expectSent({LaidOut{1, 44, 210}.text(56, "abc@12").text(104, "\xd4\xc6").at<u8>(164, 1).at<u8>(166, 2).at<u8>(167, 3)});
    // Choosing is still possible while the creation is unanswered, because `createRole` leaves the
    // step at `player`.
    road.flow.chooseRole(1);
    road.expectSent({LaidOut{1, 7, 61}.at(8, 1).text(12, "Bob").at<u8>(60, 1)});

    // The token arrives right after the answer that makes the client close this connection. It must still be read.
    LaidOut chosen{1, 8, 343};
    // The host name stays empty, so `hostOf` joins the four address bytes, written in octal: \12
    // is 10 and \310 is 200. The port is above 32'767, so reading it as a signed number would
    // fail.
    chosen.text(12, "Bob").text(60, "\12\1\2\310").at<u16>(64, 50'000).at(70, 0x222).text(74, "ROLE-ID8").at<u8>(82, 3);
    road.socket.arrive(FrameWriter{}.frame(chosen.message()));
    // The text fills its field to the end, 12 + 24 = 36, so no closing zero follows and the length
    // must limit the reading.
    road.push(LaidOut{1, 9, 36}.at(8, -9).text(12, "a token of all 24 bytes!"));
    EXPECT_EQ(road.socket.host, "10.1.2.200");
    EXPECT_EQ(road.socket.port, 50'000);
    EXPECT_EQ(road.session.progress(), PROG_LOADMAP);

    road.server.accept();
    LaidOut gameLogin{1, 5, 303};
    // Gathers what the answers brought: 0x111 from the list, -9 and the text from the token, 0x222
    // from the choice. Byte 49 stays 0 for a first entry.
    gameLogin.at(8, 0x111).at(12, -9).at<u8>(16, 255).at(17, 2.f).text(21, "a token of all 24 bytes!").at(45, 0x222);
    gameLogin.text(50, "abc@12").text(98, "Bob").text(146, buildSettings::platformAdChannel).text(194, "error");
    gameLogin.text(242, "ROLE-ID8").at<u8>(250, 3).at(251, 34).text(255, "77");
    // The package information follows the game login here, but not after a change of server, where
    // the game login is expected alone.
    road.expectSent(
        {gameLogin, LaidOut{1, 51, 392}.text(8, buildSettings::appId).text(136, "pc").text(264, buildSettings::appVersion)});

    // The server changes: first within the zone, then into another zone, where the character has another name.
    road.push(LaidOut{1, 6, 44});
    // The new server's number 0x333 replaces 0x222 in the next game login, and byte 49 becomes 1.
    road.push(LaidOut{2, 10, 384}.at(18, 0x333).text(28, "next.test"));
    EXPECT_EQ(road.socket.host, "next.test");
    road.server.accept();
    road.expectSent({gameLogin.at(45, 0x333).at<u8>(49, 1)});
    // With 1 at offset 22 the move leads into another zone: byte 49 becomes 2, and the zone 99 and
    // the new name replace the old ones.
    road.push(LaidOut{2, 10, 384}.at(18, 0x333).at<u8>(22, 1).at(24, 99).text(336, "Bob.s12"));
    road.server.accept();
    // `gameLogin` was changed in place before, so 0x333 is still expected at 45.
    road.expectSent({gameLogin.at<u8>(49, 2).text(98, "Bob.s12").at(251, 99)});

    // A new login is a first entry again.
    road.toRoles();
    road.choose();
    road.server.accept();
    EXPECT_THAT(road.server.sent<AvaterLoginEncoder>(),
                ElementsAre(Field(&AvaterLoginEncoder::btReloginType, ReloginType::firstEntry)));
}

// The platform login carries the SDK's parameters and a digest instead of a password.
TEST(LoginFlow, SignsAPlatformLogin) {
    Road road;
    road.request.isISP = true;
    road.session.deviceId = "phone";
    road.session.szISPCheckParams = R"({"token":"t"})";
    road.flow.login(road.request);
    road.server.accept();
    // Drops the pre-login message, which the test above has already compared.
    road.server.forget();
    road.server.push(PreAuthDecoder{});

    const std::string time = "1767229200";
    LaidOut login = commonLogin(2857).at<u8>(9, 1).text(17, "phone").text(129, buildSettings::platformAdChannel).at(201, 5);
    login.text(209, time).text(305, "12").at(613, 12).text(617, buildSettings::clientKind).text(665, buildSettings::fillerInvkey);
    login.text(713, buildSettings::fillerItime).text(761, buildSettings::fillerOpenid).text(809, R"({"token":"t"})");
    // The digest covers the time, so the same text must stand at 209 and go into the calculation.
    road.expectSent({login.text(257, platformDigest("abc@12", time, 12, buildSettings::platformLoginKey))});
    // The expectation above uses the program's own function, which would agree with itself even if
    // it were wrong. This fixed key and result pin it down.
    EXPECT_EQ(platformDigest("abc@12", time, 12, "key"), "f57960ed64044b22f6b2d6446bec976a");
}

// The zone that the server sends must become part of the account name: 8 gives "abc@8".
TEST(LoginFlow, TakesTheServersZoneForZero) {
    Road road;
    road.request.zone = "0";
    road.flow.login(road.request);
    road.greet();
    road.server.push(stUserLoginRet{.nSvrZoneid = 8});
    EXPECT_EQ(road.session.getAccount(), "abc@8");
}

// The latest time wins, and on a tie the later slot: 50, 70, 70 gives 2. Times of -1 lie below the
// starting value 0, so `LastPlayer` decides. A `LastPlayer` of 3 is past the end, and -1 becomes a
// huge unsigned number, so both give slot 0.
TEST(LoginFlow, OffersTheRoleThatPlayedLast) {
    const struct {
        std::array<i32, 3> times;
        i32 LastPlayer;
        std::size_t offered;
    } cases[]{{{50, 70, 70}, 0, 2}, {{90, 70, 0}, 1, 0}, {{-1, -1, -1}, 1, 1}, {{-1, -1, -1}, 3, 0}, {{-1, -1, -1}, -1, 0}};
    for (const auto& [times, LastPlayer, offered] : cases) {
        Road road;
        road.flow.login(road.request);
        road.greet();
        road.server.push(stUserLoginRet{.LastPlayer = LastPlayer,
                                        .playsers = {role("a", times[0]), role("b", times[1]), role("c", times[2])}});
        EXPECT_EQ(road.flow.defaultRole(), offered);
    }
}

// A damaged file must count as one without accounts and be replaced. The second login gets an
// empty list too, but finds the account noted.
TEST(LoginFlow, ReportsANewAccountOnce) {
    Road road;
    int reports = 0;
    road.scope.listen(road.flow.accountRegistered, [&] { ++reports; });
    const DataFolder& data = Files::getme().data;
    data.write("regdata.json", asBytes("{damaged"));
    road.request.account = "云";
    road.toRoles({});
    road.toRoles({});
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(asText(*data.read("regdata.json")), "{\"userIds\":{\"\xd4\xc6\":1}}");
}

// The code 7 isn't in the table of refusals, so it gets the default: the connection closes and a
// re-login ends. The codes -56 and -6 let a re-login go on without an alert.
TEST(LoginFlow, TellsOfARefusal) {
    const struct {
        i32 code;
        bool staysConnected, endsRelogin;
    } cases[]{{65535, true, true}, {-101, true, true}, {-56, true, false}, {-6, false, false}, {7, false, true}};
    for (const auto& c : cases) {
        for (const bool relogin : {false, true}) {
            SCOPED_TRACE(testing::Message{} << c.code << " in a re-login: " << relogin);
            Road road;
            // Both ways leave a connection to the login server waiting to be accepted, so the rest
            // is the same for both.
            relogin ? road.toRelogin() : road.flow.login(road.request);
            road.greet();
            road.server.push(stUserLoginRet{.nErrorCode = c.code});
            // In a re-login the connection is closed in each case: either the attempt ends quietly
            // or the flow returns to the login screen.
            EXPECT_EQ(TcpSock::getme().connected(), !relogin && c.staysConnected);
            EXPECT_EQ(road.fullReturns, relogin && c.endsRelogin);
            // Long enough for several more attempts. None may add an alert, and neither may the
            // wait after a refusal that keeps the connection.
            road.pass(20s);
            ASSERT_EQ(road.alerts.size(), !relogin || c.endsRelogin);
            // Maintenance has a text of its own and index 0; the other alerts carry the code.
            for (const LoginAlert& alert : road.alerts) EXPECT_TRUE(alert.index == c.code || alert.text == "服务器维护中... ");
        }
    }
}

TEST(LoginFlow, LetsThePlayerChooseAgain) {
    Road road;
    road.toRoles({{.szName = "Ann", .playerBanTime = 1}, role("Bob")});
    road.flow.chooseRole(0);
    // Slot 2 is past the end of the list and is ignored without an alert, while the banned
    // character in slot 0 brings one.
    road.flow.chooseRole(2);
    EXPECT_THAT(road.server.sent<SelectAvaterEncoder>(), IsEmpty());
    road.flow.chooseRole(1);
    road.server.push(SelectAvaterDecoder{.nErrorCode = -5});
    // After the refusal the flow is back at the list, which has no time limit, so a minute adds no
    // alert.
    road.pass(60s);
    EXPECT_THAT(road.alerts, ElementsAre(Field(&LoginAlert::section, "banPlayer"), Field(&LoginAlert::index, -5)));
    road.flow.createRole("Cid", 1, 1);
    road.server.forget();
    // `createRole` has cleared the earlier choice, so the time 9 makes Cid the offered character,
    // and the flow chooses it by itself.
    road.server.push(stUpdateUserListDecoder{.playsers = {role("Ann"), role("Bob"), role("Cid", 9)}});
    EXPECT_THAT(road.server.sent<SelectAvaterEncoder>(), ElementsAre(Field(&SelectAvaterEncoder::szName, "Cid")));
    // Another character may be chosen while the answer for Cid is still due.
    road.choose();
    EXPECT_EQ(road.session.progress(), PROG_LOADMAP);
}

// The new list moves Ann from slot 0 to 1 and gives Cid the latest time. Ann must still win,
// because `list` puts the chosen character before the times.
TEST(LoginFlow, ASlowlyMadeRoleDoesNotReplaceTheOneThatWasChosenSince) {
    Road road;
    road.toRoles();
    road.flow.createRole("Cid", 1, 1);
    road.flow.chooseRole(0);
    road.server.forget();
    road.server.push(stUpdateUserListDecoder{.playsers = {role("Cid", 9), role("Ann"), role("Bob")}});
    EXPECT_THAT(road.server.sent<SelectAvaterEncoder>(), ElementsAre(Field(&SelectAvaterEncoder::szName, "Ann")));
}

TEST(LoginFlow, MeetsEachLossInItsOwnWay) {
    // The count already reads 1 when the connection is lost, before the first attempt.
    const std::string unreachable = "服务器连接失败请重试", disconnected = "与服务器断开连接", relogin = "第1次重登陆中,请稍候",
                      kicked = "logged in elsewhere\n" + disconnected;
    // `shown` joins the busy text and all alerts, so a case also fails if something appears twice
    // or in addition. Where time passes, 31 seconds exceed the limit of 30 but end before the
    // first re-login tick at about 35, so the count still reads 1.
    const struct {
        const char* name;
        void (*happens)(Road&);
        std::string shown;
    } cases[]{
        {"no login server", [](Road& r) { r.flow.login(r.request), r.server.refuse(); }, unreachable},
        {"a mute login server", [](Road& r) { r.flow.login(r.request), r.greet(), r.pass(31s); }, unreachable},
        {"after a refusal",
         [](Road& r) {
             // The refusal has already been explained, so the loss that follows must stay silent.
             r.flow.login(r.request), r.greet(), r.server.push(stUserLoginRet{.nErrorCode = 65535}), r.server.close();
         },
         "服务器维护中... "},
        {"at the role list", [](Road& r) { r.toRoles(), r.server.close(); }, disconnected},
        {"no game server", [](Road& r) { r.toRoles(), r.choose(), r.server.refuse(); }, relogin},
        {"no first map",
         [](Road& r) { r.toRoles(), r.choose(), r.server.accept(), r.server.push(stUserReLoginRet{}), r.pass(31s); }, relogin},
        {"lost again",
         [](Road& r) {
             // Reaching the game ends the first re-login, so the next loss counts from 1 again.
             r.toRelogin(), r.greet(), r.server.push(stUserLoginRet{.playsers = {role("Ann"), role("Bob")}}), r.enter(),
                 r.server.close();
         },
         relogin},
        {"no next server", [](Road& r) { r.toGame(), r.server.push(stChangeGameSvrCmd{}), r.server.refuse(); }, relogin},
        {"kicked", [](Road& r) { r.toGame(), r.session.kickReason = "logged in elsewhere", r.server.close(); }, kicked},
        {"kicked, on the road",
         [](Road& r) {
             r.toGame(), r.session.kickReason = "logged in elsewhere", r.server.close();
             // After the kick the flow waits for nothing, so a change of network must not bring
             // the alert a second time.
             for (const char* network : {"WIFI", "WWAN", "WIFI"}) r.flow.networkStatus(network);
         },
         kicked},
        {"kicked the time before", [](Road& r) { r.session.kickReason = "before", r.toGame(), r.server.close(); }, relogin},
        {"kicked before a login that is lost",
         [](Road& r) { r.session.kickReason = "before", r.flow.login(r.request), r.greet(), r.server.close(); }, disconnected},
        {"the first network", [](Road& r) { r.toGame(), r.flow.networkStatus("WIFI"), r.flow.networkStatus("NO"); }, ""},
        {"another network", [](Road& r) { r.toGame(), r.flow.networkStatus("NO"), r.flow.networkStatus("WIFI"); }, relogin},
        {"another network while a map loads",
         [](Road& r) {
             // A change while a map loads is only remembered. The re-login starts once the game is
             // visible.
             r.toGame(), r.flow.networkStatus("WIFI"), r.session.SetGameProgress(PROG_LOADMAP), r.flow.networkStatus("WWAN");
             EXPECT_EQ(r.busyText, "");
             // The loss is handled by a timer of 0 ms, after the listeners of PROG_GAME, so a
             // little time must pass.
             r.session.SetGameProgress(PROG_GAME), r.pass(100ms);
         },
         relogin},
        {"another network before the last connection",
         [](Road& r) { r.toRoles(), r.flow.networkStatus("WIFI"), r.flow.networkStatus("WWAN"), r.enter(), r.pass(100ms); }, ""},
        {"another network before the login", [](Road& r) { r.flow.networkStatus("NO"), r.flow.networkStatus("WIFI"); }, ""},
    };
    for (const auto& c : cases) {
        Road road;
        c.happens(road);
        std::string shown = road.busyText;
        for (const LoginAlert& alert : road.alerts) shown += alert.text;
        EXPECT_EQ(shown, c.shown) << c.name;
    }
}

TEST(LoginFlow, LogsWhatIsMissingIfAServersLengthIsTooLarge) {
    const TemporaryFolder temporary;
    openLog(temporary.path / "log");
    Road road;
    road.toRoles();
    road.choose();
    road.server.accept();
    constexpr u8 body = 10, head = 6;
    // The first byte says 16 where the body has 10 bytes, so the reader waits for more and the
    // answer is never handled. All 16 bytes that came, head included, stay unfinished.
    road.server.pushBytes(Bytes{body + head, 0, 0, 0, 0, 0, 1, 6, 0, 0, 0, 0, 0, 0, 0, 0});
    road.pass(31s);
    EXPECT_THAT(std::string{asText(Folder{temporary.path}.read("log").value())},
                testing::HasSubstr("no message 1/6 in time; 16 bytes of an unfinished frame have come"));
}

TEST(LoginFlow, GivesUpAfterNineAttempts) {
    Road road;
    road.toGame();
    // Leaves out the connections that led into the game.
    road.socket.attempts = 0;
    road.server.close();
    // The loss counts 1, and the ticks at 5 to 45 seconds raise this to 10, which makes nine
    // attempts. The tick at 50 seconds finds the limit reached and gives up.
    road.pass(49s);
    EXPECT_EQ(road.busyText, "第10次重登陆中,请稍候");
    EXPECT_EQ(road.socket.host, "login.test");
    EXPECT_EQ(road.fullReturns, 0);
    road.pass(60s);
    EXPECT_EQ(road.socket.attempts, 9);
    EXPECT_EQ(road.fullReturns, 1);
}

TEST(LoginFlow, FindsTheRoleAgainByItsName) {
    Road road;
    road.toRelogin();
    road.greet();
    // The flow is still waiting for the list, so this progress must not end the re-login.
    road.session.SetGameProgress(PROG_GAME); // an old map has finished loading
    // Bob has moved to slot 0 and Ann has played later, yet the re-login must take Bob.
    road.server.push(stUserLoginRet{.playsers = {role("Bob"), role("Ann", 9)}});
    const auto choices = road.server.sent<SelectAvaterEncoder>();
    ASSERT_EQ(choices.size(), 1u);
    EXPECT_EQ(choices[0].nselectidx, 0);
    EXPECT_EQ(choices[0].szName, "Bob");

    road.server.close();
    road.pass(5s);
    road.greet();
    // Without Bob there is nothing to return to: the flow goes back to the login screen with one
    // alert.
    road.server.push(stUserLoginRet{.playsers = {role("Ann")}});
    EXPECT_EQ(road.fullReturns, 1);
    EXPECT_EQ(road.alerts.size(), 1u);
}

// Either the answer to the login or the name of the map opens the gate, whichever comes first. The
// second of them must not admit the player again.
TEST(LoginFlow, TheGameServerHearsNothingBeforeItLetsThePlayerIn) {
    for (const bool namesTheMapFirst : {false, true}) {
        Road road;
        int admitted = 0;
        road.scope.listen(road.session.admitted, [&] { ++admitted; });
        road.toRoles();
        road.choose();
        road.server.accept();
        EXPECT_FALSE(TcpSock::getme().send(stCretPing{}));
        if (namesTheMapFirst) road.server.push(InitGameStageDecoder{});
        else road.server.push(stUserReLoginRet{});
        EXPECT_TRUE(TcpSock::getme().send(stCretPing{}));
        if (namesTheMapFirst) road.server.push(stUserReLoginRet{});
        else road.server.push(InitGameStageDecoder{});
        EXPECT_EQ(admitted, 1);
    }
}

TEST(LoginFlow, FindsARenamedRoleAgain) {
    Road road;
    const auto listedAs = [](const char* name, u64 id) { return stSelectPlayerInfo{.szName = name, .dwUserOnlyId = {id}}; };
    road.toRoles({listedAs("Ann", 1), listedAs("Bob", 2)});
    road.choose();
    road.server.accept();
    road.server.close();
    road.pass(5s);
    road.server.forget();
    road.greet();
    // The id 2 leads to Rob. Another character now bears the name Bob, so a search by name first
    // would choose the wrong one.
    road.server.push(stUserLoginRet{.playsers = {listedAs("Bob", 3), listedAs("Ann", 1), listedAs("Rob", 2)}});
    EXPECT_THAT(road.server.sent<SelectAvaterEncoder>(), ElementsAre(Field(&SelectAvaterEncoder::szName, "Rob")));
}

TEST(LoginFlow, ComesBackToItsOwnZoneFromABattlefieldOfAnother) {
    Road road;
    road.toGame();
    // This move sets the session's zone to 99. The next re-login tick must restore 34 from the
    // login request, or the player would log in to the wrong zone.
    road.server.push(stChangeGameSvrCmd{.changesvr_type = 1, .dwTrueZoneid = 99, .szName = "Bob.s12"});
    road.server.accept();
    road.server.close();
    road.pass(5s);
    EXPECT_EQ(road.session.nTrueZoneid, "34");
}

TEST(LoginFlow, GivesUpIfALoadingScreenCoversTheGame) {
    Road road;
    road.toRelogin();
    // The first round resets the count, because the game was still visible. The new map ends that,
    // so the count then grows from 1 after round one to 10 after round ten, and the eleventh gives
    // up. The bound of 15 stops the loop if it never does.
    for (int attempt = 0; attempt < 15 && road.session.isReconnect; ++attempt) {
        road.greet();
        road.server.push(stUserLoginRet{.playsers = {role("Ann"), role("Bob")}});
        road.choose();
        road.server.accept();
        if (attempt == 0) road.server.push(InitGameStageDecoder{}); // another map begins to load
        road.server.close();
        road.pass(5s);
    }
    EXPECT_EQ(road.fullReturns, 1);
}

TEST(LoginFlow, LeavingEndsARelogin) {
    Road road;
    road.toRelogin();
    road.flow.toSelectServer();
    const int attempts = road.socket.attempts;
    // An acceptance that comes after leaving must not continue the login.
    road.server.accept();
    road.pass(60s);
    EXPECT_EQ(road.socket.attempts, attempts);
    EXPECT_THAT(road.server.sentIds(), IsEmpty());
    EXPECT_EQ(road.fullReturns, 1);
    EXPECT_EQ(road.busyText, "");
}

// The message waits in the queue when the player leaves. `hangUp` must clear it, or the next login
// would hand it to the listeners.
TEST(LoginFlow, TheNextRoleHearsNothingThatWasMeantForTheLast) {
    Road road;
    int heard = 0;
    MsgProc::getme().on(road.scope, [&](const stQuestScriptDataDecoder&) { ++heard; });
    road.toGame();
    road.socket.arrive(FrameWriter{}.frame(stQuestScriptDataDecoder{}));
    TcpSock::getme().poll(); // the message is received, but not handled yet
    road.flow.toSelectServer();
    road.toGame();
    EXPECT_EQ(heard, 0);
}

TEST(LoginFlow, TriesAGameServerThreeTimesAndKeepsTheChosenRoleSelected) {
    const std::vector<stSelectPlayerInfo> roles{role("Ann", 9), role("Bob")};
    Road road;
    road.flow.login(road.request);
    // The first two refusals lead to another try after 2 seconds, the third to the login screen
    // with the alert. From the second try on Bob is offered, although Ann has the later time.
    for (int tries = 0; tries < 3; ++tries) {
        EXPECT_THAT(road.alerts, IsEmpty());
        road.greet();
        road.server.push(stUserLoginRet{.playsers = roles});
        EXPECT_EQ(road.flow.defaultRole(), tries == 0 ? 0 : 1);
        road.choose();
        road.server.accept();
        road.server.push(stUserReLoginRet{.nErrorCode = -6});
        road.pass(2s);
        EXPECT_EQ(road.session.progress(), PROG_LOGIN);
    }
    EXPECT_FALSE(TcpSock::getme().connecting());
    EXPECT_THAT(road.alerts, ElementsAre(Field(&LoginAlert::index, -6)));

    road.toRoles(roles);
    // The refused tries never reached the game, so the choice is kept. Leaving from within the
    // game clears it, and then Ann's time 9 decides.
    EXPECT_EQ(road.flow.defaultRole(), 1) << "the player logs in again";
    road.enter();
    road.flow.toSelectServer();
    road.toRoles(roles);
    EXPECT_EQ(road.flow.defaultRole(), 0) << "she has played since, on another device";
    road.flow.chooseRole(1);
    // A request that differs in any field clears the choice, since the same name may belong to
    // another character there.
    road.request.zone = "13";
    road.toRoles(roles);
    EXPECT_EQ(road.flow.defaultRole(), 0) << "on another server";
}

// The server first accepts and then refuses, before or after naming the map. In a re-login this
// just ends the attempt, and even three refusals bring no alert.
TEST(LoginFlow, HearsALateRefusal) {
    for (const bool mapNamed : {false, true}) {
        Road road;
        road.toRelogin();
        for (int tries = 0; tries < 3; ++tries) {
            road.greet();
            road.server.push(stUserLoginRet{.playsers = {role("Ann"), role("Bob")}});
            road.choose();
            road.server.accept();
            road.server.push(stUserReLoginRet{});
            if (mapNamed) road.server.push(InitGameStageDecoder{});
            road.server.push(stUserReLoginRet{.nErrorCode = -1});
            EXPECT_FALSE(TcpSock::getme().connected());
            road.pass(5s);
        }
        EXPECT_EQ(road.fullReturns, 0) << "the game server may still hold the lost session";
        EXPECT_THAT(road.alerts, IsEmpty());
    }
}

TEST(LoginFlow, TakesATokenThatASlowFrameHasLeftInTheQueue) {
    Road road;
    road.toRoles();
    road.flow.chooseRole(1);
    road.socket.arrive(FrameWriter{}.frame(SelectAvaterDecoder{}));
    road.socket.arrive(FrameWriter{}.frame(UserTokenDeocder{.tokencheck = 77}));
    // The listener uses up the time for messages while the choice is being answered, so the token
    // stays queued. It must still be handled before the game login goes out.
    road.scope.listen(road.session.progressChanged, [&](Progress) { road.clock.pass(MsgProc::budget); });
    road.server.pump();
    road.server.accept();
    road.server.pump();
    EXPECT_THAT(road.server.sent<AvaterLoginEncoder>(), ElementsAre(Field(&AvaterLoginEncoder::tokencheck, 77)));
}

TEST(LoginFlow, KeepsItsPlaceAmongStrayAnswers) {
    Road road;
    road.toGame();
    road.server.push(PreAuthDecoder{});
    road.server.push(stUserLoginRet{});
    road.server.push(stUpdateUserListDecoder{.playsers = {role("Ann")}});
    road.server.push(SelectAvaterDecoder{});
    // This answer does fall within its steps, but a success after the admission changes nothing.
    // The others come outside their steps.
    road.server.push(stUserReLoginRet{});
    EXPECT_EQ(road.session.progress(), PROG_GAME);
    EXPECT_THAT(road.server.sentIds(), IsEmpty());
}

TEST(Pulse, EchoesTheHeartbeatWhenAsked) {
    Road road;
    road.toGame();
    road.push(LaidOut{255, 254, 10}.at<u8>(9, 7));
    // Of the two messages, the one with 2 at offset 8 is answered: the reply has 1 there and
    // repeats byte 9.
    road.push(LaidOut{255, 254, 10}.at<u8>(8, 2).at<u8>(9, 0x80));
    road.expectSent({LaidOut{255, 254, 10}.at<u8>(8, 1).at<u8>(9, 0x80)});
}

TEST(Pulse, HasOnePingOnItsWay) {
    Road road;
    std::vector<Milliseconds> delays;
    road.scope.listen(Pulse::getme().measured, [&](Milliseconds delay, auto) { delays.push_back(delay); });
    road.toGame();
    road.pass(3100ms);
    road.expectSent({LaidOut{1, 30, 9}});
    road.server.push(stCretPing{});
    // The ping went out after one second. While its echo is missing, the wait is reported as 1 and
    // 2 seconds; the echo at 3.1 seconds gives 3.1 - 1 = 2.1.
    EXPECT_THAT(delays, ElementsAre(1s, 2s, 2100ms));
    road.pass(1s);
    road.expectSent({LaidOut{1, 30, 9}});

    road.server.close(); // while a ping has no echo yet
    road.toGame();
    road.pass(1s);
    // The echo of the lost connection can't come any more, so the new connection must not wait for
    // it.
    road.expectSent({LaidOut{1, 30, 9}});
}

// He taps ten times a second for half a minute.
TEST(Pulse, FollowsEachTapIfTheServerEchoesAllPings) {
    const struct {
        const char* server;
        // Gets the running number of the ping, which starts at 0 and goes on across the seconds.
        std::function<bool(int)> echoes;
        std::size_t most, atLast; // pings in a second
    } cases[] = {
        {"all", [](int) { return true; }, 11, 10},
        {"every other", [](int ping) { return ping % 2 == 0; }, 11, 1},
        {"the first", [](int ping) { return ping == 0; }, 11, 1},
        {"none", [](int) { return false; }, 1, 1},
    };
    for (const auto& [server, echoes, most, atLast] : cases) {
        SCOPED_TRACE(server);
        Road road;
        road.toGame();
        Milliseconds sentAt{};
        road.scope.listen(Pulse::getme().echoed, [&](Milliseconds pingTime) { EXPECT_LE(pingTime, sentAt); });
        for (int second = 0, count = 0; second < 30; ++second) {
            std::size_t pings = 0;
            for (int tap = 0; tap < 10; ++tap) {
                Pulse::getme().follow();
                road.pass(100ms);
                for (std::size_t sent = road.server.sent<stCretPing>().size(); sent > 0; --sent, ++pings) {
                    sentAt = road.clock.now();
                    if (echoes(count++)) road.server.push(stCretPing{});
                }
                road.server.forget();
            }
            // Something arrives each second even if no ping is echoed, so the silence about pings
            // can't be put down to a dead line.
            road.server.push(HeartbeatCheckDecoder{});
            // For 20 seconds up to 11 pings are allowed; in the last ten, a server that leaves
            // pings unanswered must get no more than one a second.
            EXPECT_LE(pings, second < 20 ? most : atLast) << second;
        }
    }
}

TEST(Pulse, MeasuresNoShorterDelayWhenATapsPingHasJustGoneOut) {
    Road road;
    road.toGame();
    Pulse& pulse = Pulse::getme();
    road.scope.listen(pulse.measured, [](Milliseconds delay, auto) { EXPECT_GE(delay, 800ms); });
    for (int frame = 0; frame < 300; ++frame) {
        // A tap comes every 13 * 70 = 910 ms, close to the regular ping's second, so the two drift
        // past each other. Echoes take at least 800 ms, and a shorter measurement would mean that
        // an echo was matched to the wrong ping.
        if (frame % 13 == 0) pulse.follow();
        road.pass(70ms);
        while (pulse.awaited() && *pulse.awaited() + 800ms <= road.clock.now()) road.server.push(stCretPing{});
    }
}

TEST(Pulse, GoesOnFollowingTapsAfterALineThatBroughtNothingForAWhile) {
    Road road;
    road.toGame();
    // No heartbeat arrives during the pause of 10 seconds, unlike in the table above, so the late
    // echo must not stop the following of taps.
    for (const Milliseconds pause : {1s, 10s}) {
        road.pass(pause + 100ms);
        road.server.push(stCretPing{});
    }
    road.pass(1s);
    EXPECT_TRUE(Pulse::getme().isFollowing());
}

TEST(DelayGrade, ChangesWithEachThirdReport) {
    using enum DelayGrade::Grade;
    // The rounds share one object, so their order matters. 360, 100 and 140 add up to 600 like
    // three times 200, yet give fair after good, where the 200s gave poor after poor.
    const struct {
        std::array<int, 3> delays;
        DelayGrade::Grade grade;
    } rounds[]{{{400, 400, 400}, poor}, {{200, 200, 200}, poor}, {{100, 100, 100}, good},
               {{360, 100, 140}, fair}, {{0, 0, 0}, fair},       {{10, 10, 3000}, lost}};
    DelayGrade line;
    DelayGrade::Grade before = good;
    for (const auto& [delays, grade] : rounds) {
        // The first two reports of a round still return the old grade; the third settles the new
        // one.
        EXPECT_EQ(line.checkDelay(Milliseconds{delays[0]}), before);
        EXPECT_EQ(line.checkDelay(Milliseconds{delays[1]}), before);
        EXPECT_EQ(line.checkDelay(Milliseconds{delays[2]}), grade);
        before = grade;
    }
}

}
