/*
 * Checks the scrolling controls, a combo box and a tree through simulated touches, wheel turns and
 * passing time. The fixture shows one dialog and collects taps and signals in `heard`, which the
 * tests compare in order. Its list has 100 rows of 50 points in a view 200 high, so the offset
 * runs from 0 at the top to 200 - 5000 = -4800 at the end. Changed content is measured in the next
 * frame, so a test must let a frame pass before it looks.
 */
#include "allocations.h"
#include "engine/component/Q8ComboBox.h"
#include "engine/component/Q8TreeBox.h"
#include "engine/component/Rows.h"
#include "engine/component/TestScreen.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Shows whether a frame reached this object at all. The counters are mutable because both
// functions are const.
struct Counted : DisplayObject {
    mutable int measured = 0, drawn = 0;
    Rect bounds() const override {
        ++measured;
        return {};
    }
    void draw(Painter&, const Inherited&) const override { ++drawn; }
};

struct Sheets : testing::Test, TestScreen {
    Q8Dialog dialog{layout(R"(
        {"id": 1, "type": "listbox",    "rect": "100,100,300,200"},
        {"id": 2, "type": "panel",      "rect": "0,0,300,50", "parentid": 1},
        {"id": 3, "type": "button",     "rect": "0,0,300,50", "parentid": 2},
        {"id": 4, "type": "touchsheet", "rect": "500,100,300,200", "touchstyle": 1, "shiftoffset": 80,
         "upbtnimage": "thumb", "upbtnidx": "1", "downbtnimage": "thumb", "downbtnidx": "1"},
        {"id": 5, "type": "panel",      "rect": "0,0,400,200", "parentid": 4},
        {"id": 6, "type": "combobox",   "rect": "900,100,200,40", "title": "a,b,a", "fontsize": 16},
        {"id": 7, "type": "tree",       "rect": "100,400,300,200"})")};
    Q8ListBox& list = dialog.get<Q8ListBox>(1);
    Rows<> rows{list, dialog.get<Q8Panel>(2)};
    // This is 100 points down the view, where row 2 begins while the offset is 0.
    const Point middle = list.centreOnStage();
    std::vector<std::string> heard;

    Sheets() {
        dialog.show();
        dialog.listen(list.moveBegin, note("begin"));
        dialog.listen(list.moveEnd, note("end"));
        fill(100);
    }
    std::function<void()> note(std::string what) {
        return [this, what] { heard.push_back(what); };
    }
    void fill(int count) {
        rows.clear();
        for (int i = 0; i < count; ++i) rows.add().get<Q8Button>(3).onTap(note(std::to_string(i)));
        frame();
    }
    // The wait fills the sheet's samples with a resting finger, so that a following lift() lets go
    // without speed.
    void pullAndHold(float way) {
        touch(Touch::began, middle);
        touch(Touch::moved, middle + Point{0, way});
        pass(120ms);
    }
    void lift() { touch(Touch::ended, Touches::getme().running().at(0).now); }
    float y() const { return list.offset().y; }
};

}

// The offset goes to -120 and then to -90. The middle is then 190 points into the content, in row
// 3, which spans 150 to 200.
TEST_F(Sheets, FollowTheFingerAndPressNothing) {
    for (const float way : {-120.f, 30.f}) {
        const float before = y();
        pullAndHold(way);
        lift();
        pass(1s);
        EXPECT_EQ(y(), before + way);
    }
    tap(middle);
    EXPECT_THAT(heard, ElementsAre("3"));
}

// The finger itself moves the content by 1000 points; the glide adds the other 1600.
TEST_F(Sheets, GlideNoFasterThanTheLimit) {
    drag(middle, {0, -1000}, 5);
    pass(800ms);
    EXPECT_NEAR(y(), -2600, 0.1);
}

// 150 points in a frame of 100 ms make 1.5 points per millisecond, and the glide adds 225 to the
// 150. Timed from the touch alone, the 20 ms minimum would apply and give five times that speed.
TEST_F(Sheets, AFlickWithinALongFrameGlidesNoFurther) {
    clock.pass(100ms); // the frame at whose end its touches are reported
    touch(Touch::began, middle);
    touch(Touch::ended, middle - Point{0, 150});
    pass(800ms);
    EXPECT_NEAR(y(), -375, 1);
}

