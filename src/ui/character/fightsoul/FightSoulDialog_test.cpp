/*
 * Tests the fight-soul tab inside the character window, together with the rules for grades,
 * refusals and bonuses. `tell` plays the server's full message, and single scripts play the
 * message for one position. The tests then compare the labels with hand-computed values and count
 * the orders that were sent. Every test starts with the tab already open.
 */
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/script/formats.h"
#include "ui/character/fightsoul/fightSoulRules.h"

#include <gmock/gmock.h>

namespace character {
namespace {

// In the sample world, a position's highest level is 10 in the grades 0 and 1. Each level adds 5 percent of the worn item's
// values. Position 5 opens at the total level 64.
struct FightSoulTab : testing::Test, items::TestItems {
    FightSoulTab() {
        subject = "characterDialog";
        openDialog(subject, {.page = "fightsoul"});
        frame();
    }
    void tell(int total, const std::vector<int>& levels) {
        std::string positions;
        for (int n = 1; const int level : levels) {
            // Position n costs 100 * n. As the message gives the player 250 soul, the third
            // position's price of 300 is just out of reach.
            positions += formatText(R"(%s"%d": {"lvl": %d, "curexp": 0, "maxexp": %d})", n > 1 ? "," : "", n, level, 100 * n);
            ++n;
        }
        script(formatText(R"(opendialog`characterDialog`201`{"wstab": {%s}, "totallvl": %d, "curexp": 250, "maxexp": 900,
                             "exchangetab": {"exp": 5, "gold": 70, "soul": 9}})",
                          positions, total));
    }
    auto sent(const char* text) const { return std::ranges::count(requests(), text); }
};

TEST_F(FightSoulTab, GradesAndRefusalsFollowTheTotal) {
    using namespace fightsoul;
    // The totals lie on both sides of the limits, such as 60 and 61 or 139 and 140, so a limit
    // that is off by one shows up.
    for (const auto& [total, grade] : {std::pair{0, 0}, {60, 0}, {61, 1}, {139, 1}, {140, 2}, {459, 5}, {460, 6}, {9000, 6}})
        EXPECT_EQ(gradeOf(total), grade) << total;

    // The price is 100 in all cases. Below a total of 60 nothing is refused; from 60 on, the level
    // cap is tested before the soul, a locked position does not count as capped, and at 140 level
    // 10 is no longer the cap.
    const struct {
        int total, level, soul;
        Refusal refusal;
    } cases[] = {{59, 10, 0, Refusal::none},
                 {60, 10, 0, Refusal::atLevelCap},
                 {60, 9, 99, Refusal::lacksSoul},
                 {60, lockedLevel, 100, Refusal::none},
                 {140, 10, 100, Refusal::none}};
    for (const auto& [total, level, soul, refusal] : cases)
        EXPECT_EQ(refusalOfUpgrade(total, level, soul, 100), refusal) << total << ' ' << level;
}

TEST_F(FightSoulTab, AddsEachWornPiecesRoundedShareToTheFlatValues) {
    tell(70, {10, 999}); // the total level 70 adds 35-70, 14-35 and 7-14
    EXPECT_EQ(textOf(512), "35-70");
    EXPECT_THAT(textOf(903), testing::HasSubstr(GREEN_COLOR(" +14-35")));
    // Half of 4-9 is 2 and 4.5, which rounds to 5. Added to 35-70, this gives 37-75.
    wear({item(1, sword, items::EQUIP_WEAPONS)}); // it has 4-9; 50 percent of that, rounded, is 2-5
    frame();
    EXPECT_EQ(textOf(512), "37-75");
    EXPECT_EQ(textOf(515), "14-35");
    // Attack counts ten times and both defences eight times: 112 * 10 + 70 * 8 = 1680.
    EXPECT_EQ(fightsoul::playersBonus().fightPower(), (37 + 75) * 10 + (14 + 35 + 7 + 14) * 8);
    EXPECT_EQ(textOf(548), "50%");

    script(R"(opendialog`characterDialog`202`{"pos": 1, "lvl": 0, "curexp": 0, "maxexp": 1, "totallvl": 80, "cursoul": 3})");
    EXPECT_EQ(textOf(512), "37-75") << "an empty position redraws only the grade and the soul";
    EXPECT_EQ(textOf(520), "3");
    EXPECT_TRUE(control(900).visible());
    EXPECT_FALSE(control(518).visible());
}

TEST_F(FightSoulTab, UpgradesTheChosenPositionInTheAdvancedStage) {
    tell(59, {999, 999, 999, 999, 999});
    EXPECT_FALSE(control(538).visible());
    // The price is 900 here and the player holds 250, but the order is sent all the same.
    tap(518);
    EXPECT_EQ(sent("upgradeWarSoul(1)"), 1) << "untested, though the soul is short";

    tell(60, {999, 999, 999, 999, 999});
    // This is position 5, which opens at 64, so a total of 60 is not enough to touch it.
    EXPECT_FALSE(control(530).touchable);
    tap(526);
    EXPECT_EQ(requests().back(), "updatelWarSoulPanel(3)");
    EXPECT_EQ(control(538).host(), &control(526));
    EXPECT_THAT(textOf(545), testing::HasSubstr(">300<")) << "its own price, before the server has answered";
    tap(518);
    EXPECT_EQ(shownNotice(), "魂值不足，无法升级") << "the last upgrade is unanswered, but it brings no soul";
    // A new message for all positions must not reset the choice, so the price shown is still that
    // of position 3.
    tell(60, {999, 999, 999});
    EXPECT_THAT(textOf(545), testing::HasSubstr(">300<"));

    // The soul now equals the price of 300 exactly, which is enough.
    script(R"(opendialog`characterDialog`202`{"pos": 3, "lvl": 1, "curexp": 0, "maxexp": 300, "totallvl": 61, "cursoul": 300})");
    tap(518);
    EXPECT_EQ(sent("upgradeWarSoul(3)"), 1);
    // In the advanced stage the order carries the place of the button, so its x is not 0.
    EXPECT_NE(server.sent<stQuestClientDataEncoder>().back().posx, 0);
}

TEST_F(FightSoulTab, TheHelpStaysUntilATapElsewhere) {
    // The repeated 769 checks that a second tap on the help button leaves the help open.
    for (const int tapped : {769, 769, 522, 769, 740}) {
        tap(tapped);
        EXPECT_EQ(control(770).visible(), tapped == 769) << tapped;
    }
}

TEST_F(FightSoulTab, TheExchangeNeedsALevelAndGold) {
    tell(1, {});
    const float closedAt = control(501).y();
    tap(804);
    EXPECT_EQ(shownNotice(), "角色达到40级后才能兑换魂值");
    pass(1s);
    EXPECT_EQ(control(501).y(), closedAt);

    me().setLevel(40);
    tap(804);
    pass(1s);
    // The level now lets the drawer open, but the gold is still short of the 70 asked, so nothing
    // is sent.
    tap(502);
    EXPECT_EQ(sent("exchangeWarSoulExp()"), 0);
    me().m_dwGold = 70;
    // Exactly 70 is enough, and the second tap sends another order although the first has not been
    // answered.
    for (int more = 0; more < 2; ++more) {
        tap(502);
        pass(200ms);
    }
    EXPECT_EQ(sent("exchangeWarSoulExp()"), 2);
}

}
}
