/*
 * Checks the item tip from the outside: tests open it with sample items, tap its buttons by
 * control id and read what reaches the test server, the notices and the label texts. Some skip the
 * panel and call `perform` or the text functions directly. The last test, on chains of steps, uses
 * neither the panel nor the fixture.
 */
#include "ui/widgets/itemshowpanel.h"

#include "engine/component/Notch.h"
#include "engine/display/Stage.h"
#include "engine/display/TestPicture.h"
#include "game/items/TestItems.h"
#include "game/items/propertyTexts.h"
#include "game/items/soulChains.h"
#include "game/items/tip/tipTexts.h"

#include <gmock/gmock.h>

namespace items {
namespace {

using testing::ElementsAre, testing::HasSubstr;

struct ItemTip : testing::Test, TestItems {
    static constexpr int wing = 2030, legend = 2015, ore = 200, forMages = 2008;

    itemshowpanel& open(const stItem& shown, ContainerType type = TYPE_BAG, Point corner = {100, 40}) {
        itemshowpanel::getme().showitempanel(shown, type, corner);
        pass(200ms);
        return itemshowpanel::getme();
    }
    void press(int control) { tap(itemshowpanel::getme().get<Q8Component>(control)); }
    static stItem bound(stItem piece, int binding) {
        piece.btBinding = binding;
        return piece;
    }
    static stItem wornWing(int level) { return {.dwBaseID = wing, .location = {TYPE_EQUIP, 0, EQUIP_WING}, .dwLevel = level}; }
};

TEST_F(ItemTip, ButtonsFollowContainerAndBinding) {
    using enum TipAction;
    // Binding 1 turns discarding into destroying, binding 3 does not. The single potion can't be
    // split, the five can, and in the store they can only be fetched.
    const struct {
        stItem shown;
        ContainerType type;
        std::vector<TipAction> actions;
    } cases[] = {
        {item(1, sword, 0), TYPE_BAG, {items::TipAction::wear, discard}},
        {bound(item(1, sword, 0), 1), TYPE_BAG, {TipAction::wear, destroy}},
        {bound(item(1, sword, 0), 3), TYPE_BAG, {TipAction::wear, discard}},
        {item(1, potion, 0), TYPE_BAG, {use, discard}},
        {item(1, potion, 0, 5), TYPE_BAG, {use, split, discard}},
        {item(1, potion, 0, 5), TYPE_STORE, {fetch}},
        {item(1, sword, 0), TYPE_EQUIP, {}}, // no dialog with worn items is open
        {item(1, sword, 0), TYPE_GUILDBAG, {donate}},
        {item(1, rune, 0), TYPE_RUNE, {recycleRune}},
        {item(1, sword, 0), TYPE_SHOW, {}},
    };
    for (const auto& each : cases)
        EXPECT_EQ(tipActionsFor(each.shown, each.type), each.actions) << each.shown.dwBaseID << " in " << each.type;

    // With a hero of job 1, the sword gets a second wear button. The mages' piece doesn't, but it
    // keeps the button for the player, who is refused only on using it.
    server.push(HeroInfoDecoder{.btHeroJob = 1, .wHeroLvl = 10});
    EXPECT_THAT(tipActionsFor(item(1, sword, 0), TYPE_BAG), ElementsAre(TipAction::wear, wearOnHero, discard));
    EXPECT_THAT(tipActionsFor(item(1, forMages, 0), TYPE_BAG), ElementsAre(TipAction::wear, discard));
}

TEST_F(ItemTip, SplitsOffWhatTheStepsChose) {
    itemshowpanel& tip = open(item(7, potion, 0, 3));
    // From 3 the count goes 3, 2, 1, 1, 2: both ends hold, so the last step up counts from 1.
    for (const int step : {98, 97, 97, 97, 98}) press(step);
    EXPECT_TRUE(tip.visible());
    press(101);
    EXPECT_FALSE(tip.visible());
    const auto sent = server.sent<SplitItemEnDecoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].nCount, 2);
}

TEST_F(ItemTip, ItsButtonsStayInItAfterATipBesideTheNotch) {
    Stage::getme().StageWidth = 1624;
    Notch::getme().setSide(Notch::right);
    const auto placeOfButtons = [this] { return open(item(7, sword, 0)).get<Q8Panel>(21).x(); };
    const float usual = placeOfButtons();
    // This tip stands at the right edge, beside the notch. If the panel were laid out there, its
    // contents would keep clear of the notch and the next tip's button row would be shifted.
    open(item(8, potion, 1, 5), TYPE_BAG, {1600, 40});
    EXPECT_EQ(placeOfButtons(), usual);
}

