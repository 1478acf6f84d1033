/*
 * Plays guides in a test client and checks what the player would notice: the mask, the sign, the
 * open dialogs and the requests to the server. guideRow() builds the rows of a step table, and
 * GuidedGame installs them, registers two small dialogs and records how guides end. A test then
 * opens a dialog, starts a guide by its id and taps, waits or scrolls. The guide, its view and the
 * dialog registry are reached through getme(), so the fixture closes its guide before its table
 * goes away.
 */
#include "engine/component/Q8ListBox.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/Target.h"
#include "game/items/TestItems.h"
#include "game/login/Session.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "ui/hud/guide/GuideView.h"

#include <gtest/gtest.h>

namespace hud {

namespace {

// List 8 contains the cells 5 and 7. Cell 5 offers item 77.
template <int left> struct GuidedDialog : Q8Dialog {
    // `left` becomes the x of the dialog. At a width of 260, the left dialog spans 440 to 700 and
    // the right one starts at 720, so a tap meant for one cannot land on the other. The parameter
    // also makes them two types, which find<LeftDialog>() needs.
    GuidedDialog()
        : Q8Dialog(TestScreen::layout(R"(
              {"id": 1, "type": "button", "rect": "10,10,60,60", "bgimageurl": "close", "bgimageidx": "1"},
              {"id": 2, "type": "panel", "rect": "10,100,60,60"},
              {"id": 4, "parentid": 2, "type": "panel", "rect": "0,0,20,20"},
              {"id": 3, "type": "label", "rect": "100,100,60,60"},
              {"id": 8, "type": "listbox", "rect": "100,10,60,80"},
              {"id": 5, "type": "panel", "rect": "0,0,60,60"},
              {"id": 6, "parentid": 5, "type": "panel", "rect": "0,0,20,20"},
              {"id": 7, "type": "panel", "rect": "0,0,60,60"})",
                                      formatText(R"("rect": "%d,300,260,200", "closebtnimage": "close",)", left))) {
        get<Q8Button>(1).onTap([this] { ++taps; });
        // The layout declares both cells without a parent. They get into the list only here.
        for (const int cell : {5, 7}) get<Q8ListBox>(8).addChild(*find(cell));
        // A step with an item id finds its cell through this function. Null means that the dialog
        // does not offer the item.
        nameTargets(guide::named::ware, [this](std::string_view item) { return item == "77" ? find(5) : nullptr; });
    }
    int taps = 0;
};
using LeftDialog = GuidedDialog<440>;
using RightDialog = GuidedDialog<720>;

stGuideStep guideRow(int id, std::string dialog, std::string kind, std::string index, void (*change)(stGuideStep&) = nullptr) {
    stGuideStep row;
    row.id = id;
    row.guidetype = 1;
    row.dialog = std::move(dialog);
    row.compType = std::move(kind);
    row.compIndex = std::move(index);
    row.arrow = "top";
    // This runs last, so a test can override the defaults above. It is a plain function pointer,
    // so a lambda passed here cannot capture anything.
    if (change) change(row);
    return row;
}

void forced(stGuideStep& row) { row.isforce = true; }

struct GuidedGame : items::TestItems {
    explicit GuidedGame(std::vector<stGuideStep> table) : rows(std::move(table)) {
        Q8UIManager::getme().add<LeftDialog>("left");
        // Steps may name this dialog "right" or, by its page, "page". The first test uses both.
        Q8UIManager::getme().add<RightDialog>("right", {.pages = {"page"}});
        guide.guidedata = rows;
        // Both signals write to the same list, so a test can also check their order, as in "7
        // done" before "quest 0".
        heard.listen(guide.ended, [this](int id, bool done) { events.push_back(toText(id) + (done ? " done" : " closed")); });
        heard.listen(guide.questMayGoOn, [this](int type) { events.push_back("quest " + toText(type)); });
        // GuideView draws no sign and no mask until its atlas has arrived. Without this wait, the
        // checks soon after the start of a guide would depend on loading time.
        passUntil(picturesHaveArrived);
    }
    ~GuidedGame() override { guide.closeForceGuide(); } // the guide points into `rows`
    void tapAndWait(Point at) {
        tap(at);
        // The view follows its control once a frame, so a frame has to pass before the result of a
        // tap is checked.
        pass(frameTime);
    }
    // guideCavens::show() puts its layer here and hide() removes it, so a child means that the
    // mask is up.
    bool isDimmed() const { return !stage.GuideLayer.children().empty(); }

