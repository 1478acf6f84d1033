#include "engine/component/Q8UIManager.h"
#include "game/equipment/blessing.h"
#include "game/items/TestItems.h"
#include "game/map/TestMap.h"
#include "game/shops/records.h"
#include "ui/equipment/blessing/WeaponBlessDialog.h"

#include <gmock/gmock.h>

namespace equipment {
namespace {

struct Blessing : testing::Test, items::TestItems {
    static constexpr auto name = "WeaponBlessDialog";
    static constexpr int oil = 25, once = 11, automatic = 12, autoBuy = 10, staff = 2008;
    static constexpr u64 wornId = 1, spareId = 2, oilId = 3;

    Blessing() {
        wear({item(wornId, sword, items::EQUIP_WEAPONS)});
        give({spare()});
        server.push(stMallGetAllItemRetDecoder{.items = {{.dwItemid = oil, .dwPrices = 3, .btCostType = CostType::giftCoupons},
                                                         {.dwItemid = oil, .dwPrices = 20, .btCostType = CostType::ingots}}});
        me().m_dwMoney = 20;
        openDialog(name, {.argument = "25"});
        frame();
    }
    static items::stItem spare(int luck = 0) {
        items::stItem weapon = item(spareId, sword, 0);
        if (luck > 0) weapon.Nonpareils = {{1, items::PROP_INDEX_LUCKY, 1}, {2, items::PROP_INDEX_LUCKY, luck - 1}};
        return weapon;
    }
    void holdOil(int count) { update(items::TYPE_BAG, item(oilId, oil, 1, count)); }
    void tapCandidate(int index) { tap(WeaponBlessDialog::getme().get<Q8Panel>(5).toGlobal({50 + 105 * float(index), 40})); }
    auto blessings() const { return std::ranges::count(requests(), "weaponLukcy(2,0,25)"); }
    auto purchases() const { return server.sent<stMallBuyItemEncoder>().size(); }
    static bool isAutomatic() { return WeaponBlessDialog::getme().get<Q8Button>(automatic).text() == "自动祝福中"; }
};

TEST_F(Blessing, ListsWornWeaponsAndThoseNoWorse) {
    const auto listed = [] {
        std::vector<Id64> ids;
        for (const items::stItem* weapon : weaponsToBless(store())) ids.push_back(weapon->i64ItemID);
        return ids;
    };
    // The plain staff isn't listed: another job's weapon must have a higher score than the worn one.
    give({spare(), item(4, staff, 1), improved(item(5, staff, 2), 1), improved(item(6, ring, 3), 999)});
    EXPECT_THAT(listed(), testing::ElementsAre(Id64{wornId}, Id64{spareId}, Id64{5}));
    wear({improved(item(7, staff, 41), 50)});
    EXPECT_THAT(listed(), testing::ElementsAre(Id64{wornId}, Id64{7}));
}

TEST_F(Blessing, RefusesWithoutWeaponOilOrIngots) {
    tap(name, automatic);
    EXPECT_EQ(shownNotice(), "请先选择要祝福的武器");
    EXPECT_TRUE(isAutomatic());
    tapCandidate(1);
    pass(1100ms);
    EXPECT_EQ(shownNotice(), "祝福油不足");
    EXPECT_FALSE(isAutomatic());

    me().m_dwMoney = 19;
    tap(name, autoBuy);
    tap(name, automatic);
    EXPECT_EQ(shownNotice(), "元宝不足，无法购买祝福油");
    EXPECT_FALSE(isAutomatic());
    EXPECT_EQ(blessings(), 0);
    EXPECT_EQ(purchases(), 0u);
}

TEST_F(Blessing, TheModeEndsAtLuckSevenAndWithTheDialog) {
    holdOil(9);
    tapCandidate(1);
    tap(name, automatic);
    pass(1100ms);
    update(items::TYPE_BAG, spare(7));
    pass(3s);
    EXPECT_EQ(blessings(), 2);
    EXPECT_FALSE(isAutomatic());

    tap(name, automatic);
    WeaponBlessDialog::getme().hide();
    pass(3s);
    EXPECT_EQ(blessings(), 3);
}

TEST_F(Blessing, TheModeEndsWhenTheHudPutsOnABetterWeapon) {
    holdOil(9);
    tapCandidate(0);
    tap(name, automatic);
    EXPECT_TRUE(isAutomatic());
    wear({item(4, sword, items::EQUIP_WEAPONS)});
    update(items::TYPE_BAG, item(wornId, sword, 2));
    EXPECT_FALSE(isAutomatic());
}

TEST_F(Blessing, BuysOneOilAtATime) {
    tapCandidate(1);
    tap(name, autoBuy);
    tap(name, automatic);
    pass(2500ms);
    tap(name, once);
    tap(name, automatic); // the oil that is already paid for is still used
    EXPECT_EQ(purchases(), 1u);
    holdOil(1);
    EXPECT_EQ(blessings(), 1);

    server.push(BagItemDeleteDecoder{items::TYPE_BAG, {oilId}});
    answer();
    tap(name, automatic);
    pass(20s); // the server doesn't answer this purchase
    EXPECT_EQ(purchases(), 2u);
    EXPECT_FALSE(isAutomatic());
}

TEST_F(Blessing, ALostLineBuysNoOilAndHoldsNoneUp) {
    tapCandidate(1);
    tap(name, autoBuy);
    server.close();
    tap(name, once);
    comeBack();
    TestMap::relogin();
    wear({item(wornId, sword, items::EQUIP_WEAPONS)});
    update(items::TYPE_BAG, spare());
    tap(name, once); // the bag's list hasn't arrived yet, and may contain oil
    EXPECT_EQ(purchases(), 0u);
    holdOil(1);
    tap(name, once);
    EXPECT_EQ(blessings(), 1);
    give({spare()});
    tap(name, once);
    EXPECT_EQ(purchases(), 1u) << "the unanswered blessing brings no oil";
}

TEST_F(Blessing, ALookAtAnotherWeaponEndsWhatWasBegun) {
    tapCandidate(1);
    tap(name, autoBuy);
    tap(name, automatic);
    tapCandidate(0);
    EXPECT_FALSE(isAutomatic());
    EXPECT_EQ(purchases(), 1u);
    holdOil(9);
    pass(3s);
    EXPECT_THAT(requests(), testing::Not(testing::Contains(testing::StartsWith("weaponLukcy"))));
}

TEST_F(Blessing, FollowsTheChosenWeaponAndNoOther) {
    holdOil(9);
    tapCandidate(1);
    store().move({spareId}, {items::TYPE_BAG, 0, 0}, {items::TYPE_EQUIP, 0, 31}); // a hero takes it
    tap(name, automatic);
    server.push(BagItemDeleteDecoder{items::TYPE_EQUIP, {spareId}});
    pass(3s);
    EXPECT_THAT(requests(), testing::Contains(testing::StartsWith("weaponLukcy")).Times(1));
    EXPECT_THAT(requests(), testing::Contains("weaponLukcy(2,1,25)"));
    EXPECT_FALSE(isAutomatic());
}

}
}
