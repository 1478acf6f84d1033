#pragma once

#include "app/TestClient.h"
#include "screencheck/ToldMessages.h"
#include "screencheck/runApart.h"
#include "screencheck/shownObjects.h"

#include <set>

namespace screencheck {

using SetUp = std::function<void(TestClient&)>; // called for each new client; a test registers its dialogs here

// A registered dialog in one of its states.
struct Subject {
    std::string feature, dialog;
    SampleState state;
    Progress home; // where a player meets it
    SetUp setUp;

    std::string name() const { return state.name.empty() ? dialog : dialog + ':' + state.name; }
};
std::vector<Subject> allSubjects(const SetUp& = {});

// A fresh client that has gone as far as `place`, connected to the sample server.
struct Arrival {
    Arrival(Progress place, const SetUp&, bool wide = false);
    ~Arrival();

    const Progress place;
    TestClient client{PROG_LOGIN, TestClient::sampleServer};
    std::vector<std::string> commands, unknownCommands; // since they were last taken
    std::size_t commandsHeard = 0;
    ToldMessages told;

private:
    Scope hearing;
};

// A client in which one subject is opened and tested.
class Meeting {
public:
    Meeting(Subject, Report&, bool wide = false);
    Meeting(Subject, Report&, std::unique_ptr<Arrival>); // uses this client if it is at the subject's `home`

    TestClient& game() { return arrival->client; }
    const Subject subject;
    Report& report;

    void step(const std::string& what = {}); // begins a step of the report, named after the dialog, its tab and `what`

    void open();     // with its sample data
    bool reopen();   // closes the dialog and opens it as a player does, with its tab; false if that fails
    void widen();    // to a long phone's stage; call `open` next
    bool restore();  // opens the dialog and its tab again if it isn't on screen; false if that fails
    void settle();   // waits until the server sends no more commands
    void awaitMap(); // waits while a map is loading, because `restore` would start a new client then
    void holdAnswers(bool);

    Q8Dialog* dialog() const;                  // null unless it is on screen
    std::vector<DisplayObject*> shown() const; // the dialog and what its feature has opened, such as tips; the topmost last
    void closeOtherDialogs();                  // those that a tap has opened
    std::set<std::string> leave();             // closes the dialogs that the player can close; returns their names

    // Calls `visit` for the current view, then after a press on each tab button, also on locked ones.
    void eachTab(const std::function<void()>& visit);
    bool pressTab(const ControlKey&); // false: no such button shows
    std::vector<ControlKey> tabPath;  // the buttons that led to this view

    const ToldMessages& told() const { return arrival->told; } // since the dialog was first opened
    std::vector<std::string> takeCommands() { return std::exchange(arrival->commands, {}); }
    std::vector<std::string> takeUnknownCommands() { return std::exchange(arrival->unknownCommands, {}); }

private:
    void enter();
    void takeUpPosition();
    void forgetTheWayIn();
    void openInState();
    void turnTabs(std::set<ControlKey>& known, const std::function<void()>& visit);

    std::unique_ptr<Arrival> arrival;
    std::set<const DisplayObject*> strangers;  // on the stage before the dialog was opened
    std::set<const DisplayObject*> companions; // on the stage just after it was opened
    bool wide = false;
    bool holding = false;
};

}
