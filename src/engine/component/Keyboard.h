#pragma once

#include "engine/runtime/Scope.h"
#include "engine/runtime/Window.h"

class Q8Edit;

// Routes key events to the focused edit box or else to the game. The game gets the key-up of exactly those keys whose key-down it
// got, even if the focus changes in between.
class Keyboard : public One<Keyboard, Lifetime::run> {
public:
    Keyboard();

    Signal<Key> keyDown, keyUp; // game code listens to these, not to the window's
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