    const std::vector<stGuideStep> rows;
    guide::guideManager& guide = guide::guideManager::getme();
    std::vector<std::string> events;
    // Declared after `events`, so it is destroyed first and its listeners do not outlive the list
    // they write to.
    Scope heard;
};

using Events = std::vector<std::string>;

}

TEST(Guide, LeadsAcrossTwoDialogsUnlessOneClosesMidway) {
    // Four runs: the second dialog is named directly or by its page, and the guide is either
    // finished or cut short when that dialog closes.
    for (const auto& [second, closesMidway] : {std::pair{"right", false}, {"right", true}, {"page", false}, {"page", true}}) {
        GuidedGame game{{guideRow(7, "left", "button", "1", forced), guideRow(7, second, "panel", "2", forced),
                         guideRow(7, second, "button", "close", forced)}};
        openDialog("bag");
        openDialog("left");
        game.script("opendialog`guideManager`7");
        game.pass(100ms);
        EXPECT_FALSE(dialogIsShown("bag")); // closed, because the guide has no step there
        // The hole is over button 1 of the left dialog, so a control elsewhere on the main screen
        // must be out of reach.
        EXPECT_THROW(game.tap("control", 33), std::exception);

        game.tapAndWait(game.control("left", 1).centreOnStage());
        EXPECT_EQ(Client::current().find<LeftDialog>()->taps, 1);
        EXPECT_FALSE(game.guide.isGuiding()); // until the next dialog opens
        EXPECT_FALSE(game.isDimmed());

        openDialog("right");
        EXPECT_TRUE(game.isDimmed());
        // Unlike the bag, this dialog has a step of the guide, so it may stay open.
        EXPECT_TRUE(dialogIsShown("left"));
        game.tapAndWait(game.control("right", 2).centreOnStage());
        ASSERT_TRUE(game.guide.isGuiding());

        // The third step is the close button itself. A tap on it finishes the guide, while closing
        // the dialog in another way breaks the guide off, and then no quest signal may follow.
        if (closesMidway) closeDialog("right");
        else game.tapAndWait(game.guide.control()->centreOnStage());
        EXPECT_EQ(game.events, (closesMidway ? Events{"7 closed"} : Events{"7 done", "quest 0"}));

        // Opening the dialog again must not bring back a guide that has ended.
        openDialog("right");
        game.pass(100ms);
        EXPECT_FALSE(game.guide.isGuiding());
        EXPECT_FALSE(game.isDimmed());
        EXPECT_EQ(GuideView::getme().sign(), nullptr);
    }
}

TEST(Guide, AStepFollowsItsControlAndWaitsOnlyWhileThatIsOnScreen) {
    // `bostop` is what makes the step hold the automatic play, which the checks below follow.
    GuidedGame game{{guideRow(7, "left", "panel", "2", [](stGuideStep& row) { row.isforce = row.bostop = true; })}};
    openDialog("left");
    game.guide.SetStudyByIDFromSever(7);
    Q8Component& panel = game.control("left", 2);
    EXPECT_TRUE(combat::AutoPlay::getme().isHeld());

    // While the control is hidden, the player could not do the step. Both the mask and the hold on
    // the automatic play must therefore go, or the game would be stuck.
    panel.hide();
    game.pass(40ms);
    EXPECT_FALSE(game.isDimmed());
    EXPECT_FALSE(combat::AutoPlay::getme().isHeld());

    panel.show();
    game.pass(40ms);
    const Point before = panel.centreOnStage();
    // The panel is 60 wide, so its centre moves from x 40 to 220 in the dialog. The hole now spans
    // 190 to 250, and a tap on the old centre must not count.
    panel.setX(190);
    game.pass(40ms);
    game.tapAndWait(before);
    EXPECT_TRUE(game.guide.isGuiding());
    game.tapAndWait(panel.centreOnStage());
    EXPECT_EQ(game.events.at(0), "7 done");
    EXPECT_EQ(game.stage.root.hit(panel.centreOnStage()), nullptr); // an empty panel lets touches through again
}

