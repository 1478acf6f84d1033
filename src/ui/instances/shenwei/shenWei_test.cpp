/*
 * Checks when the ShenWei entry may open, when the button for the next floor glows, and that both
 * key counts follow the bag. The dialogs are driven by script commands, with quests and items
 * supplied by the test clients.
 */
#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/quests/TestQuests.h"
#include "ui/instances/shenwei/shenWeiDialogs.h"

#include <gtest/gtest.h>

using namespace instances;

TEST(ShenWei, ItsEntryWaitsForTwoQuests) {
    quests::TestQuests game;
    // The quest that lets the entry open comes last: nothing closes the dialog between the cases,
    // so an open one would spoil those that expect it hidden.
    for (const auto& [quest, shows] : {std::pair{721, false}, {725, false}, {722, true}}) {
        game.give(game.quest(quest, quests::MAINQUEST_ID, quests::QUESTDOING));
        game.script(R"(opendialog`ShenWeiMoYu`1`{"item": []})");
        EXPECT_EQ(dialogIsShown("ShenWeiMoYu"), shows);
    }
}

TEST(ShenWei, TheNextFloorBeckonsWithTheBossDeadAndTheKeysInTheBag) {
    const struct {
        int floor;
        bool killed;
        int keysNeeded;
        // The first case meets every condition, and each of the others breaks one: the boss lives,
        // a key is missing, or the floor is the top one.
        bool glows;
    } cases[] = {{3, true, 0, true}, {3, false, 0, false}, {3, true, 1, false}, {10, true, 0, false}};
    TestClient game;
    for (const auto& c : cases) {
        game.script(
            formatText(R"(opendialog`ShenWeiCopyDialog`1`{"ceng": %d, "IsJiSha": %s, "num": %d, "monname": "甲", "x": 1, "y": 1,
                                  "item": [{"index": 200, "num": 1}]})",
                       c.floor, c.killed ? "true" : "false", c.keysNeeded));
        Q8Button& next = ShenWeiCopyDialog::getme().get<Q8Button>(40);
        // The button may have other children, for which the cast gives null.
        const auto plays = [](DisplayObject* child) {
            const auto* glow = dynamic_cast<Q8Animation*>(child);
            return glow && glow->running();
        };
        EXPECT_EQ(std::ranges::any_of(next.children(), plays), c.glows);
        EXPECT_EQ(next.enabled(), c.floor < 10);
        EXPECT_EQ(ShenWeiCopyDialog::getme().get<Q8Panel>(11).children().size(), 1u); // the cell from the previous data is gone
    }
}

TEST(ShenWei, EnvoyAndPanelCountAKeyThatIsPickedUp) {
    items::TestItems game;
    game.script(
        R"(opendialog`ShenWeiCopyDialog`1`{"ceng": 3, "IsJiSha": true, "num": 2, "monname": "甲", "x": 1, "y": 1, "item": []})");
    game.script(R"(opendialog`ShenWeiShiZhe`1`{"CurCnt": 0, "MaxCnt": 1, "num": 3})");
    // Two of item 39, the floor key. The panel needs 2 and the envoy 3, so the same bag must read
    // "2/2" and "2/3".
    game.give({game.item(1, 39, 0, 2)});
    // Gives the `Redraw` members time to run before the labels are read.
    game.pass(100ms);
    EXPECT_EQ(game.textOf("ShenWeiCopyDialog", 14), "2/2");
    EXPECT_EQ(game.textOf("ShenWeiShiZhe", 70), "2/3");
}
