/*
 * Plays quests and touches through `TestQuests` and checks the tracker's rows, marks and tabs, and
 * what a tap asks for. Changes show only after a frame, so each test calls `frame` or `pass`
 * between a change and its check.
 */
#include "engine/component/Q8Tab.h"
#include "engine/component/Rows.h"
#include "game/guide/Target.h"
#include "game/quests/TestQuests.h"

#include <gmock/gmock.h>

namespace quests {

namespace {
// The number after # is the quest's type, not its place: "#5" still finds its row after it has
// moved to the top. Null if there is no such row.
Row* trackerRow(const char* index) { return dynamic_cast<Row*>(guide::findControl({.kind = "listbox", .index = index})); }
}

TEST(questpanel, TheHandInArrowBelongsToItsRow) {
    TestQuests game;
    game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
    game.give(game.quest(8, RANDOMSTARQUEST_ID, QUESTCOMPLETED));
    game.frame();
    EXPECT_TRUE(game.control("control", 277).isOnScreen());
    // The arrow is not a child of the row, so equal heights on the stage show that it follows the
    // row.
    EXPECT_EQ(game.control("control", 277).toGlobal({}).y, trackerRow("#5")->toGlobal({}).y);

    game.script("opendialog`control`4+4+3+0+2+0+0");
    game.frame();
    EXPECT_FALSE(trackerRow("#5"));
    EXPECT_FALSE(game.control("control", 277).isOnScreen());
    // Nobody has tapped a row, so this is the default selection of the main quest.
    EXPECT_EQ(game.control("control", 256).host(), trackerRow("#0"));
}

TEST(questpanel, AQuestWithChoicesOffersThemInPlaceOfItsLink) {
    TestQuests game;
    game.give(game.quest(4, MAINQUEST_ID, QUESTDOING));
    game.frame();
    game.tap(trackerRow("#0")->centreOnStage());
    // The tap has only opened the choices; the request comes with one of them.
    EXPECT_EQ(game.asked(), "");
    game.tap("control", 157);
    EXPECT_FALSE(game.control("control", 402).visible());
    game.pass(300ms);
    game.tap("control", 157);
    game.pass(300ms);

    game.tap(trackerRow("#0")->centreOnStage());
    // The first choice begins at the margin of 10 and the next one 64 below it, so a height of 40
    // meets the first.
    game.tap(game.control("control", 404).toGlobal({90, 40}));
    EXPECT_EQ(game.asked(), "fly:findpoint`1003`30`12`石魔");
    EXPECT_FALSE(game.control("control", 402).visible());
}

TEST(questpanel, ADoubleTapOnAQuestAsksOnce) {
    const std::pair<std::string, std::string> links[] = {{"Enter`3", "Enter(3)"}, {"sendluapack`Go", "Go()"}};
    for (const auto& [link, request] : links) {
        TestQuests game;
        game.give(game.quest(7, MAINQUEST_ID, QUESTDOING, game.link(link)));
        game.frame();
        const Point row = trackerRow("#0")->centreOnStage();
        // The second tap comes within the double-tap time, so only one request may result for
        // either kind of link.
        game.tap(row), game.pass(100ms), game.tap(row);
        EXPECT_EQ(game.asked(), request);
    }
}

TEST(questpanel, ATapMeansTheQuestThatItBeganOn) {
    TestQuests game;
    game.give(game.quest(7, MAINQUEST_ID, QUESTDOING, game.link("Enter`3")));
    game.give(game.quest(8, RANDOMSTARQUEST_ID, QUESTDOING));
    game.frame();
    const Point place = trackerRow("#0")->centreOnStage();
    game.touch(Touch::began, place);
    game.give(game.quest(8, RANDOMSTARQUEST_ID, QUESTCOMPLETED)); // its row moves to the top
    game.frame();
    game.touch(Touch::ended, place);
    // The rows wait while the finger is down, so the tap still ends on the quest that it began on.
    // The next frame makes the move.
    EXPECT_EQ(game.asked(), "Enter(3)");
    game.frame();
    EXPECT_EQ(trackerRow("#5")->centreOnStage(), place);

    game.change(8, QUESTDOING); // it moves back
    game.frame();
    game.touch(Touch::began, place);
    // The finger goes down while the row is settling and is lifted when that is over. The press
    // has to be cancelled then, or the release would count as a tap on the new quest.
    game.pass(doubleTapTime);
    game.touch(Touch::ended, place);
    EXPECT_EQ(game.asked(), "") << "he meant the quest that was there";
}

TEST(questpanel, GivesWayToTheStrongerGuideWhileAVeteranHasNoRows) {
    // Exactly the level from which an empty tracker gives way to the other tab.
    TestQuests game{72};
    const Q8Tab& tab = game.control<Q8Tab>("control", 71);
    game.script("opendialog`control`55`0");
    game.frame();
    EXPECT_EQ(tab.selectindex(), 1);
    game.give(game.quest(7, MAINQUEST_ID, QUESTNEW));
    game.frame();
    EXPECT_EQ(tab.selectindex(), 0);

    game.tap("control", 73);
    game.script("opendialog`control`55`0"); // the server repeats it after a lost connection
    game.frame();
    EXPECT_EQ(tab.selectindex(), 1);
}

}
