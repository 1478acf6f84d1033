#pragma once

#include "app/Morv_Main.h"
#include "engine/display/geometry.h"

#include <filesystem>
#include <sstream>

class SampleWorld;

// Plays the client that stands, in real time, as a player would: with a finger and with keys. README.md lists the steps.
class Robot {
public:
    explicit Robot(SampleWorld* world) : world(world) {} // null: the server is not the robot's own

    void take(const std::string& step); // throws, with the reason, when it doesn't come true

private:
    void crowd();
    void wait();
    void tap();
    void touch();
    void hold();
    void finger();
    void lift();
    void type();
    void key();
    void pass();
    void shot();
    void print();

    // The step's next word.
    template <class T> T read(std::string_view what);
    Milliseconds readSeconds();
    Point readPoint();
    std::string readRest();
    std::function<bool()> readCondition();

    void frame();
    bool within(Milliseconds, const std::function<bool()>& comesTrue);
    void letPass(Milliseconds);
    Point restingPlace(const std::string& dialog, int id);
    void press(Point, Milliseconds);
    void putFinger(Point);
    void strike(Key);

    SampleWorld* world;
    Morv_Main& program = Morv_Main::getme();
    Window& window = Window::getme();
    std::istringstream words;
    std::optional<Point> fingerAt; // pixels of the window
};