TEST_F(ItemTip, AQuestionIsAboutItsOwnItem) {
    const stItem piece = bound(item(7, sword, 0), 1);
    give({piece});
    open(piece);
    // 117 destroys, after a question. The next tip replaces the item in the cell while the
    // question is open, and the answer must still be about item 7.
    press(117);
    open(item(8, potion, 1));
    alertdialogmanager::getme().ok();
    const auto sent = server.sent<stitemDestroyEncoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].i64Id, Id64{7});

    open(bound(item(9, sword, 0), 1)); // the HUD has put it on meanwhile
    pass(doubleTapTime);
    press(117);
    alertdialogmanager::getme().ok();
    // Item 9 was never given to the player, so the confirmed question sends nothing and the count
    // stays at 1.
    EXPECT_EQ(server.sent<stitemDestroyEncoder>().size(), 1u);
}

TEST_F(ItemTip, RefusesWhatThePlayerCannotUseAndLeadsOreToItsScreen) {
    server.forget();
    ItemTips::getme().perform(TipAction::wear, item(1, forMages, 0));
    EXPECT_EQ(shownNotice(), "主角职业不符");
    ItemTips::getme().perform(TipAction::use, item(2, ore, 1));
    EXPECT_TRUE(server.sent<AvatarUseItemEncoder>().empty());
    ItemTips::getme().perform(TipAction::use, item(3, potion, 2));
    EXPECT_EQ(server.sent<AvatarUseItemEncoder>().size(), 1u);
}

