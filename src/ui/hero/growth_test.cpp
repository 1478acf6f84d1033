/*
 * Checks how a hero grows by wings, meridians and talents. The first tests call the talent tree
 * and the stage numerals directly. The others use `HeroGrowth`, which opens a page of the hero
 * window, plays the server's messages by script, presses controls by their ids and compares texts
 * and sent requests. Most of them turn on timing: an answer that comes late, a run that must end,
 * or a hero who is replaced while something is still open.
 */
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8CheckBox.h"
#include "game/combat/skills/records.h"
#include "game/hero/TalentTree.h"
#include "game/script/teleport.h"
#include "ui/hero/TestHeroes.h"
#include "ui/hero/meridians/StageNumber.h"
#include "ui/hero/talents/talentTexts.h"

#include <gmock/gmock.h>

namespace hero {
namespace {

using Tree = TalentTree;

// The whole trunk costs 30 + 30 + 50 + 50 = 160, and each further node of a branch costs the same
// within its line.
constexpr Tree::Costs treeCosts{{{30, 30, 50, 50}, {10, 10, 10, 10, 10, 10}, {20, 20, 20, 20, 20, 20}, {5, 5, 5, 5, 5, 5}}};

TEST(TalentTree, TriesAsFarAsMagicAndRulesReach) {
    // The counts are in the order trunk, upper, middle, lower. With a magic of 100, the trunk gets
    // two nodes for 60, as the third would make 110. With 159, one point is missing for the
    // fourth, so no branch can begin. With 180, the trunk's 160 leave 20 for two upper nodes. With
    // 50 and one upper node saved, two more upper nodes cost 20, and the remaining 30 pay for one
    // middle node.
    const struct {
        const char* what;
        Tree::Counts saved;
        int magic;
        std::vector<Tree::Node> taps;
        Tree::Counts lit;
    } cases[] = {
        {"the budget", {}, 100, {{Tree::trunk, 3}}, {2, 0, 0, 0}},
        {"a trunk that can't be finished", {}, 159, {{Tree::lower, 0}}, {3, 0, 0, 0}},
        {"the trunk is paid first, to the last point", {}, 180, {{Tree::upper, 5}}, {4, 2, 0, 0}},
        {"other tries are paid first", {4, 1, 0, 0}, 50, {{Tree::upper, 2}, {Tree::middle, 5}}, {4, 3, 1, 0}},
        {"ten at most", {4, 3, 0, 0}, 999, {{Tree::middle, 5}, {Tree::lower, 0}}, {4, 3, 3, 0}},
        {"an unsaved trunk drops all tries", {1, 0, 0, 0}, 999, {{Tree::upper, 1}, {Tree::trunk, 1}}, {2, 0, 0, 0}},
        {"a saved trunk keeps them", {4, 0, 0, 0}, 999, {{Tree::upper, 1}, {Tree::trunk, 1}}, {4, 2, 0, 0}},
        {"a saved node drops its line's",
         {4, 2, 0, 0},
         999,
         {{Tree::upper, 3}, {Tree::lower, 0}, {Tree::upper, 0}},
         {4, 2, 0, 1}},
        {"counts beyond a line", {9, 9, -1, 0}, 999, {{Tree::upper, 5}, {Tree::middle, 0}}, {4, 6, 0, 0}},
    };
    // Taps run in order on one tree, so a later tap meets the tries of the earlier ones. Tapping a
    // saved upper node, for example, takes back the tries in the upper line but leaves the lower
    // one lit.
    for (const auto& [what, saved, magic, taps, lit] : cases) {
        Tree tree{1, saved, treeCosts, magic};
        for (const Tree::Node node : taps) tree.tryUpTo(node);
        EXPECT_EQ(tree.lit(), lit) << what;
    }
}

// Only the last lit node of a line can be reset, and the trunk's only while no branch has a node.
// Two lit nodes in the middle make index 1 the last; index 2 is not lit.
TEST(TalentTree, ResetsOnlyTheEndOfALine) {
    const Tree bare{1, {4, 0, 0, 0}, treeCosts, 0}, branched{1, {4, 0, 2, 0}, treeCosts, 0};
    EXPECT_TRUE(bare.canReset({Tree::trunk, 3}));
    EXPECT_FALSE(bare.canReset({Tree::trunk, 2}));
    EXPECT_FALSE(branched.canReset({Tree::trunk, 3}));
    EXPECT_TRUE(branched.canReset({Tree::middle, 1}));
    EXPECT_FALSE(branched.canReset({Tree::middle, 2}));
}

// 2310110 reads as 2, 3, 1, 01, 10: after the leading 2 come the last argument, a digit for the
// line, the second argument in two digits and the node's place. Branch nodes count on from the
// trunk's four, so index 5 gives 4 + 5 + 1 = 10.
TEST(TalentTree, NumbersItsEffects) {
    EXPECT_EQ(Tree::getEffectId({Tree::trunk, 0}, 12, 1), 2111201);
    EXPECT_EQ(Tree::getEffectId({Tree::upper, 5}, 1, 3), 2310110);
    EXPECT_EQ(Tree::getEffectId({Tree::lower, 2}, 1, 2), 2230107);
}

// The offsets shrink as signs are added: two signs stand 90 apart, three 44 and four 30. A ten has
// no numeral before it in 10 and 11, but has one in 23 and 30.
TEST(StageNumber, StacksItsNumerals) {
    const std::pair<int, std::vector<StageNumber::Sign>> cases[] = {
        {1, {{"zhNum1", 0}, {"zhNum", 90}}},
        {10, {{"zhNum10", 0}, {"zhNum", 90}}},
        {11, {{"zhNum10", 0}, {"zhNum1", 44}, {"zhNum", 88}}},
        {23, {{"zhNum2", 0}, {"zhNum10", 30}, {"zhNum3", 60}, {"zhNum", 90}}},
        {30, {{"zhNum3", 0}, {"zhNum10", 44}, {"zhNum", 88}}},
        {100, {{"zhNum1", 0}, {"zhhundred", 44}, {"zhNum", 88}}}};
    for (const auto& [stage, signs] : cases) EXPECT_EQ(StageNumber::signsOf(stage), signs) << stage;
}

struct HeroGrowth : testing::Test, TestHeroes {
    HeroGrowth() {
        summary(3, 45, 1);
        me().m_nCreateday = 9;
        me().m_dwGold = 1000;
    }

