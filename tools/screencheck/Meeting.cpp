/*
 * Brings one dialog after another onto the screen of a test client and walks through its tabs, so
 * that a caller's function can look at each page. allSubjects lists the dialogs and their states;
 * a Meeting takes one, gets an Arrival with a client at the right stage, and records what already
 * stands on screen. Opening a dialog and pressing a tab both end in settle, which lets the
 * exchange with the server run dry. tabPath holds the tabs being visited, and restore follows it
 * back when a visit has closed the dialog or left the stage.
 */
#include "screencheck/Meeting.h"

#include "engine/display/MissedPictures.h"
#include "game/hud/ActivityIcons.h"
#include "game/map/MapLoader.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"
#include "server/Realm.h"

#include <ranges>

namespace screencheck {

namespace {

constexpr Milliseconds slidingIn = 900ms, turningATab = 200ms;
constexpr Milliseconds roundTrip = 6 * TestClient::frameTime;
constexpr std::size_t mostTabs = 100; // tab buttons may create new tab buttons without end

Progress progressAt(MetAt place) {
    switch (place) {
    case MetAt::login: return PROG_LOGIN;
    case MetAt::roleList: return PROG_SELCHAR;
    case MetAt::loading: return PROG_LOADMAP;
    default: return PROG_GAME;
    }
}

std::vector<DisplayObject*> onTheScreensLayers() {
    Stage& stage = Stage::getme();
    std::vector<DisplayObject*> all;
    for (const Container* layer : {&stage.UIRoot, &stage.OverUIRoot, &stage.GuideLayer, &stage.LoadMapUI})
        std::ranges::copy_if(layer->children(), std::back_inserter(all), &DisplayObject::visible);
    return all;
}

// Null for tips and for objects that aren't dialogs.
const DialogEntry* entryOfScreen(const DisplayObject* object) {
    const auto* dialog = dynamic_cast<const Q8Dialog*>(object);
    const DialogEntry* entry = dialog ? dialog->entry() : nullptr;
    return entry && entry->rules.layer != Layer::over ? entry : nullptr;
}

void widenStage(TestClient& client) {
    Stage& stage = Stage::getme();
    const Point size = Stage::phoneStage(0, 0, true);
    stage.StageWidth = size.x;
    stage.StageHeight = size.y;
    client.window.resize(int(size.x), int(size.y));
}

// An icon belongs to the dialog if part 1 of its command is the dialog's name or that of one of
// its shortcuts. The first such icon is taken; null if none is open.
const hud::IconVO* iconFor(const DialogEntry& entry) {
    for (const auto& [id, icon] : hud::ActivityIcons::getme().open()) {
        const std::string_view opened = ScriptCommand{icon.lua}[1];
        if (opened == entry.name || std::ranges::count(entry.rules.shortcuts, opened, &Shortcut::name) > 0) return &icon;
    }
    return nullptr;
}

int depthOf(const DisplayObject& object) { return object.parent() ? 1 + depthOf(*object.parent()) : 0; }

std::vector<SampleState> statesOf(const DialogEntry& entry, const Realm& realm) {
    std::vector<SampleState> states = entry.rules.samples;
    if (states.empty()) states.emplace_back();
    // Finds states that just the server's answers know. For the dialog Bag the head is
    // "Shot(Bag,", so the request "Shot(Bag,full)" yields the state "full". It is a copy of the
    // first state under a new name and keeps its wish and preparation. A name that is already
    // listed isn't added twice.
    const std::string head = "Shot(" + entry.name + ',';
    for (const std::string& request : realm.answers.heads()) {
        if (!request.starts_with(head)) continue;
        SampleState state = states.front();
        state.name = request.substr(head.size(), request.rfind(')') - head.size());
        if (!std::ranges::count(states, state.name, &SampleState::name)) states.push_back(std::move(state));
    }
    return states;
}

}

std::vector<Subject> allSubjects(const SetUp& setUp) {
    // A single client at the login is enough, because just the entries and the server's answers
    // are read here. Its set-up must run first, as for the later meetings, since it may change
    // both.
    TestClient game{PROG_LOGIN, TestClient::sampleServer};
    if (setUp) setUp(game);
    std::vector<Subject> subjects;
    for (const DialogEntry& entry : Q8UIManager::getme().entries())
        for (const SampleState& state : statesOf(entry, game.realm()))
            subjects.push_back({entry.feature, entry.name, state, progressAt(entry.rules.metAt), setUp});
    game.takeErrors(); // each meeting will report them again
    return subjects;
}

Arrival::Arrival(Progress place, const SetUp& setUp, bool wide) : place(place) {
    if (setUp) setUp(client);
    if (wide) {
        widenStage(client);
        // Dialogs created before the widening were placed for the old size and must be placed
        // again.
        for (Q8Dialog* dialog : Q8UIManager::getme().liveDialogs()) dialog->locationChildren();
    }
    MissedPictures::getme();
    Stage::getme().gamemap.setVisible(false); // the map would slow each frame

    // The listeners must be in place before goOnTo, or the commands that arrive on the way would
    // be missed.
    hearing.listen(DialogCommands::getme().unknown, [this](const ScriptCommand& c) { unknownCommands.emplace_back(c.text); });
    MsgProc::getme().on(hearing, [this](const stQuestScriptDataDecoder& message) {
        commands.push_back(message.str);
        // Counted apart from the list, because forgetTheWayIn empties the list, while settle needs
        // a number that just grows.
        ++commandsHeard;
    });
    client.goOnTo(place);
}

Arrival::~Arrival() { client.takeErrors(); }

Meeting::Meeting(Subject subject, Report& report, bool wide) : subject(std::move(subject)), report(report), wide(wide) {
    enter();
}

Meeting::Meeting(Subject subject, Report& report, std::unique_ptr<Arrival> ready)
    : subject(std::move(subject)), report(report), arrival(std::move(ready)) {
    // The parameter has been moved from, so the member must be asked. An arrival that is null or
    // stands at another stage is no use, and enter makes a new one.
    if (arrival && arrival->place == this->subject.home) takeUpPosition();
    else enter();
}

void Meeting::step(const std::string& what) {
    std::string screen = subject.name();
    // `place` counts from 0 and is named just for repeats: the first button has no number, and
    // place 1 reads "(no. 2)".
    for (const ControlKey& tab : tabPath)
        screen += ", tab " + tab.name + (tab.place > 0 ? formatText(" (no. %d)", tab.place + 1) : "");
    if (wide) screen += ", 1624 wide";
    report.step(what.empty() ? screen : screen + ", " + what);
}

void Meeting::enter() {
    step("on the way there");
    arrival.reset(); // there can be only one client at a time
    // The new client gets the same set-up and width, so a meeting that has to start over continues
    // under the same conditions.
    arrival = std::make_unique<Arrival>(subject.home, subject.setUp, wide);
    takeUpPosition();
}

void Meeting::takeUpPosition() {
    step("on the way there");
    // The delay lives in the client's realm, so a new client must be told again whether answers
    // are held.
    holdAnswers(holding);
    if (subject.home == PROG_LOADMAP) MapLoader::getme().loading("加载地图资源:", 0.62f);
    for (Q8Dialog* other : dialogsOnScreen())
        if (subject.home != PROG_GAME && other->DialogName() != subject.dialog) other->hide();
    // Taken after the others are hidden, since the list holds visible objects. What stands here
    // was there before the meeting, so shown and leave pass over it.
    const std::vector<DisplayObject*> standing = onTheScreensLayers();
    strangers = {standing.begin(), standing.end()};
    // If the dialog already exists, what happened on the way may be its own doing and is kept for
    // the report.
    if (!Q8UIManager::getme().findDialog(subject.dialog)) forgetTheWayIn();
}

// Errors before this point belong to other dialogs.
void Meeting::forgetTheWayIn() {
    game().takeErrors();
    MissedPictures::getme().names.clear();
    arrival->commands.clear();
    arrival->told.clear();
    arrival->unknownCommands.clear();
    game().realm().unanswered.clear();
}

// The choice is remembered for the next client. While the loading screen is the subject, answers
// stay delayed even with `on` false.
void Meeting::holdAnswers(bool on) {
    holding = on;
    // The loading screen would close when the server sends the map.
    game().realm().scenario.delay = on || subject.home == PROG_LOADMAP ? 1h : 0h;
}

void Meeting::widen() {
    wide = true;
    widenStage(game());
    // The dialog is closed rather than moved, so that its next opening lays it out for the new
    // width. Nothing here opens it again.
    if (Q8Dialog* old = Q8UIManager::getme().findDialog(subject.dialog)) old->Close();
    for (Q8Dialog* other : Q8UIManager::getme().liveDialogs()) other->locationChildren();
}

// Opening

void Meeting::open() {
    tabPath.clear();
    step();
    openInState();
    game().pass(slidingIn);
    // Pictures are requested while the dialog slides in, so the wait for them comes second.
    game().passUntil([] { return !AssetManager::getme().busy(); });
    // Whatever came up along with the dialog belongs to it, and closeOtherDialogs spares it.
    const std::vector<DisplayObject*> standing = onTheScreensLayers();
    companions = {standing.begin(), standing.end()};
}

// The dialog is created first, then its data arrives, and then it opens: the wanted page may need the data.
void Meeting::openInState() {
    const SampleState& state = subject.state;
    if (subject.home == PROG_GAME) {
        orderMore("Shot", subject.dialog);
        // A name that statesOf took from "Shot(Bag,full)" is asked for here with the same parts,
        // which brings that state's data.
        if (!state.name.empty()) orderMore("Shot", subject.dialog, state.name);
    }
    Q8UIManager::getme().creategetmeDialog(subject.dialog);
    settle();
    // The preparation comes after the server's data, which could otherwise overwrite it, and
    // before the opening, which shows the result.
    if (state.prepare) state.prepare();
    openDialog(subject.dialog, state.wish);
    settle();
}

// Opens the dialog the way a player would, through its icon, and then presses the tabs of tabPath
// again. False if the client refused to send the icon's request or a tab can't be found; the tabs
// after a missing one aren't tried.
bool Meeting::reopen() {
    if (Q8Dialog* old = Q8UIManager::getme().findDialog(subject.dialog)) old->Close();
    {
        bool isRefused = false;
        Scope scope;
        scope.listen(TcpSock::getme().refused, [&] { isRefused = true; });
        const Window::Hearing finger{game().window};
        const auto& entries = Q8UIManager::getme().entries();
        const hud::IconVO* icon = iconFor(*std::ranges::find(entries, subject.dialog, &DialogEntry::name));
        if (icon) hud::ActivityIcons::onClickIcons(*icon);
        if (isRefused) return false;
        // Also covers a dialog without an icon, and an icon whose click didn't show the dialog.
        if (!dialogIsShown(subject.dialog)) openDialog(subject.dialog, subject.state.wish);
    }
    settle();
    return std::ranges::all_of(tabPath, [this](const ControlKey& tab) { return pressTab(tab); });
}

// If the stage has changed, a new client is needed; if the dialog still shows, nothing is done;
// otherwise it is opened again on the same client. True means that the dialog is on screen, not
// that each tab of the path was found.
bool Meeting::restore() {
    if (Session::getme().progress() != subject.home) enter();
    else if (dialog()) return true;
    openInState();
    for (const ControlKey& tab : tabPath) pressTab(tab);
    return dialog() != nullptr;
}

// Lets rounds of six frames pass until one brings no new command. If commands arrive in rounds one
// and two, it stops after the third; ten rounds are the limit.
void Meeting::settle() {
    constexpr int mostRounds = 10; // a screen may ask again and again
    for (int round = 0; round < mostRounds; ++round) {
        const std::size_t before = arrival->commandsHeard;
        game().pass(roundTrip);
        if (arrival->commandsHeard == before) break;
    }
}

// A visit may have sent the player to another map. Waits until that map is loaded or ten seconds
// are over, and returns in both cases without a word.
void Meeting::awaitMap() {
    constexpr Milliseconds longestLoading = 10s;
    const auto loads = [this] { return subject.home == PROG_GAME && Session::getme().progress() == PROG_LOADMAP; };
    for (Milliseconds waited{}; loads() && waited < longestLoading; waited += roundTrip) game().pass(roundTrip);
}

// What is on screen

Q8Dialog* Meeting::dialog() const { return dialogOnScreen(subject.dialog); }

std::vector<DisplayObject*> Meeting::shown() const {
    std::vector<DisplayObject*> all = onTheScreensLayers();
    // The own dialog stays even if it was there before the meeting. Tips have no entry, so they
    // stay too unless they are strangers; dialogs of other features go.
    std::erase_if(all, [&, own = dialog()](const DisplayObject* object) {
        const DialogEntry* entry = entryOfScreen(object);
        return object != own && (strangers.contains(object) || (entry && entry->feature != subject.feature));
    });
    return all;
}

void Meeting::closeOtherDialogs() {
    for (Q8Dialog* other : dialogsOnScreen())
        if (other != dialog() && entryOfScreen(other) && !strangers.contains(other) && !companions.contains(other))
            other->Close();
}

std::set<std::string> Meeting::leave() {
    constexpr int mostLayers = 3; // a pop-up or a question closes before the window
    const auto opened = [this] {
        std::vector<Q8Dialog*> all = dialogsOnScreen();
        // A dialog that is still sliding out counts as closed.
        std::erase_if(all, [this](const Q8Dialog* each) { return each->isclosing || strangers.contains(each); });
        return all;
    };
    const std::vector<Q8Dialog*> before = opened();
    const Window::Hearing finger{game().window};
    for (int layer = 0; layer < mostLayers; ++layer)
        for (Q8Dialog* each : opened() | std::views::reverse) each->back();
    const std::vector<Q8Dialog*> after = opened();
    std::set<std::string> left;
    for (const Q8Dialog* each : before)
        if (std::ranges::count(after, each) == 0) left.emplace(each->DialogName());
    return left;
}

// Tabs

void Meeting::eachTab(const std::function<void()>& visit) {
    // One set for the whole recursion, so a button that shows up on several pages is turned once,
    // and the recursion comes to an end.
    std::set<ControlKey> known;
    tabPath.clear();
    step();
    visit();
    turnTabs(known, visit);
}

// Presses inner tabs first, because the outer ones hide them. Selected tabs come last: they bring back buttons that other tabs
// have hidden.
void Meeting::turnTabs(std::set<ControlKey>& known, const std::function<void()>& visit) {
    // `seen` marks a tab that was selected from the start: its page has been visited already, so
    // just its inner tabs are still to be searched.
    struct Turn {
        bool seen;
        int order;
        ControlKey button;
    };
    if (!restore()) return;
    // Keys are kept instead of pointers, because restore may create the dialog anew between two
    // turns.
    std::vector<Turn> turns;
    for (const auto& [key, control] : tappableControls(*dialog())) {
        const auto* button = dynamic_cast<const Q8TabButton*>(control);
        if (!button || known.size() >= mostTabs || !known.insert(key).second) continue;
        // Unselected buttons at depths 5 and 7 and a selected one at 6 get -5, -7 and 6, so the
        // turns go 7, 5, 6. Among selected ones the outer comes first.
        turns.push_back({button->selected(), button->selected() ? depthOf(*button) : -depthOf(*button), key});
    }
    std::ranges::stable_sort(turns, {}, &Turn::order);

    for (const Turn& turn : turns) {
        // The previous turn may have closed the dialog. At this point tabPath ends with the outer
        // tab, so restore leads back to the page that holds this button.
        if (!restore()) return;
        tabPath.push_back(turn.button);
        step();
        if (pressTab(turn.button)) {
            if (!turn.seen) visit();
            turnTabs(known, visit);
        } else {
            // Another tab may have hidden the button. Forgetting it lets a later page that shows
            // it take its turn.
            known.erase(turn.button);
        }
        tabPath.pop_back();
    }
}

bool Meeting::pressTab(const ControlKey& wanted) {
    if (!dialog()) return false;
    // The controls are searched afresh at each press, because pointers from an earlier page may no
    // longer be valid.
    for (const auto& [key, button] : tappableControls(*dialog())) {
        if (key != wanted) continue;
        if (auto* tab = button->within<Q8Tab>()) tab->setGate({});
        {
            const Window::Hearing finger{game().window};
            button->callclick();
        }
        // The page's data comes first and then the turning itself, so that the caller sees the
        // page at rest.
        settle();
        game().pass(turningATab);
        return true;
    }
    return false;
}

}
