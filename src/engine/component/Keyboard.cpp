/*
 * Records for each key who got its key-down, and settles the key-up by that record instead of the
 * current focus.
 */
#include "engine/component/Keyboard.h"

#include "engine/component/Q8Edit.h"
#include "engine/runtime/log.h"

Keyboard::Keyboard() {
    Window& window = Window::getme();
    scope.listen(window.keyDown, [this](Key key) { guarded("key", [&] { press(key); }); });
    scope.listen(window.keyUp, [this](Key key) { guarded("key", [&] { release(key); }); });
}

void Keyboard::endTyping() {
    if (focus) focus->loseFocus();
}

void Keyboard::press(Key key) {
    Owner& owner = owners[std::size_t(key)];
    // A held key keeps its owner; if typing has begun or ended since, its further key-downs reach
    // nobody.
    if (owner == Owner::nobody) owner = focus ? Owner::edit : Owner::game;
    if (focus && owner == Owner::edit) focus->onKey(key);
    else if (!focus && owner == Owner::game) keyDown(key);
}

void Keyboard::release(Key key) {
    if (std::exchange(owners[std::size_t(key)], Owner::nobody) == Owner::game) keyUp(key);
}
