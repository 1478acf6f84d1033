#include "engine/runtime/Window.h"

#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"

#include <SDL.h>

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace {

// Addresses of programs in a phone's app store.
bool isShopAddress(std::string_view address) {
    for (const std::string_view beginning : {"market://", "itms-apps://"})
        if (address.starts_with(beginning)) return isWebAddress("https://" + std::string{address.substr(beginning.size())});
    return false;
}

}

void Window::input(TouchReport now) {
    const auto at = std::ranges::find(running, now.id, &TouchReport::id);
    const bool runs = at != running.end();
    switch (now.phase) {
    case TouchReport::hover: break;
    case TouchReport::began:
        if (runs) { // the end of the earlier touch wasn't reported
            TouchReport lost = *at;
            lost.phase = TouchReport::cancelled;
            input(lost);
        }
        running.push_back(now);
        break;
    case TouchReport::moved:
        if (!runs) return; // the touch was cancelled
        *at = now;
        break;
    case TouchReport::ended:
    case TouchReport::cancelled:
        if (!runs) return;
        running.erase(at);
        break;
    }
    const Hearing mark{*this};
    touch(now);
}

void Window::press(Key key) {
    keys.set(std::size_t(key));
    const Hearing mark{*this};
    keyDown(key);
}

void Window::release(Key key) {
    keys.reset(std::size_t(key));
    const Hearing mark{*this};
    keyUp(key);
}

void Window::focus(bool has) {
    if (has) return activated();
    while (!running.empty()) {
        TouchReport last = running.back();
        last.phase = TouchReport::cancelled;
        input(last);
    }
    deactivated();
}

void Window::resize(int width, int height) {
    pixelsWide = width;
    pixelsHigh = height;
    resized(width, height);
}

bool Window::browse(const std::string& address) {
    const bool mayOpen = isWebAddress(address) || isShopAddress(address);
    if (mayOpen) openAddress(address);
    else filelog("error", "not a web address", addressForTheLog(address));
    return mayOpen;
}

namespace {

template <class T> T* had(T* made) {
    if (!made) throw std::runtime_error(SDL_GetError());
    return made;
}

template <auto release> struct Release {
    void operator()(auto* held) const { release(held); }
};
using Cursor = std::unique_ptr<SDL_Cursor, Release<SDL_FreeCursor>>;

std::optional<Key> known(SDL_Keycode code) {
    const auto among = [code](SDL_Keycode first, SDL_Keycode last, Key key) -> std::optional<Key> {
        if (code < first || code > last) return {};
        return Key(int(key) + code - first);
    };
    if (const auto key = among(SDLK_a, SDLK_z, Key::a)) return key;
    if (const auto key = among(SDLK_0, SDLK_9, Key::digit0)) return key;
    if (const auto key = among(SDLK_F1, SDLK_F12, Key::f1)) return key;
    switch (code) {
    case SDLK_LEFT: return Key::left;
    case SDLK_RIGHT: return Key::right;
    case SDLK_UP: return Key::up;
    case SDLK_DOWN: return Key::down;
    case SDLK_HOME: return Key::home;
    case SDLK_END: return Key::end;
    case SDLK_BACKSPACE: return Key::backspace;
    case SDLK_DELETE: return Key::del;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::enter;
    case SDLK_ESCAPE: return Key::escape;
    case SDLK_TAB: return Key::tab;
    case SDLK_AC_BACK: return Key::back;
    case SDLK_LCTRL:
    case SDLK_RCTRL: return Key::ctrl;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT: return Key::shift;
    default: return {};
    }
}

struct Video {
    Video() {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");       // so that Ctrl+C in the terminal ends the program
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the click that activates the window also reaches the game
        SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight"); // for phones
        SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");                // otherwise the back key would leave the game
        SDL_SetHint(SDL_HINT_ANDROID_BLOCK_ON_PAUSE, "0");                  // the connection must stay open in the background
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
        if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view{"offscreen"}) {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error("no display"); // SDL would continue without a display
        }
        SDL_StopTextInput(); // otherwise the input method would take the game's keys
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        for (const auto colour : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
            SDL_GL_SetAttribute(colour, 8); // the default may be 16 bits per pixel
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
    Video(const Video&) = delete;
};

class DeviceWindow final : public Window {
public:
    DeviceWindow(const std::string& title, int wide, int high, Uint32 look)
        : window(had(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, wide, high,
                                      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | look))),
          context(had(SDL_GL_CreateContext(window.get()))) {
        SDL_GL_SetSwapInterval(look == SDL_WINDOW_HIDDEN ? 0 : 1);
        if (look == SDL_WINDOW_SHOWN) fitDesktop();
        measure();
    }

