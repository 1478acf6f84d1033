#pragma once

#include "engine/runtime/Client.h"

#include <bitset>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

// An event of a finger or the mouse, in pixels of the window.
struct TouchReport {
    enum Phase {
        hover, // the mouse moves while its button is up
        began,
        moved,
        ended,
        cancelled // no `ended` will follow, for example because the window lost the focus
    };
    static constexpr std::int64_t mouse = -1;

    std::int64_t id = mouse;
    Phase phase = hover;
    float x = 0, y = 0;
};

struct WheelReport {
    float x = 0, y = 0;        // of the pointer, in pixels of the window
    float right = 0, down = 0; // how far the player wants to scroll, in notches of the wheel
};

// The keys that the game uses. Letters, digits and function keys must stay in order.
// clang-format off
enum class Key {
    a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x, y, z,
    digit0, digit1, digit2, digit3, digit4, digit5, digit6, digit7, digit8, digit9,
    f1, f2, f3, f4, f5, f6, f7, f8, f9, f10, f11, f12,
    left, right, up, down, home, end, backspace, del, enter, escape, tab,
    back, // a phone's back key
    ctrl, shift,
    count
};
// clang-format on

enum class Pointer { arrow, hand };

// The window and its input, the clipboard and the browser.
class Window : public One<Window, Lifetime::run> {
public:
    // Both make a context of OpenGL ES 3.0 current on this thread, or throw. The hidden window is for tests that draw. With
    // SDL_VIDEODRIVER=offscreen, they need no display.
    static std::unique_ptr<Window> open(const std::string& title);
    static std::unique_ptr<Window> openHidden(int width = 1366, int height = 768);
    static bool graphicsHas(const char* extension);
    static void* graphicsFunction(const char* extension, const char* name); // null if the current context lacks the extension
    virtual ~Window() = default;

    Signal<TouchReport> touch;
    Signal<WheelReport> wheel;
    Signal<Key> keyDown, keyUp; // `keyDown` repeats while a key is held
    Signal<std::string> textTyped;
    Signal<std::string, int> textComposed; // the input method's unfinished text, and the caret's index in characters
    Signal<> activated, deactivated;
    Signal<int, int> resized;
    Signal<bool /*upsideDown*/> turned; // phones: the screen was turned by 180 degrees, or back
    Signal<> contextLost;               // phones: the graphics context is new and empty
    Signal<> uncovered;                 // the picture must be shown again
    Signal<> closed;                    // the player wants to quit

    int width() const { return pixelsWide; }
    int height() const { return pixelsHigh; }
    bool held(Key key) const { return keys[std::size_t(key)]; }

    // Sets `isHearingPlayer` until it is destroyed. If that is true, the program's actions count as orders of the player.
    class Hearing {
    public:
        explicit Hearing(Window& window, bool on = true) : window(window), before(std::exchange(window.hearing, on)) {}
        ~Hearing() { window.hearing = before; }
        Hearing(const Hearing&) = delete;

    private:
        Window& window;
        const bool before;
    };
    bool isHearingPlayer() const { return hearing; }

    virtual void poll() = 0; // emits the signals; the main loop calls it at the start of each frame
    virtual void show() = 0;
    virtual bool isMinimised() const = 0;
    virtual bool isUpsideDown() const = 0; // phones: the screen is turned by 180 degrees

    virtual void setIcon(int width, int height, std::span<const std::uint8_t> pixels) = 0; // premultiplied RGBA
    virtual void setPointer(Pointer) = 0;
    // Starts text input. The input method's window won't cover the rectangle, which is in pixels.
    virtual void startText(int x, int y, int width, int height) = 0;
    virtual void stopText() = 0;
    virtual std::string clipboard() const = 0;
    virtual void setClipboard(const std::string&) = 0;
    bool browse(const std::string& address); // opens a web page, or a program in a phone's app store; false for other addresses

    // Called for the device's events, and by tests.
    void input(TouchReport);
    void press(Key);
    void release(Key);
    void focus(bool);
    void resize(int width, int height);

private:
    virtual void openAddress(const std::string&) = 0;

    bool hearing = false;
    std::vector<TouchReport> running;
    std::bitset<std::size_t(Key::count)> keys;
    int pixelsWide = 1366, pixelsHigh = 768;
};
