#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "ui/character/characterDialog.h"

#include <gmock/gmock.h>

namespace character {
namespace {

struct RebirthTab : testing::Test, items::TestItems {
    RebirthTab() {
        me().setLevel(40);
        openDialog("characterDialog", {.page = "rebirth"});
        frame();
    }
    template <class T = Q8Panel> static T& control(int id) { return characterDialog::getme().get<T>(id); }
    static std::string label(int id) { return control<Q8Label>(id).text(); }
    void tellState(int cultivation) {
        script(formatText(R"(opendialog`characterDialog`5`{"xw": %d, "maxxw": 100, "xwlvl": 1, "beforelvl": 40, "afterlvl": 30,
                             "effid": 192101})",
                          cultivation));
    }
    void tellExchange() {
        script(R"(opendialog`characterDialog`6`{"xw": 20, "count": 0, "exp": 500, "gold": 70, "pill": 1401, "superpill": 1402})");
    }
    auto sent(const char* text) const { return std::ranges::count(requests(), text); }
};

TEST_F(RebirthTab, WritesBothLevelsInNumeralsUpToTheHighest) {
    const auto glyphs = [](int block, int first, int second) {
        std::string shown;
        for (const int id : {first, second})
            if (control(block).visible() && control(id).visible()) shown += control(id).getImageURL();
        return shown;
    };
    const std::string ten = "prop_num1_10";
    const struct {
        int level;
        std::string current, next;
    } cases[] = {{0, "", "prop_num1_1"},
                 {10, ten, ten + "prop_num1_1"},
                 {15, ten + "prop_num1_5", ""},
                 {14, ten + "prop_num1_4", ten + "prop_num1_5"}};
    for (const auto& [level, current, next] : cases) {
        me().m_nRLevel = level;
        tellState(0);
        EXPECT_EQ(glyphs(623, 624, 626), current) << level;
        EXPECT_EQ(glyphs(627, 628, 630), next) << level;
        EXPECT_EQ(control(205).visible(), level == 15);
        EXPECT_EQ(control<Q8Label>(479).visible(), level < 15);
    }
}

TEST_F(RebirthTab, NeedsFullCultivationAndPlaysTheEffectAtTheNewLevel) {
    tellState(99);
    EXPECT_EQ(requests().back(), "getXiuWeiPanel(0)");
    EXPECT_EQ(label(479), "角色达到" + RED_COLOR("1转") + GREEN_COLOR("40级") + "可转生至" + GREEN_COLOR("2转30级"));
    for (const bool insists : {false, false, true}) {
        tap("characterDialog", 93);
        if (insists) tap("characterDialog", 93);
        EXPECT_EQ(stagenoticelabel::getme().nowHintStr(), "修为不足，无法转生");
        pass(1s);
        EXPECT_EQ(control(95).y(), insists ? 76 : 633);
    }
    EXPECT_EQ(sent("zhuanSheng(0)"), 0);

    script("opendialog`characterDialog`7+100");
    EXPECT_EQ(label(478), "100/100");
    tap("characterDialog", 93);
    EXPECT_EQ(sent("zhuanSheng(0)"), 1);
    tellState(100);
    EXPECT_FALSE(control<Q8Animation>(710).running());
    me().m_nRLevel = 1;
    tellState(0);
    EXPECT_TRUE(control<Q8Animation>(710).running());
}

TEST_F(RebirthTab, ComparesThePropertiesOfThisLevelAndTheNext) {
    tellState(0);
    EXPECT_THAT(label(162), testing::HasSubstr("6-12"));
    EXPECT_THAT(label(163), testing::HasSubstr("12-24"));
}

TEST_F(RebirthTab, MarksWhatAnExchangeLacks) {
    tellExchange();
    EXPECT_EQ(label(112), RED_COLOR("0"));
    EXPECT_EQ(label(109), RED_COLOR("70"));
    me().m_dwBindGold = 70;
    for (const int level : {79, 80, 81}) {
        me().setLevel(level);
        frame();
        EXPECT_EQ(label(481) == RED_COLOR("500"), level == 80) << level;
    }
    EXPECT_NE(label(109), RED_COLOR("70"));
}

TEST_F(RebirthTab, SellsThePillsOnceTheCatalogueHasThem) {
    tellExchange();
    tap("characterDialog", 127);
    pass(1s);
    tap("characterDialog", 125);
    EXPECT_THAT(requests(), testing::Each(testing::Not(testing::StartsWith("goumai_sys"))));

    stMallGetAllItemRetDecoder catalogue;
    catalogue.items.push_back({.dwItemid = 1401, .dwPrices = 100, .btCostType = CostType::giftCoupons, .nMinBuyCount = 1});
    catalogue.items.push_back({.dwItemid = 1402, .dwPrices = 450, .btCostType = CostType::gold, .nMinBuyCount = 1});
    server.push(catalogue);
    frame();
    tap("characterDialog", 125);
    tap("characterDialog", 126);
    EXPECT_EQ(label(166), "450");
    EXPECT_EQ(sent("goumai_sys,14012()"), 1);
    EXPECT_EQ(sent("goumai_sys,14021()"), 1);
}

}
}