TEST(Guide, AGuideThatAScreenWantsWaitsForTheConnection) {
    TestClient game;
    game.server.close();
    guide::guideManager::getme().SetStudyByID(7);
    game.comeBack();
    // Exactly one request: the wish made while offline is neither lost nor sent twice.
    EXPECT_EQ(std::ranges::count(game.requests(), "NewPlayerBubble(7,1,0)"), 1);
}

TEST(Guide, AForcedStepSparesTheRevivalAndLosesNoReward) {
    GuidedGame game{{guideRow(7, "left", "button", "1", forced)}};
    // Opens windows of three sorts before the guide starts: two that a forced step must leave
    // open, a chat that it must close, and two with a reward that must still be claimed.
    game.script("opendialog`reviveDialog`1+狼+10+0+2");
    openDialog("chatDialog");
    game.script(R"(opendialog`DengJiLiBao`1`{"lv": 10, "item": []})");
    game.script(R"(opendialog`KuaFuZhanChangJieshu`1`{"addexp": 1, "point": 1, "itemtab": [], "rewardcnt": 0, "status": 1})");
    openDialog("ChuangTianGuanXinXi");
    openDialog("left");
    game.guide.SetStudyByIDFromSever(7);
    ASSERT_TRUE(game.isDimmed());
    for (const char* spared : {"reviveDialog", "ChuangTianGuanXinXi"}) EXPECT_TRUE(dialogIsShown(spared)) << spared;
    // Gives the closing and the claims time to happen. The counts below then also show that no
    // claim is repeated.
    game.pass(5s);
    EXPECT_FALSE(dialogIsShown("chatDialog"));
    for (const char* claimed : {"LevelGiftGet()", "GetCrossReward()"})
        EXPECT_EQ(std::ranges::count(game.requests(), claimed), 1) << claimed;
}

TEST(Guide, AForcedStepGivesWayToTheLoadingScreenAndOutlivesARelogin) {
    GuidedGame game{{guideRow(7, "control", "button", "17", forced)}};
    game.guide.SetStudyByIDFromSever(7);
    // A new map record brings up the loading screen. The mask has to leave until loading is over,
    // and then return for the same step.
    game.server.push(TestMap::record(TestMap::field, {12, 50}, game.me().id()));
    game.frame();
    EXPECT_FALSE(game.isDimmed());
    TestMap::finishLoading(game);
    game.pass(100ms);
    EXPECT_TRUE(game.isDimmed());

    TestMap::relogin();
    game.server.push(TestMap::record(TestMap::field, {12, 50}, game.me().id()));
    game.pass(100ms);
    EXPECT_TRUE(game.isDimmed());
    // Neither "7 done" nor "7 closed": the step only paused, through the loading and the new
    // login.
    EXPECT_EQ(game.events, Events{});
}

TEST(Guide, TheRoleMayEndWhileAStepWaits) {
    // Declared before `game`, so that it is destroyed later: the guide points into these rows, and
    // here no GuidedGame closes it.
    const std::vector rows{guideRow(7, "left", "button", "1", forced)};
    items::TestItems game;
    Q8UIManager::getme().add<LeftDialog>("left");
    guide::guideManager::getme().guidedata = rows;
    openDialog("left");
    guide::guideManager::getme().SetStudyByIDFromSever(7);
    // This test has no GuidedGame to wait for the pictures, so it waits for the mask itself.
    game.passUntil([&] { return !game.stage.GuideLayer.children().empty(); });
    // GuideView lives as long as the role. Going back to the login ends both, and the mask must
    // leave the stage with them.
    Session::getme().SetGameProgress(PROG_LOGIN);
    game.pass(100ms);
    EXPECT_TRUE(game.stage.GuideLayer.children().empty());
}

