/*
 * Runs all the checks on three dialogs with planted faults and compares the reported faults with a
 * list. `Faulty` has faults in its layout, in its handlers and in the server's script, `Fragile`
 * hangs or crashes, and `Fleeting` vanishes as it opens. The three parts of `Faulty` depend on
 * each other: a tap sends an order, the script answers with a code, and the code's handler changes
 * a control. A fault too many fails the test as surely as a missing one, so a change to a control,
 * handler or answer may need a change to the list.
 */
#include "screencheck/check.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/log.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"
#include "server/Realm.h"

#include <gmock/gmock.h>

#include <csignal>

namespace screencheck {
namespace {

// Controls with faults, and from id 50 on similar controls whose layout is correct.
constexpr auto faultyControls = R"(
  {"id": 1, "type": "panel",     "rect": "0,0,40,40", "bgimageurl": "nowhere", "bgimageidx": "1"},
  {"id": 2, "type": "animation", "rect": "50,0,40,40", "bgimageurl": "an1", "bgimageidx": "2", "delay": 99999},
  {"id": 3, "type": "label",     "rect": "100,0,200,30", "fontsize": 20, "title": "还有%d天"},
  {"id": 4, "type": "label",     "rect": "400,0,60,30", "fontsize": 20, "title": "这一句话太长了"},
  {"id": 5, "type": "button",    "rect": "600,0,60,30", "fontsize": 20, "title": "这一句话太长了"},
  {"id": 6, "type": "label",     "rect": "0,100,100,30", "fontsize": 20, "title": "下面"},
  {"id": 7, "type": "label",     "rect": "10,105,100,30", "fontsize": 20, "title": "上面"},
  {"id": 8, "type": "button",    "rect": "1400,100,60,60"},
  {"id": 9, "type": "button",    "rect": "200,100,60,60"},
  {"id": 10, "type": "button",   "rect": "190,90,80,80"},
  {"id": 11, "type": "button",   "rect": "0,745,60,20"},
  {"id": 12, "type": "listbox",  "rect": "0,200,100,100"},
  {"id": 13, "type": "panel",    "rect": "0,0,100,40", "parentid": 12},
  {"id": 14, "type": "label",    "rect": "0,0,200,40", "parentid": 13, "fontsize": 20, "title": "右边被切掉了"},
  {"id": 20, "type": "tab",       "rect": "300,200,400,200"},
  {"id": 21, "type": "tabbutton", "rect": "0,0,60,40", "parentid": 20, "tabidx": 0},
  {"id": 22, "type": "tabbutton", "rect": "70,0,60,40", "parentid": 20, "tabidx": 1},
  {"id": 23, "type": "panel",     "rect": "0,50,400,150", "parentid": 20, "tabidx": 1},
  {"id": 24, "type": "tab",       "rect": "0,0,400,150", "parentid": 23},
  {"id": 25, "type": "tabbutton", "rect": "0,0,60,40", "parentid": 24, "tabidx": 1},
  {"id": 26, "type": "panel",     "rect": "0,50,400,100", "parentid": 24, "tabidx": 1},
  {"id": 27, "type": "label",     "rect": "0,0,200,30", "parentid": 26, "fontsize": 20, "title": "%s"},
  {"id": 28, "type": "checkbox",  "rect": "800,200,100,30", "fontsize": 20, "title": "自动"},
  {"id": 29, "type": "panel",    "rect": "0,7777,100,30"},
  {"id": 30, "type": "button",   "rect": "1000,0,60,60"},
  {"id": 31, "type": "button",   "rect": "1100,0,60,60"},
  {"id": 50, "type": "label",    "rect": "800,0,60,30", "fontsize": 20, "title": "这一句话太长了", "onpurpose": "spills"},
  {"id": 51, "type": "button",   "rect": "0,0,20,40", "parentid": 13},
  {"id": 52, "type": "label",    "rect": "800,100,100,30", "fontsize": 20, "title": "下面"},
  {"id": 53, "type": "panel",    "rect": "780,80,200,100", "bgimageurl": "panel_scale9", "bgimageidx": "#16,16,28,28"},
  {"id": 54, "type": "label",    "rect": "20,20,100,30", "parentid": 53, "fontsize": 20, "title": "上面"},
  {"id": 55, "type": "label",    "rect": "800,240,100,30", "fontsize": 20},
  {"id": 56, "type": "label",    "rect": "1000,300,200,30", "fontsize": 20, "onpurpose": "lost"},
  {"id": 57, "type": "label",    "rect": "800,280,100,30", "fontsize": 20, "title": "50"})";

// The constructor registers its handlers and then orders `Faulty_Open`, whose answer fills and
// shows the dialog. That answer also sends code 9, for which there is no handler, and so causes
// the fault about an unknown code.
class Faulty final : public Q8Dialog {
public:
    Faulty() : Q8Dialog(TestScreen::layout(faultyControls, R"("noclosebtn": 1,)")) {
        onCode(1, &Faulty::fill);
        onCode(2, &Faulty::showTip);
        onCode(3, &Faulty::readGold);
        // Only the answers to `Faulty_Ask` and `Faulty_State` lead here. If the connection is lost
        // behind the tap, nothing asks again and the label keeps its first text, which is reported
        // as lost.
        onCode(4, [this] { get<Q8Label>(52).setText("上面"); });
        // Answers `Faulty_Buy`. If the player has changed tabs before the answer, this takes them
        // away from the tab they chose: `test#22` was chosen, and now it is `test#21`.
        onCode(5, [this] { get<Q8Tab>(20).setSelectIndex(0); });
        onCode(6, &Faulty::showGold);
        onBack([this] { Close(); });
        get<Q8Tab>(20).setGate([](int) { return false; });
        get<Q8Tab>(20).onSelect(1, [this] { ask(*this, "Faulty_Turn"); }); // the list can be tapped before the answer: a fault
        get<Q8Button>(5).onTap([this] {
            // The flag is set as the order goes out and is never cleared. After a refusal, further
            // taps in this dialog send nothing, which gives the fault `dead`.
            if (!std::exchange(hasAsked, true)) order("Faulty_Ask");
        });
        // Two faults in one tap: the order has no answer block in the script, and the panel is
        // hidden at once, even if the order can't be sent.
        get<Q8Button>(10).onTap([this] {
            order("Faulty_Forgotten");
            get<Q8Panel>(53).hide();
        });
        // This button and the next show opposite faults. A repeated `Faulty_Take` is dropped,
        // though the script would give the item again, while two quick taps on the other button
        // pay twice.
        get<Q8Button>(30).onTap([] { order("Faulty_Take"); });
        get<Q8Button>(31).onTap([] { orderMore("Faulty_Pay"); });
        // Clears the tick when the connection is lost, and nothing ticks it again afterwards. The
        // check finds the box ticked before the loss and empty after it.
        listen(Session::getme().progressChanged, [this](Progress now) {
            if (now == PROG_LOGIN) get<Q8CheckBox>(28).setSelected(false);
        });
        // A clock that changes by itself. It must not be reported, so the checks have to tell such
        // a change from the effect of a tap or of a lost connection.
        every(1s, [this] { get<Q8Label>(55).setText(toText(++seconds)); });
        // Comes after the handlers are registered, so that the answer finds them.
        order("Faulty_Open");
    }

private:
    void fill(const Json& data) {
        // Without this, data told again would add five more rows to the old ones.
        rows.clear();
        // This also scrolls the list back to its start, so a player who has scrolled loses their
        // place when the data is told again. That is the fault `told`.
        get<Q8ListBox>(12).freshLocal();
        // Five rows of height 40 make 200 in a list of height 100, so the list can scroll by 100,
        // the offset that the expected fault names. The limit also keeps a flood of 1,000 rows
        // short.
        for (std::size_t i = 0; i < std::min<std::size_t>(data["rows"].size(), 5); ++i) {
            Row& row = rows.add();
            // A second tap within 900 ms is swallowed, which the quick taps report as `ignored`.
            row.get<Q8Button>(51).setDebounce(900ms);
            row.get<Q8Button>(51).onTap([this, i] {
                order("Faulty_Buy", i);
                // Scrolls back right after the order. At the end of the list, a second tap on the
                // same place therefore hits another row than row 4.
                get<Q8ListBox>(12).freshLocal();
            });
            // Control 14 is a label in the layout. Asking for it as a button causes the fault
            // `wanted Q8Button, found Q8Label`.
            row.get<Q8Button>(14);
        }
        // The level is read only while the rows are filled. After a change of level the label
        // stays old until the data is told again, hence `deaf`.
        get<Q8Label>(57).setText(toText(MainPlayer::getme().level()));
        // The string table has no such entry, which is the fault wanted here.
        text("faulty", 1);
        show();
        Stage::getme().UIRoot.addChild(*this);
    }
    // The tip hangs on another root than the dialog, so it is found only if the check also looks
    // at what the dialog has opened. Its `%d` stays unfilled on purpose.
    void showTip() {
        tip.setText("%d秒");
        tip.setPosition(900, 500);
        Stage::getme().OverUIRoot.addChild(tip);
    }
    // The script sends `{}`, so reading the number logs an error; the value itself isn't needed.
    void readGold(const Json& data) { data.number("gold"); }
    // An `int` can't hold the 3456789012 that the check on grown numbers sends, and the label then
    // shows 2147483647.
    void showGold(int gold) { get<Q8Label>(56).setText(toText(gold)); }

