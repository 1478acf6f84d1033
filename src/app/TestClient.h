#pragma once

#include "app/ErrorWatch.h"
#include "app/onScreen.h"
#include "engine/component/TestScreen.h"
#include "game/login/Session.h"
#include "game/script/TestScripts.h"

class SampleServer;
struct Realm;

using namespace std::string_literals;

// Fails the test at its end when the verdict isn't empty.
struct FailOnErrors : ErrorWatch {
    ~FailOnErrors();
};

// The whole client on a device that the test commands. It has come the real way as far as the test wants, with the sample account's
// first role, and what it sent on that way is forgotten.
//
//     TestClient game;                                        in the town; the test is the server
//     TestClient game{PROG_LOGIN};                            at the login screen, not connected
//     TestClient game{PROG_SELCHAR, TestClient::sampleServer};   the sample server answers, in the test's own time
//
// What the test does between two frames counts as the player's doing, as his taps do.
//
// An error line in the log, a layout fault for instance, fails the test unless it is announced: `game.expectError("no \"gold\"")`.
// That watch is the first base, so that it also hears the client being built and destroyed.
class TestClient : public FailOnErrors, public TestScreen {
public:
    enum Peer { theTest, sampleServer };
    explicit TestClient(Progress at = PROG_GAME, Peer = theTest, Platform::System = Platform::desktop);
    ~TestClient() override;

    TestScripts server; // sees what is sent and may put in a message of its own, also beside the sample server
    Realm& realm();     // the sample server's roles, answers and scenario

    void script(std::string command) { server.script(std::move(command)); }
    void comeBack();    // the test as the server: after a lost line it lets the client in again, to the same map
    void answer();      // the test as the server: it says something, and the player could see that: the same tap orders again
    void dealWithAll(); // the test as the server: it echoes a ping that is younger than all orders, and answers no more
    std::vector<std::string> requests() const { return server.requests(); }

    // A finger on the middle of the control. Throws when it isn't shown or something covers it.
    void tap(std::string_view dialog, int id) { tap(placeToTap(dialog, id)); }
    using TestScreen::tap;
    void key(Key key) { window.press(key), window.release(key); }

    // What the test reads, shown or hidden. Throws when there is no such dialog now.
    static Q8Dialog& dialog(std::string_view name);
    template <class T = Q8Component> static T& control(std::string_view in, int id) { return dialog(in).get<T>(id); }
    static const std::string& textOf(std::string_view in, int id) { return control<TextComponent>(in, id).text(); }

    std::string_view subject; // the dialog that the test is about: an id alone means a control of this one
    template <class T = Q8Component> T& control(int id) const { return control<T>(subject, id); }
    const std::string& textOf(int id) const { return textOf(subject, id); }
    void tap(int id) { tap(subject, id); }

    void goOnTo(Progress); // the further steps of the way in, as the constructor takes them
    void frame() override;
    void serve(); // the sample server's share of a frame

private:
    void logIn();
    void chooseRole();
    void enterTown();

    std::unique_ptr<SampleServer> sample; // null where the test is the server
    const Window::Hearing player{window};
};
