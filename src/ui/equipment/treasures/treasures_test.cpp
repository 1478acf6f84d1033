/*
 * Drives the treasure dialog as a player and the server would: tests open it, feed it script
 * messages and item updates, tap controls by number, and check the notices, controls and requests
 * that follow. The fixture starts at level 67 and remembers how many requests were already seen,
 * so a `news` call returns only the later ones. One test reads the computed power and text lines
 * directly, without a dialog.
 */
#include "engine/component/Q8UIManager.h"
#include "game/items/AutoUse.h"
#include "game/items/TestItems.h"
#include "ui/equipment/treasures/treasureSystemDialog.h"

#include <gmock/gmock.h>

namespace equipment {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Treasures : testing::Test, items::TestItems {
    static constexpr auto name = "treasureSystemDialog";
    static constexpr int shard = 111;

    Treasures() {
        subject = name;
        // One below the 68 that the shield's link needs.
        setLevel(67);
    }
    static void setLevel(int level) { me().setLevel(level); }

    static items::stItem piece(Treasure::Kind kind, int level) {
        // Level 10 gives stage 0 and effect offset 9; level 11 gives stage 1 and offset 0, because
        // levels count from 1.
        const int stage = (level - 1) / 10;
        items::stItem worn = item(u64(90 + kind), Treasure::of(kind).firstStageItem(1) + stage, Treasure::of(kind).position);
        worn.dwLevel = level;
        worn.dwEffId = worn.row().effectid1 + (level - 1) % 10;
        return worn;
    }
    void wearAt(Treasure::Kind kind, int level) {
        update(items::TYPE_EQUIP, piece(kind, level));
        frame();
    }
    void open(std::string page = {}) {
        openDialog(name, {.page = std::move(page)});
        pass(100ms);
    }
    void tell(int code, std::string_view data) { script(formatText("opendialog`treasureSystemDialog`%d`%s", code, data)); }
    void tellStatus(Treasure::Kind kind, int gathered, int full = 0) {
        // Status codes run from 1 in the order of the kinds. The data says that 100 points are
        // needed and that item 111 is the material.
        tell(kind + 1,
             formatText(R"({"isactive": 1, "score": 100, "curscore": %d, "isfull": %d, "id": 111, "value": 10, "num": 2})",
                        gathered, full));
    }
    void hint(std::string_view key) {
        script(formatText(R"(opendialog`IconTip`1`{"bw": {"bw": {"content": {"1": {"t2": "%s", "st": 0}}}}})", key));
    }
    std::vector<std::string> news() { // the requests since the previous call
        std::vector<std::string> all = requests();
        // With 3 requests seen and 5 in all, the first 3 are dropped and 2 returned; `seen`
        // becomes 5 for the next call.
        all.erase(all.begin(), all.begin() + std::ptrdiff_t(std::exchange(seen, all.size())));
        return all;
    }

