#include "Robot.h"

#include "app/onScreen.h"
#include "engine/component/Keyboard.h"
#include "engine/display/Stage.h"
#include "engine/display/TestPicture.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"
#include "server/SampleWorld.h"

#include <fmt/format.h>

namespace {

constexpr Milliseconds tapLength = 50ms;
constexpr Milliseconds patience = 5s; // with a control that still slides in, or pictures that are on their way

template <class T, std::size_t count> T named(const std::pair<std::string_view, T> (&table)[count], std::string_view name) {
    std::string known;
    for (const auto& [word, value] : table) {
        if (word == name) return value;
        (known += ' ') += word;
    }
    throw std::runtime_error(fmt::format("\"{}\" is none of:{}", name, known));
}

constexpr std::pair<std::string_view, Progress> progresses[] = {
    {"start", PROG_LOADING}, {"login", PROG_LOGIN}, {"role", PROG_SELCHAR}, {"map", PROG_LOADMAP}, {"game", PROG_GAME}};

Key keyNamed(const std::string& name) {
    constexpr std::pair<std::string_view, Key> keys[] = {
        {"back", Key::back},           {"escape", Key::escape}, {"enter", Key::enter}, {"tab", Key::tab},
        {"backspace", Key::backspace}, {"delete", Key::del},    {"home", Key::home},   {"end", Key::end},
        {"left", Key::left},           {"right", Key::right},   {"up", Key::up},       {"down", Key::down}};
    if (name.size() == 1 && name[0] >= 'a' && name[0] <= 'z') return Key(int(Key::a) + name[0] - 'a');
    if (name.size() == 1 && name[0] >= '0' && name[0] <= '9') return Key(int(Key::digit0) + name[0] - '0');
    if (const int number = leadingInt(name.substr(1)); name[0] == 'f' && number >= 1 && number <= 12)
        return Key(int(Key::f1) + number - 1);
    return named(keys, name);
}

std::string progressNow() { return std::string{progresses[Session::getme().progress()].first}; }
std::string dialogsNow() { return fmt::format("{}", fmt::join(namesOfDialogsOnScreen(), " ")); }

std::string mapNow() {
    const gamemap* map = gamemap::live();
    return map && map->m_nMapID != 0 ? fmt::format("{} {}", map->m_nMapID, map->m_szMapName) : "none";
}

bool canWalkOn(int mapId) {
    const gamemap* map = gamemap::live();
    return map && map->m_nMapID == mapId && map->boisready;
}

std::string cellNow() {
    if (!MapView::live()) return "none";
    const MainPlayer* player = MainPlayer::live();
    const MapCell cell = player ? player->cell() : cellAtPixel(MapView::getme().feet());
    return fmt::format("{} {}", cell.x, cell.y);
}

// All in sight but the main player: their number, then each as NAME@X,Y.
std::string creaturesNow() {
    const CreatureManager* creatures = CreatureManager::live();
    if (!creatures) return "0";
    std::string line = std::to_string(creatures->size());
    const auto add = [&](const BaseCreature* one) {
        line += fmt::format(" {}@{},{}", one->name(), one->cell().x, one->cell().y);
    };
    std::ranges::for_each(creatures->NowProcessPlayer(), add);
    std::ranges::for_each(creatures->NowProcessCreature(), add);
    return line;
}

}

void Robot::take(const std::string& step) {
    constexpr std::pair<std::string_view, void (Robot::*)()> steps[] = {
        {"wait", &Robot::wait},   {"tap", &Robot::tap},       {"touch", &Robot::touch}, {"hold", &Robot::hold},
        {"type", &Robot::type},   {"key", &Robot::key},       {"pass", &Robot::pass},   {"shot", &Robot::shot},
        {"print", &Robot::print}, {"finger", &Robot::finger}, {"lift", &Robot::lift},   {"crowd", &Robot::crowd}};
    words = std::istringstream{step};
    if (std::string verb; words >> verb && !verb.starts_with('#')) (this->*named(steps, verb))();
}

// The steps

void Robot::crowd() {
    if (!world || !world->inhabitants().empty())
        throw std::runtime_error("only the robot's own server takes that, before the game");
    world->crowd = read<int>("a number");
}

void Robot::wait() {
    const auto there = readCondition();
    if (!within(readSeconds(), there))
        throw std::runtime_error(fmt::format("the progress is {}, the map {}, the cell {}, and on the screen are: {}",
                                             progressNow(), mapNow(), cellNow(), dialogsNow()));
}

void Robot::tap() {
    const auto dialog = read<std::string>("a dialog");
    press(restingPlace(dialog, read<int>("a control's id")), tapLength);
}

