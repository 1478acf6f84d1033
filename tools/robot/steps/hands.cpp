#include "Robot.h"
#include "app/onScreen.h"
#include "engine/component/Keyboard.h"
#include "engine/component/alertdialogmanager.h"

namespace {

Key keyNamed(const std::string& name) {
    constexpr std::pair<std::string_view, Key> keys[] = {
        {"back", Key::back},           {"escape", Key::escape}, {"enter", Key::enter}, {"tab", Key::tab},
        {"backspace", Key::backspace}, {"delete", Key::del},    {"home", Key::home},   {"end", Key::end},
        {"left", Key::left},           {"right", Key::right},   {"up", Key::up},       {"down", Key::down}};
    for (const auto& [word, key] : keys)
        if (word == name) return key;
    if (name.size() == 1 && name[0] >= 'a' && name[0] <= 'z') return Key(int(Key::a) + name[0] - 'a');
    if (name.size() == 1 && name[0] >= '0' && name[0] <= '9') return Key(int(Key::digit0) + name[0] - '0');
    if (const int number = name.starts_with('f') ? leadingInt(name.substr(1)) : 0; number >= 1 && number <= 12)
        return Key(int(Key::f1) + number - 1);
    throw std::invalid_argument("there is no key " + name);
}

void tapPlace(Robot& robot, Words& words) { robot.press(robot.readPlace(words)); }

void holdPlace(Robot& robot, Words& words) {
    const Point place = robot.readPlace(words);
    robot.press(place, words.seconds());
}

void dragAlong(Robot& robot, Words& words) {
    const Point from = robot.readPlace(words);
    robot.drag(from, robot.readPlace(words));
}

// Replaces the text of an edit box.
void typeInto(Robot& robot, Words& words) {
    tapPlace(robot, words);
    if (!Keyboard::getme().typing()) throw std::runtime_error("that control takes no text");
    Window& window = Window::getme();
    window.press(Key::ctrl);
    robot.strike(Key::a);
    window.release(Key::ctrl);
    robot.strike(Key::backspace);
    window.textTyped(words.rest());
    robot.frame();
}

// Presses Back until only the HUD is left. If a panel ignores Back, the game asks whether to leave, and this answers no.
// An alert without that answer, such as the offline rewards', gets its first button.
void closeWindows(Robot& robot, Words&) {
    constexpr int mostTimes = 50;
    for (int times = 0; namesOfDialogsOnScreen().size() > 1; ++times) {
        if (times == mostTimes) throw std::runtime_error("the Back key doesn't close " + namesOfDialogsOnScreen().back());
        robot.strike(Key::back);
        robot.pass(500ms);
        const Alert* alert = alertdialogmanager::getme().shown();
        if (alert && replaceAll(alert->twoBtnName, " ", "") == "取消") return robot.take("tap alertdialog 7");
        if (alert) robot.take("tap alertdialog 6");
    }
}

const Step handSteps[]{
    {"tap", tapPlace},
    {"hold", holdPlace},
    {"drag", dragAlong},
    {"finger", [](Robot& robot, Words& words) { robot.putFinger(robot.readPlace(words)); }},
    {"lift", [](Robot& robot, Words&) { robot.lift(); }},
    {"type", typeInto},
    {"unheard", [](Robot& robot, Words& words) { robot.tapUnheard(robot.readPlace(words)); }},
    {"clear", closeWindows},
    {"key", [](Robot& robot, Words& words) { robot.strike(keyNamed(words.word("a key"))); }},
};

}
