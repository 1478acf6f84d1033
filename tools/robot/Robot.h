#pragma once

#include "app/ErrorWatch.h"
#include "app/Morv_Main.h"
#include "vocabulary.h"

class SampleServer;
struct Realm;

// Plays the client that stands as a player would: with a finger and with keys. The steps are in steps/, and README.md lists them.
class Robot {
public:
    static constexpr Milliseconds patience = 5s; // with a control that still slides in, or pictures that are on their way
    static constexpr Milliseconds tapLength = 50ms;
    static constexpr Milliseconds unnoticed = 150ms; // a dead line

    // With a server of its own the robot moves the clock, which must be a TestClock. Without one it keeps real time.
    Robot(SampleServer* own, ErrorWatch& errors) : errors(errors), server(own) {}

    void take(std::string_view step); // throws, with the reason, when it doesn't come true or an unannounced error is logged

    ErrorWatch& errors;
    Realm& realm(); // of its own server; throws when it has none
    bool isInTheGame() const;

    // The line, which only its own server can cut. The next step waits until the client has found back.
    void loseLine();                  // with nothing on its way
    void cutLine(Milliseconds later); // whatever the player does then. The server's last answers are lost
    void tapUnheard(Point onStage);   // the line is dead already, and nobody has noticed yet

    // Time
    void frame();
    void pass(Milliseconds);
    bool within(Milliseconds, const std::function<bool()>& comesTrue);

    // Hands
    Point readPlace(Words&);       // "X Y", "DIALOG CONTROL" or an entry of Place; waits until a finger can get there
    void putFinger(Point onStage); // or moves the one that is down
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
    bool isCutOff = false; // since the last step that was begun
    bool serverHears = true;
};
