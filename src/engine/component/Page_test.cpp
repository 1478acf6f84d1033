/*
 * Tests pages and tabs on a dialog with two tab buttons, two panels and one page behind each
 * button. The pages write their callbacks into one shared list, and `noted` returns that list and
 * empties it, so an expectation covers just what happened since the previous call. `TestScreen`
 * supplies the screen, the taps and the passing of time.
 */
#include "engine/component/Page.h"

#include "engine/component/TestScreen.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

using Notes = std::vector<std::string>;

class NotingPage final : public Page {
public:
    NotingPage(Q8Dialog& frame, Notes& notes, std::string name, int code, const PageRules& rules = {})
        : Page(frame, rules), notes(notes), name(std::move(name)) {
        onCode(code, &NotingPage::hear);
    }

    // Runs inside onFirstShow, where a page may already switch the tab or close the dialog.
    std::function<void()> atFirst = [] {};

private:
    void hear() { notes.push_back(name + " heard"); }
    void onWish(const Wish& wish) override { notes.push_back(name + " wished " + wish.argument); }
    void onFirstShow() override {
        notes.push_back(name + " first");
        atFirst();
    }
    void onShow() override { notes.push_back(name + " shown"); }
    void onHide() override { notes.push_back(name + " hidden"); }
    Notes& notes;
    std::string name;
};

// The order of the members matters: `notes` and the tab controls must exist before the pages and
// `Pages`, which refer to them.
struct Hall : Q8Dialog {
    Notes notes;
    Q8Tab& tabs = get<Q8Tab>(1);
    Q8TabButton &first = get<Q8TabButton>(2), &second = get<Q8TabButton>(3);
    NotingPage a{*this, notes, "a", 1, {.name = "a"}}, b{*this, notes, "b", 2, {.name = "b", .deafUntilShown = true}};
    Pages pages{tabs, {{2, a}, {3, b}}};

    Hall()
        : Q8Dialog(TestScreen::layout(R"({"id": 1, "type": "tab"},
            {"id": 2, "parentid": 1, "type": "tabbutton", "rect": "0,0,100,50"},
            {"id": 3, "parentid": 1, "type": "tabbutton", "rect": "100,0,100,50", "tabidx": 1},
            {"id": 4, "parentid": 1, "type": "panel"},
            {"id": 5, "parentid": 1, "type": "panel", "tabidx": 1})")) {}
    Notes noted() { return std::exchange(notes, {}); }
};

struct Annex final : Page {
    explicit Annex(Q8Dialog& frame) : Page(frame, {.name = "annex"}) { onCode(7, &Annex::hear); }
    void hear() { frame.hide(); }
};

struct Tabs : testing::Test, TestScreen {
    Hall hall;
};

}

TEST_F(Tabs, APressRunsGateAndActionAndSelectingByCodeNeither) {
    hall.show();
    bool open = false;
    Notes steps;
    hall.tabs.setGate([&](int index) {
        steps.push_back("gate");
        return index == 0 || open;
    });
    hall.tabs.onSelect(1, [&] { steps.push_back("action"); });
    hall.second.onTap([&] { steps.push_back("tap at " + std::to_string(hall.tabs.selectindex())); });

    // The gate refuses index 1. The button's own tap handler runs all the same, but still sees
    // index 0.
    tap(hall.second);
    EXPECT_EQ(std::pair(hall.first.state(), hall.second.state()), std::pair(Q8Button::State::down, Q8Button::State::up));
    open = true;
    tap(hall.second);
    // Pressing the tab that is already selected runs the gate and the action once more.
    tap(hall.second);
    EXPECT_THAT(steps, ElementsAre("gate", "tap at 0", "gate", "action", "tap at 1", "gate", "action", "tap at 1"));
    EXPECT_TRUE(hall.get<Q8Panel>(5).isOnScreen() && !hall.get<Q8Panel>(4).isOnScreen());

    steps.clear();
    hall.tabs.setSelectIndex(0);
    hall.tabs.setSelectIndex(1);
    drag(hall.second.centreOnStage(), {0, 200}); // the selected button stays down
    EXPECT_TRUE(steps.empty() && hall.second.selected() && !hall.first.selected());
}

