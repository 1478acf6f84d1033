#include "app/TestClient.h"

#include "app/Game.h"
#include "app/Morv_Main.h"
#include "buildSettings.h"
#include "failTest.h"
#include "game/login/LoginFlow.h"
#include "game/login/Pulse.h"
#include "game/login/records.h"
#include "game/map/TestMap.h"
#include "game/script/Questions.h"
#include "game/settings/records.h"
#include "server/SampleServer.h"

FailOnErrors::~FailOnErrors() {
    if (const std::string faults = verdict(); !faults.empty()) failTest(faults);
}

TestClient::TestClient(Progress at, Peer peer, Platform::System system) {
    native.platform.system = system;
    if (peer == sampleServer) {
        sample = std::make_unique<SampleServer>();
        sample->realm.installFeatures();
        sample->serve(socket);
    }
    Session::getme().givenServer = {"127.0.0.1", sample ? sample->port() : u16{8001}};
    Morv_Main& program = Morv_Main::getme();
    // A test that plays the server and starts in the game needs no login screens. Their pictures take long to load.
    if (sample || at < PROG_LOADMAP) program.start();
    goOnTo(at);
    server.forget();
}

TestClient::~TestClient() = default;

Realm& TestClient::realm() {
    if (!sample) throw std::logic_error("this client was made without the sample server");
    return sample->realm;
}

Q8Dialog& TestClient::dialog(std::string_view name) {
    if (Q8Dialog* found = Q8UIManager::getme().findDialog(name)) return *found;
    throw std::runtime_error(formatText("there is no %s now", name));
}

void TestClient::comeBack() {
    server.open();
    Questions::getme().goOut();
}

void TestClient::answer() {
    pass(frameTime); // a real answer never arrives in the frame of its request
    script("answer");
    pass(doubleTapTime);
}

void TestClient::dealWithAll() {
    for (const Milliseconds wait : {1100ms, 600ms, 0ms}) { // the first echoes may belong to old pings
        while (Pulse::getme().awaited()) server.push(stCretPing{});
        pass(wait);
    }
}

void TestClient::frame() {
    const Window::Hearing nobody{window, false};
    serve();
    Morv_Main::getme().frame();
}

void TestClient::serve() {
    if (sample) sample->poll(clock.now());
}

void TestClient::goOnTo(Progress goal) {
    constexpr std::pair<Progress, void (TestClient::*)()> way[] = {
        {PROG_SELCHAR, &TestClient::logIn}, {PROG_LOADMAP, &TestClient::chooseRole}, {PROG_GAME, &TestClient::enterTown}};
    const Session& session = Session::getme();
    for (const auto& [leadsTo, step] : way) {
        if (session.progress() >= leadsTo || leadsTo > goal) continue;
        (this->*step)();
        passUntil([&, wanted = leadsTo] { return session.progress() >= wanted; });
    }
    if (goal != PROG_GAME) return;
    pass(Game::stageReadyAfter + 100ms); // until the client has reported that it is ready, and 100 ms for the answer
    if (!sample) server.push(AvaterStageReadyEncoder{});
}

void TestClient::logIn() {
    const ServerAddress address = *Session::getme().givenServer;
    LoginFlow::getme().login({.host = address.host,
                              .port = address.port,
                              .zone = "1",
                              .trueZone = "1",
                              .account = buildSettings::developerAccount,
                              .password = buildSettings::developerPassword});
    if (sample) return;
    server.accept();
    server.push(PreAuthDecoder{});
    server.push(stUserLoginRet{.playsers = {Realm{}.roleList()}});
}

void TestClient::chooseRole() {
    const stSelectPlayerInfo role = LoginFlow::getme().roles().at(0);
    LoginFlow::getme().chooseRole(0);
    if (sample) return;
    Game::getme();
    server.push(
        SelectAvaterDecoder{.szName = role.szName, .ip = {127, 0, 0, 1}, .port = 8001, .dwUserOnlyId = role.dwUserOnlyId});
    server.accept();
    server.push(stUserReLoginRet{});
}

void TestClient::enterTown() {
    if (sample) return;
    InitGameStageDecoder town = TestMap::record(TestMap::town, {30, 36});
    town.szName = Session::getme().szName;
    server.push(town);
    server.push(stUserSettingsEndecoder{.boEfMusic = true});
}