    // Sends the window a message that begins with its code, as in "4" or "3+100". The frame
    // afterwards lets the controls take it up.
    void tell(const std::string& message) {
        script("opendialog`HeroDialog`" + message);
        frame();
    }
    auto sent(const std::string& request) const { return std::ranges::count(requests(), request); }

    void wearWing(int level) {
        items::stItem wing = item(9, 2410, items::EQUIP_HERO_WING);
        wing.dwLevel = level;
        wing.dwEffId = 250000 + level;
        update(items::TYPE_EQUIP, wing);
        frame();
    }
    // Each step costs 50 spirit and 100 gold. Skill 23002 is told as switched on (0) and 23001 as
    // off (1). Level 30 names 0 as the next effect, since it is the last level.
    void tellMeridians(int level, int spirit) {
        tell(formatText(R"(8`{"skilltab": {"23002": 0, "23001": 1}, "gold": 100, "jingMaiLvl": %d, "realGas": %d, "gas": 50,)"
                        R"( "fakeGas": 5, "maxfakegas": 9, "effid": %d, "nextid": %d})",
                        level, spirit, 260000 + level, level < 30 ? 260001 + level : 0));
    }
    // `gradeIndex` counts from 0, and `trunk` is the number of saved trunk nodes. The branches
    // have none.
    void tellTalents(int gradeIndex, int trunk) {
        tell(formatText(
            R"(12`{"lvltab": {"0": %d, "1": 0, "2": 0, "3": 0}, "gssecore": 100, "curduplicate": %d, "maxduplicate": 1,)"
            R"( "consumetab": {"0": {"1": 30, "2": 30, "3": 50, "4": 50}, "1": {"1": 60, "2": 60}}})",
            trunk, gradeIndex));
    }

