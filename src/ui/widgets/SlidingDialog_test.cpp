/*
 * Checks how sliding dialogs come and go, and when an `NpcAnchor` hides its dialog. The tests show
 * and hide dialogs built from one small layout, let the game's time run with `pass`, and look at
 * position, visibility and taps in between.
 */
#include "ui/widgets/SlidingDialog.h"

#include "game/creatures/TestCreatures.h"
#include "ui/widgets/NpcAnchor.h"

#include <gtest/gtest.h>

namespace {

using Exit = SlidingDialog::Exit;

std::shared_ptr<const Layout> drawerLayout() {
    return TestScreen::layout(R"({"id": 1, "type": "panel", "rect": "0,0,400,200"})", R"("rect": "0,0,400,200",)");
}

TEST(SlidingDialog, LeavesInTheWayOfItsKind) {
    for (const Exit exit : {Exit::kept, Exit::closed, Exit::atOnce}) {
        TestScreen game;
        SlidingDialog drawer{drawerLayout(), exit};
        drawer.show();
        EXPECT_EQ(drawer.x(), -400);
        game.pass(300ms);
        drawer.show();
        EXPECT_EQ(drawer.x(), 0) << "an open one doesn't slide again";

        drawer.hide();
        game.pass(200ms);
        // After 200 ms the slide is still under way, so only the dialog that skips it is hidden
        // already.
        EXPECT_EQ(drawer.visible(), exit != Exit::atOnce);
        drawer.hide(); // doesn't prolong the slide
        // 200 ms and 100 ms make up one whole slide. Had the second `hide` begun a new one, the
        // dialog would still be visible here.
        game.pass(100ms);
        EXPECT_FALSE(drawer.visible());
        EXPECT_EQ(drawer.closed(), exit == Exit::closed);
    }
}

TEST(SlidingDialog, TakesNoTapWhileItLeavesAndComesBackWhenShown) {
    TestScreen game;
    SlidingDialog drawer{drawerLayout(), Exit::kept};
    int taps = 0;
    drawer.get<Q8Panel>(1).onTap([&] { ++taps; });
    drawer.show();
    game.pass(300ms);
    drawer.hide();
    game.tap(Point{10, 10});
    EXPECT_EQ(taps, 0);

    // The drawer is still sliding out, because no time has passed since `hide`. Showing it must
    // make it touchable again.
    drawer.show();
    game.pass(1s);
    game.tap(Point{10, 10});
    EXPECT_EQ(taps, 1);
}

TEST(NpcAnchor, HidesItsDialogAtTheStepToTheSixthCell) {
    constexpr int inSight = 1, elsewhere = 2;
    // The NPC in sight stands 2 cells behind the start, so step 3 makes 5 cells and step 4 makes
    // 6. For the NPC that isn't there, the distance counts from the cell where the player stood:
    // step 5 is allowed, and step 6 hides the dialog.
    for (const auto& [npc, stepsAllowed] : {std::pair{inSight, 3}, {elsewhere, 5}}) {
        TestCreatures game;
        game.see(game.npc(7, game.start - MapCell{2, 0}, inSight));
        Q8Dialog dialog{drawerLayout()};
        NpcAnchor anchor{dialog};
        dialog.show();
        anchor.dropAt(npc);

        for (int step = 1; step <= stepsAllowed + 1; ++step) {
            PlayerActions::getme().walkto(game.start + MapCell{step, 0});
            EXPECT_EQ(dialog.visible(), step <= stepsAllowed) << step;
            game.pass(1s);
        }
    }
}

TEST(NpcAnchor, TheNextNpcsDialogTakesThePlaceOfTheLast) {
    TestCreatures game;
    Q8Dialog first{drawerLayout()}, second{drawerLayout()}, infoPanel{drawerLayout()};
    NpcAnchor firstAnchor{first}, secondAnchor{second};
    infoPanel.show();
    // The third round returns to the first dialog, which checks that a dialog that had to give way
    // can take the place back.
    for (const auto& [dialog, anchor] : {std::pair{&first, &firstAnchor}, {&second, &secondAnchor}, {&first, &firstAnchor}}) {
        dialog->show();
        anchor->dropNowhere();
        // The info panel has no anchor, so it must stay visible throughout.
        EXPECT_TRUE(dialog->visible() && infoPanel.visible());
        EXPECT_NE(first.visible(), second.visible());
    }
}

}
