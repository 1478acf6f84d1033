/*
 * Drives the internal-force tab through server scripts and taps, then checks controls, requests
 * and notices. The fixture opens the character window on a hinted tab, and each test feeds it
 * messages with tell(). The fixed share, value and top level in that message are the source of the
 * numbers expected below.
 */
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "ui/character/internalforce/InternalDialog.h"

#include <gtest/gtest.h>

namespace character {
namespace {

struct InternalForcePage : testing::Test, items::TestItems {
    InternalForcePage() {
        subject = "characterDialog";
        script(R"(opendialog`IconTip`1`{"juese": {"juese": {"content": {"1": {"t2": "ng", "st": 1, "co": 1}}}}})");
        openDialog(subject); // a tab with a hint opens even if it is locked
        frame();
    }
    void tell(int level, int exp, int needed) {
        // The message has the needed amount before the current one, so the last two arguments are
        // swapped against the parameters.
        script(formatText("opendialog`characterDialog`33+%d+ng=1234+%d+%d+100+7+120", level, needed, exp));
    }
    // Matches the whole request including its answer code, so a change to "33,5" in the dialog
    // makes the count 0.
    auto upgrades() const { return std::ranges::count(requests(), "shuxingxitong_shengji(characterDialog`33,5)"); }
};

TEST_F(InternalForcePage, ShowsTheLevelInLightsAndGlyphs) {
    const struct {
        int level, lit;
        const char* glyphs;
    } cases[] = {
        {10, 10, "neigongjiezi1"}, {11, 1, "neigongjiezi2"}, {101, 1, "neigongjiezi10neigongjiezi1"}, {0, 0, "neigongjiezi1"}};
    // The cases cover a full tier, the first star of the next, a tier that needs two pictures, and
    // level 0, which lights nothing but still shows the first glyph.
    for (const auto& [level, lit, glyphs] : cases) {
        tell(level, 0, 10);
        for (int i = 0; i < 10; ++i) {
            EXPECT_EQ(control(681 + i).visible(), i < lit) << level;
            EXPECT_EQ(control(662 + i).visible(), i < lit) << level;
        }
        EXPECT_EQ(control(563).getImageURL() + (control(608).visible() ? control(608).getImageURL() : ""), glyphs);
    }
    EXPECT_EQ(textOf(63), "12.34%");
    EXPECT_EQ((InternalForce{.value = 100, .share = 1234}.fightPower()), 121); // 100 * 0.6 + 12.34 * 5, rounded down
    EXPECT_EQ(requests().back(), "shuxingxitong_huoqukeshengji(characterDialog`99)");

    script("opendialog`characterDialog`3+5"); // without a top level in the message, any level counts as the top
    EXPECT_TRUE(control(206).visible());
    EXPECT_FALSE(control(67).visible());
}

TEST_F(InternalForcePage, UpgradesOnlyWithAFullBar) {
    tap(75);
    EXPECT_EQ(shownNotice(), "") << "nobody knows yet";
    tell(5, 9, 10);
    tap(75);
    EXPECT_EQ(upgrades(), 0);
    EXPECT_EQ(shownNotice(), "内功经验不足，无法升级");

    // 0 of 0 counts as full, so this tap does send the request at level 5.
    tell(5, 0, 0);
    tap(75);
    EXPECT_EQ(upgrades(), 1);
    // Experience above the need is shown uncut. The level is still 5, so the effect waits until
    // the next message brings 6.
    tell(5, 25, 10);
    EXPECT_EQ(textOf(172), "25/10");
    EXPECT_FALSE(control<Q8Animation>(709).running());
    tell(6, 15, 10);
    EXPECT_TRUE(control<Q8Animation>(709).running());
}

}
}