    Rows<> rows{get<Q8ListBox>(12), get<Q8Panel>(13)};
    Q8Label tip;
    int seconds = 0;
    bool hasAsked = false;
};

// Tests that the checker outlives its jobs: a tap before the data arrives never returns, and
// damaged data kills the process. With its sample data, index 1, neither happens.
class Fragile final : public Q8Dialog {
public:
    Fragile() : Q8Dialog(TestScreen::layout(R"({"id": 1, "type": "button", "rect": "0,0,60,60"})", R"("noclosebtn": 1,)")) {
        onCode(1, &Fragile::take);
        get<Q8Button>(1).onTap([this] {
            // Reading a volatile variable counts as an effect, so the compiler may not drop the
            // endless loop.
            for (volatile bool waits = !hasData; waits;) {}
        });
    }

private:
    void onWish(const Wish&) override { hasData = true; } // in the state `patient`, the tap above doesn't hang
    void take(const Json& data) {
        // No handler can catch this signal, so the process dies at once, as in a crash. The damage
        // to index 1 includes -1.
        if (data.number("index") < 0) std::raise(SIGKILL);
        hasData = true;
    }
    bool hasData = false;
};

// Hides itself whenever it is shown, so it isn't on screen after `open` and is reported as
// `unseen`.
class Fleeting final : public Q8Dialog {
public:
    Fleeting() : Q8Dialog(TestScreen::layout("", R"("noclosebtn": 1,)")) {}

private:
    void onShow() override { hide(); }
};

// A block is a request's name, perhaps with a condition, and the lines that answer it.
// `Faulty_Turn` is an empty block: the request counts as answered, though nothing is sent. The
// first `Faulty_Pay` costs 10 ingots and sets `paid`, so the second one costs 20 and is reported
// as dearer.
constexpr auto faultyAnswers = R"(
Faulty_Open
opendialog`Faulty`1`{"rows": [1, 2, 3, 4, 5]}
opendialog`Faulty`3`{}
opendialog`Faulty`6`5000
opendialog`Faulty`show
answer Faulty_State
opendialog`Faulty`9

Faulty_Ask
set hasAsked 1
answer Faulty_State

Faulty_State if hasAsked=1
opendialog`Faulty`4

Faulty_Buy
opendialog`Faulty`5

Faulty_Turn

Faulty_Take
give 26

Faulty_Pay if paid=1
trade ingots*20 for 26

Faulty_Pay
trade ingots*10 for 26
set paid 1

Shot(Faulty,tip)
opendialog`Faulty`2

Shot(Fragile)
opendialog`Fragile`1`{"index": 1}
)";