TEST(Guide, TheMasksButtonClosesIt) {
    GuidedGame game{{guideRow(7, "left", "button", "1", forced)}};
    openDialog("left");
    game.guide.SetStudyByIDFromSever(7);
    // The button usually starts 200 from the right edge and 70 from the bottom, and is 170 by 58.
    // This tap is 50 and 30 inside it, so it also shows that the button kept its usual corner.
    game.tapAndWait({stageWidth() - 150, stageHeight() - 40});
    EXPECT_EQ(game.events, Events{"7 closed"});
    EXPECT_FALSE(game.isDimmed());
}

TEST(Guide, ATapOnTheSignIsATapOnItsControl) {
    // Each lambda has a type of its own. The plus turns them into function pointers, so that the
    // list has one element type.
    for (const auto kind : {+[](stGuideStep&) {},
                            +[](stGuideStep& row) {
                                row.guidetype = 2;
                                row.arrow = "ltop";
                            }}) {
        GuidedGame game{{guideRow(7, "left", "button", "1", kind)}};
        openDialog("left");
        game.guide.SetStudyByIDFromSever(7);
        // The step is not forced and its button is in no list, so homeOfSign() makes the sign a
        // child of the button, which then receives this tap.
        game.tapAndWait(GuideView::getme().sign()->toGlobal({80, 30}));
        EXPECT_EQ(Client::current().find<LeftDialog>()->taps, 1);
        EXPECT_EQ(game.events.at(0), "7 done");
    }
}

TEST(Guide, APointStepTakesTapsInItsRectangleWithItsEdges) {
    // The index holds a point and, optionally, a rectangle as x, y, width and height. 20#20#30#30
    // spans 20 to 50 with both edges, so (50, 50) counts, while 51 and 19 are just outside.
    // Without a rectangle, even a tap far from the point counts.
    const std::tuple<const char*, Point, bool> cases[] = {{"30#30#20#20#30#30", {50, 50}, true},
                                                          {"30#30#20#20#30#30", {51, 50}, false},
                                                          {"30#30#20#20#30#30", {20, 19}, false},
                                                          {"30#30", {240, 180}, true}};
    for (const auto& [index, tapAt, counts] : cases) {
        GuidedGame game{{guideRow(7, "left", "point", index)}};
        openDialog("left");
        game.guide.SetStudyByIDFromSever(7);
        game.tapAndWait(game.guide.control()->toGlobal(tapAt));
        EXPECT_EQ(game.guide.isGuiding(), !counts) << index << " at " << tapAt.x << ',' << tapAt.y;
    }
}

TEST(Guide, AWareKeepsItsPlaceInItsListAndItsSignStaysThere) {
    GuidedGame game{{guideRow(7, "left", "touchsheet", "8", [](stGuideStep& row) { row.itemid1 = 77; })}};
    openDialog("left");
    const Q8Component& ware = game.control("left", 5);
    const Point before = ware.centreOnStage();
    game.guide.SetStudyByIDFromSever(7);
    game.pass(100ms);
    ASSERT_EQ(game.guide.control(), &ware);
    // GuideView adds a control to its parent again only if the sign is inside the control. For a
    // cell, this would change the order of the list, so the sign goes to the dialog instead.
    EXPECT_EQ(ware.centreOnStage(), before);
    EXPECT_TRUE(GuideView::getme().sign()->visible());
    // Two cells of 60 in a list of 80 can scroll by 40. The centre of cell 5 then moves from 30 to
    // -10, out of the list, and its sign must hide.
    game.control<Q8ListBox>("left", 8).ScrollToEnd();
    game.pass(100ms);
    EXPECT_FALSE(GuideView::getme().sign()->visible());
}

