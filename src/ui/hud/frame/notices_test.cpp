#include "allocations.h"
#include "engine/component/Q8ListBox.h"
#include "engine/display/TestPicture.h"
#include "game/combat/state/records.h"
#include "game/hints/IconTip.h"
#include "game/hud/ActivityIcons.h"
#include "game/hud/DailyCounts.h"
#include "game/hud/heroRecords.h"
#include "game/items/BetterEquipHint.h"
#include "game/login/Session.h"
#include "ui/hud/frame/QuestArea.h"
#include "ui/hud/frame/TestHud.h"
#include "ui/widgets/Digits.h"

#include <gmock/gmock.h>

namespace hud {
namespace {

using items::TYPE_BAG;
using testing::Contains;
using testing::ElementsAre;

struct HudFrame : testing::Test, TestHud {
    static constexpr char definitions[] =
        "192+0+1=1=2=main_qifu=x+2=1=1=main_meiribizuo=opendialog*newdialog*0*0*ran+3=2=1=main_top_hvd=x+8=1=3=main_offline=x"
        "+15=2=2=main_shop=x+4=1=9=too=many=fields";
    std::vector<int> wornAt() const {
        std::vector<int> positions;
        for (const auto& move : server.sent<stCretProcessingItemEndecoder>()) positions.push_back(move.destLocation.btIndex);
        return positions;
    }
    void rise(u32 level) { server.push(GradeUpDecoder{.dwTempId = me().id(), .i64MaxExp = 1, .dwLevel = level}); }
    void addBuff(int id, u32 seconds) {
        server.push(
            AvatorNextHitEffectDecoder{.dwMagicID = id, .btBuffOrAction = AvatorNextHitEffectDecoder::added, .dwTime = seconds});
    }
};

TEST_F(HudFrame, APanelOfTheLayoutsOwnStandsBelowTheQuests) {
    Q8Dialog frame{TestScreen::layout(R"(
        {"id": 135, "type": "panel"}, {"id": 157, "type": "button"},
        {"id": 21, "type": "panel", "rect": "0,200,226,250"}, {"id": 70, "parentid": 21, "type": "panel", "rect": "0,10,226,250"},
        {"id": 1, "type": "panel", "rect": "0,100,226,500"}, {"id": 273, "parentid": 1, "type": "panel", "rect": "0,0,226,50"})")};
    const QuestArea area{frame};
    EXPECT_EQ(frame.get<Q8Panel>(273).y(), 366);
}

TEST_F(HudFrame, IconsStandByRowAndIndexInWhateverOrderTheirListsCome) {
    code("19+3");
    code("19+1+2+3+4+8+15");
    hint("qifu", R"("1": {"st": 1})");
    code(definitions);
    EXPECT_EQ(icon("main_meiribizuo")->position(), (Point{476, -1}));
    EXPECT_EQ(icon("main_qifu")->position(), (Point{401, -1}));
    EXPECT_EQ(icon("main_top_hvd")->position(), (Point{476, 80}));
    EXPECT_EQ(ActivityIcons::getme().open().size(), 4u) << "8 gives way to 15, and 4 is no definition";
    EXPECT_TRUE(icon("main_qifu")->hintPanel()) << "its hint came first";

    code("19+3+15");
    code("191+15");
    EXPECT_EQ(icon("main_top_hvd")->position(), (Point{476, -1}));
    EXPECT_FALSE(icon("main_qifu") || icon("main_shop"));
}

TEST_F(HudFrame, OfThreeRivalIconsOneGlowsAndALiftedOneRunsItsCommand) {
    code(definitions);
    code("19+2+3+8");
    code("202+3#1#0+8#1#0+2#1#1");
    const ActivityIcons& icons = ActivityIcons::getme();
    EXPECT_THAT((std::array{icons.glows(3), icons.glows(8), icons.glows(2)}), ElementsAre(false, true, true));
    pass(1s);
    tap(Point{stageWidth() / 2, 190});
    EXPECT_EQ(shownNotice(), "ran");

    code(R"(20`{"id": 3, "time": 2})");
    EXPECT_TRUE(shows(615) && !icons.isLimitActOpen());
    pass(2100ms);
    EXPECT_TRUE(!shows(615) && icons.isLimitActOpen());
}

TEST_F(HudFrame, BadgesFollowFromTheHints) {
    using enum hints::Badge;
    using Spot = hints::IconTip::Spot;
    constexpr char available[] = R"("1": {"st": 1})", three[] = R"("1": {"st": 1}, "2": {"st": 2, "co": 3})";
    const struct {
        const char *category, *entries;
        Spot spot;
        hints::Badge badge, summary;
    } cases[] = {
        {"juese", available, Spot::character, plain, counted},
        {"juese", three, Spot::character, counted, counted},
        {"juese", R"("1": {"st": 2, "co": 0})", Spot::character, none, none},
        {"hero", available, Spot::hero, none, none},
        {"hero", three, Spot::heroHead, counted, none},
        {"dz", three, Spot::growth, counted, counted},
        {"fw", available, Spot::runes, plain, none},
        {"bw", three, Spot::growth, none, none},
        {"cj", available, Spot::achievements, plain, counted},
        {"bh", available, Spot::guild, plain, counted},
        {"bag", three, Spot::bag, counted, counted},
        {"vip", R"("2": {"st": 1})", Spot::vip, none, none},
        {"vip", three, Spot::vip, plain, none},
    };
    const hints::IconTip& hints = hints::IconTip::getme();
    for (const auto& c : cases) {
        hint(c.category, c.entries);
        EXPECT_EQ(std::pair(hints.badgeOf(c.spot), hints.badgeOf(Spot::summary)), std::pair(c.badge, c.summary)) << &c - cases;
        EXPECT_EQ(control(528).hintPanel() != nullptr, c.summary != none) << &c - cases;
        hint(c.category, "");
    }
    EXPECT_THAT(requests(), Contains("ClientGetOpendays()()"));

    expectError("no feature has registered dzz");
    hint("dzz", available);
}

TEST_F(HudFrame, AMainButtonPassesItsGatesAndTheBarFoldsWhenIdle) {
    tap(432);
    pass(500ms);
    tap(471);
    EXPECT_EQ(shownNotice(), "该功能39级开启");
    tap(16);
    tap(472);
    EXPECT_EQ(std::pair(shows(190), shows(186)), std::pair(false, true));

    tap(17);
    pass(14s);
    EXPECT_TRUE(shows(436) && Hud::getme().showBGPanel);
    dialog("bag").hide();
    EXPECT_FALSE(Hud::getme().showBGPanel);
    pass(14s);
    EXPECT_FALSE(shows(436));

    Hud::getme().changebarpanel(true);
    tap(432);
    pass(500ms);
    EXPECT_TRUE(shows(436)) << "the first toggle after a guide's leaves it out";
}

TEST_F(HudFrame, NothingCoversTheButtonsOfAnOpenMenu) {
    Hud::getme().setTip(Hud::mail, true);
    code(R"(62`{"stata": "open", "exps": 7})");
    tap(432);
    pass(500ms);
    for (const auto& [opener, buttons] : {std::pair{472, std::array{188, 474, 476, 613, 350}}, {16, {131, 192, 120, 113, 304}}}) {
        tap(opener);
        for (const int button : buttons) EXPECT_NO_THROW(::placeToTap(guide::hudDialog, button)) << button;
    }
}

TEST_F(HudFrame, AHoldAndAMapHideTheQuestAreaOnlyWhileTheyLast) {
    {
        const Hud::Hold one{Hud::questArea};
        { const Hud::Hold other{Hud::questArea}; }
        EXPECT_FALSE(shows(21));
    }
    EXPECT_TRUE(shows(21));
    arriveOn(1311);
    EXPECT_FALSE(shows(21));
    arriveOn(4120);
    EXPECT_TRUE(shows(21));
    EXPECT_THAT(requests(), Contains("JQBG_INFO()"));
}

TEST_F(HudFrame, TheCleanScreenSwitchPutsAllAwayAndBringsBackIconsAndQuests) {
    const auto whatIsOut = [this] {
        pass(500ms);
        return std::array{shows(155), shows(71), shows(436)};
    };
    tap(432);
    tap(437);
    EXPECT_THAT(whatIsOut(), ElementsAre(false, true, true));
    tap(632);
    EXPECT_THAT(whatIsOut(), ElementsAre(false, false, false));
    tap(632);
    EXPECT_THAT(whatIsOut(), ElementsAre(true, true, false));
}

TEST_F(HudFrame, OfABurstOfBroadcastsTheFirstAndTheLastNineRun) {
    for (int number = 1; number <= 12; ++number) code(formatText("99+1+[3区]%d*", number));
    std::string run;
    for (std::string last; shows(242); pass(500ms))
        if (std::exchange(last, textOf(264)) != textOf(264)) run += last;
    EXPECT_EQ(run, "1+4+5+6+7+8+9+10+11+12+");
}

TEST_F(HudFrame, OnlyTheTextOfABroadcastTakesAFinger) {
    code("99+1+石魔在幽影洞出现了");
    const Point place = control(242).centreOnStage();
    tap(place);
    EXPECT_TRUE(controller().isWalking()) << "the text has yet to come";
    controller().stop();

    passUntil([&] { return control(264).boundsIn(Stage::getme().root).contains(place); });
    const float before = control(264).x();
    drag(place, {100, 0});
    EXPECT_NEAR(control(264).x(), before + 100, 5);
    EXPECT_FALSE(controller().isWalking());
}

TEST_F(HudFrame, WhatCannotBeSeenOrOffersNothingTakesNoTap) {
    Hud::getme().setTip(Hud::mail, true);
    rise(10);
    me().select(&wolf(7, off(5, 0)));
    pass(frameTime);
    const std::pair<int, Point> places[] = {{370, {395, 5}}, {527, {5, 5}}, {148, {100, 30}}, {355, {50, 32}}};
    for (const auto& [id, place] : places) {
        ASSERT_TRUE(shows(id)) << id;
        EXPECT_FALSE(Stage::getme().root.hit(control(id).toGlobal(place))) << id;
    }
}

TEST_F(HudFrame, WorshipsAddUpToTheirWholeExperience) {
    ASSERT_TRUE(gamemap::getme().inSafeZone(me().cell()));
    const auto total = [this] {
        std::string digits;
        control(616).eachControl([&](Q8Component& part) {
            if (const auto* number = dynamic_cast<Digits*>(&part)) digits = number->text();
        });
        return digits;
    };
    for (const auto& [experience, sum] : {std::pair{i64{0}, "0"}, {7, "14"}, {7, "21"}, {5'000'000'000, "20000000000"}}) {
        code(formatText(R"(62`{"stata": "open", "exps": %d})", experience));
        pass(10500ms);
        EXPECT_EQ(total(), sum);
    }
}

TEST_F(HudFrame, BetterEquipmentGoesOnAfterFiveSecondsUnlessABetterPieceHasTakenItsPlace) {
    give({item(1, sword, 0)});
    pass(4900ms);
    EXPECT_TRUE(shows(103));
    pass(200ms);
    EXPECT_THAT(wornAt(), ElementsAre(items::EQUIP_WEAPONS));
    server.push(stCretProcessingItemEndecoder{0, 0, {1}, {TYPE_BAG}, {items::TYPE_EQUIP, 0, items::EQUIP_WEAPONS}});

    server.forget();
    update(TYPE_BAG, improved(item(2, sword, 1), 5));
    passUntil([this] { return shows(103); });
    wear({improved(item(3, sword, items::EQUIP_WEAPONS), 9)});
    pass(6s);
    EXPECT_THAT(wornAt(), testing::IsEmpty());
    EXPECT_FALSE(shows(103) || shows(609));
}

TEST_F(HudFrame, ATapOnALevelGiftsCardPutsAllItsPiecesOn) {
    items::BetterEquipHint& hints = items::BetterEquipHint::getme();
    hints.awaitLevelGift();
    give({item(1, sword, 0), item(2, ring, 1), item(3, ring, 2)});
    hints.setLevelGift({{1}, {2}, {3}});
    passUntil([this] { return shows(103); });
    tap(control(103));
    EXPECT_THAT(wornAt(), ElementsAre(items::EQUIP_WEAPONS, items::EQUIP_RING_LEFT, items::EQUIP_RING_RIGHT));
}

TEST_F(HudFrame, BetterEquipmentIsOfferedUntilItCanBePutOn) {
    for (const bool isGift : {false, true}) {
        if (isGift) items::BetterEquipHint::getme().setLevelGift({{2}});
        give({improved(item(isGift ? 2 : 1, sword, 0), isGift)});
        passUntil([this] { return shows(103); });
        const Point name = control(179).centreOnStage();
        server.close();
        tap(name);
        EXPECT_TRUE(shows(103) && !shows(609)) << isGift;
        server.open();
        pass(doubleTapTime);
        tap(name);
        EXPECT_TRUE(!shows(103) && shows(609)) << isGift;
        pass(5s);
    }
}

TEST_F(HudFrame, BetterEquipmentWaitsWhileHeIsDead) {
    const auto live = [this](bool on) {
        server.push(CretLifestateChangeDecoder{.dwTempID = me().id(), .curLifeState = i8(!on)});
    };
    give({item(1, sword, 0)});
    passUntil([this] { return shows(103); });
    live(false);
    give({item(1, sword, 0), item(2, ring, 1)});
    pass(6s);
    EXPECT_FALSE(shows(103));
    EXPECT_THAT(wornAt(), testing::IsEmpty());
    live(true);
    pass(frameTime);
    EXPECT_TRUE(shows(103));
    pass(20s);
    EXPECT_THAT(wornAt(), ElementsAre(items::EQUIP_WEAPONS, items::EQUIP_RING_LEFT));
}

TEST_F(HudFrame, AnotherRuneForAPositionIsOfferedOnlyWhileThatIsEmpty) {
    enum Answer { none, refused, worn };
    me().setLevel(30);
    for (const Answer answer : {none, refused, worn}) {
        const u64 first = 2 * answer + 1;
        give({item(first, rune, 0), item(first + 1, rune, 1)});
        pass(1s);
        tap(543);
        pass(1s);
        EXPECT_FALSE(shows(533)) << "the first may go on yet";
        if (answer == none) pass(10s);
        else
            server.push(stCretProcessingItemEndecoder{
                answer == refused, 0, {first}, {TYPE_BAG}, {items::TYPE_EQUIP, 0, items::EQUIP_RUNE_UP}});
        pass(frameTime);
        EXPECT_EQ(shows(533), answer != worn) << answer;
    }

    server.push(BagItemDeleteDecoder{items::TYPE_EQUIP, {5}});
    give({item(7, rune, 0)});
    pass(frameTime);
    EXPECT_TRUE(shows(533));
    wear({item(8, rune, items::EQUIP_RUNE_UP)}); // the player has put the rune on from the bag
    EXPECT_FALSE(shows(533));
}

TEST_F(HudFrame, AnActivationIsAskedForOnceAndANewOneReplacesTheOld) {
    rise(40);
    pass(5s);
    rise(60);
    server.forget();
    pass(5s);
    tap(571);
    pass(7s);
    EXPECT_THAT(requests(), ElementsAre("activeOfficialSeal()"));
    rise(50);
    pass(6100ms);
    EXPECT_EQ(requests().back(), "activeShield()");
}

TEST_F(HudFrame, AnActivationIsOfferedOnlyWhileHeWearsNone) {
    constexpr int medal = 160001, shield = 122001;
    wear({item(1, medal, items::EQUIP_MEDAL)});
    rise(40);
    EXPECT_FALSE(shows(561));
    rise(50);
    EXPECT_TRUE(shows(561));
    update(items::TYPE_EQUIP, item(2, shield, items::EQUIP_SHIELD)); // the shield has been activated in another dialog
    EXPECT_FALSE(shows(561));
    pass(7s);
    EXPECT_THAT(requests(), testing::Not(Contains("activeShield()")));
}

TEST_F(HudFrame, SkillBooksAreOfferedOneAfterTheOther) {
    constexpr int bookOfTheBolt = 301;
    become(enumCreature::JOB_WIZZARD, {skillIds::SKILL_SHIELD});
    give({item(1, bookOfTheBolt, 0), item(2, bookOfTheBolt, 1), item(3, bookOfTheBolt, 2)});
    server.push(BagItemDeleteDecoder{TYPE_BAG, {2}});
    tap(500);
    tap(500); // a double tap answers only one offer
    tap(502);
    ASSERT_EQ(server.sent<AvatarUseItemEncoder>().size(), 1u);
    EXPECT_EQ(server.sent<AvatarUseItemEncoder>()[0].i64id, Id64{3});
    EXPECT_FALSE(shows(499));

    dealWithAll();
    give({item(4, bookOfTheBolt, 0), item(5, bookOfTheBolt, 1)});
    EXPECT_TRUE(shows(499));
    server.push(AvatarSkillAddDecoder{{.skillid = skillIds::SKILL_BOLT, .level = 1}}); // the skill has been learnt meanwhile
    tap(502);
    EXPECT_FALSE(shows(499));
    EXPECT_EQ(server.sent<AvatarUseItemEncoder>().size(), 1u);
}

TEST_F(HudFrame, TheScrolledListOfBuffsStaysWhereItIs) {
    for (const int id : {1, 4201, 6010, 6011}) addBuff(id, 3600);
    tap(390);
    pass(100ms);
    auto& list = control<Q8ListBox>(392);
    list.ScrollToEnd();
    const float before = list.offset().y;
    ASSERT_LT(before, 0);
    addBuff(6011, 1800);
    pass(100ms);
    EXPECT_EQ(list.offset().y, before);
}

TEST_F(HudFrame, AfterASilentLoginNoPassingValueShowsAndNoSlotIsLost) {
    give({item(1, potion, 0)});
    putOnRing(0, {combat::Slot::item, potion});
    addBuff(1, 3600);
    hint("juese", R"("1": {"st": 1})");
    code(R"(53`{"count": 1, "maxcount": 3})");
    code("11");
    code(R"(62`{"stata": "open", "exps": 7})");
    tap(390);
    pass(1s);
    ASSERT_EQ(control<Q8ListBox>(392).extent().y, 73);
    ASSERT_EQ(DailyCounts::getme()[Daily::demonValley].left(), 2);

    TestMap::relogin();
    server.push(TestMap::record(TestMap::town, start, me().id()));
    putOnRing(0, {combat::Slot::item, potion});
    pass(1s);
    EXPECT_THAT(server.sent<AvatarDelSkillShortCutsEnDeCoder>(), testing::IsEmpty());
    EXPECT_EQ(control<Q8ListBox>(392).extent().y, 0);
    EXPECT_FALSE(control(44).hintPanel() || Hud::getme().isluaReady || control(616).visible());
    EXPECT_EQ(DailyCounts::getme()[Daily::demonValley].left(), 2);
}

TEST_F(HudFrame, LooksAsItDidAndAllocatesNothingAtRest) {
    using namespace skillIds;
    Stage::getme().gamemap.setVisible(false);
    become(enumCreature::JOB_WIZZARD, {SKILL_BOLT, SKILL_FIREWALL});
    server.push(AvatarBaseAbilityDecoder{.dwLevel = 52, .i64NowExp = 300, .i64MaxExp = 900, .nNowHp = 100, .nNowMp = 50});
    server.push(AvatorAbilityDecoder{.ability = {.nMaxHP = 100, .nMaxMP = 50}, .fightPower = 12'345});
    give({item(1, potion, 0, 20)});
    putOnRing(0, {combat::Slot::skill, SKILL_BOLT});
    putOnRing(1, {combat::Slot::skill, SKILL_FIREWALL});
    putOnRing(2, {combat::Slot::item, potion});
    code(definitions);
    code("19+1+2+3");
    hint("qifu", R"("1": {"st": 1})");
    pass(5s);
    EXPECT_EQ(allocationsOf([this] { pass(900ms); }), 0u);
    EXPECT_EQ(TestPicture{}.differenceFrom("hud"), "");

    server.push(HeroInfoDecoder{.btHeroJob = enumCreature::JOB_TAOIST, .wHeroLvl = 45});
    server.push(AvatarSkillAddDecoder{.skilllvl = {.skillid = SKILL_JOINTBLOW3, .level = 1}});
    server.push(AvatarMagicCold{SKILL_FIREWALL, 0, 6000});
    server.push(GoldChangeDecoder{.nGold = 500, .nChanged = 120});
    me().HealthChange({60, 100, 15, 50});
    me().select(&see(TestCreatures::monster(7, off(9, 0), 2, "石魔")));
    code("99+1+石魔在幽影洞出现了");
    Hud::getme().setTip(Hud::mail, true);
    Hud::getme().setTip(Hud::team, true);
    const Scope still;
    autoPlay().hold(still); // without this, automatic play would soon reset the status
    autoPlay().setStatus(combat::AutoPlay::Status::fighting);
    update(TYPE_BAG, item(2, sword, 1));
    pass(2s);
    EXPECT_EQ(TestPicture{}.differenceFrom("hud-fight"), "");
}

}
}