std::vector<std::string> rowsOfTheFixture() {
    // The set-up runs for each new client, so the dialogs, the answers and the logged error exist
    // in each of them.
    std::vector<Subject> subjects = allSubjects([](TestClient& game) {
        Q8UIManager::getme().install("fixture", [] {
            Q8UIManager::getme().add<Faulty>("Faulty");
            Q8UIManager::getme().add<Fragile>("Fragile", {.samples = {{}, {.name = "patient", .wish = {.page = "patient"}}}});
            Q8UIManager::getme().add<Fleeting>("Fleeting");
        });
        game.realm().answers.add(faultyAnswers);
        // Logged before the client is in the game, so it belongs to the way in and not to a
        // dialog.
        filelog("config", "a table is missing", "anywhere");
    });
    // The list also holds the game's own dialogs, whose faults don't belong in this test.
    std::erase_if(subjects, [](const Subject& subject) { return subject.feature != "fixture"; });
    std::vector<std::string> rows;
    // All options are on, so each planted fault can show. The short patience limits the time lost
    // on the tap that hangs.
    for (const Fault& fault :
         check(subjects, {.monkey = true, .loss = true, .twice = true, .second = true, .grown = true, .patience = 6}))
        rows.push_back(formatText("%s | %s %s | %s", fault.screen, fault.kind, fault.control, fault.what));
    return rows;
}