TEST(Guide, ASignOverAListGivesWayToWhatCoversThat) {
    struct Case {
        const char *kind, *index, *arrow;
        Rect cover;
        bool hides = true;
    };
    for (const auto& [kind, index, arrow, place, hides] :
         {Case{"button", "1", "top", {10, 10, 60, 60}, false}, // a button that is in no list keeps its sign
          {"touchsheet", "8", "top", {100, 10, 60, 80}},
          {"touchsheet", "8", "right", {200, 10, 150, 80}}}) {
        stGuideStep row = guideRow(7, "left", kind, index);
        row.arrow = arrow;
        row.global = true;
        row.itemid1 = 77;
        GuidedGame game{{row}};
        openDialog("left");
        // The list now spans x 100 to 400. The view only looks for covers at places inside the
        // list, so the sign to the right of the cell needs this room. The third cover starts at
        // 200 and leaves the cell free, so it tests the middle of the sign, while the second
        // covers the cell itself.
        game.control("left", 8).setWidth(300);
        game.guide.SetStudyByIDFromSever(7);

        Q8Button cover;
        cover.setSize(place.width, place.height);
        cover.setPosition(place.x, place.y);
        Client::current().find<LeftDialog>()->addChild(cover);
        // The last pass checks that the sign comes back once the cover is gone.
        for (const bool covers : {false, true, false}) {
            cover.setVisible(covers);
            game.pass(40ms);
            EXPECT_EQ(GuideView::getme().sign()->visible(), !(covers && hides)) << kind << ' ' << arrow;
        }
    }
}

TEST(Guide, TheArrowSwingsOverEightPoints) {
    GuidedGame game{{guideRow(7, "left", "button", "1")}};
    openDialog("left");
    game.guide.SetStudyByIDFromSever(7);
    std::vector<float> heights;
    for (int step = 0; step < 16; ++step) {
        game.pass(3 * game.frameTime);
        heights.push_back(GuideView::getme().sign()->y());
    }
    // One sample every three frames. The sign swings between 7 and -1, and after 16 samples, or 48
    // frames, it is back where the next swing begins.
    EXPECT_EQ(heights, (std::vector<float>{1, 2, 3, 4, 5, 6, 7, 6, 5, 4, 3, 2, 1, 0, -1, 0}));
}

TEST(Guide, QuestsGoOnOnlyAfterANewPlayersPlainGuide) {
    // Level 48 still gets the quest signal and 49 does not. The last two rows have a low level, so
    // there it is `complete` or `specsign` that holds the signal back.
    const std::tuple<void (*)(stGuideStep&), int, Events> cases[] = {
        {[](stGuideStep& row) { row.nextqstype = 11; }, 48, {"7 done", "quest 11"}},
        {nullptr, 49, {"7 done"}},
        {[](stGuideStep& row) { row.complete = 1; }, 10, {"7 done"}},
        {[](stGuideStep& row) { row.specsign = 84; }, 10, {"7 done"}}};
    for (const auto& [change, level, events] : cases) {
        GuidedGame game{{guideRow(7, "left", "button", "1", change)}};
        game.me().setLevel(level);
        openDialog("left");
        game.guide.SetStudyByIDFromSever(7);
        game.tapAndWait(game.control("left", 1).centreOnStage());
        EXPECT_EQ(game.events, events);
    }
}

TEST(Guide, ACircleOfHandOversEnds) {
    const auto handOver = [](int id, int next) {
        stGuideStep row = guideRow(id, "control", "", "");
        row.showCp = true;
        row.nextid = next;
        return row;
    };
    GuidedGame game{{handOver(1, 2), handOver(2, 1), handOver(3, 4), guideRow(4, "left", "button", "1")}};
    openDialog("left");
    game.guide.SetStudyByIDFromSever(1);
    // Steps 1 and 2 hand over to each other. The call must return with no step instead of going
    // round forever. No frame passes before this check, so the hand-overs happen within the call.
    EXPECT_EQ(game.guide.step(), nullptr);
    game.guide.SetStudyByIDFromSever(3);
    EXPECT_EQ(game.guide.CurGuideId, 4);
    EXPECT_TRUE(game.guide.isGuiding());
}

