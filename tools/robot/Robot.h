#pragma once

#include "app/ErrorWatch.h"
#include "app/Morv_Main.h"
#include "vocabulary.h"

#include <random>

class SampleServer;
struct Realm;

// Plays the running client with a finger and with keys, as a player would. README.md lists its steps, which are in steps/.
class Robot {
public:
    static constexpr Milliseconds patience = 5s; // the longest wait for something to appear
    static constexpr Milliseconds tapLength = 50ms;
    static constexpr Milliseconds unnoticed = 150ms; // from the loss of the connection until the client notices it

    // `own` is the robot's own server. With it the clock must be a TestClock, which the robot moves. If null, the robot runs in
    // real time.
    Robot(SampleServer* own, ErrorWatch& errors) : errors(errors), server(own) {}

    void take(std::string_view step); // throws when the step fails or an unannounced error is logged

    ErrorWatch& errors;
    std::map<std::string, std::string> noted; // by the script's words for the value
    enum class Thumb { none, liftedBefore, liftedAfter };
    Thumb thumb = Thumb::none; // a second finger, which steers with the joystick around each tap
    Realm& realm();            // of the robot's own server; throws without one
    bool isInTheGame() const;

    // These cut the connection, and need the robot's own server. The next step first waits for the client to reconnect.
    void loseLine();                  // waits 500 ms first, so that no answer gets lost
    void cutLine(Milliseconds later); // after that time; the server's last answers are lost
    void deafen(Milliseconds);        // for this time the server neither hears nor says anything, and then cuts the connection
    void tapUnheard(Point onStage);   // the server doesn't receive this tap, and then cuts the connection
    void sleep(Milliseconds);         // the client stands still, and after 30 seconds or more the server cuts the connection

    // Time
    Milliseconds shortestFrame{}, longestFrame{}; // of the frames' random lengths; 0: as the client wants them
    void frame();
    void pass(Milliseconds);
    bool within(Milliseconds, const std::function<bool()>& comesTrue);

    // Hands
    Point readPlace(Words&);       // "X Y", "DIALOG CONTROL" or an entry of Place; waits until a finger can reach it
    void putFinger(Point onStage); // moves the finger if it is down already
    void lift();
    void drag(Point from, Point to);
    void press(Point onStage, Milliseconds length = tapLength);
    void strike(Key);

private:
    void findBack();
    void letTimePass(Milliseconds);
    Milliseconds frameLength();
    void report(std::int64_t finger, TouchReport::Phase, Point onStage);
    void placeThumb();
    void liftThumb();
    Point awaitPlace(const std::function<Point()>& find, int framesAtRest);

    SampleServer* server;
    Morv_Main& program = Morv_Main::getme();
    Window& window = Window::getme();
    std::optional<Point> fingerAt, thumbAt; // on the stage
    bool steersLeft = false;
    Milliseconds nextPress{};
    std::minstd_rand chance;
    bool isCutOff = false;                 // the next step must first wait for the client to reconnect
    std::optional<Milliseconds> deafUntil; // until then the server hears nothing
};