    struct Ending {
        const char* what;
        std::function<void()> act;
    };
    // The endings that every run shares: its own button, another tab and hiding the window.
    // Callers append those peculiar to their page.
    std::vector<Ending> endings(int button) {
        return {{"a tap", [=, this] { press(button); }}, {"another tab", [this] { press(2); }}, {"hiding", [] {
                                                                                                     dialog("HeroDialog").hide();
                                                                                                 }}};
    }
    // More than one step within 1.5 s proves that the run repeats. The list is cleared only after
    // the ending, so a step sent before it, or by it, isn't held against the run.
    void expectRunEnds(const std::string& step, const Ending& ending) {
        pass(1500ms);
        EXPECT_GT(sent(step), 1) << ending.what;
        ending.act();
        server.forget();
        pass(1500ms);
        EXPECT_EQ(sent(step), 0) << ending.what;
    }
};

TEST_F(HeroGrowth, AWingRunEndsInEachWay) {
    auto ways = endings(184);
    ways.push_back({"code 4", [this] { tell("4"); }});
    ways.push_back({"the box", [this] { press(185); }});
    wearWing(3);
    for (const Ending& ending : ways) {
        open({.page = "wings"});
        tell("3+100");
        // The box may still be unticked from an earlier turn, and a blind press would then toggle
        // it the wrong way in others.
        if (!control<Q8CheckBox>(185).selected()) press(185);
        press(184);
        EXPECT_EQ(textOf(184), "停止");
        expectRunEnds("advanceHeroWing()", ending);
        EXPECT_EQ(textOf(184), "培养");
    }
}

TEST_F(HeroGrowth, AWingStepNeedsGoldAndANextLevelAndMarksANewTierOnce) {
    open({.page = "wings"});
    press(298);
    answer();
    wearWing(9);
    pass(500ms);
    EXPECT_EQ(sent("heroWingPanel()"), 2) << "a server may name no price before there is a wing";
    // The player has 1000 gold, so this price is one too high, while the 1000 told below can just
    // be paid.
    tell("3+1001");
    press(184);
    EXPECT_EQ(shownNotice(), "金币不足");
    EXPECT_THAT(textOf(180), testing::HasSubstr("#ff3300"));

    tell("3+1000");
    press(184);
    const Q8Animation& effect = control<Q8Animation>(548);
    // Level 10 still belongs to the first tier, and level 11 begins the second.
    wearWing(10);
    EXPECT_FALSE(effect.running());
    wearWing(11);
    EXPECT_TRUE(effect.running());
    pass(2s);
    // The tier rises again, but no step has been requested since level 11, so no effect may start.
    wearWing(30);
    EXPECT_FALSE(effect.running());
    EXPECT_TRUE(control(554).visible());

    press(184);
    EXPECT_EQ(shownNotice(), "光翼已达最高等级");
    EXPECT_EQ(sent("advanceHeroWing()"), 1);
}

TEST_F(HeroGrowth, ALinkTeleportsOnceAndOnlyTheWingsClosesTheWindow) {
    std::vector<std::string> destinations;
    Scope scope;
    scope.listen(TravelRequests::getme().xfxmove,
                 [&](const Teleport& asked, bool&) { destinations.push_back(asked.destination); });
    wearWing(3);
    for (const auto& [page, link] : {std::pair{"talents", 560}, {"wings", 562}}) {
        destinations.clear();
        open({.page = page});
        // Both links lead to the same place. The talents leave the window open behind the journey,
        // and the wings close it.
        press(link);
        EXPECT_THAT(destinations, testing::ElementsAre("1003~10~27~")) << page;
        EXPECT_EQ(dialogIsShown("HeroDialog"), link == 560);
    }
}

TEST_F(HeroGrowth, AMeridianRunEndsInEachWay) {
    auto ways = endings(329);
    ways.push_back({"short of spirit", [this] { tellMeridians(4, 49); }});
    // This way comes last because the gold stays at 99 for the turns after it.
    ways.push_back({"short of gold", [] { me().m_dwGold = 99; }});
    for (const Ending& ending : ways) {
        open({.page = "meridians"});
        tellMeridians(3, 50);
        press(329);
        // The first step goes out with the tap itself and doesn't wait for the first interval.
        EXPECT_EQ(sent("activeJingMai()"), 1);
        answer();
        expectRunEnds("activeJingMai()", ending);
        EXPECT_EQ(textOf(329), "自动激活");
    }
}

TEST_F(HeroGrowth, MeridiansShowTheJobsRowsAndSwitchOnlyLearntSkills) {
    server.push(AvatarAllSkillsDecoder{std::vector<stSkillLvl>{{.skillid = 23002, .level = 1}}});
    open({.page = "meridians"});
    tellMeridians(12, 50);
    // The text gives the values of level 12 and, in green, the gain of the next level: 12-36
    // becomes 13-39. Two points are lit at this level, so 294 shows and 289 does not.
    EXPECT_EQ(textOf(387), "12-36<font color='#66ff00'>+1-3</font>");
    EXPECT_EQ(textOf(391), "4");
    EXPECT_TRUE(control(294).visible());
    EXPECT_FALSE(control(289).visible());
    tellMeridians(30, 50);
    EXPECT_EQ(textOf(387), "30-90");

    // Only skill 23002 is learnt, so the second slot stays locked. The first switch was told as
    // on, and the tap therefore sends 1 for off.
    EXPECT_FALSE(control<Q8CheckBox>(505).touchable);
    EXPECT_TRUE(control(639).isOnScreen());
    press(499);
    EXPECT_EQ(requests().back(), "setHeroSkillSwitch(23002,1)");
}

TEST_F(HeroGrowth, APriceOfTheMeridiansShowsThatTheGoldIsSpent) {
    open({.page = "meridians"});
    tellMeridians(12, 50);
    const std::string affordable = textOf(330);
    me().m_dwGold = 99;
    EXPECT_NE(textOf(330), affordable);
    // 99 gold and 1 bound gold together make the price of 100.
    me().m_dwBindGold = 1;
    EXPECT_EQ(textOf(330), affordable);
}

TEST_F(HeroGrowth, TheMeridiansAskForTheirSwitchesAtEachShowing) {
    open({.page = "meridians"});
    dialog("HeroDialog").hide();
    pass(1s);
    dialog("HeroDialog").show();
    // One request comes from the opening and one from the second showing.
    EXPECT_EQ(sent("heroJingMaiPanel()"), 2);
}

TEST_F(HeroGrowth, TheSpiritDrawerBuysOnlyWhatItShows) {
    open({.page = "meridians"});
    press(492);
    pass(1s);
    // No offer is known yet, so this press buys nothing and the request for the offers stays the
    // last one.
    press(483);
    EXPECT_EQ(requests().back(), "getHeroRealGasPanel()");
    tell(R"(9`{"gas": 1, "gold": 2, "exp": 3, "count": 4, "oneid": 20054, "twoid": 20055, "onermb": 5, "twormb": 6})");
    press(489);
    EXPECT_EQ(requests().back(), "goumai_sys,200551()");

    // Two taps 200 ms apart, without an answer between them, must both reach the server.
    for (int more = 0; more < 2; ++more) {
        tap(491);
        pass(200ms);
    }
    EXPECT_EQ(sent("exchangeRealGas()"), 2);
    // At level 44 the gate's text shows, though the hero has a rebirth. Another hero of level 45
    // then passes the gate, but the button stays off until his own offers arrive.
    summary(3, 44, 1);
    EXPECT_TRUE(control(637).visible());
    summary(1, 45, 1);
    EXPECT_FALSE(control(637).visible());
    EXPECT_FALSE(control(491).enabled()) << "the costs are another hero's";
    EXPECT_EQ(sent("getHeroRealGasPanel()"), 2);
}

TEST_F(HeroGrowth, TalentRequestsCarryTheGradeThatShows) {
    open({.page = "talents"});
    press(430);
    tellTalents(0, 0);
    // This asks for the next grade, but its answer is still to come. The save must therefore carry
    // index 0, the grade that shows.
    press(406);
    press(408);
    EXPECT_THAT(requests(),
                testing::ElementsAre(testing::_, testing::_, testing::_, "heroGeniusPanel(1)", "saveGenius(0,1,0,0,0)"));

    tellTalents(1, 4);
    press(439);
    press(455); // cancels the tried node
    press(455);
    EXPECT_EQ(shownNotice(), talentText(TalentText::cannotReset));
    press(432);
    press(405);
    press(455);
    answer();
    press(569);
    press(432);
    press(408);
    EXPECT_EQ(requests().back(), "cancelGenius(1,0,4)") << "the old tree would buy the node again";

    press(455);
    tellTalents(0, 0); // the answer to the tap on button 405
    // What button 455 opened belongs to grade 1 and must not remain once grade 0 shows.
    EXPECT_FALSE(control(566).visible());
}

TEST_F(HeroGrowth, ALateGradeDoesNotTurnTheTalentsBack) {
    open({.page = "talents"});
    tellTalents(0, 0);
    dealWithAll();
    for (const int button : {406, 405}) {
        press(button);
        pass(doubleTapTime);
    }
    // Had this answer turned the page to grade 1, the press on 406 would not ask for grade 1 a
    // second time.
    tellTalents(1, 0); // a late answer about the grade that he has left
    press(406);
    EXPECT_EQ(sent("heroGeniusPanel(1)"), 2);
}

TEST_F(HeroGrowth, OnlyTheHerosOwnTalentsAreSaved) {
    open({.page = "talents"});
    // Nothing is saved before a tree is known. The same holds below after the change of hero,
    // until the new tree arrives, which is why only two saves are counted at the end.
    press(408);
    tellTalents(0, 3);
    press(432); // tries the trunk's last node
    summary(3, 46, 1);
    press(408);
    EXPECT_EQ(requests().back(), "saveGenius(0,4,0,0,0)") << "the same hero has only gained a level";
    answer();
    summary(1, 45, 1);
    EXPECT_EQ(sent("heroGeniusPanel(0)"), 2);
    press(408);
    tellTalents(0, 1);
    press(408);
    EXPECT_EQ(requests().back(), "saveGenius(0,1,0,0,0)");
    EXPECT_EQ(std::ranges::count_if(requests(), [](const auto& each) { return each.starts_with("saveGenius"); }), 2);
}

TEST_F(HeroGrowth, TheTalentSummaryAddsUpAllGrades) {
    open({.page = "talents"});
    press(407);
    // The message gives the lines of a grade either as an object with keys or as an array, and
    // both must be added up.
    tell(R"(13`{"lvltab": {"0": {"0": 4, "1": 0, "2": 0, "3": 0}, "1": [1, 0, 0, 0]}})");
    EXPECT_THAT(textOf(530), testing::StartsWith("生命 : 360<br>道术攻击 : 8<br>"));
    EXPECT_EQ(textOf(532), "合击减伤 : 20<br>");
    press(429);
    EXPECT_FALSE(control(527).visible());
    pass(100ms);
    press(407);
    EXPECT_EQ(sent("heroAllGeniusLvl()"), 2);
    tell(R"(13`{"lvltab": {}})");
    EXPECT_EQ(textOf(530), talentText(TalentText::nothingActive));
    EXPECT_FALSE(control(531).visible());

    // This single effect yields two lines with the same value, one for the hero and one for the
    // main character.
    const std::string reduction = "暴击减伤: <font color='#00ff00'>50</font>";
    EXPECT_THAT(effectLines(items::getItemEffect(2330110)), testing::ElementsAre(reduction + "（英雄）", reduction + "（主角）"));
}

}
}
