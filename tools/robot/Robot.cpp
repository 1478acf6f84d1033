#include "Robot.h"

#include "controls.h"
#include "engine/component/doubleTap.h"
#include "engine/display/Stage.h"
#include "engine/runtime/TestClock.h"
#include "engine/runtime/text.h"
#include "game/login/Session.h"
#include "server/SampleServer.h"

void Robot::take(std::string_view step) {
    Words words{step};
    if (words.empty() || words.peek().starts_with('#')) return;
    if (std::exchange(isCutOff, false)) findBack();
    Step::named(words.word("a step"))(*this, words);
    if (!words.empty()) throw std::invalid_argument("the step has words too many: " + words.rest());
    if (const auto lines = errors.takeErrors(); !lines.empty())
        throw std::runtime_error("the log has an error that was not announced: " + lines.front());
}

Realm& Robot::realm() {
    if (!server) throw std::invalid_argument("only the robot's own server takes that");
    return server->realm;
}

bool Robot::isInTheGame() const {
    const Session& session = Session::getme();
    return session.progress() == PROG_GAME && !session.isReconnect;
}

void Robot::loseLine() {
    realm();     // throws if the robot has no server
    pass(500ms); // so that no answer gets lost
    server->dropConnections();
    isCutOff = true;
}

void Robot::cutLine(Milliseconds later) {
    realm().after(later, [this] {
        isCutOff = true;
        const Milliseconds usual = std::exchange(realm().scenario.delay, 1h);
        realm().after(unnoticed, [this, usual] {
            realm().scenario.delay = usual;
            server->dropConnections();
        });
    });
    frame();
}

void Robot::deafen(Milliseconds time) {
    realm();
    deafUntil = Clock::getme().now() + time;
}

void Robot::tapUnheard(Point onStage) {
    deafen(tapLength + unnoticed);
    press(onStage);
    while (deafUntil) frame();
}

void Robot::sleep(Milliseconds time) {
    constexpr Milliseconds serversPatience = 30s;
    realm();
    letTimePass(time);
    if (time < serversPatience) return;
    server->dropConnections();
    isCutOff = true;
}

void Robot::findBack() {
    const Session& session = Session::getme();
    const auto isBack = [&] { return session.progress() != PROG_LOADMAP && !session.isReconnect; }; // the login screen counts too
    pass(1s);
    if (!within(1min, isBack)) throw std::runtime_error("the client has not found back into the game");
    pass(3s); // the client may ignore a repeated tap until the server has answered
}

Milliseconds Robot::frameLength() {
    if (longestFrame == 0ms) return Milliseconds{1s} / program.fps();
    return Milliseconds{std::uniform_int_distribution{shortestFrame.count(), longestFrame.count()}(chance)};
}

// The server goes on while the client is busy with a long frame.
void Robot::letTimePass(Milliseconds time) {
    constexpr Milliseconds longestStep = Milliseconds{1s} / Morv_Main::FRAMERATEMIN;
    auto& clock = dynamic_cast<TestClock&>(Clock::getme());
    for (; time > 0ms; time -= longestStep) {
        clock.pass(std::min(time, longestStep));
        if (deafUntil && clock.now() >= *deafUntil) {
            deafUntil.reset();
            server->dropConnections();
            isCutOff = true;
        }
        if (!deafUntil) server->poll(clock.now());
    }
}

void Robot::frame() {
    if (server) letTimePass(frameLength());
    else program.awaitNextFrame();
    program.frame();
}

void Robot::pass(Milliseconds time) {
    within(time, [] { return false; });
}

bool Robot::within(Milliseconds time, const std::function<bool()>& comesTrue) {
    for (const Milliseconds limit = Clock::getme().now() + time; !comesTrue(); frame())
        if (Clock::getme().now() >= limit) return false;
    return true;
}

Point Robot::readPlace(Words& words) {
    pass(nextPress - Clock::getme().now()); // or two taps would count as a double tap
    if (isNumber(words.peek())) return {float(words.real("x")), float(words.real("y"))};

    const std::string name = words.word("a place");
    if (const auto place = Place::find(name)) {
        const Words arguments = words;
        if (const auto approach = Approach::find(name)) approach(*this, arguments);
        return awaitPlace([&] { return place(words = arguments); }, 0);
    }
    constexpr int framesAtRest = 3; // a dialog may still slide in
    const std::string path = words.quoted("a control");
    return awaitPlace([&] { return placeOfControl(name, path); }, framesAtRest);
}

Point Robot::awaitPlace(const std::function<Point()>& find, int framesAtRest) {
    std::optional<Point> before;
    int stillFor = 0;
    within(patience, [&] {
        try {
            const Point now = find();
            stillFor = std::exchange(before, now) == now ? stillFor + 1 : 0;
            return stillFor >= framesAtRest && timeUntilRest() <= 0ms;
        } catch (const std::runtime_error&) { // the place may still appear
            before.reset();
            return false;
        }
    });
    return find();
}

void Robot::putFinger(Point onStage) {
    report(0, fingerAt ? TouchReport::moved : TouchReport::began, onStage);
    fingerAt = onStage;
}

void Robot::lift() {
    if (!fingerAt) throw std::runtime_error("no finger is down");
    report(0, TouchReport::ended, *std::exchange(fingerAt, {}));
}

void Robot::report(std::int64_t finger, TouchReport::Phase phase, Point onStage) {
    const Stage& stage = Stage::getme();
    const Point pixel = Point{stage.viewport().x, stage.viewport().y} + onStage * stage.contentScale();
    window.input({.id = finger, .phase = phase, .x = pixel.x, .y = pixel.y});
    frame();
}

// The finger rests before it is lifted, so that a list doesn't glide on.
void Robot::drag(Point from, Point to) {
    constexpr int moves = 20;
    constexpr Milliseconds rest = 200ms;
    for (int move = 0; move <= moves; ++move) putFinger(from + (to - from) * (float(move) / moves));
    pass(rest);
    lift();
}

// The thumb steers to the left and to the right in turn. It can't while a window covers the joystick.
void Robot::placeThumb() {
    try {
        thumbAt = placeOfControl("control", "19");
    } catch (const std::runtime_error&) { return; }
    report(1, TouchReport::began, *thumbAt);
    thumbAt->x += std::exchange(steersLeft, !steersLeft) ? -60 : 60;
    report(1, TouchReport::moved, *thumbAt);
    pass(100ms);
}

void Robot::liftThumb() {
    if (thumbAt) report(1, TouchReport::ended, *std::exchange(thumbAt, {}));
}

void Robot::press(Point onStage, Milliseconds length) {
    if (thumb != Thumb::none) placeThumb();
    if (thumb == Thumb::liftedBefore) liftThumb();
    putFinger(onStage);
    pass(length);
    lift();
    if (thumbAt) pass(300ms);
    liftThumb();
    nextPress = Clock::getme().now() + doubleTapTime + longestFrame;
}

void Robot::strike(Key key) {
    window.press(key);
    frame();
    window.release(key);
    frame();
}
