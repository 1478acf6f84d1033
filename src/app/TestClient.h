#pragma once

#include "app/ErrorWatch.h"
#include "app/onScreen.h"
#include "engine/component/TestScreen.h"
#include "game/login/Session.h"
#include "game/script/TestScripts.h"

class SampleServer;
struct Realm;

using namespace std::string_literals;

// Its destructor fails the test if `verdict` reports faults.
struct FailOnErrors : ErrorWatch {
    ~FailOnErrors();
};

// The whole client on a test's device. The constructor logs in with the sample account's first character, stops at the progress
// that the test wants, and forgets the messages sent until then.
//
//     TestClient game;                                        in the town; the test is the server
//     TestClient game{PROG_LOGIN};                            at the login screen, not connected
//     TestClient game{PROG_SELCHAR, TestClient::sampleServer};   at the choice of a character; the sample server answers
//
// What the test does between two frames counts as done by the player.
//
// An error line in the log, such as a layout fault, fails the test unless it is announced: `game.expectError("no \"gold\"")`.
// FailOnErrors is the first base, so that it also sees errors while the client is built and destroyed.
class TestClient : public FailOnErrors, public TestScreen {
public:
    enum Peer { theTest, sampleServer };
    explicit TestClient(Progress at = PROG_GAME, Peer = theTest, Platform::System = Platform::desktop);
    ~TestClient() override;

    TestScripts server; // records what the client sends, and can send to it, even if the sample server runs
    Realm& realm();     // throws without the sample server

    void script(std::string command) { server.script(std::move(command)); }
    // For a test that plays the server itself.
    void comeBack();    // after a lost connection, lets the client in again, on the same map
    void answer();      // answers a request, then waits until a second tap in the same place counts
    void dealWithAll(); // answers pings, so the client knows that the server has received all its requests
    std::vector<std::string> requests() const { return server.requests(); }

    // Taps the middle of the control. Throws if the control isn't visible or another dialog covers it.
    void tap(std::string_view dialog, int id) { tap(placeToTap(dialog, id)); }
    using TestScreen::tap;
    void key(Key key) { window.press(key), window.release(key); }

    // These also find hidden dialogs and controls. They throw if the dialog doesn't exist now.
    static Q8Dialog& dialog(std::string_view name);
    template <class T = Q8Component> static T& control(std::string_view in, int id) { return dialog(in).get<T>(id); }
    static const std::string& textOf(std::string_view in, int id) { return control<TextComponent>(in, id).text(); }

    std::string_view subject; // the dialog for the functions that take only an id
    template <class T = Q8Component> T& control(int id) const { return control<T>(subject, id); }
    const std::string& textOf(int id) const { return textOf(subject, id); }
    void tap(int id) { tap(subject, id); }

    void goOnTo(Progress); // continues the login up to this progress
    void frame() override;
    void serve(); // does the sample server's work of a frame

private:
    void logIn();
    void chooseRole();
    void enterTown();

    std::unique_ptr<SampleServer> sample; // null if the test is the server
    const Window::Hearing player{window};
};