TEST(ScreenCheck, FindsEachKindOfFaultAndNothingElse) {
    std::vector<testing::Matcher<std::string>> wanted;
    for (const char* beginning : {
             "The way into the game | error  | config a table is missing anywhere",
             "Faulty | control test#14 | wanted Q8Button, found Q8Label",
             "Faulty | picture test#1 | nowhere_1",
             "Faulty | picture test#2 | an1_2",
             "Faulty | text  | the string table lacks faulty 1",
             "Faulty | unfilled test#3",
             "Faulty | spills test#4",
             "Faulty | small test#5",
             "Faulty | overlaps test#7",
             "Faulty | cut test#14",
             "Faulty | unset test#29 | the code doesn't set its y",
             "Faulty | offstage test#8",
             "Faulty | covered test#9 | test#10",
             "Faulty | command  | nobody knows the dialog or the code of \"opendialog`Faulty`9",
             "Faulty | error  | opendialog`Faulty`3`{} the data has no \"gold\"",
             "Faulty, a lost connection | lost test#28 | Q8CheckBox, ticked \"自动\", now Q8CheckBox \"自动\"",
             "Faulty, opened while the connection is lost | lost test#12+",
             "Faulty, quick taps on test#51 | ignored test#51",
             "Faulty, quick taps on test#31 | twice test#31 | Faulty_Pay(), then Faulty_Pay()",
             "Faulty, repeated taps on test#30 | dropped test#30 | Faulty_Take(), the 2. time",
             "Faulty, repeated taps on test#31 | dearer test#31 | Faulty_Pay(), the 2. time, for 20 ingots",
             "Faulty, closed before its answer | returns  | Faulty",
             "Faulty, the window closed before the answer to a tap on test#5 | returns test#5 | Faulty",
             "Faulty, the window closed before the answer to a tap on test#51 | returns test#51 | Faulty",
             "Faulty, the tab left before the answer to a tap on test#51 | turns test#51 | test#22 was chosen, and now test#21",
             "Faulty, scrolled to the end, a tap on test#51 | other test#51 | Faulty_Buy(4), then",
             "Faulty, its data told again | told test#12 | Q8ListBox, scrolled by 0 100, now Q8ListBox",
             "Faulty, its data told again after the player's fortune has changed | deaf test#57",
             "Faulty, a lost connection behind a tap on test#5 | lost test#52",
             "Faulty, before any answer, a tap on test#5 | early test#5 | orders Faulty_Ask()",
             "Faulty, before any answer, a tap on test#10 | early test#10 | orders Faulty_Forgotten()",
             "Faulty, before any answer, a tap on test#30 | early test#30 | orders Faulty_Take()",
             "Faulty, before any answer, a tap on test#31 | early test#31 | orders Faulty_Pay()",
             "Faulty, tab test#22, before the tab's answer, a tap on test#51 | early test#51 | orders Faulty_Buy(1)",
             "Faulty, while the connection is lost, a tap on test#10 | refused test#53",
             "Faulty, once the connection is back | dead test#5 | sends Faulty_Ask(), and after a refusal nothing",
             "Faulty, tab test#22, tab test#25 | unfilled test#27",
             "Faulty, Faulty`6 with a number of 3456789012 | grown test#56 | \"2147483647\"",
             "Faulty, 1624 wide | offstage test#11",
             "Faulty, 1624 wide, a tap on test#10 | request  | Faulty_Forgotten()",
             "Faulty:tip | unfilled +",
             "Fragile, a tap on test#1 before the data | hang",
             "Fragile:patient, Fragile`1 with /index = -1 | crash",
             "Fleeting | unseen",
         })
        wanted.push_back(testing::StartsWith(beginning));
    // Each row must match one beginning and each beginning one row, in whatever order the jobs
    // deliver them.
    EXPECT_THAT(rowsOfTheFixture(), testing::UnorderedElementsAreArray(wanted));
}

}
}