    std::size_t seen = 0;
};

TEST_F(Treasures, AnOpeningAsksForOneTabOnly) {
    const struct {
        const char* what;
        int level;
        const char *hinted, *code, *asked;
    } cases[] = {
        {"the default", 67, "", "", "ShieldPanel()"},
        {"a hint in any state", 67, "gy", "", "OfficialSealPanel()"},
        {"a hint for a tab that isn't open", 35, "lh", "", "ShieldPanel()"},
        {"a code beats a hint", 67, "xy", "201", "DragonSoulPanel()"},
        {"also the shield's", 67, "xy", "202", "ShieldPanel()"},
    };
    for (const auto& [what, level, hinted, code, asked] : cases) {
        setLevel(level);
        hint(hinted);
        // Drops requests from before this opening, so the check below finds just its own.
        news();
        if (*code) script("opendialog`treasureSystemDialog`"s + code);
        else open();
        EXPECT_THAT(news(), ElementsAre(asked)) << what;
        closeDialog(name);
        pass(100ms);
    }
    // A status that arrives after closing must not bring the dialog back.
    tellStatus(Treasure::shield, 0);
    EXPECT_FALSE(treasureSystemDialog::live());
}

TEST_F(Treasures, ALockedTabLeavesTheShownTreasureSelected) {
    setLevel(40); // the dragon soul's tab is visible, but opens only at level 42
    wearAt(Treasure::shield, 3);
    open("dragonsoul");
    tap(5);
    EXPECT_EQ(shownNotice(), "该功能42级开启");
    tap(20); // does nothing: the cost of the next level isn't known yet
    // One shard is enough for the shield, whatever its points.
    give({item(1, 111, 0)});
    tellStatus(Treasure::shield, 1);
    tap(20);
    EXPECT_THAT(news(), ElementsAre("ShieldPanel()", "upgradeShield()"));
    // The shield's material gets no item hint here, while item 55 does.
    EXPECT_FALSE(items::checkShowItemHint(shard));
    EXPECT_TRUE(items::checkShowItemHint(55));
}

TEST_F(Treasures, StarsStageAndCostAtTheirBorders) {
    open("bloodjade");
    const struct {
        int level, stars;
        const char* stage;
        bool hasNext;
    } cases[] = {{10, 10, "jie1", true}, {11, 1, "jie2", true}, {120, 10, "jie12", false}};
    // Level 10 is the last of stage 1, 11 the first of stage 2, and 120 the top, which has no next
    // level to price or preview.
    for (const auto& [level, stars, stage, hasNext] : cases) {
        wearAt(Treasure::bloodJade, level);
        tellStatus(Treasure::bloodJade, 0);
        int lit = 0;
        for (int star = 22; star <= 31; ++star) lit += control(star).getImageURL() == "star";
        EXPECT_EQ(lit, stars) << level;
        EXPECT_EQ(control(51).getImageURL(), stage);
        EXPECT_EQ(control(95).visible(), hasNext) << level;
        EXPECT_EQ(control(115).visible(), hasNext) << level;
        // Stage 1 sits at offset 0, so only later stages give a negative one.
        const bool isScrolled = control<Q8TouchSheet>(32).offset().y < 0;
        EXPECT_EQ(isScrolled, level > 10) << level;
    }
}

TEST_F(Treasures, LinesAndGainOfTheNextLevel) {
    items::stItem shield = piece(Treasure::shield, 1);
    // The gain with an inner value of 0 is the base of comparison: 10 adds 6 to it, 1 adds
    // nothing.
    const i64 plain = *TreasureStanding{Treasure::shield, shield, 0, 1}.addedPower;
    EXPECT_EQ(TreasureStanding(Treasure::shield, shield, 10, 1).addedPower, plain + 6);
    EXPECT_EQ(TreasureStanding(Treasure::shield, shield, 1, 1).addedPower, plain);
    EXPECT_THAT(TreasureStanding(Treasure::shield, shield, 10, 1).nextLines, testing::EndsWith(">0</font>"));
    // A property of 30 and an inner value of 10 make the 40 expected below.
    shield.Nonpareils = {{1, items::PROP_INDEX_INTERNAL, 30}};
    EXPECT_THAT(TreasureStanding(Treasure::shield, shield, 10, 1).nextLines, testing::EndsWith(">40</font>"));

    const TreasureStanding seal{Treasure::seal, piece(Treasure::seal, 1), 0, 2};
    EXPECT_THAT(seal.lines, testing::AllOf(HasSubstr("魔法攻击"), HasSubstr(">0.5%<"), HasSubstr(">1%<")));
    EXPECT_THAT(seal.nextLines, HasSubstr(">0.55%<"));
    EXPECT_EQ(Treasure::of(Treasure::seal).firstStageItem(2), 125001);
    EXPECT_EQ(Treasure::of(Treasure::shield).firstStageItem(2), 122001);
}

TEST_F(Treasures, ActivationAndLevelsPlayTheirAnimationOnce) {
    open("seal");
    const Q8Animation& success = control<Q8Animation>(107);
    tap(67);
    // The activation was requested at level 0, so the piece at level 1 starts the animation.
    wearAt(Treasure::seal, 1);
    EXPECT_TRUE(success.running());
    EXPECT_EQ(success.skin().name, "activeSuc");
    pass(2s);
    answer();
    tellStatus(Treasure::seal, 100);
    tap(20);
    // The tap alone plays nothing; the animation waits for the new level.
    EXPECT_FALSE(success.running());
    wearAt(Treasure::seal, 2);
    EXPECT_TRUE(success.running());
    pass(2s);
    // No tap came before this level, so it must pass without an animation.
    wearAt(Treasure::seal, 3);
    EXPECT_FALSE(success.running());
    EXPECT_THAT(news(), testing::IsSupersetOf({"activeOfficialSeal()", "upgradeOfficialSeal()"}));
}

TEST_F(Treasures, ARefusedLevelUpSendsNothingButMayOpenTheShop) {
    wearAt(Treasure::shield, 1);
    wearAt(Treasure::seal, 1);
    open();
    tellStatus(Treasure::shield, 100); // the shield needs shards, not points
    news();
    tap(20);
    EXPECT_EQ(shownNotice(), "护盾碎片不足");
    // The repeated tap brings the second refusal text, and neither tap sends an order.
    tap(20);
    EXPECT_EQ(shownNotice(), "挑战首领或兑换可获得护盾碎片");
    EXPECT_THAT(news(), ElementsAre());

    tap(4);
    // One point short of the 100 needed. The refusal opens the drawer, which asks for the shop's
    // offers.
    tellStatus(Treasure::seal, 99);
    tap(20);
    EXPECT_EQ(shownNotice(), "功勋不足");
    EXPECT_THAT(news(), ElementsAre("OfficialSealPanel()", "OfficialSealSendBuyItem()"));
}

TEST_F(Treasures, OnlyItsOwnStatusCountsAndFullIsFull) {
    wearAt(Treasure::shield, 1);
    open();
    tellStatus(Treasure::shield, 0);
    // Code 1 belongs to the jade, so the shield must stay active and keep its badge.
    tell(1, R"({"isactive": 0})");
    EXPECT_TRUE(control(110).visible());
    EXPECT_TRUE(control<Q8Button>(52).hintPanel());

    tellStatus(Treasure::shield, 0, 1); // at the highest level
    EXPECT_TRUE(control(133).visible());
    EXPECT_FALSE(control(17).visible());
    EXPECT_FALSE(control<Q8Button>(52).hintPanel());
}

TEST_F(Treasures, ALinkTeleportsFromItsLevelOn) {
    open();
    news();
    tap(105);
    EXPECT_EQ(shownNotice(), "68级后可前往护盾使者");
    EXPECT_THAT(news(), ElementsAre());
    setLevel(68);
    tap(105);
    EXPECT_THAT(news(), ElementsAre(HasSubstr("1001~69~56~")));
}

TEST_F(Treasures, TheShopSellsWhatTheIngotsPayFor) {
    open("seal");
    tap(52);
    tell(5, R"({"tab": [{"index": 52}, {"index": 53}]})");
    pass(1s);
    news();
    // Bound money doesn't count: 999 of it with 49 ingots can't buy the item, 50 ingots can.
    me().m_dwBindMoney = 999;
    me().m_dwMoney = 49;
    tap(60);
    EXPECT_THAT(news(), testing::Not(testing::Contains("BaoWuBuyItem(52)")));
    // Clears away a charge prompt before the next tap.
    for (const char* prompt : {"chongzhidialog", "weichongzhidialog"}) closeDialog(prompt);
    me().m_dwMoney = 50;
    tap(60);
    EXPECT_THAT(news(), ElementsAre("BaoWuBuyItem(52)"));
    EXPECT_EQ(textOf(63), "50");
}

TEST_F(Treasures, TheExchangesFollowTheBagAndKeepTheirPlaces) {
    const auto firstCost = [this] {
        return dynamic_cast<Row&>(*control<Q8TouchSheet>(121).getContents().children().front()).get<Q8Label>(58).text();
    };
    open();
    tap(52);
    pass(1s);
    // Coloured text means the bag holds too little; 100 pieces turn it plain.
    EXPECT_THAT(firstCost(), HasSubstr("<font"));
    give({item(1, items::IRON_MINE_ITEM_ID, 0, 100)});
    frame();
    EXPECT_EQ(firstCost(), "黑铁×100");
    auto& list = control<Q8TouchSheet>(121);
    list.setSize(list.width(), list.height() / 2); // not high enough to show all offers
    list.ScrollToEnd();
    const float scrolled = list.offset().y;
    // Code 7 rewrites the exchanges in place, so rows and scroll offset must stay.
    script("opendialog`treasureSystemDialog`7");
    EXPECT_EQ(firstCost(), "黑铁×100");
    EXPECT_LT(scrolled, 0);
    EXPECT_EQ(list.offset().y, scrolled) << "or the next tap would buy something else";
    list.freshLocal();
    tap(60);
    EXPECT_EQ(requests().back(), "ShieldExchange(1)");
}

}
}
