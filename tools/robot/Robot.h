#pragma once

#include "app/ErrorWatch.h"
#include "app/Morv_Main.h"
#include "vocabulary.h"

class SampleServer;
struct Realm;

// Plays the running client as a player would: with a finger and with keys. The steps are in steps/, and README.md lists them.
class Robot {
public:
    static constexpr Milliseconds patience = 5s; // how long it waits for sliding controls and loading pictures
    static constexpr Milliseconds tapLength = 50ms;
    static constexpr Milliseconds unnoticed = 150ms; // how long nobody notices that the connection is dead

    // With a server of its own the robot moves the clock, which must be a TestClock. Without one it keeps real time.
    Robot(SampleServer* own, ErrorWatch& errors) : errors(errors), server(own) {}

    void take(std::string_view step); // throws, with the reason, when the step fails or an unannounced error is logged

    ErrorWatch& errors;
    Realm& realm(); // of its own server; throws when it has none
    bool isInTheGame() const;

    // These cut the connection, for which the robot needs a server of its own. The next step waits until the client has logged in again.
    void loseLine();                  // while no message is on its way
    void cutLine(Milliseconds later); // after that time; the server's last answers are lost
    void tapUnheard(Point onStage);   // taps while the connection is dead and nobody has noticed it yet

    // Time
    void frame();
    void pass(Milliseconds);
    bool within(Milliseconds, const std::function<bool()>& comesTrue);

    // Hands
    Point readPlace(Words&);       // "X Y", "DIALOG CONTROL" or an entry of Place; waits until a finger can get there
    void putFinger(Point onStage); // moves the finger if it is down already
    void lift();
    void drag(Point from, Point to);
    void press(Point onStage, Milliseconds length = tapLength);
    void strike(Key);

private:
    void findBack();
    Point awaitPlace(const std::function<Point()>& find, int framesAtRest);

    SampleServer* server;
    Morv_Main& program = Morv_Main::getme();
    Window& window = Window::getme();
    std::optional<Point> fingerAt; // pixels of the window
    Milliseconds nextPress{};
    bool isCutOff = false; // the last step cut the connection, so the next one first waits for the login
    bool serverHears = true;
};