TEST(Guide, TheHuntTimerClosesOnlyItsOwnGuide) {
    enum Meanwhile { nothing, replaced, cancelled };
    for (const Meanwhile meanwhile : {nothing, replaced, cancelled}) {
        GuidedGame game{{guideRow(7, "left", "button", "1", [](stGuideStep& row) { row.boguaji = true; }),
                         guideRow(8, "left", "panel", "2")}};
        openDialog("left");
        game.guide.SetStudyByIDFromSever(7);
        // The hunt is due after about five seconds: not yet at 4900 ms, but by 5100 ms.
        game.pass(4900ms);
        EXPECT_FALSE(combat::AutoPlay::getme().m_boAutoHoot());
        if (meanwhile == replaced) game.guide.SetStudyByIDFromSever(8);
        if (meanwhile == cancelled) game.guide.cancelAutoAttack();
        game.pass(200ms);
        // If guide 8 has replaced guide 7, the hunt still starts, but guide 8 must stay open. A
        // cancelled timer neither starts the hunt nor closes guide 7.
        EXPECT_EQ(combat::AutoPlay::getme().m_boAutoHoot(), meanwhile != cancelled);
        EXPECT_EQ(game.guide.isGuiding(), meanwhile != nothing);
    }
}

TEST(Guide, AsksTheServerAndStartsByQuest) {
    GuidedGame game{{guideRow(7, "left", "button", "1", [](stGuideStep& row) { row.questid = 746; })}};
    // Drops the requests made during the start, so that the comparison below sees only the new
    // one.
    game.server.forget();
    game.guide.SetStudyByID(91);
    EXPECT_EQ(game.requests(), Events{"NewPlayerBubble(91,1,0)"});
    game.guide.SetStudyByQuestid(746, 2);
    // Still no guide: asking the server for 91 starts nothing by itself, and quest 746 starts its
    // guide with a second argument of 0, not 2.
    EXPECT_EQ(game.guide.CurGuideId, -1);
    game.guide.SetStudyByQuestid(746, 0);
    EXPECT_EQ(game.guide.CurGuideId, 7);
}

TEST(Guide, TwelveTokensOnTheirMapAskForTheirGuide) {
    GuidedGame game{{}};
    // The first two cases each miss one condition, the count or the map. Only the last one meets
    // both.
    const std::tuple<int, int, bool> cases[] = {{4006, 11, false}, {1001, 12, false}, {4006, 12, true}};
    for (const auto& [map, count, asks] : cases) {
        game.server.forget();
        gamemap::getme().m_nMapID = map;
        game.store().bagNews({.dwBaseID = 28, .dwCount = count}, items::BagNews::recounted);
        EXPECT_EQ(game.requests(), asks ? Events{"NewPlayerBubble(42,1,0)"} : Events{});
    }
}

TEST(GuideTarget, FindsAControlByKindAndIndex) {
    GuidedGame game{{}};
    EXPECT_EQ(guide::findControl({"left", "button", "1"}), nullptr);
    openDialog("left");
    constexpr int none = -1;
    // The kind must fit the control: 2 is a panel, so it is not found as a button, whereas a label
    // is also found as a checkbox. In "2#4", 4 is looked up inside 2. With an item, the dialog
    // names the cell, so 77 leads to cell 5 although the layout has no 9, and "9#6" goes on to its
    // child 6.
    const std::pair<guide::Target, int> cases[] = {{{"left", "button", "1"}, 1},
                                                   {{"left", "button", "2"}, none},
                                                   {{"left", "label", "3"}, 3},
                                                   {{"left", "checkbox", "3"}, 3},
                                                   {{"left", "animation", "3"}, none},
                                                   {{"left", "panel3", "2#4"}, 4},
                                                   {{"left", "touchsheet", "9", 77}, 5},
                                                   {{"left", "touchsheet", "9#6", 77}, 6},
                                                   {{"left", "touchsheet", "9#6", 78}, none},
                                                   {{"left", "clonepanel", "2"}, none},
                                                   {{"", "button", "17"}, 17}};
    for (const auto& [target, id] : cases) {
        const Q8Component* found = guide::findControl(target);
        EXPECT_EQ(found ? found->ID : none, id) << target.kind << ' ' << target.index;
    }
}

}