// A gliding sheet takes the touch itself, so neither the row beneath nor the dialog hears a tap.
TEST_F(Sheets, ATouchStopsAGlideAndMeansNothingElse) {
    dialog.onTap(note("dialog"));
    drag(middle, {0, -200}, 4);
    pass(100ms);
    const float caught = y();
    tap(middle);
    pass(1s);
    EXPECT_EQ(y(), caught);
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(Sheets, SpringBackAndTellOfTheEdge) {
    pullAndHold(90);
    // Beyond an edge the content follows only half the way.
    EXPECT_EQ(y(), 45);
    lift();
    pass(300ms);
    EXPECT_EQ(y(), 0);
    drag(middle, {0, 4}, 1); // a tap whose finger moves a little
    pass(300ms);

    // Six rows are 300 high, so the end is at 200 - 300 = -100.
    fill(6);
    touch(Touch::began, middle); // a flick within one frame
    touch(Touch::ended, middle - Point{0, 150});
    pass(400ms);
    EXPECT_EQ(y(), -100);

    // Two rows fit in the view, so this pull adds nothing to `heard`.
    fill(2);
    drag(middle, {0, -50});
    pass(100ms);
    EXPECT_EQ(y(), 0);
    EXPECT_THAT(heard, ElementsAre("begin", "2", "end"));
}

TEST_F(Sheets, StandStill) {
    list.setCross(false);
    pullAndHold(90);
    EXPECT_EQ(y(), 0) << "at a hard edge";
    touch(Touch::began, middle, 1);
    // Finger 1 has to move first: the sheet follows finger 0, and stands still only if another
    // finger has already moved beyond the slack.
    for (const int finger : {1, 0}) touch(Touch::moved, middle - Point{0, 50}, finger);
    EXPECT_EQ(y(), 0) << "under two fingers that move";
    Touches::getme().cancelAll();
    list.setMoveEnable(false);
    drag(middle, {0, -90});
    pass(1s);
    EXPECT_EQ(y(), 0) << "when told to";
}

// The palm is held first but doesn't move, so the moving finger takes over. After that, the end of
// the palm's touch must not let go of the content.
TEST_F(Sheets, FollowTheFirstFingerThatMovesWhileAPalmRests) {
    constexpr int palm = 1;
    touch(Touch::began, middle, palm);
    pullAndHold(-120);
    EXPECT_EQ(y(), -120);
    touch(Touch::ended, middle, palm);
    touch(Touch::moved, middle - Point{0, 150});
    EXPECT_EQ(y(), -150);
    EXPECT_THAT(heard, ElementsAre());
}

// The touch disappears with its row and no end is reported. The sheet has to notice that by
// itself, spring back and be free for the next finger.
TEST_F(Sheets, SurviveTheLossOfTheRowUnderTheFinger) {
    pullAndHold(90);
    rows.remove(rows[2]);
    pass(400ms);
    EXPECT_EQ(y(), 0);
    pullAndHold(-30);
    EXPECT_EQ(y(), -30);
}

// Row 10 ends at 550, which takes 200 - 550 = -350. Row 8, from 400 to 450, is then already in
// view. Row 2 lies above, so its start at 100 sets the offset.
TEST_F(Sheets, ScrollToAButtonThatIsChosenNoFurtherThanItTakes) {
    struct Case {
        std::size_t row;
        float y;
    };
    for (const auto& [row, expected] : {Case{10, -350}, Case{8, -350}, Case{2, -100}}) {
        rows[row].get<Q8Button>(3).setSelected(true);
        EXPECT_EQ(y(), expected) << row;
    }
}

TEST_F(Sheets, ShiftButtonsShowWhereThereIsMore) {
    auto& sheet = dialog.get<Q8TouchSheet>(4);
    const Point back{510, 200}, on{790, 200};
    // The content is 400 wide in a view of 300, so the second shift stops at -100 instead of -160.
    // The first tap finds no button, as there is nothing to go back to, and at -100 the other
    // button is hidden too.
    for (const auto& [at, x] : {std::pair{back, 0}, {on, -80}, {on, -100}, {back, -20}}) {
        tap(at);
        EXPECT_EQ(sheet.offset(), (Point{float(x), 0}));
        EXPECT_EQ(stage.root.hit(on) == &sheet.getContents(), x == -100);
    }
}

TEST_F(Sheets, AListKeepsItsRowsEndToEnd) {
    dialog.listen(list.listboxContextSize, note("size"));
    rows[0].setHeight(80);
    rows.remove(rows[1]);
    rows.moveTo(rows.back(), 1);
    pass(200ms);
    // The order is now 0, 99, 2, 3 and so on. The first row is 80 high and the next 50, hence 130.
    // The three changes are reported as one "size".
    EXPECT_EQ(rows[2].y(), 130);
    tap(middle);
    list.ScrollToEnd();
    // At the end the view shows 95 to 98, and its middle is where 97 begins.
    tap(middle);
    EXPECT_THAT(heard, ElementsAre("size", "99", "97"));

    frame();
    // Five rows are 80 + 4 * 50 = 280 high, so the end is at -80.
    rows.resize(5);
    frame();
    EXPECT_EQ(y(), -80) << "no void behind the last row";
    rows.clear();
    frame();
    Rows<> grid{list, dialog.get<Q8Panel>(2), {.at = {5, 7}, .columns = 2, .pitch = {100, 110}}};
    for (int i = 0; i < 4; ++i) grid.add();
    frame();
    EXPECT_EQ(y(), 0);
    // Index 3 is in the second column and second line: 5 + 100 and 7 + 110.
    EXPECT_EQ(grid[3].position(), (Point{105, 117}));
}

TEST_F(Sheets, AListThatIsToldAgainStaysWhereThePlayerLooks) {
    list.scrollTo({0, -500});
    // The rows are replaced within one frame, so only the final height counts. Twelve rows are 600
    // high and allow -400; an empty list goes to 0, and the old place doesn't come back
    // afterwards.
    for (const auto& [count, expected] : {std::pair{100, -500}, {12, -400}, {0, 0}, {100, 0}}) {
        fill(count);
        EXPECT_EQ(y(), expected) << count;
    }
    list.scrollTo({0, -500});
    rows.restart();
    fill(100);
    EXPECT_EQ(y(), 0) << "another list";
}

TEST_F(Sheets, AListWithoutAnEndIsRefused) {
    EXPECT_THROW(rows.resize(1'000'000), std::length_error);
    // A refused size must not leave a flood of rows behind.
    EXPECT_LE(rows.size(), 10'000u);
}

// The row added during the signal needs another refresh, and its signal scrolls to the end of 102
// rows. The check for 101 keeps the listener from adding rows forever.
TEST_F(Sheets, RowsThatAListenerAddsAreToldOfToo) {
    dialog.listen(list.listboxContextSize, [&] {
        list.ScrollToEnd();
        if (rows.size() == 101) rows.add();
    });
    rows.add();
    pass(100ms);
    EXPECT_EQ(y(), 200 - 102 * 50);
}

// Row 90 begins at 4500, far below what this glide reaches. Not even its bounds may be asked for,
// or each frame would cost more as the list grows.
TEST_F(Sheets, ScrollingWalksOnlyWhatIsInViewAndAllocatesNothing) {
    Counted near, far;
    rows[12].addChild(near);
    rows[90].addChild(far);
    drag(middle, {0, -200}, 4);
    frame();
    EXPECT_EQ(allocationsOf([&] { pass(400ms); }), 0u);
    EXPECT_GT(near.drawn, 0);
    EXPECT_EQ(far.measured + far.drawn, 0);
}

TEST_F(Sheets, TextsThatComeIntoViewAllocateNothing) {
    for (int i = 0; Row & row : rows) { // the first rows show every glyph
        row.get<Q8Button>(3).setText(i++ % 2 ? "购买" : "<u>一二三四五</u><br><font color='#ff0000'>red</font> &amp; white");
        row.get<Q8Button>(3).setNativeFilter(Q8Filter::nameNativeFilter);
    }
    // At -25 five rows show at least in part, against four at 0.
    list.scrollTo({0, -25}); // with the most rows in view
    pass(100ms);
    const auto toTheEnd = [&] {
        for (std::size_t row = 0; row < rows.size(); ++row) {
            list.setchildnumberHeight(row);
            frame();
        }
    };
    EXPECT_EQ(allocationsOf(toTheEnd), 0u);
    // An empty screen would pass the allocation check as well.
    EXPECT_GT(stage.quadsDrawn(), 50u);
}

// The first card and the panel are both scrolled out of view, but only a Row is culled, so the
// panel's child is still drawn.
TEST_F(Sheets, APlainOneDrawsNoRowsFarOutOfViewButAllThatABoardHolds) {
    auto& sheet = dialog.get<Q8TouchSheet>(4);
    Rows<> cards{sheet, dialog.get<Q8Panel>(2), {.columns = 10}};
    for (int i = 0; i < 10; ++i) cards.add();
    Counted first, last, onBoard;
    cards.front().addChild(first);
    cards.back().addChild(last);
    dialog.get<Q8Panel>(5).addChild(onBoard);
    sheet.ScrollToEnd();
    frame();
    EXPECT_THAT((std::array{first.drawn, last.drawn, onBoard.drawn}), ElementsAre(0, 1, 1));
}

TEST_F(Sheets, TheWheelMovesWhatIsUnderThePointerUpToItsEdges) {
    const auto turn = [&](Point at, std::vector<float> notches) {
        for (const float down : notches) {
            window.wheel({at.x, at.y, 0, down});
            pass(frameTime);
        }
        pass(1s);
    };
    // 2.5 notches of 80 points each make 200.
    turn(middle, {1, 1, 0.5f});
    EXPECT_NEAR(y(), -200, 0.1);
    // A vertical turn moves a horizontal sheet sideways, and the 400 points are cut to the 100
    // that there are.
    turn({600, 200}, {5});
    EXPECT_NEAR(dialog.get<Q8TouchSheet>(4).offset().x, -100, 0.1);
    turn(middle, {-9, -1});
    EXPECT_NEAR(y(), 0, 0.1);
    list.setMoveEnable(false);
    turn(middle, {1});
    // Had the turn moved the list by 80, row 3 would be here instead of row 2.
    tap(middle + Point{0, 10});
    EXPECT_THAT(heard, ElementsAre("2")) << "and no page was turned";
}

TEST_F(Sheets, TheSelectionFrameSurroundsTheTappedRow) {
    list.setSelectRectEffect(true);
    tap(middle);
    const auto& frame = dynamic_cast<SelectionFrame&>(*rows[2].children().back());
    const DisplayObject& corner = *frame.children().back();
    EXPECT_GT(corner.width(), 0);
    // The corner has to end exactly where the row of 300 by 50 does.
    EXPECT_EQ(corner.position() + (Point{corner.width(), corner.height()}), (Point{300, 50}));
}

TEST_F(Sheets, AComboBoxDropsItsListUntilAChoice) {
    auto& combo = dialog.get<Q8ComboBox>(6);
    dialog.listen(combo.chosen, [&] { heard.push_back(combo.text() + std::to_string(combo.selectIndex())); });
    tap(combo);
    tap(Point{1000, 200});
    EXPECT_FALSE(combo.isOpen());
    // Choosing "b" again is silent, and so is index 3, one past the last item. With -1 the text is
    // empty, so only the number is heard.
    for (int twice = 0; twice < 2; ++twice) combo.setSelectItem("b");
    combo.setSelectIndex(3);
    combo.setSelectIndex(-1);
    EXPECT_THAT(heard, ElementsAre("a0", "b1", "-1"));

    combo.setY(720);
    tap(combo);
    // This low on the screen the list must open upwards, with even the point 66 down in it above
    // the box.
    EXPECT_LT(combo.listBox().toGlobal({0, 66}).y, 720);
    dialog.hide();
    EXPECT_FALSE(combo.listBox().isOnScreen());
}

// The listener opens the list while the choice is still being handled. The list must stay open and
// hold its three items once, not twice.
TEST_F(Sheets, AChoiceMayDropTheListAgain) {
    auto& combo = dialog.get<Q8ComboBox>(6);
    dialog.listen(combo.chosen, [&] { combo.callclick(); });
    tap(combo);
    tap(Point{1000, 200});
    EXPECT_TRUE(combo.isOpen());
    EXPECT_EQ(combo.listBox().getContents().children().size(), 3u);
}

TEST_F(Sheets, ATreeOpensAndSelects) {
    auto& tree = dialog.get<Q8TreeBox>(7);
    dialog.listen(tree.selected, [&](TreeNode& node) { heard.push_back(node.data); });
    TreeNode& top = tree.appendNode(nullptr, "top", "t");
    TreeNode& inner = tree.appendNode(&top, "same", "i");
    tree.appendNode(&tree.appendNode(nullptr, "other", "o"), "same", "j");
    tree.appendNode(&inner, "top", "t"); // ignored: a node can't be its own descendant
    // Nodes are 22 high, so the taps meet the middles of the first and second line. The first
    // opens "top", which puts its child on the second line.
    tap(Point{107, 411});
    tap(Point{200, 433});
    EXPECT_THAT(heard, ElementsAre("i"));

    // Two nodes bear this text. As "i" is selected, the search goes on to "j" and opens its
    // parent, so all four lines show.
    tree.selectItem("same");
    EXPECT_EQ(tree.getLastSelectedNode()->data, "j");
    EXPECT_EQ(tree.extent().y, 4 * 22);
    // Removing a node takes its descendants along, and here the selection with them.
    tree.removeNodebyObjHash("o");
    EXPECT_FALSE(tree.getLastSelectedNode() || tree.getNodeByObjectHash("j"));
}

// The first drag takes the box from (900, 100) by (-30, 200); the one after stopDrag must change
// nothing.
TEST_F(Sheets, AControlIsDraggedUntilItIsLetGo) {
    auto& control = dialog.get<Q8ComboBox>(6);
    control.startDrag();
    drag({950, 110}, {-30, 200});
    control.stopDrag();
    drag({950, 600}, {50, 50});
    EXPECT_EQ(control.position(), (Point{870, 300}));
}
