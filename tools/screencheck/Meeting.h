#pragma once

#include "app/TestClient.h"
#include "screencheck/ToldMessages.h"
#include "screencheck/runApart.h"
#include "screencheck/shownObjects.h"

#include <set>

namespace screencheck {

using SetUp = std::function<void(TestClient&)>; // for tests: registers dialogs and answers of their own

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

// A client at the place where a player meets the subject.
class Meeting {
public:
    Meeting(Subject, Report&, bool wide = false);
    Meeting(Subject, Report&, std::unique_ptr<Arrival>); // uses that client, if it is at the right place

    TestClient& game() { return arrival->client; }
    const Subject subject;
    Report& report;

    void step(const std::string& what = {}); // tells the report the dialog, its tab and what is done next

    void open();     // with its sample data; one that is open already is opened anew
    bool reopen();   // by its icon if it has one, up to its tab; gets only data that it asks for. False: refused, or no such tab
    void widen();    // to a long phone's stage; call `open` next
    bool restore();  // opens it with its tab if a tap has closed it or led elsewhere. False: it doesn't show
    void settle();   // waits until client and server send nothing more
    void awaitMap(); // waits for the end of a map change: `restore` would start a new client, which is slow
    void holdAnswers(bool);

    Q8Dialog* dialog() const;                  // null unless it is on screen
    std::vector<DisplayObject*> shown() const; // the dialog and what opened with it, such as tips; the topmost last
    void closeOtherDialogs();                  // those that a tap has opened
    std::set<std::string> leave();             // closes all dialogs as the player does; returns the names of the closed ones

    // Calls `visit` for the current view, and then for each that tab buttons lead to, locked ones too.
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
    std::set<const DisplayObject*> strangers;  // on the stage before it was opened
    std::set<const DisplayObject*> companions; // on the stage once it was open
    bool wide = false;
    bool holding = false;
};

}