void Robot::touch() { press(readPoint(), tapLength); }

void Robot::hold() {
    const Point place = readPoint();
    press(place, readSeconds());
}

void Robot::finger() {
    putFinger(readPoint());
    frame();
}

void Robot::lift() {
    if (!fingerAt) throw std::runtime_error("no finger is down");
    const Point pixel = *std::exchange(fingerAt, {});
    window.input({.id = 0, .phase = TouchReport::ended, .x = pixel.x, .y = pixel.y});
    frame();
}

// In place of what the box holds. It keeps the focus.
void Robot::type() {
    tap();
    if (!Keyboard::getme().typing()) throw std::runtime_error("that control takes no text");
    window.press(Key::ctrl);
    strike(Key::a);
    window.release(Key::ctrl);
    strike(Key::backspace);
    window.textTyped(readRest());
    frame();
}

void Robot::key() { strike(keyNamed(read<std::string>("a key"))); }

void Robot::pass() { letPass(readSeconds()); }

void Robot::shot() {
    const std::string file = readRest();
    if (file.empty()) throw std::runtime_error("a file is missing");
    const TestPicture screen;
    within(patience, picturesHaveArrived);
    screen.save(file);
}

void Robot::print() {
    constexpr std::pair<std::string_view, std::string (*)()> facts[] = {
        {"progress", progressNow}, {"map", mapNow}, {"cell", cellNow}, {"dialogs", dialogsNow}, {"creatures", creaturesNow}};
    const auto what = read<std::string>("what to print");
    fmt::print("{} {}\n", what, named(facts, what)());
    std::fflush(stdout);
}

// Their words

template <class T> T Robot::read(std::string_view what) {
    if (T value{}; words >> value) return value;
    throw std::runtime_error(fmt::format("{} is missing", what));
}

Milliseconds Robot::readSeconds() { return Milliseconds{std::llround(read<double>("a number of seconds") * 1000)}; }
Point Robot::readPoint() { return {read<float>("x"), read<float>("y")}; }

std::string Robot::readRest() {
    std::string rest;
    std::getline(words >> std::ws, rest, '\r');
    return rest;
}

std::function<bool()> Robot::readCondition() {
    const auto kind = read<std::string>("what to wait for"), word = read<std::string>("a name or a number");
    if (kind == "progress") return [wanted = named(progresses, word)] { return Session::getme().progress() == wanted; };
    if (kind == "dialog") return [word] { return dialogOnScreen(word) != nullptr; };
    if (kind == "map") return [id = leadingInt(word)] { return canWalkOn(id); };
    if (kind == "cell") return [cell = word + ' ' + read<std::string>("y")] { return cellNow() == cell; };
    if (kind == "creature") return [word] { return creaturesNow().find(' ' + word + '@') != word.npos; };
    if (kind == "notice") return [word] { return stagenoticelabel::getme().nowHintStr().find(word) != word.npos; };
    throw std::runtime_error("one can wait for a progress, dialog, map, cell, creature or notice");
}

// Time and hands

void Robot::frame() {
    program.awaitNextFrame();
    program.frame();
}

bool Robot::within(Milliseconds time, const std::function<bool()>& comesTrue) {
    for (const Milliseconds limit = Clock::getme().now() + time; !comesTrue(); frame())
        if (Clock::getme().now() >= limit) return false;
    return true;
}

void Robot::letPass(Milliseconds time) {
    within(time, [] { return false; });
}

Point Robot::restingPlace(const std::string& dialog, int id) {
    std::optional<Point> before;
    int stillFor = 0;
    within(patience, [&] {
        try {
            const Point now = placeToTap(dialog, id);
            stillFor = std::exchange(before, now) == now ? stillFor + 1 : 0;
        } catch (const std::runtime_error&) { stillFor = 0; } // not yet; the last look tells why
        return stillFor == 3;
    });
    return placeToTap(dialog, id);
}

void Robot::press(Point onStage, Milliseconds length) {
    putFinger(onStage);
    letPass(length);
    lift();
}

void Robot::putFinger(Point onStage) {
    const Stage& stage = Stage::getme();
    const auto phase = fingerAt ? TouchReport::moved : TouchReport::began;
    fingerAt = Point{stage.viewport().x, stage.viewport().y} + onStage * stage.contentScale();
    window.input({.id = 0, .phase = phase, .x = fingerAt->x, .y = fingerAt->y});
}

void Robot::strike(Key key) {
    window.press(key);
    frame();
    window.release(key);
    frame();
}
