/*
 * Checks that a rebirth with 99 of 100 cultivation is refused without a request, and that only a
 * quick second tap opens the pill drawer.
 */
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "ui/character/characterDialog.h"

#include <gtest/gtest.h>

namespace character {
namespace {

// The base class is tested in widgets/RebirthPage_test.cpp.
TEST(RebirthTab, RefusesWithoutFullCultivationAndOffersPillsAtADoubleTap) {
    items::TestItems game;
    game.me().setLevel(40);
    openDialog("characterDialog", {.page = "rebirth"});
    game.frame();
    game.script(R"(opendialog`characterDialog`5`{"xw": 99, "maxxw": 100, "xwlvl": 1, "beforelvl": 40, "afterlvl": 30,
                   "effid": 192101})");
    // The second pass also taps once, but a second after the first, which must not count as a
    // double tap. The drawer is therefore still at 633, and reaches 76 in the third pass.
    for (const bool insists : {false, false, true}) {
        game.tap("characterDialog", 93);
        if (insists) game.tap("characterDialog", 93);
        EXPECT_EQ(shownNotice(), "修为不足，无法转生");
        game.pass(1s);
        EXPECT_EQ(characterDialog::getme().get<Q8Panel>(95).y(), insists ? 76 : 633);
    }
    EXPECT_EQ(std::ranges::count(game.requests(), "zhuanSheng(0)"), 0);
}

}
}
