/*
 * Drives the heroes' window with server records and orders and checks what it shows and asks. The
 * requests count heroes from 0 while the jobs count from 1, so "HeroBaseInfo(2)" is about job 3.
 * Unless a test says otherwise, the hero of job 3 is out. Most of what a test tells the game
 * outlives the window, so several tests close it, hide it or log in again and then look at what
 * remains.
 */
#include "ui/hero/HeroDialog.h"

#include "engine/component/Q8UIManager.h"
#include "game/combat/state/records.h"
#include "game/guide/guideManager.h"
#include "game/hud/heroRecords.h"
#include "game/map/gamemap.h"
#include "game/script/formats.h"
#include "ui/hero/TestHeroes.h"
#include "ui/widgets/SoulChainTip.h"

#include <gmock/gmock.h>

namespace hero {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct HeroWindow : testing::Test, TestHeroes {
    // In these requests `btJob` holds the index from 0, not the job, so the jobs 3, 2 and 1 give
    // 2, 1, 0.
    std::vector<int> abilitiesAsked() const {
        std::vector<int> indices;
        for (const HeroAbilityRequest& asked : server.sent<HeroAbilityRequest>()) indices.push_back(asked.btJob);
        return indices;
    }
    // Puts a hint on the hero window. `code` names the tab as its column does, such as "zs" for
    // the rebirth tab.
    void hint(std::string_view code) {
        script(formatText(R"(opendialog`IconTip`1`{"hero": {"hero": {"content": {"1": {"t2": "%s", "st": 0}}}}})", code));
    }
};

// The window starts at job 3, the end of the list, so 60 is disabled. Two steps back with 59 reach
// job 1, where 59 is disabled in turn.
TEST_F(HeroWindow, OpensOnTheHeroThatIsOutAndStepsThroughTheOthers) {
    open();
    EXPECT_THAT(requests(), ElementsAre("HeroBaseInfo(2)", "CurHeroHpAndMp()"));
    EXPECT_FALSE(control(60).enabled());
    for (const char* job : {"法师", "战士"}) {
        press(59);
        EXPECT_EQ(textOf(20), job);
    }
    EXPECT_FALSE(control(59).enabled());
    EXPECT_EQ(requests().back(), "HeroBaseInfo(0)");
    EXPECT_THAT(abilitiesAsked(), ElementsAre(2, 1, 0));
}

TEST_F(HeroWindow, ListsNoFirstHeroBelowLevel39) {
    // Only two heroes can be reached, and which ones depends on the player's job: for job 3 they
    // are 1 and 3, so stepping skips 2.
    const struct { int playerJob, first, second; } cases[] = {{1, 1, 2}, {2, 2, 3}, {3, 1, 3}};
    for (const auto& [playerJob, first, second] : cases) {
        auto look = TestCreatures::player(me().id(), me().cell());
        look.feature.common.Feature.job = i8(playerJob);
        server.push(look);
        // No hero is out, so the index in the request is 0 - 1 = -1.
        summary(0);
        open();
        EXPECT_THAT(requests(), Contains("HeroBaseInfo(-1)"));
        EXPECT_EQ(Heroes::getme().displayedJob.get(), first) << playerJob;
        EXPECT_FALSE(control(59).enabled());
        press(60);
        EXPECT_EQ(Heroes::getme().displayedJob.get(), second) << playerJob;
        EXPECT_FALSE(control(60).enabled());
    }
}

TEST_F(HeroWindow, RefusesASwitchOnlyWhileAWaitRuns) {
    // The waits are the seconds until a switch and until the revival. The revival is shown first
    // even if it ends sooner: "3+2" shows 2 seconds.
    const struct {
        const char *waits, *shown;
    } cases[] = {{"3+0", "00分03秒后可切换"}, {"0+3", "00分03秒后复活"}, {"3+2", "00分02秒后复活"}};
    for (const auto& [waits, shown] : cases) {
        open({.page = "hero", .argument = "2"});
        script("opendialog`HeroDialog`1+0+5000000000+"s + waits);
        states({0, 2, 2});
        answer();
        EXPECT_THAT(textOf(56), HasSubstr(shown));
        press(55);
        EXPECT_EQ(shownNotice(), "不可出战");
        // Longer than the longest wait, so both waits are over.
        pass(3500ms);
        EXPECT_THAT(textOf(56), HasSubstr("可出战"));
        press(55);
        // The exact list also proves that the refused press sent nothing.
        EXPECT_THAT(requests(), ElementsAre("HeroBaseInfo(1)", "ChangeHero(1)")) << waits;
    }
    // The experience is larger than 32 bits can hold and must be shown whole.
    EXPECT_THAT(textOf(25), testing::StartsWith("5000000000/"));

    // The hero shown is now the one that is out, so the same button must do nothing.
    summary(2);
    server.forget();
    press(55);
    EXPECT_THAT(textOf(56), HasSubstr("出战中"));
    EXPECT_THAT(requests(), IsEmpty());
}

TEST_F(HeroWindow, ActivatesAReadyHeroByItsOpeningOrder) {
    // One state for each job: 0 is locked, 1 is ready to be activated and 2 is active.
    states({1, 0, 2});
    open({.page = "hero", .argument = "1"});
    EXPECT_FALSE(control(55).visible());
    press(598);
    // The 3 is the hero's place in the opening order; its job is 1.
    EXPECT_EQ(requests().back(), "HeroJiHuo2and3(3)");
    press(60);
    EXPECT_FALSE(control(598).visible());
    EXPECT_THAT(textOf(597), HasSubstr("62级"));
}

TEST_F(HeroWindow, CountsDownForEachHeroAndThenAsksAgain) {
    me().setLevel(72);
    // The second list holds the seconds each hero still has to wait: 3725 = 3600 + 2 * 60 + 5,
    // shown as 01:02:05.
    states({0, 0, 2}, {3725, 2, 0});
    open({.page = "hero", .argument = "1"});
    EXPECT_EQ(textOf(597), "剩余激活倒计时：01:02:05");
    press(60);
    server.forget();
    // Zero is still shown for a second. Only the tick after it clears the text and asks again, and
    // it asks about the hero that is out, job 3, not about the shown job 2.
    pass(2100ms);
    EXPECT_EQ(textOf(597), "剩余激活倒计时：00:00:00");
    EXPECT_THAT(requests(), IsEmpty());
    pass(1s);
    EXPECT_EQ(textOf(597), "");
    EXPECT_THAT(requests(), ElementsAre("HeroBaseInfo(2)"));
}

TEST_F(HeroWindow, GuidesTowardsAHeroThreeMinutesBeforeItsActivation) {
    // Hero 2 is the one about to be activated. The guide depends on where the player has to start
    // from, and there is none, -1, if hero 2 is already out or on display.
    const struct {
        int out, displayed, guide; // `out`: the current hero's job; `displayed`: the job in the window, 0 if it is closed
    } cases[] = {{3, 0, 66}, {1, 0, 67}, {2, 0, -1}, {1, 3, 62}, {3, 1, 63}, {3, 2, -1}};
    guide::guideManager& guides = guide::guideManager::getme();
    for (const auto& [out, displayed, guide] : cases) {
        summary(out);
        closeDialog("HeroDialog");
        if (displayed != 0) open({.page = "hero", .argument = toText(displayed)});
        guides.CurGuideId = -1;
        // After 1.5 seconds of the 181 there must be no guide yet, and after 2.5 seconds there
        // must be one.
        states({0, 0, 0}, {0, 181, 0});
        pass(1500ms);
        EXPECT_EQ(guides.CurGuideId, -1);
        pass(1s);
        EXPECT_EQ(guides.CurGuideId, guide) << out << ' ' << displayed;
        // A guide left open would carry over into the next case.
        guides.closeForceGuide();
    }
}

// The states may come as an object or as an array, and a number may be written as text. The second
// message doesn't name job 3, so that hero is no longer open, and the unknown job 9 does no harm.
// None of this may create the window.
TEST(HeroStates, ArriveBeforeTheFirstMapAndReplaceEachOtherWhole) {
    TestClient game{PROG_LOADMAP};
    const items::Wearers& wearers = items::Wearers::getme();
    game.script(R"(opendialog`HeroDialog`30`{"a": {"JOB": 3, "STATE": "2"}, "b": {"JOB": 2, "STATE": 1}})");
    EXPECT_TRUE(wearers.hasOpenHero(3));
    EXPECT_FALSE(wearers.hasOpenHero(2));
    game.script(R"(opendialog`HeroDialog`30`[{"JOB": 2, "STATE": 2}, {"JOB": 9, "STATE": 2}])");
    EXPECT_FALSE(wearers.hasOpenHero(3));
    EXPECT_TRUE(wearers.hasOpenHero(2));
    EXPECT_EQ(HeroDialog::live(), nullptr);
}

TEST_F(HeroWindow, ASilentReloginKeepsTheActiveHeroesAndTheirWaits) {
    states({0, 2, 2});
    open();
    // The experience is 700, and both waits are 60 seconds, so they still run after the login and
    // forbid a switch.
    script("opendialog`HeroDialog`1+0+700+60+60");
    TestMap::relogin();
    EXPECT_EQ(me().heroExp, 700) << "an open window still shows it";
    EXPECT_TRUE(items::Wearers::getme().hasOpenHero(2));
    EXPECT_EQ(Heroes::getme().stateOf(2), Heroes::State::active);
    EXPECT_FALSE(Heroes::getme().maySwitch());
}

TEST_F(HeroWindow, GatesAWishOrACodeByTheHerosLevelsButNotAHint) {
    summary(3, 39); // the rebirth tab opens at level 40
    open({.page = "rebirth"});
    EXPECT_EQ(shownNotice(), "英雄40级开启");
    EXPECT_TRUE(dialogIsShown("HeroDialog", "hero"));

    closeDialog("HeroDialog");
    // The tab stays locked at level 39, yet its request goes out, and exactly once.
    script("opendialog`HeroDialog`202");
    EXPECT_TRUE(dialogIsShown("HeroDialog", "hero"));
    EXPECT_EQ(std::ranges::count(requests(), "zhuanShengPanel(1)"), 1);

    // A hint leads to the rebirth page at the same level 39 that has just refused the wish and the
    // code.
    hint("zs");
    open();
    EXPECT_TRUE(dialogIsShown("HeroDialog", "rebirth"));
    script("opendialog`HeroDialog`200");
    EXPECT_TRUE(dialogIsShown("HeroDialog", "meridians"));

    // On this map, which counts as a cross-server one, the wings are refused but the hero page
    // still opens.
    gamemap::getme().m_nMapID = 4400;
    press(6);
    EXPECT_EQ(shownNotice(), "跨服中不能使用该功能");
    press(2);
    EXPECT_TRUE(dialogIsShown("HeroDialog", "hero"));
}

TEST_F(HeroWindow, ShowsTalentsAndImprintByTheHerosRebirthsAndTheRolesAge) {
    // Each limit has a case just below it and one on it: the talents need 1 rebirth and 3 days,
    // the imprint 5 rebirths and 5 days.
    const struct {
        int rebirths, days;
        bool talents, imprint;
    } cases[] = {{0, 9, false, false}, {1, 2, false, false}, {1, 3, true, false}, {5, 4, true, false}, {5, 5, true, true}};
    for (const auto& [rebirths, days, talents, imprint] : cases) {
        summary(3, 45, rebirths);
        me().m_nCreateday = days;
        open();
        EXPECT_EQ(control(10).visible(), talents) << rebirths << ' ' << days;
        EXPECT_EQ(control(58).visible(), imprint) << rebirths << ' ' << days;
    }
}

TEST_F(HeroWindow, ShowsEachHerosOwnValuesAndEquipment) {
    server.push(AvatorAbilityDecoder{.ability = {.nMaxHP = 900, .nMaxSC = 30, .nMinSC = 20, .nCrit = 80}, .dwType = 3});
    server.push(AvatorAbilityDecoder{.ability = {.nMaxHP = 500, .nMaxMC = 8, .nMinMC = 7}, .dwType = 2});
    items::stItem wing = item(2, 2030, items::EQUIP_HERO_WING);
    wing.dwLevel = 11;
    wear({item(1, sword, 51), wing, item(3, 2002, items::EQUIP_CLOTHES)});
    open();
    // Tells the current life of the hero that is out. The other hero has none told and is shown
    // with full life, 500/500.
    script("opendialog`HeroDialog`2+400+0");
    frame();
    EXPECT_EQ(textOf(35), "400/900");
    // The attack shown is the one the job uses: here the SC values, and for job 2 the MC values.
    EXPECT_EQ(textOf(39), "20 - 30");
    EXPECT_EQ(looksIn(control<Q8Panel>(44)), (DollLooks{.dress = 0, .weapon = 1, .wing = 2}));

    press(124);
    pass(300ms);
    tap(control(126).toGlobal({50, 120}));
    EXPECT_THAT(textOf(636), testing::EndsWith("0.50%"));

    press(59);
    EXPECT_FALSE(control(634).visible());
    EXPECT_EQ(textOf(35), "500/500");
    EXPECT_EQ(textOf(39), "7 - 8");
    // The wing shows on both heroes, but the sword only on the first.
    EXPECT_EQ(looksIn(control<Q8Panel>(44)), (DollLooks{.dress = 100, .wing = 2}));
}

TEST_F(HeroWindow, FilesTheValuesOfTheHeroOnTheMapUnderItsOwnJob) {
    server.push(AvatorAbilityDecoder{.ability = {.nMaxAC = 2, .nMinAC = 1}, .dwType = 2});
    bringHeroInSight();
    open({.page = "hero", .argument = "2"});
    // The record names a creature, not a job. The creature is the hero that is out, job 3, so the
    // values of job 2 on display must stay as they are.
    server.push(stCretGetAbility{.dwTargetTmpId = heroId, .TargetAbility = {.nMaxAC = 9, .nMinAC = 8}});
    frame();
    EXPECT_EQ(textOf(40), "1 - 2");
    press(60);
    EXPECT_EQ(textOf(40), "8 - 9");
}

TEST_F(HeroWindow, EachChainButtonExplainsItsChainForTheHero) {
    open();
    for (const auto& [button, chain] :
         {std::pair{535, SoulChain::strengthening}, {536, SoulChain::level}, {537, SoulChain::soulStones}}) {
        press(button);
        ASSERT_TRUE(dialogIsShown("SoulChainTip")) << button;
        EXPECT_EQ(SoulChainTip::getme().get<Q8Label>(1).text(), describeSoulChain(chain, false).title);
        // The label may hold only the beginning of the text, so it is compared as a prefix.
        EXPECT_THAT(describeSoulChain(chain, false).body, testing::StartsWith(SoulChainTip::getme().get<Q8Label>(2).text()));
        SoulChainTip::getme().hide();
    }
}

TEST_F(HeroWindow, FollowsTheLifeOfTheHeroOnTheMap) {
    server.push(AvatorAbilityDecoder{.ability = {.nMaxHP = 50}, .dwType = 3});
    bringHeroInSight();
    open();
    server.push(AvaterBeatenDecoder{.dwTmpId = heroId, .npower = 20, .nHp = 30, .nMaxhp = 50});
    pass(100ms);
    EXPECT_EQ(textOf(35), "30/50");
}

TEST_F(HeroWindow, ShowsTheHerosLifeAfterASilentRelogin) {
    const auto tellOfHero = [this] {
        summary(3);
        server.push(AvatorAbilityDecoder{.ability = {.nMaxHP = 50}, .dwType = 3});
        bringHeroInSight();
        pass(100ms);
    };
    tellOfHero();
    open();
    const std::string before = textOf(35);
    // Makes sure that the life had arrived, or the comparison at the end would prove nothing.
    EXPECT_NE(before, "0/50");

    TestMap::relogin();
    server.push(TestMap::record(TestMap::town, me().cell(), me().id()));
    pass(100ms);
    // After the login the server tells everything anew; the window has stayed open and must show
    // the same life.
    tellOfHero();
    EXPECT_EQ(textOf(35), before);
}

TEST_F(HeroWindow, TheImprintIsThatOfTheHeroThatIsOutAndNeedsSoulPower) {
    summary(3, 45, 5);
    me().m_nCreateday = 5;
    wear({item(1, sword, 51), item(2, 2004, 41)}); // the first is the taoist's, with an attack of 4 to 9
    open({.page = "hero", .argument = "2"});
    press(58);
    press(68); // does nothing: the cost isn't known yet
    EXPECT_EQ(requests().back(), "SoulPowerPanel()");
    // The cost is 100: 99 sends nothing, and 100 is just enough.
    for (const int owned : {99, 100}) {
        server.forget();
        script(formatText(
            R"(opendialog`HeroDialog`20`{"soulpower": %d, "consume": 100, "lvl": 2, "percent": 50, "nextpercent": 0})", owned));
        press(68);
        EXPECT_EQ(requests().size(), owned == 100 ? 1u : 0u);
    }
    // Half of the attack of 4 to 9 is 2 to 4.5, and the upper end is shown as 5. The shown hero is
    // job 2, but the values are those of job 3.
    EXPECT_THAT(textOf(65), testing::StartsWith("道术攻击: 2-5<br>"));
    EXPECT_EQ(textOf(67), "");
}

TEST_F(HeroWindow, RebirthListsTheJobsPropertiesAndGoesByTheHerosExperience) {
    open({.page = "rebirth"});
    for (const auto& [job, attack] : {std::pair{1, "物理攻击"}, {2, "魔法攻击"}, {3, "道术攻击"}}) {
        summary(job, 70, 2);
        script(
            R"(opendialog`HeroDialog`5`{"xw": 0, "maxxw": 100, "xwlvl": 3, "beforelvl": 70, "afterlvl": 60, "effid": 240002})");
        EXPECT_THAT(textOf(193), testing::AllOf(HasSubstr(attack), HasSubstr("10-20")));
    }
    press(198); // sent even though the hero has too little cultivation
    EXPECT_EQ(requests().back(), "zhuanSheng(1)");

    summary(3, 80, 15);
    script(R"(opendialog`HeroDialog`6`{"xw": 20, "count": 1, "exp": 5000000001, "gold": 0})");
    // One short of the cost, and exactly the cost. Both are beyond 32 bits, and only the first may
    // turn the number red.
    for (const i64 experience : {5'000'000'000, 5'000'000'001}) {
        me().heroExp = experience;
        frame();
        EXPECT_EQ(textOf(235) == RED_COLOR("5000000001"), experience == 5'000'000'000);
    }
    EXPECT_FALSE(control(241).visible());
}

}
}
