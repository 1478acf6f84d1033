#include "game/items/recycling/Recycling.h"

#include "game/items/TestItems.h"
#include "game/items/Wearer.h"
#include "game/items/recycling/ExperienceHold.h"

#include <gmock/gmock.h>

namespace items {
namespace {

struct Recycler : testing::Test, TestItems {
    static constexpr int forMages = 2008;
    Recycling& recycling = Recycling::getme();

    void giveSpare(int count, int others = 0) {
        std::vector<stItem> all;
        for (int i = 0; i < count + others; ++i) all.push_back(item(u64(i + 1), i < count ? forMages : potion, i));
        give(all);
    }
    int hintWith(int count, int others = 0) {
        giveSpare(count, others);
        recycling.checkCollectItems();
        return recycling.huishoucnt();
    }
};

TEST_F(Recycler, RulesReadTheirRanges) {
    const struct {
        const char *rule, *label;
        std::vector<bool> takes; // whether it takes an item of level 1, of level 5, of level 60, and of level 80 with a rebirth
    } cases[] = {
        {"lv&5<=", "点击回收5级以及以下装备(7)", {true, true, false, false}},
        {"lv&5<", "点击回收5级以下装备(7)", {true, false, false, false}},
        {"lv&5>=", "点击回收5级以及以上装备(7)", {false, true, true, false}},
        {"lv&5>", "点击回收5级以上装备(7)", {false, false, true, false}},
        {"lv&2-60", "点击回收2-60级装备(7)", {false, true, true, false}},
        {"zs&1", "点击回收1转装备(7)", {false, false, false, true}},
        {"zs&x", "点击回收0转装备(7)", {false, false, false, false}},
    };
    for (const auto& each : cases) {
        const RecycleRule rule{each.rule};
        std::vector<bool> takes;
        for (const int id : {ring, ringOfLevel5, ringOfLevel60, 2015}) takes.push_back(rule.matches(*getItemBase(id)));
        EXPECT_EQ(takes, each.takes) << each.rule;
        EXPECT_EQ(rule.label(7), each.label);
    }
}

TEST_F(Recycler, TheFirstEntryThatCoversTheDayHoldsOrElseTheLast) {
    const Json entries =
        Json::parse(R"([{"day": "8-", "limits": []}, {"day": "30+", "limits": ["a&1"]}, {"day": "20", "limits": ["a&1", "a&2"]},
                                         {"day": "5", "limits": ["a&1", "a&2", "a&3"]}])");
    for (const auto& [day, rules] : {std::pair{5, 0u}, {8, 0u}, {9, 3u}, {20, 2u}, {30, 3u}, {31, 1u}})
        EXPECT_EQ(rulesForDay(entries, day).size(), rules) << day;
}

TEST_F(Recycler, WhatAnybodyNeedsIsNotOffered) {
    const stItem plain = item(1, ring, 0);
    const auto worn = [](u64 id, int position, int points) { return improved(item(id, ring, position), points); };
    wear({worn(10, EQUIP_RING_LEFT, 500)});
    EXPECT_FALSE(isSpare(plain)); // the player needs it for the empty right hand
    wear({worn(11, EQUIP_RING_RIGHT, 0)});
    EXPECT_TRUE(isSpare(plain));
    EXPECT_FALSE(isSpare(item(2, ringOfLevel60, 0))); // better, though not yet wearable

    server.push(HeroInfoDecoder{.btHeroJob = 1, .wHeroLvl = 10});
    Wearers::getme().setOpenHero(1, true);
    EXPECT_FALSE(isSpare(plain));
    wear({worn(12, EQUIP_HERO_START + EQUIP_RING_LEFT, 0)});
    EXPECT_FALSE(isSpare(plain)); // the hero needs it for the empty right hand
    wear({worn(13, EQUIP_HERO_START + EQUIP_RING_RIGHT, 0)});
    EXPECT_TRUE(isSpare(plain));
    server.push(BagItemDeleteDecoder{TYPE_EQUIP, {12}});
    EXPECT_FALSE(isSpare(plain)); // or for the left one
    EXPECT_FALSE(isSpare(improved(item(3, sword, 0), 1)));
}

TEST_F(Recycler, ManyGoOutInBatchesWithoutTheDialog) {
    script("opendialog`bag`5+3");
    giveSpare(120);
    server.forget();
    const std::vector<Id64> ids = recycling.checkCollectItems().byLevel.ids;
    recycling.recycle(ids);
    const auto sizes = [&] {
        std::vector<long> counts;
        for (const std::string& sent : requests())
            if (sent.starts_with("zhuangbeihuishousys(")) counts.push_back(std::ranges::count(sent, '+') + 1);
        return counts;
    };
    pass(280ms);
    EXPECT_THAT(sizes(), testing::ElementsAre(46));
    pass(100ms);
    recycling.recycle(ids); // again, before the pieces have gone
    pass(1s);
    EXPECT_THAT(sizes(), testing::ElementsAre(46, 45, 29));
}

TEST_F(Recycler, WhatWasRefusedStaysAndWhatHasBegunGoesOnOnce) {
    script("opendialog`bag`5+3");
    giveSpare(100);
    const std::vector<Id64> ids = recycling.checkCollectItems().byLevel.ids;
    server.close();
    EXPECT_FALSE(recycling.recycle(ids));
    EXPECT_FALSE(ExperienceHold::getme().m_boExpbloodpause());
    server.open();
    server.forget();
    pass(1s);
    EXPECT_TRUE(requests().empty());

    EXPECT_TRUE(recycling.recycle(ids));
    server.close();
    pass(1s);
    EXPECT_TRUE(recycling.recycle(std::span{ids}.last(10))) << "they wait already";
    server.open();
    pass(1s);
    long recycled = 0;
    for (const std::string& sent : requests()) recycled += std::ranges::count(sent, '+') + 1;
    EXPECT_EQ(recycled, 100);
}

TEST_F(Recycler, TheHintComesBackAtEachFurtherTenOrWithAFullBag) {
    recycling.setOpenServerDay(3);
    EXPECT_EQ(hintWith(9), 0);
    EXPECT_EQ(hintWith(10), 1);
    recycling.acknowledgeHint();
    EXPECT_EQ(recycling.huishoucnt(), 0);
    EXPECT_EQ(hintWith(19), 0);
    EXPECT_EQ(hintWith(20), 1);
    EXPECT_EQ(hintWith(20), 1) << "until the player has seen it";
    EXPECT_EQ(hintWith(3, 111), 0);
    EXPECT_EQ(hintWith(3, 112), 1);
    recycling.acknowledgeHint();
    EXPECT_EQ(recycling.huishoucnt(), 1);
}

}
}
