#include "app/TestClient.h"

#include "app/Game.h"
#include "app/Morv_Main.h"
#include "buildSettings.h"
#include "failTest.h"
#include "game/login/LoginFlow.h"
#include "game/map/TestMap.h"
#include "server/SampleServer.h"

#include <thread>

FailOnErrors::~FailOnErrors() {
    if (const std::string faults = verdict(); !faults.empty()) failTest(faults);
}

// Carries the bytes between the test's socket and the sample server, over a real connection.
class TestClient::Relay {
public:
    explicit Relay(TestSocket& near) : near(near) {
        server.realm.installFeatures();
        scope.listen(near.writing, [this](std::span<const u8> bytes) { far->write(bytes); });
    }

    void carry(Milliseconds now) {
        if (near.state() == Socket::State::connecting) connect();
        if (near.state() == Socket::State::closed) far->close();
        server.poll(now);
        far->poll();
        for (auto bytes = far->read(); !bytes.empty(); bytes = far->read()) near.arrive(bytes);
        if (far->state() == Socket::State::ended) near.hangUp();
    }

    SampleServer server;

private:
    // At once, for the system's time is not the test's. Only the sample server can be reached.
    void connect() {
        far->close();
        if (near.port == server.port()) far->connect("127.0.0.1", near.port);
        for (far->poll(); far->state() == Socket::State::connecting; far->poll()) std::this_thread::yield();
        far->state() == Socket::State::open ? near.accept() : near.refuse();
    }

    TestSocket& near;
    const std::unique_ptr<Socket> far = Socket::ofDevice();
    Scope scope;
};

TestClient::TestClient(Progress at, Peer peer) {
    if (peer == sampleServer) relay = std::make_unique<Relay>(socket);
    Session::getme().givenServer = {"127.0.0.1", relay ? relay->server.port() : u16{8001}};
    Morv_Main& program = Morv_Main::getme();
    // Where the test is the server and wants to go past the login screens, they are not built: their pictures take longest.
    if (relay || at < PROG_LOADMAP) program.start();
    goOnTo(at);
    server.forget();
}

TestClient::~TestClient() = default;

Realm& TestClient::realm() {
    if (!relay) throw std::logic_error("this client was made without the sample server");
    return relay->server.realm;
}

void TestClient::frame() {
    if (relay) relay->carry(clock.now());
    Morv_Main::getme().frame();
}

void TestClient::passUntil(const std::function<bool()>& done) {
    for (const Milliseconds limit = clock.now() + 1min; !done(); pass(frameTime))
        if (clock.now() > limit) throw std::runtime_error("what the test waits for never came");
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
    pass(Game::stageReadyAfter + 100ms); // and the sample server's answer to that step
    if (!relay) server.push(AvaterStageReadyEncoder{});
}

void TestClient::logIn() {
    const ServerAddress address = *Session::getme().givenServer;
    LoginFlow::getme().login({.host = address.host,
                              .port = address.port,
                              .zone = "1",
                              .trueZone = "1",
                              .account = buildSettings::developerAccount,
                              .password = buildSettings::developerPassword});
    if (relay) return;
    server.accept();
    server.push(PreAuthDecoder{});
    server.push(stUserLoginRet{.playsers = {Realm{}.roleList()}});
}

void TestClient::chooseRole() {
    const stSelectPlayerInfo role = LoginFlow::getme().roles().at(0);
    LoginFlow::getme().chooseRole(0);
    if (relay) return;
    Game::getme();
    server.push(
        SelectAvaterDecoder{.szName = role.szName, .ip = {127, 0, 0, 1}, .port = 8001, .dwUserOnlyId = role.dwUserOnlyId});
    server.accept();
    server.push(stUserReLoginRet{});
}

void TestClient::enterTown() {
    if (relay) return;
    InitGameStageDecoder town = TestMap::record(TestMap::town, {30, 30});
    town.szName = Session::getme().szName;
    server.push(town);
}