TEST_F(Tabs, ASecondButtonOfOneIndexIsAFault) {
    Q8TabButton another;
    // Index 1 already belongs to `second`, so the new button stays without a parent and one fault
    // is recorded.
    hall.tabs.addTabButton(1, another);
    EXPECT_EQ(another.parent(), nullptr);
    EXPECT_EQ(LayoutFaults::getme().all().size(), 1u);
}

TEST_F(Tabs, PagesAppearWithTheirFrameAndTheirTab) {
    EXPECT_THAT(hall.noted(), ElementsAre());
    hall.show();
    tap(hall.second);
    // The second tap changes nothing for the pages, so it adds no notes.
    tap(hall.second);
    EXPECT_THAT(hall.noted(), ElementsAre("a first", "a shown", "a hidden", "b first", "b shown"));
    hall.hide();
    // The dialog is hidden, so no page reacts until `show`. Then page a appears without a second
    // "a first", and Close adds no "a hidden".
    hall.tabs.setSelectIndex(0);
    hall.show();
    hall.Close();
    EXPECT_THAT(hall.noted(), ElementsAre("b hidden", "a shown"));
}

TEST_F(Tabs, APageThatLeavesAtFirstSightIsNotShownAfterwards) {
    hall.a.atFirst = [&] { hall.tabs.setSelectIndex(1); };
    hall.b.atFirst = [&] { hall.Close(); };
    hall.show();
    // Page a is hidden from within its own onFirstShow, so "a hidden" comes without "a shown".
    // Page b closes the dialog at the same point and gets no onShow either.
    EXPECT_THAT(hall.noted(), ElementsAre("a first", "a hidden", "b first"));
}

TEST_F(Tabs, AWishTurnsToItsPageBeforeTheFrameShowsButPassesTheGate) {
    hall.open({.page = "b", .argument = "7"});
    // Page a leaves no note, because the tab has turned before the dialog appears.
    EXPECT_THAT(hall.noted(), ElementsAre("b wished 7", "b first", "b shown"));
    hall.tabs.setGate([](int) { return false; });
    hall.open({.page = "a"});
    EXPECT_THAT(hall.noted(), ElementsAre());
    EXPECT_TRUE(hall.showsPage("b") && !hall.showsPage("a"));
}

TEST_F(Tabs, AnotherFeaturesPageJoinsTheDialogByItsName) {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.addPart<Annex>("Hall");
    dialogs.add<Hall>("Hall");
    EXPECT_FALSE(openDialog("Nobody"));
    EXPECT_TRUE(openDialog("Hall"));
    // The annex has no tab, so it is shown along with whichever page is selected.
    EXPECT_TRUE(dialogIsShown("Hall", "annex") && dialogIsShown("Hall", "a") && !dialogIsShown("Hall", "b"));
    EXPECT_TRUE(dialogs.findDialog("Hall")->OnScriptMsg({"7"}));
    EXPECT_FALSE(dialogIsShown("Hall"));
}

TEST_F(Tabs, APageMayBringALayoutOfItsOwn) {
    Q8Dialog frame{layout(R"({"id": 888, "type": "panel"})")};
    Page page{frame, {.layout = "bosszhijiatishi2", .into = 888}};
    // Button 5 comes from the page's layout, yet the dialog finds it by id, and its host is the
    // panel named in `into`.
    EXPECT_EQ(frame.get<Q8Button>(5).host(), frame.find(888));
}

TEST_F(Tabs, PagesTakeCodesAndFallSilentWithTheFrame) {
    EXPECT_TRUE(hall.OnScriptMsg({"1"}));
    // Page b is deaf until shown and drops its code, whereas page a takes one before the dialog
    // appears.
    EXPECT_FALSE(hall.OnScriptMsg({"2"}));
    hall.show();
    hall.tabs.press(hall.second);
    hall.noted();
    EXPECT_TRUE(hall.OnScriptMsg({"2"}));
    hall.b.after(1s, [&] { hall.notes.push_back("late"); });
    // Closing comes before the timer's second is over, so "late" is never noted.
    hall.Close();
    pass(2s);
    EXPECT_THAT(hall.noted(), ElementsAre("b heard"));
}
