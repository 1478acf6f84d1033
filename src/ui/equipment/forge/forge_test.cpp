#include "engine/component/Ink.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/shops/records.h"
#include "ui/equipment/forge/EquipDialog.h"
#include "ui/widgets/SoulChainTip.h"

#include <gmock/gmock.h>

namespace equipment {

namespace {

using testing::HasSubstr;
using testing::Not;

// A warrior of level 40 with 1000 gold and 100 ingots. Ore costs 10 ingots.
struct TestForge : items::TestItems {
    static constexpr int ore = 200, helmetButton = 38, weaponButton = 18;

    TestForge() {
        subject = "EquipDialog";
        setLevel(40);
        stMallGetAllItemRetDecoder catalogue;
        catalogue.items.push_back(
            {.dwItemid = ore, .dwPrices = 10, .btType = ShopType::materials, .btCostType = CostType::ingots});
        server.push(catalogue);
        give({});
        pass(100ms);
    }
    void setLevel(int level) {
        server.push(AvatarBaseAbilityDecoder{.dwLevel = u16(level), .nNowHp = 100, .dwGold = 1000, .dwZhuGold = 100});
        pass(100ms);
    }
    void open(const Wish& wish = {}) {
        openDialog("EquipDialog", wish);
        pass(100ms);
    }
    void tell(const std::string& code) {
        script("opendialog`EquipDialog`" + code);
        pass(20ms);
    }
    void tellTerms(int count, int gold = 100) {
        tell(formatText(R"(1`{"lvl": 0, "gold": %d, "itemid": 200, "count": %d})", gold, count));
    }
    void hold(int baseId, int count) {
        give({item(1, baseId, 0, count)});
        pass(20ms);
    }
    void press(int id) {
        tap(id);
        pass(20ms);
    }
    void tellStones(const std::string& weapon) {
        std::string stones, terms;
        for (int position = 0; position < 10; ++position) {
            stones += (position ? "," : "") + (position == 3 ? weapon : "{}");
            terms += formatText(R"(%s{"pbj": %d, "yuanbao": 9, "item": {"index": 200, "num": 2}})", position ? "," : "",
                                int(position == 3));
        }
        script(formatText(R"(equipStrenLvls`4`{"playerlvl": [%s], "openlvl": [%s]})", stones, terms));
        pass(100ms);
    }
    auto sent(const std::string& start) const {
        return std::ranges::count_if(requests(), [&](const std::string& request) { return request.starts_with(start); });
    }
    auto attempts() const { return sent("equipIntensify"); }
    auto purchases() const { return server.sent<stMallBuyItemEncoder>(); }
};

}

TEST(Strengthening, RepeatsWithoutAnswersUntilSomethingEndsIt) {
    const std::pair<const char*, void (*)(TestForge&)> ends[] = {
        {"a new level", [](TestForge& game) { game.script(R"(equipStrenLvls`3`{"type": 0, "pos": 3, "lvl": 1})"); }},
        {"another position", [](TestForge& game) { game.press(game.helmetButton); }},
        {"the hero's side", [](TestForge& game) { game.press(17); }},
        {"another tab", [](TestForge& game) { game.press(soulStoneTab); }},
        {"hiding", [](TestForge& game) { game.dialog(game.subject).hide(); }},
        {"closing", [](TestForge& game) { game.dialog(game.subject).Close(); }},
        {"no ore", [](TestForge& game) { game.hold(game.ore, 1); }},
        {"no gold", [](TestForge& game) { game.tellTerms(5, 1001); }}};
    for (const auto& [why, end] : ends) {
        SCOPED_TRACE(why);
        TestForge game;
        game.hold(game.ore, 50);
        game.open();
        game.tellTerms(5);
        game.press(102);
        game.pass(700ms);
        EXPECT_EQ(game.sent("equipIntensify(0,3)"), 3);
        end(game);
        game.pass(300ms);
        const auto before = game.attempts();
        game.hold(game.ore, 50);
        game.tellTerms(5);
        game.pass(1s);
        EXPECT_EQ(game.attempts(), before);
    }
}

TEST(Strengthening, BuysWhatIsMissingOnceAndGoesOnWhenItComes) {
    for (const int button : {101, 102}) {
        TestForge game;
        game.hold(game.ore, 2);
        game.open();
        game.tellTerms(5);
        game.press(98);
        for (int taps = 0; taps < 3; ++taps) {
            game.press(button);
            game.pass(500ms);
        }
        ASSERT_EQ(game.purchases().size(), 1u);
        EXPECT_EQ(game.purchases()[0].nCount, 3);
        EXPECT_EQ(game.attempts(), 0);
        game.hold(game.ore, 5);
        game.pass(1s);
        if (button == 101) EXPECT_EQ(game.attempts(), 1);
        else EXPECT_GT(game.attempts(), 3);
    }
}

TEST(Strengthening, OnlyBuyingWaitsForTheBagsList) {
    for (const bool buys : {true, false}) {
        TestForge game;
        game.hold(game.ore, 50);
        game.open();
        game.tellTerms(5);
        if (buys) game.press(98);
        game.press(102);
        TestMap::relogin();
        game.pass(1s);
        const auto before = game.attempts();
        game.update(items::TYPE_BAG, game.item(1, game.ore, 0, 5));
        game.pass(1s);
        EXPECT_GT(game.attempts(), before) << "the automatic mode goes on";

        game.update(items::TYPE_BAG, game.item(1, game.ore, 0, 4));
        game.press(101);
        EXPECT_THAT(game.purchases(), testing::IsEmpty());
        EXPECT_EQ(shownNotice(), buys ? "" : "黑铁矿不足");
        game.pass(10s); // buying no longer waits for the bag's list
        EXPECT_EQ(game.purchases().size(), buys ? 1u : 0u);
    }
}

TEST(Strengthening, APurchaseThatIsLostOrLeftBehindIsFollowedByNothing) {
    for (const bool isLost : {true, false}) {
        TestForge game;
        game.open();
        game.tellTerms(5);
        game.press(98);
        game.press(102);
        game.pass(300ms);
        if (isLost) game.pass(shops::PendingPurchases::patience + 1s);
        else game.press(game.helmetButton);
        game.tellTerms(5);
        game.hold(game.ore, 5);
        game.pass(1s);
        EXPECT_EQ(game.purchases().size(), 1u);
        EXPECT_EQ(game.attempts(), 0);
    }
}

TEST(Strengthening, ARefusedPurchaseIsMadeAnewByTheNextTap) {
    constexpr i8 bagIsFull = 3;
    TestForge game;
    game.open();
    game.tellTerms(5);
    game.press(98);
    game.press(101);
    game.pass(3s);
    game.server.push(stToNpcCancel{stToNpcCancel::mallPurchase, bagIsFull});
    game.answer();
    game.press(101);
    EXPECT_EQ(game.purchases().size(), 2u);
    game.pass(3s);
    game.hold(game.ore, 5);
    EXPECT_EQ(game.attempts(), 1) << "the first one's wait is over";
}

TEST(Strengthening, APurchaseIsRememberedByTheNextDialog) {
    TestForge game;
    for (int opening = 0; opening < 2; ++opening) {
        closeDialog("EquipDialog");
        game.open();
        game.tellTerms(5);
        game.press(98);
        game.press(101);
    }
    EXPECT_EQ(game.purchases().size(), 1u);
    game.hold(game.ore, 5);
    EXPECT_EQ(game.attempts(), 1);
}

TEST(Strengthening, BuysNeitherByAnotherPositionsCostsNorBeyondThePurse) {
    TestForge game;
    game.open();
    game.tellTerms(5);
    game.press(98);
    game.dealWithAll();
    for (const int button : {game.helmetButton, game.weaponButton, 101}) game.press(button);
    game.tell(R"(1`{"lvl": 7, "itemid": 200, "count": 9})"); // a late answer about the helmet
    game.press(101);
    game.dealWithAll();
    game.tellTerms(11); // 110 ingots
    game.press(101);
    EXPECT_TRUE(game.purchases().empty());
    EXPECT_EQ(game.attempts(), 0);
}

TEST(Strengthening, AFailureShowsTheProgressGainedForAMoment) {
    TestForge game;
    game.open();
    game.tell(R"(1`{"lvl": 0, "curexp": 25, "maxexp": 100})");
    game.tell("1002");
    game.tell(R"(1`{"lvl": 0, "curexp": 40, "maxexp": 100})");
    EXPECT_EQ(game.textOf(541), "进度+15");
    EXPECT_TRUE(game.control(541).visible());
    game.pass(900ms);
    EXPECT_FALSE(game.control(541).visible());
}

TEST(Strengthening, AnAttemptsAnswerIsAboutThePieceThatWasTried) {
    const std::string terms = R"(1`{"lvl": %d, "curexp": %d, "maxexp": 100, "gold": 100, "itemid": 200, "count": 5})";
    TestForge game;
    game.hold(game.ore, 50);
    game.open();
    game.tell(formatText(terms, 0, 0));
    game.dealWithAll();
    game.press(101);
    game.pass(doubleTapTime);
    game.press(game.helmetButton);
    game.press(102);
    game.tell("1002");
    game.tell(formatText(terms, 3, 35));
    EXPECT_FALSE(game.control(541).visible());
    game.dealWithAll();
    game.tell(formatText(terms, 0, 0));
    game.pass(500ms);
    EXPECT_FALSE(game.control(541).visible());
    EXPECT_EQ(game.sent("equipIntensify(0,3)"), 1);
    EXPECT_GT(game.attempts(), 2) << "the helmet's run goes on";
}

TEST(Forge, GatesComeFirstThenTheWishThenTheHints) {
    const std::string stones = R"({"t2": "hs", "st": 1, "co": 1})";
    const struct {
        int level;
        std::string hints, wished, code, lands;
    } cases[] = {{40, "", "", "", "strengthen"},
                 {40, stones, "", "", "soulstones"},
                 {40, stones + R"(, {"t2": "qh", "st": 2, "co": 3})", "", "", "strengthen"},
                 {40, stones + R"(, {"t2": "qh", "st": 1, "co": 3})", "", "", "soulstones"},
                 {10, stones, "", "", "strengthen"},
                 {40, stones, "strengthen", "", "strengthen"},
                 {40, stones, "outside", "", "strengthen"},
                 {40, stones, "godequipment", "", "godequipment"},
                 {10, "", "godequipment", "", "strengthen"},
                 {40, stones, "", "201", "godequipment"},
                 {10, "", "", "200", "strengthen"}};
    for (const auto& [level, hints, wished, code, lands] : cases) {
        SCOPED_TRACE(formatText("%d %s %s %s", level, hints, wished, code));
        TestForge game;
        game.setLevel(level);
        game.script(R"(opendialog`IconTip`1`{"dz": {"dz": {"content": [)" + hints + "]}}}");
        game.pass(100ms);
        if (code.empty()) game.open({.page = wished});
        else game.tell(code);
        EXPECT_TRUE(dialogIsShown("EquipDialog", lands));
        EXPECT_EQ(game.sent("IntensifyPanel"), lands == "strengthen" ? 1 : 0);
        EXPECT_EQ(game.textOf(21) == "+0", lands == "strengthen") << "only the page that shows writes on the board";
        EXPECT_EQ(game.control(strengthenTab).visible(), wished != "godequipment" || level < 30);
    }
}

TEST(Forge, LevelsAndStonesAtTheirBorders) {
    for (const auto& [level, shown] : {std::pair{0, "+0"}, {15, "+15"}, {16, "+1S"}, {30, "+15S"}})
        EXPECT_EQ(StrenGrade{level}.text(), shown);

    const std::pair<hud::EquipLevels::Stones, int> stones[] = {{{3, 3, 2}, 3},    {{3, 3, 3}, 4},       {{4, 4, 4, 3}, 4},
                                                               {{4, 4, 4, 4}, 5}, {{5, 5, 5, 5, 4}, 5}, {{5, 5, 5, 5, 5}, 6}};
    for (const auto& [steps, open] : stones) {
        hud::EquipLevels levels;
        levels.setSoulStones(0, steps);
        EXPECT_EQ(openStoneCount(levels, 0), open);
    }

    TestForge game;
    hud::EquipLevels levels;
    levels.setSoulStones(0, {0, 2});
    EXPECT_EQ(soulStoneFightPower(levels, 1), items::getFightPower(*items::getItemEffect(213202), 1)); // defence stone, level 2
}

TEST(SoulStones, TheNextInTheirOrderIsRaisedWhereOneIsAtItsTopAlready) {
    const TestForge game;
    const std::vector<int> order = readUpgradeOrder();
    const std::pair<hud::EquipLevels::Stones, int> cases[] = {{{1}, 2},
                                                              {{12, 12, 12, 11, 11, 10}, 4},
                                                              {{12, 12, 12, 12, 12, 11}, 6},
                                                              {{10, 12, 12, 12, 12, 12}, 1},
                                                              {{12, 12, 12, 12, 12, 12}, 6}};
    for (const auto& [stones, step] : cases) {
        hud::EquipLevels levels;
        levels.setSoulStones(0, stones);
        EXPECT_EQ(stepToRaise(order, levels, 0), step) << testing::PrintToString(stones);
    }
}

TEST(SoulStones, RaiseTheNextStepOfWhatIsMarked) {
    TestForge game;
    game.tellStones(R"({"1": 1})");
    game.open({.page = "soulstones"});
    game.tell(R"(3`{"curexp": 9, "needexp": 5})");
    game.press(184);
    EXPECT_EQ(game.requests().back(), "upgradeSoulStone(0,3,2,0)");
    game.tellStones(R"({"1": 1, "2": 1})");
    EXPECT_EQ(game.requests().back(), "soulStonePanel(0,3,3)") << "the price is that of the next step";
    game.tell(R"(3`{"curexp": 4, "needexp": 6})");

    game.press(671); // the helmet's activation
    EXPECT_EQ(game.control<Q8Panel>(439).host()->ID, game.helmetButton);
    game.press(666); // closes the question about the activation
    game.press(184); // does nothing: the helmet's price hasn't arrived
    EXPECT_EQ(game.sent("upgradeSoulStone"), 1);
    game.tell(R"(3`{"curexp": 9, "needexp": 7})");
    game.pass(doubleTapTime);
    game.press(184);
    EXPECT_EQ(game.requests().back(), "upgradeSoulStone(0,0,1,0)");
    game.press(671);
    game.press(665);
    EXPECT_EQ(game.requests().back(), "SoulStoneActive(0,0,0)");
    game.press(156);
    EXPECT_EQ(game.requests().back(), "soulStonePanel(1,0,1)");
}

TEST(SoulStones, QuickTapsRaiseOneAfterAnotherButSpendNoIngotsUnseen) {
    const std::tuple<int, bool, int> cases[] = {{1, false, 2}, {8, true, 1}};
    for (const auto& [level, paysIngots, orders] : cases) {
        TestForge game;
        const auto tell = [&](int first) {
            game.tellStones(formatText(R"({"1": %d, "2": %d, "3": %d, "4": %d, "5": %d, "6": %d})", first, level, level, level,
                                       level, level));
        };
        tell(level);
        game.open({.page = "soulstones"});
        game.tell(R"(3`{"curexp": 9, "needexp": 5})");
        if (paysIngots) game.press(705);
        for (int taps = 0; taps < 2; ++taps) game.press(184); // the second would raise the same stone again
        EXPECT_EQ(game.sent("upgradeSoulStone"), 1);
        tell(level + 1);
        game.press(184);
        EXPECT_EQ(game.sent("upgradeSoulStone"), orders) << level;
    }
}

TEST(SoulStones, AnActivationsCostIsColouredByItsOwnItem) {
    constexpr int usualKey = 116, helmetsCost = 672;
    TestForge game;
    game.tellStones("{}"); // a position's activation costs two ore
    game.open({.page = "soulstones"});
    for (const auto& [held, count, isGreen] : {std::tuple{usualKey, 9, false}, {game.ore, 1, false}, {game.ore, 2, true}}) {
        game.hold(held, count);
        EXPECT_EQ(game.control<Q8Label>(helmetsCost).caption().format().colour == green, isGreen) << held << '*' << count;
    }
}

TEST(SoulStones, TheOptionCountsOnlyWhileItShowsAndTheTopIsRefused) {
    TestForge game;
    const auto all = [](int level) {
        return replaceAll(R"({"1": L, "2": L, "3": L, "4": L, "5": L, "6": L})", "L", toText(level));
    };
    game.tellStones(all(8));
    game.open({.page = "soulstones"});
    game.tell(R"(3`{"curexp": 9, "needexp": 5})");
    game.press(705);
    for (const int level : {8, 7, 12}) {
        game.tellStones(all(level));
        game.press(184);
        game.answer();
    }
    EXPECT_EQ(game.sent("upgradeSoulStone"), 2);
    EXPECT_EQ(game.sent("upgradeSoulStone(0,3,1,1)"), 1);
}

TEST(LegendEquipment, ExchangesOnlyWhatTheTableHasAndTheBagCanPay) {
    TestForge game;
    game.open({.page = "godequipment"});
    game.tell(R"(5`{"4161": {"itemid": 213, "consume": 10, "getcnt": 1, "reverse": 8}})");
    game.press(50); // the right ring is exchanged like the left one
    game.press(326);
    game.pass(1s);
    game.press(332);
    EXPECT_EQ(shownNotice(), "兑换材料不足");
    game.hold(213, 10);
    for (int piece = 0; piece < 2; ++piece) {
        game.press(332);
        alertdialogmanager::getme().ok();
        game.pass(500ms);
    }
    EXPECT_EQ(game.sent("exchangeLegendEquip(4161,0)"), 2) << "each yes is for one more";

    game.press(game.helmetButton);
    for (const int button : {332, 535, 540}) EXPECT_FALSE(game.control(button).enabled());
}

TEST(LegendEquipment, AdvancesWithBothMaterialsAndTheRebirths) {
    const struct {
        std::string terms;
        bool advances;
    } cases[] = {{R"("drillnum": 5, "zslvl": 0)", true},
                 {R"("drillnum": 6, "zslvl": 0)", false},
                 {R"("drillnum": 5, "zslvl": 1)", false},
                 {R"("drillnum": 5, "zslvl": 0, "soulid": 214, "soulnum": 1)", false}};
    for (const auto& [terms, advances] : cases) {
        TestForge game;
        items::stItem weapon = game.item(2, 4131, items::EQUIP_GOD_WEAPON);
        weapon.btBinding = 8;
        game.wear({weapon});
        game.hold(213, 5);
        game.open({.page = "godequipment"});
        EXPECT_EQ(game.sent("legednEquipPanel(13)"), 1);
        game.tell(R"(4`{"drillid": 213, )" + terms + "}");
        game.press(201);
        EXPECT_EQ(game.sent("advanceLegendEquip(13)"), advances ? 1 : 0) << terms;
    }
}

TEST(LegendEquipment, DoesNotAdvanceByTheCostsOfAnotherLevelOrSlot) {
    TestForge game;
    const auto activated = [&](u64 id, int baseId, int slot) {
        items::stItem piece = game.item(id, baseId, slot);
        piece.btBinding = 8;
        return piece;
    };
    game.wear({activated(2, 4131, items::EQUIP_GOD_WEAPON), activated(3, 4101, items::EQUIP_GOD_HEAD)});
    game.hold(213, 50);
    game.open({.page = "godequipment"});
    const std::string terms = R"(4`{"drillid": 213, "drillnum": 5, "zslvl": 0})";
    game.tell(terms);
    game.update(items::TYPE_EQUIP, activated(2, 4132, items::EQUIP_GOD_WEAPON));
    game.press(201);
    game.dealWithAll();
    for (const int position : {game.helmetButton, game.weaponButton}) game.press(position), game.pass(doubleTapTime);
    game.tell(terms); // the helmet's
    game.press(201);
    EXPECT_EQ(game.sent("advanceLegendEquip"), 0);
    game.dealWithAll();
    game.tell(terms);
    game.press(201);
    EXPECT_EQ(game.requests().back(), "advanceLegendEquip(13)");
}

TEST(SoulChainTip, ShowsTheStepReachedAndTheNext) {
    TestForge game;
    const auto body = [](SoulChain chain) { return describeSoulChain(chain, true).body; };
    const auto strengthenAll = [&](int level) {
        game.script("equipStrenLvls`1`" + replaceAll("[L,L,L,L,L,L,L,L,L,L]", "L", toText(level)));
        game.pass(20ms);
        return body(SoulChain::strengthening);
    };
    EXPECT_THAT(strengthenAll(4), AllOf(HasSubstr("+5(0/10)"), Not(HasSubstr("+10("))));
    EXPECT_THAT(strengthenAll(7), AllOf(HasSubstr("+5(10/10)"), HasSubstr("+10(0/10)")));
    EXPECT_THAT(strengthenAll(20), AllOf(HasSubstr("+15(10/10)"), HasSubstr("+5S(10/10)")));

    EXPECT_THAT(body(SoulChain::level), AllOf(HasSubstr("60级装备(0/8)"), Not(HasSubstr("40级"))));
    std::vector<items::stItem> outfit;
    for (const int position : {0, 1, 4, 5, 6, 7, 8, 9})
        outfit.push_back(game.item(u64(position + 1), game.ringOfLevel60, position));
    game.wear(outfit);
    game.pass(20ms);
    EXPECT_THAT(body(SoulChain::level), AllOf(HasSubstr("60级装备(8/8)"), HasSubstr("70级装备(0/8)")));

    EXPECT_THAT(body(SoulChain::soulStones), AllOf(HasSubstr("(0/30)"), HasSubstr("(0/80)")));
}

TEST(SoulChainTip, StaysOnStageAndHidesAtATouchElsewhere) {
    TestForge game;
    game.open();
    game.press(120);
    const SoulChainTip& tip = SoulChainTip::getme();
    EXPECT_EQ(tip.y() + tip.height(), stageHeight() - 20);

    int hidings = 0;
    tip.listen(Q8UIManager::getme().dialogHidden, [&](Q8Dialog&) { ++hidings; });
    game.tap(game.control(120).toGlobal({20, 20})); // the tip covers the button's middle
    EXPECT_EQ(hidings, 0);
    game.press(game.helmetButton);
    EXPECT_FALSE(tip.visible());
}

}