TEST_F(ItemTip, TheFirstRuleOfUseThatAppliesEndsIt) {
    const_cast<stItemBase*>(getItemBase(1302))->rebirthlvl = 1; // no such item of the sample world needs a rebirth
    // The first two rows differ only in the player's rebirths: with none, the player's level is
    // refused; with one, the hero's rebirth level is the next obstacle. The two rows for 1301
    // stand on either side of the hero level that it needs, 5.
    const struct {
        int baseId, heroLevel, rebirths;
        std::string refusal, request;
        bool sendsUse;
    } cases[] = {
        {1302, 9, 0, "等级不足，无法使用"},
        {1302, 9, 1, "英雄转生等级不足"},
        {1301, 4, 0, "英雄等级不足"},
        {1301, 5, 0, "", "LoopUseItem(1301,5,7)"},
        {304, 5, 0, "加入帮会后才能使用"},
        {602, 5, 0, "", "RuneExchangeDialog(3)"},
        {28, 5, 0, "", "xfxmove(CHECK,1001~30~30~,1,1)", true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        server.push(HeroInfoDecoder{.btHeroJob = 1, .wHeroLvl = decltype(HeroInfoDecoder::wHeroLvl)(c.heroLevel)});
        me().m_nRLevel = c.rebirths;
        give({item(7, c.baseId, 0, 2), item(8, c.baseId, 1, 3)});
        pass(5s);
        // Drops what the setup sent, so that the checks below see only this use.
        server.forget();
        ItemTips::getme().perform(TipAction::use, item(8, c.baseId, 1, 3));
        if (!c.refusal.empty()) { EXPECT_EQ(shownNotice(), c.refusal); }
        EXPECT_EQ(requests().empty() ? "" : requests().front(), c.request);
        EXPECT_EQ(server.sent<AvatarUseItemEncoder>().size(), c.sendsUse ? 1u : 0u);
    }
}

TEST_F(ItemTip, TheWearButtonsMoveThePieceOrSayWhoRefuses) {
    const auto tryOnHero = [](int baseId) {
        ItemTips::getme().perform(TipAction::wearOnHero, item(1, baseId, 0));
        return shownNotice();
    };
    // Each attempt gets one rule further: first there is no hero, then the hero has the wrong job,
    // then too low a level.
    EXPECT_EQ(tryOnHero(sword), "英雄尚未召唤");
    server.push(HeroInfoDecoder{.btHeroJob = 1, .wHeroLvl = 10});
    pass(5s);
    EXPECT_EQ(tryOnHero(forMages), "该职业的英雄尚未开启");
    pass(5s);
    EXPECT_EQ(tryOnHero(ringOfLevel60), "英雄等级不足");
    EXPECT_TRUE(server.sent<stCretProcessingItemEndecoder>().empty());
    tryOnHero(sword);
    ASSERT_EQ(server.sent<stCretProcessingItemEndecoder>().size(), 1u);
    EXPECT_EQ(server.sent<stCretProcessingItemEndecoder>()[0].destLocation, (decltype(stItem::location){TYPE_EQUIP, 0, 31}));
}

TEST_F(ItemTip, StaysOnTheStageAndWidensForACastPiece) {
    stItem piece = item(1, legend, 0);
    itemshowpanel& tip = open(piece, TYPE_BAG, {stageWidth() - 100, stageHeight() - 10});
    // 630 is 610 plus the margin of 20: equipment reserves the wide panel's room though this one
    // is 530 wide.
    EXPECT_EQ(tip.position(), (Point{stageWidth() - 630, stageHeight() - tip.height() - 20}));
    EXPECT_EQ(tip.width(), 530);

    piece = item(2, sword, 0);
    piece.Nonpareils = {{fineCastSource, PROP_INDEX_MAXDC, 7}, {fineCastSource, PROP_INDEX_MINDC, 3}};
    EXPECT_EQ(open(piece).width(), 610);
    EXPECT_EQ(tip.get<Q8Label>(192).text(), "精铸+（物理攻击: 3-7）");
}

TEST_F(ItemTip, TheTallestShrinksToFitTheStage) {
    stItem piece = item(3, rune, 0);
    // Thirty extra properties make the tip taller than the stage. `height` is the unscaled size,
    // so the check that it fits goes through `toGlobal`.
    for (int source = 10; source < 40; ++source) piece.Nonpareils.push_back({i8(source), PROP_INDEX_HIT, 1});
    const itemshowpanel& tip = open(piece);
    EXPECT_GT(tip.height(), stageHeight());
    EXPECT_LE(tip.toGlobal({0, tip.height()}).y, stageHeight());
    pass(500ms);
    Stage::getme().gamemap.setVisible(false);
    closeDialog("control");
    EXPECT_EQ(TestPicture{}.differenceFrom("tallest-tip", {90, 0, 380, 768}), "");
}

TEST_F(ItemTip, AWornWingCountsStagesAndStars) {
    // A stage has ten stars, counted from 1: level 23 is stage 3 with 3 stars, and 30 still
    // belongs to stage 3, with 10. Level 0 has neither.
    for (const auto& [level, expected] : {std::pair{23, "3阶3星"}, {30, "3阶10星"}, {0, "0阶0星"}})
        EXPECT_THAT(describeEquipment(wornWing(level), Wearer::player()).level, HasSubstr(expected));
}

TEST_F(ItemTip, PropertiesAreReadForTheWearersJob) {
    server.push(HeroInfoDecoder{.btHeroJob = 3, .wHeroLvl = 10});
    stItem piece = item(1, sword, 0);
    EXPECT_EQ(describeEquipment(piece, wearerOf(piece, TYPE_BAG)).base, "物理攻击: 4-9<br>");
    // At a hero's position, the same sword is read for job 3: the numbers stay, but the kind of
    // attack changes.
    piece.location = {TYPE_EQUIP, 0, 41};
    EXPECT_EQ(describeEquipment(piece, wearerOf(piece, TYPE_EQUIP)).base, "魔法攻击: 4-9<br>");
}

TEST_F(ItemTip, PropertyLines) {
    EXPECT_EQ(parsePropValue(PROP_INDEX_CRIT_RATIO, 7), "0.07%");
    EXPECT_EQ(parsePropValue(PROP_INDEX_CRIT_RATIO, 1234), "12.34%");
    const PropList list = parsePropCfg("6-5,8-7,1");
    // The factor halves 4-9 to 2 and 4.5, which is shown as 5. Lines with zeros stay because they
    // aren't filtered; the next check filters them.
    EXPECT_EQ(parseBasePropStr(getItemEffect(1), list, {.filterZero = false, .propName = "+%s", .fsFactor = 0.5}),
              "+2-5<br>+0-0<br>+0<br>");
    EXPECT_THAT(
        parsePropStr(*getItemEffect(1), list, {.strenEffec = getItemEffect(6), .strenStr = "(%d~%d)", .filterZero = true}),
        testing::EndsWith(">4-9(8~20)</font><br>"));

    const stItem cut{.Nonpareils = {{90, PROP_INDEX_MAXDC, 9}, {90, PROP_INDEX_MINDC, 2}, {10, PROP_INDEX_HP, 20}}};
    EXPECT_EQ(getRuneNonpProp(cut, PROP_INDEX_MAXDC, 90), "2-9(极品)");
    EXPECT_EQ(getRuneNonpProp(cut, PROP_INDEX_HP, 10), "27");
}

TEST(SoulChains, NameTheStepReachedOrTheNext) {
    const Chain chain{{3}, {5}, {8}};
    // The thresholds are 3, 5 and 8, and the one weak entry among nines decides. Weakest 5 has
    // reached the second step, so the third, index 2, is named; 9 is past the last and stays
    // there.
    for (const auto& [weakest, step] : {std::pair{2, 0u}, {5, 2u}, {7, 2u}, {9, 2u}}) {
        std::array<int, 10> levels;
        levels.fill(9);
        levels[4] = weakest;
        EXPECT_EQ(getStrenSoulChainCfg(chain, levels), step) << weakest;
    }
    // A total of 4 has reached step 0 and goes for step 1; exactly 5 gives 1 for both. Below the
    // first threshold and past the last, both answers stay at that end of the chain.
    for (const auto& [total, reached, next] : {std::tuple{1, 0u, 0u}, {4, 0u, 1u}, {5, 1u, 1u}, {99, 2u, 2u}})
        EXPECT_EQ(std::pair(getStoneSoulEffect(chain, total), getStoneSoulEffect(chain, total, true)),
                  (std::pair<std::size_t, std::size_t>(reached, next)))
            << total;
}

}
}