    void poll() override {
        for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
    }
    void show() override { SDL_GL_SwapWindow(window.get()); }
    bool isMinimised() const override { return SDL_GetWindowFlags(window.get()) & SDL_WINDOW_MINIMIZED; }
    bool isUpsideDown() const override {
        return SDL_GetDisplayOrientation(SDL_GetWindowDisplayIndex(window.get())) == SDL_ORIENTATION_LANDSCAPE_FLIPPED;
    }

    void setIcon(int width, int height, std::span<const std::uint8_t> pixels) override {
        std::vector<std::uint8_t> plain{pixels.begin(), pixels.end()}; // the desktop expects colours not multiplied by alpha
        for (std::size_t i = 0; i < plain.size(); i += 4)
            for (std::size_t colour = i; plain[i + 3] != 0 && colour < i + 3; ++colour)
                plain[colour] = std::uint8_t(plain[colour] * 255 / plain[i + 3]);
        const std::unique_ptr<SDL_Surface, Release<SDL_FreeSurface>> icon{
            had(SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32))};
        SDL_SetWindowIcon(window.get(), icon.get());
    }
    void setPointer(Pointer shape) override { SDL_SetCursor((shape == Pointer::hand ? hand : arrow).get()); }
    void startText(int x, int y, int width, int height) override {
        const SDL_Rect area{int(float(x) / scale), int(float(y) / scale), int(float(width) / scale), int(float(height) / scale)};
        SDL_SetTextInputRect(&area);
        SDL_StartTextInput();
    }
    void stopText() override { SDL_StopTextInput(); }
    std::string clipboard() const override {
        const std::unique_ptr<char, Release<SDL_free>> text{SDL_GetClipboardText()};
        return text ? text.get() : "";
    }
    void setClipboard(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }

private:
    void openAddress(const std::string& address) override {
        if (SDL_OpenURL(address.c_str()) != 0) filelog("error", "open " + addressForTheLog(address), SDL_GetError());
    }

