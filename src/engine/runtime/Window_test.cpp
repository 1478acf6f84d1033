#include "engine/runtime/Scope.h"
#include "engine/runtime/TestWindow.h"

#include <SDL.h>
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Ear {
    Scope scope;
    std::vector<std::string> heard;

    explicit Ear(Window& window) {
        scope.listen(window.touch, [this](TouchReport t) {
            static const char* const phases[] = {"hover", "began", "moved", "ended", "cancelled"};
            note(phases[t.phase], int(t.id), int(t.x), int(t.y));
        });
        scope.listen(window.wheel, [this](WheelReport w) { note("wheel", int(w.x), int(w.y), int(w.right), int(w.down)); });
        scope.listen(window.keyDown, [this](Key key) { note("down", int(key)); });
        scope.listen(window.keyUp, [this](Key key) { note("up", int(key)); });
        scope.listen(window.textTyped, [this](const std::string& text) { note("typed " + text); });
        scope.listen(window.textComposed, [this](const std::string& text, int caret) { note("composed " + text, caret); });
        scope.listen(window.activated, [this] { note("activated"); });
        scope.listen(window.deactivated, [this] { note("deactivated"); });
        scope.listen(window.uncovered, [this] { note("uncovered"); });
        scope.listen(window.closed, [this] { note("closed"); });
    }
    void note(std::string what, auto... numbers) {
        (what.append(" ").append(std::to_string(numbers)), ...);
        heard.push_back(what);
    }
};

SDL_Event motion(int x, int y, Uint32 buttons = 0, Uint32 device = 0) {
    return {.motion = {.type = SDL_MOUSEMOTION, .which = device, .state = buttons, .x = x, .y = y}};
}
SDL_Event button(Uint32 type, int x, int y, int which = SDL_BUTTON_LEFT, Uint32 device = 0) {
    return {.button = {.type = type, .which = device, .button = Uint8(which), .x = x, .y = y}};
}
SDL_Event finger(Uint32 type, int id, float x, float y, SDL_TouchID device = 1) {
    return {.tfinger = {.type = type, .touchId = device, .fingerId = id, .x = x, .y = y}};
}
SDL_Event key(Uint32 type, SDL_Keycode code) { return {.key = {.type = type, .keysym = {.sym = code}}}; }
SDL_Event window(Uint8 what) { return {.window = {.type = SDL_WINDOWEVENT, .event = what}}; }

// SDL 2 crashes on text events that a test makes if its patch level is 50 or more.
bool canBeMadeUp(const SDL_Event& event) {
    SDL_version library;
    SDL_GetVersion(&library);
    return library.patch < 50 || event.type < SDL_TEXTEDITING || event.type > SDL_TEXTEDITING_EXT;
}

}

TEST(Window, TellsWhatTheDeviceReports) {
    Client client;
    const auto device = Window::openHidden();
    device->poll(); // removes the events that opening it has caused
    device->resize(1000, 500);
    Ear ear{*device};

    SDL_Event text{.text = {.type = SDL_TEXTINPUT}}, composed{.edit = {.type = SDL_TEXTEDITING, .length = 5}}; // as fcitx5
    SDL_strlcpy(text.text.text, "你好", sizeof text.text.text);
    SDL_strlcpy(composed.edit.text, "ni ha", sizeof composed.edit.text);
    SDL_Event longer{.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("nihao"), .start = 5, .length = -1}}; // as ibus

    const struct {
        SDL_Event event;
        std::vector<std::string> told;
    } cases[] = {
        {motion(10, 20), {"hover -1 10 20"}},
        {button(SDL_MOUSEBUTTONDOWN, 10, 20, SDL_BUTTON_RIGHT), {}},
        {button(SDL_MOUSEBUTTONDOWN, 10, 20), {"began -1 10 20"}},
        {motion(11, 21, SDL_BUTTON_LMASK), {"moved -1 11 21"}},
        {button(SDL_MOUSEBUTTONUP, 12, 22), {"ended -1 12 22"}},
        {{.wheel = {.type = SDL_MOUSEWHEEL, .x = 1, .y = -2, .preciseX = 1, .preciseY = -2, .mouseX = 12, .mouseY = 22}},
         {"wheel 12 22 1 2"}},
        {window(SDL_WINDOWEVENT_LEAVE), {"hover -1 -1 -1"}},
        {finger(SDL_FINGERDOWN, 7, 0.5f, 0.5f), {"began 7 500 250"}},
        {button(SDL_MOUSEBUTTONDOWN, 500, 250, SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID), {}},
        {finger(SDL_FINGERDOWN, 8, 0, 1), {"began 8 0 500"}},
        {finger(SDL_FINGERDOWN, 9, 0, 1, SDL_MOUSE_TOUCHID), {}},
        {finger(SDL_FINGERMOTION, 7, 0.25f, 0.5f), {"moved 7 250 250"}},
        {finger(SDL_FINGERUP, 8, 0, 1), {"ended 8 0 500"}},
        {button(SDL_MOUSEBUTTONDOWN, 1, 2), {"began -1 1 2"}},
        {window(SDL_WINDOWEVENT_FOCUS_LOST), {"cancelled -1 1 2", "cancelled 7 250 250", "deactivated"}},
        {finger(SDL_FINGERUP, 7, 0.25f, 0.5f), {}},
        {motion(3, 4, SDL_BUTTON_LMASK), {}},
        {window(SDL_WINDOWEVENT_FOCUS_GAINED), {"activated"}},
        {window(SDL_WINDOWEVENT_EXPOSED), {"uncovered"}},
        {key(SDL_KEYDOWN, SDLK_o), {"down " + std::to_string(int(Key::o))}},
        {key(SDL_KEYUP, SDLK_F12), {"up " + std::to_string(int(Key::f12))}},
        {key(SDL_KEYUP, SDLK_AC_BACK), {"up " + std::to_string(int(Key::back))}},
        {key(SDL_KEYDOWN, SDLK_PRINTSCREEN), {}},
        {text, {"typed 你好"}},
        {composed, {"composed ni ha 5"}},
        {longer, {"composed nihao 5"}},
        {{.quit = {.type = SDL_QUIT}}, {"closed"}},
    };
    for (int row = -1; auto [event, told] : cases) {
        ++row;
        if (!canBeMadeUp(event)) {
            if (event.type == SDL_TEXTEDITING_EXT) SDL_free(event.editExt.text); // the window would have freed it
            continue;
        }
        ear.heard.clear();
        SDL_PushEvent(&event);
        device->poll();
        EXPECT_EQ(ear.heard, told) << "row " << row;
    }
}

TEST(Window, OpensOnlyWebAddresses) {
    TestWindow window;
    for (const char* address : {"https://example.org/a?b=c&d=e", "file:///etc/passwd", "http://example.org",
                                "javascript:alert(1)", "https://example.org/ --option", "-h", ""})
        window.browse(address);
    EXPECT_THAT(window.browsed, ElementsAre("https://example.org/a?b=c&d=e", "http://example.org"));
}
