#pragma once

#include "engine/runtime/Scope.h"
#include "engine/runtime/Window.h"

class Q8Edit;

// Shares the window's keys out between the edit box that has the focus and the game. A key belongs to whoever got it when it went
// down, until it is up again: the Enter that ends the typing never reaches the game, and a key that was walking is let go.
class Keyboard : public One<Keyboard, Lifetime::run> {
public:
    Keyboard();

    Signal<Key> keyDown, keyUp; // the game listens here, not at the window
    bool typing() const { return focus != nullptr; }
    void endTyping();

private:
    friend class Q8Edit;
    enum class Owner : std::uint8_t { nobody, game, edit };
    void press(Key);
    void release(Key);

    Q8Edit* focus = nullptr;
    std::array<Owner, std::size_t(Key::count)> owners{};
    Scope scope;
};