    // Shrinks the window in proportion if it doesn't fit on the desktop, and enlarges it to 60 % of a large one.
    void fitDesktop() {
        SDL_Rect free;
        int wide, high, top = 0, left = 0, bottom = 0, right = 0;
        if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window.get()), &free) != 0) return;
        SDL_PumpEvents(); // updates the borders' sizes
        SDL_GetWindowBordersSize(window.get(), &top, &left, &bottom, &right);
        SDL_GetWindowSize(window.get(), &wide, &high);
        const int roomWide = free.w - left - right, roomHigh = free.h - top - bottom;
        const float largest = std::min(float(roomWide) / float(wide), float(roomHigh) / float(high));
        const float factor = largest < 1 ? largest : std::max(largest * 0.6f, 1.f);
        if (factor == 1) return;
        wide = int(float(wide) * factor);
        high = int(float(high) * factor);
        SDL_SetWindowSize(window.get(), wide, high);
        SDL_SetWindowPosition(window.get(), free.x + left + (roomWide - wide) / 2, free.y + top + (roomHigh - high) / 2);
    }

    void measure() {
        int points, wide, high;
        SDL_GetWindowSize(window.get(), &points, nullptr);
        SDL_GetWindowSizeInPixels(window.get(), &wide, &high);
        scale = float(wide) / float(std::max(points, 1));
        if (wide != width() || high != height()) resize(wide, high);
    }

    void mouse(TouchReport::Phase phase, int x, int y) {
        input({.id = TouchReport::mouse, .phase = phase, .x = float(x) * scale, .y = float(y) * scale});
    }
    void finger(TouchReport::Phase phase, const SDL_TouchFingerEvent& event) {
        if (event.touchId == SDL_MOUSE_TOUCHID) return; // a copy of a mouse event
        input({.id = event.fingerId, .phase = phase, .x = event.x * float(width()), .y = event.y * float(height())});
    }

    // Some input methods report the caret as the start, with a length of -1 or 0, others as the end of a selection.
    void compose(const auto& event) { textComposed(event.text, event.start + std::max(event.length, 0)); }

    void handle(const SDL_Event& event) {
        switch (event.type) {
        case SDL_MOUSEMOTION:
            if (event.motion.which == SDL_TOUCH_MOUSEID) break; // a copy of a finger's event
            mouse(event.motion.state & SDL_BUTTON_LMASK ? TouchReport::moved : TouchReport::hover, event.motion.x,
                  event.motion.y);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            mouse(event.type == SDL_MOUSEBUTTONDOWN ? TouchReport::began : TouchReport::ended, event.button.x, event.button.y);
            break;
        case SDL_MOUSEWHEEL:
            wheel({float(event.wheel.mouseX) * scale, float(event.wheel.mouseY) * scale, event.wheel.preciseX,
                   -event.wheel.preciseY});
            break;
        case SDL_FINGERDOWN: finger(TouchReport::began, event.tfinger); break;
        case SDL_FINGERMOTION: finger(TouchReport::moved, event.tfinger); break;
        case SDL_FINGERUP: finger(TouchReport::ended, event.tfinger); break;
        case SDL_KEYDOWN:
            if (const auto key = known(event.key.keysym.sym)) press(*key);
            break;
        case SDL_KEYUP:
            if (const auto key = known(event.key.keysym.sym)) release(*key);
            break;
        case SDL_TEXTINPUT: textTyped(event.text.text); break;
        case SDL_TEXTEDITING: compose(event.edit); break;
        case SDL_TEXTEDITING_EXT: {
            const std::unique_ptr<char, Release<SDL_free>> text{event.editExt.text};
            compose(event.editExt);
            break;
        }
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED: measure(); break;
            case SDL_WINDOWEVENT_EXPOSED: uncovered(); break;
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                SDL_DisableScreenSaver();
                focus(true);
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                SDL_EnableScreenSaver();
                focus(false);
                break;
            case SDL_WINDOWEVENT_LEAVE: input({.id = TouchReport::mouse, .phase = TouchReport::hover, .x = -1, .y = -1}); break;
            }
            break;
        case SDL_DISPLAYEVENT:
            if (event.display.event == SDL_DISPLAYEVENT_ORIENTATION)
                turned(event.display.data1 == SDL_ORIENTATION_LANDSCAPE_FLIPPED);
            break;
        case SDL_RENDER_DEVICE_RESET: contextLost(); break;
        case SDL_QUIT: closed(); break;
        }
    }

    Video video;
    std::unique_ptr<SDL_Window, Release<SDL_DestroyWindow>> window;
    std::unique_ptr<void, Release<SDL_GL_DeleteContext>> context;
    Cursor arrow{SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW)}, hand{SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND)};
    float scale = 1; // pixels per point; SDL reports the mouse in points
};

}

std::unique_ptr<Window> Window::open(const std::string& title) {
    // Only full screen hides a phone's bars.
    const Uint32 look = SystemUtil::isDesktop() ? SDL_WINDOW_SHOWN : SDL_WINDOW_FULLSCREEN_DESKTOP;
    return std::make_unique<DeviceWindow>(title, 1366, 768, look);
}
std::unique_ptr<Window> Window::openHidden(int width, int height) {
    return std::make_unique<DeviceWindow>("", width, height, SDL_WINDOW_HIDDEN);
}

bool Window::graphicsHas(const char* extension) { return SDL_GL_ExtensionSupported(extension); }

void* Window::graphicsFunction(const char* extension, const char* name) {
    return graphicsHas(extension) ? SDL_GL_GetProcAddress(name) : nullptr;
}
