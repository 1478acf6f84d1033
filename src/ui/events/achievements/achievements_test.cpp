/*
 * Drives the achievement dialog from outside: the tests feed it server commands, tap controls by
 * id, and compare the shown texts and the requests sent. They cover the categories and their
 * hints, the medal's steps and upgrade, the drawer's wares and the fame page. The fixture's
 * helpers let time pass after opening or telling, so checks see the settled dialog.
 */
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/items/TestItems.h"
#include "game/shops/records.h"
#include "game/social/Rankings.h"
#include "ui/events/achievements/AchievementDialog.h"

#include <gmock/gmock.h>

namespace events {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Achievements : testing::Test, items::TestItems {
    static constexpr auto name = "AchievementDialog";

    Achievements() { subject = name; }
    // Hidden rows are left out and the order is kept, so a test can check sorting and filtering
    // together.
    std::vector<std::string> rows() {
        std::vector<std::string> texts;
        control(116).eachControl([&](Q8Component& row) {
            if (row.visible()) texts.push_back(static_cast<Row&>(row).get<Q8Label>(140).text());
        });
        return texts;
    }
    void open(std::string page = {}) {
        openDialog(name, {.page = std::move(page)});
        pass(100ms);
    }
    void tell(std::string_view command) {
        script(formatText("opendialog`AchievementDialog`%s", command));
        pass(100ms);
    }
    // Returns only what the action itself caused, by skipping the requests counted beforehand. The
    // list is copied once so that both iterators belong to the same vector.
    std::vector<std::string> sentBy(const std::function<void()>& action) {
        const auto earlier = std::ssize(requests());
        action();
        const std::vector<std::string> all = requests();
        return {all.begin() + earlier, all.end()};
    }
    std::vector<std::string> sentByTap(int id) {
        return sentBy([&] { tap(id); });
    }
    // Stars and effect are set separately, so a test must pass an effect that fits the stars.
    void wearMedal(int medal, int stars, int effect) {
        items::stItem worn = item(58, medal, items::EQUIP_MEDAL);
        worn.dwLevel = stars;
        worn.dwEffId = effect;
        update(items::TYPE_EQUIP, worn);
        frame();
    }
};

// Of the two reported, 107 has state 1 and comes first with its "70", while 101 has state 2 and
// leaves the list. Once both have state 2, the tap on 290 lists them.
TEST_F(Achievements, ClaimableOnesStandFirstAndAClaimNamesItsOwnCategory) {
    open();
    tell(R"(1`{"101": 2, "107": 1})");
    EXPECT_THAT(rows(), ElementsAre(HasSubstr("70"), HasSubstr("20"), HasSubstr("30"), HasSubstr("45"), HasSubstr("50")));
    EXPECT_THAT(sentByTap(1002), ElementsAre("achievementPanel(2)"));
    tell(R"(2`{"id": 101, "state": 2})"); // the rows still show category 1, because category 2 hasn't arrived
    EXPECT_THAT(sentBy([this] { control(10001).callclick(); }), ElementsAre("getAchievementReward(1,107)"));

    tell(R"(2`{"id": 107, "state": 2})");
    tap(290);
    EXPECT_THAT(rows(), ElementsAre(HasSubstr("10"), HasSubstr("70")));
    EXPECT_EQ(textOf(291), "2 / 2");
}

TEST_F(Achievements, SecretOnesShowOnlyOnceAchieved) {
    dealWithAll();
    open();
    control(1009).callclick();
    tell(R"(1`{"101": 1})"); // the answer about the first category
    EXPECT_TRUE(control(1009).visible());
    dealWithAll();
    // This answer belongs to the tapped category. With nothing achieved there, the list and the
    // category's own button both disappear.
    tell("1`{}");
    EXPECT_THAT(rows(), IsEmpty());
    EXPECT_EQ(textOf(291), "0 / 0");
    EXPECT_FALSE(control(1009).visible());
    tell(R"(1`{"902": 1})");
    EXPECT_EQ(rows().size(), 1u);
    EXPECT_EQ(textOf(291), "1 / 1");
    EXPECT_TRUE(control(1009).visible());
}

// The message names category 5 before 3, yet the page opens at 3, the lowest one that is marked.
// Category 2 stays bare with "st" 0, and category 1 with "co" 0 despite its "st" of 2.
TEST_F(Achievements, OpenAtTheFirstHintedCategory) {
    tell("1`{}");
    // A command about a category doesn't bring up a closed dialog.
    EXPECT_FALSE(Q8UIManager::getme().findDialog(name));
    script(R"(opendialog`IconTip`1`{"cj": {"cj": {"content": {"1": {"t2": "cj5", "st": 2, "co": 1}, "2": {"t2": "cj3", "st": 1},
              "3": {"t2": "cj2", "st": 0}, "4": {"t2": "cj12", "st": 1}, "5": {"t2": "xz", "st": 0},
              "6": {"t2": "cj1", "st": 2, "co": 0}, "7": {"t2": "we", "st": 1}}}}})");
    EXPECT_THAT(sentBy([&] { open(); }), ElementsAre("achievementPanel(3)", "achievementStatus()"));
    for (const int marked : {8, 9, 202, 1003, 1005}) EXPECT_TRUE(control(marked).hintPanel()) << marked;
    for (const int bare : {1001, 1002}) EXPECT_FALSE(control(bare).hintPanel()) << bare;

    tap(1002);
    const std::string later = R"(opendialog`IconTip`1`{"cj": {"cj": {"content": {"1": {"t2": "cj5", "st": 2, "co": 1}}}}})";
    EXPECT_THAT(sentBy([&] { script(later); }), IsEmpty()) << "a new hint leaves what shows";
    script(R"(opendialog`IconTip`1`{"cj": {"cj": {"content": {"1": {"t2": "we", "st": 2}}}}})");
    EXPECT_TRUE(control(202).hintPanel() && !control(9).hintPanel()) << "the medal's page can't acknowledge it";
}

TEST_F(Achievements, TheMedalShowsItsNextStep) {
    // No open() is needed before this command. No medal is worn yet, so label 155 shows what the
    // first one would give.
    tell("200");
    EXPECT_THAT(textOf(155), HasSubstr("40"));
    tap(277);
    // Wearing the medal after the activation tap makes celebrate() ask for the requirements again.
    EXPECT_THAT(sentBy([&] { wearMedal(160001, 1, 281989); }), testing::Contains("MedalPanel()"));

    // Five stars lead to the first star of the following medal. Medal 160004 is the fourth cell,
    // so the strip scrolls by one collapsed width, 167; the first two medals need no scrolling.
    const struct {
        int medal, stars, effect;
        const char* next;
        float offset;
    } steps[] = {{160001, 3, 281991, "新兵勋章 4星", 0},
                 {160004, 5, 282012, "先锋勋章 1星", -167},
                 {160002, 1, 281995, "锐士勋章 2星", 0}};
    for (const auto& step : steps) {
        wearMedal(step.medal, step.stars, step.effect);
        EXPECT_THAT(textOf(154), HasSubstr(step.next));
        EXPECT_NE(textOf(155), "");
        EXPECT_EQ(control<Q8TouchSheet>(166).offset().x, step.offset);
    }
    // The last step has no successor: both texts are empty, the notice appears and the upgrade
    // button goes.
    wearMedal(160012, 5, 282060);
    EXPECT_EQ(textOf(154) + textOf(155), "");
    EXPECT_TRUE(control(314).visible());
    EXPECT_FALSE(control(165).visible());
}

TEST_F(Achievements, AnUpgradeNeedsGoldAndScore) {
    wearMedal(160001, 1, 281989);
    tell("200");
    EXPECT_THAT(sentByTap(165), IsEmpty()) << "the price is still to come";
    // An empty answer sets cost and score to 0, so the upgrade is allowed.
    tell("3`{}");
    EXPECT_THAT(sentByTap(165), ElementsAre("upgradeMedal()"));
    // The first order still awaits its result, so a second tap sends nothing.
    EXPECT_THAT(sentByTap(165), IsEmpty());
    // The new star and the answer complete the first order before the refusals are tried.
    wearMedal(160001, 2, 281990);
    answer();
    pass(500ms);

    tell(R"(3`{"lvl": 99, "gold": 500, "curscore": 1, "score": 2})");
    me().m_dwGold = 300;
    me().m_dwBindGold = 0;
    const auto refusal = [this] {
        EXPECT_THAT(sentBy([this] { control(165).callclick(); }), IsEmpty());
        return shownNotice();
    };
    EXPECT_EQ(refusal(), text("achievementMsg", 9));
    // Soon enough after the first refusal to count as a repeat, which changes the message.
    pass(200ms);
    EXPECT_EQ(refusal(), text("achievementMsg", 10));
    // 300 and 200 make exactly 500, which is enough, so now the score of 1 out of 2 is refused.
    me().m_dwBindGold = 200;
    EXPECT_EQ(refusal(), text("achievementMsg", 11));
    tell(R"(3`{"lvl": 99, "gold": 500, "curscore": 2, "score": 2})");
    EXPECT_THAT(sentByTap(165), ElementsAre("upgradeMedal()"));
}

// Item 84 is missing from the catalogue, so its buy button is hidden. Item 91 is listed twice, for
// 10 gift coupons and for 70 ingots, and the drawer must pick the ingot price.
TEST_F(Achievements, AWareThatTheMallLacksLeavesTheOthersOnSale) {
    stMallGetAllItemRetDecoder catalogue;
    for (const u32 ware : {26u, 91u})
        catalogue.items.push_back({.dwItemid = ware, .dwPrices = 10, .btCostType = CostType::giftCoupons});
    catalogue.items.push_back({.dwItemid = 91, .dwPrices = 70, .btCostType = CostType::ingots});
    server.push(catalogue);
    tell("200");
    tap(69);
    // Longer than the drawer's 250 ms of opening, after which the rows appear.
    pass(400ms);
    EXPECT_FALSE(control(190).visible());
    EXPECT_THAT(sentByTap(196), ElementsAre("goumai_sys,911()")) << "for ingots all the same";
    EXPECT_EQ(textOf(195), "70");
}

TEST_F(Achievements, FameIsIgnoredUntilItsPageOpens) {
    constexpr auto fame =
        R"(10`{"damage": 0, "minexp": 5, "maxexp": 10, "prestigeid": 1, "effid": 283006, "rank": {"2": "<b>"}})";
    open();
    // The fame page hasn't been opened yet, so this must leave its labels empty.
    tell(fame);
    EXPECT_EQ(textOf(285), "");
    EXPECT_THAT(sentBy([&] { open("fame"); }), ElementsAre("prestigePanel()"));
    tell(fame);
    EXPECT_THAT(textOf(239), testing::EndsWith("7%"));
    EXPECT_EQ(textOf(276), "小有名气");
    EXPECT_EQ(control(284).width(), 131);
    EXPECT_EQ(textOf(221), "");
    // Only second place is named, so its label is filled, first place stays empty and one player's
    // details are requested. The name looks like mark-up and must appear escaped.
    EXPECT_EQ(textOf(269), escapeMarkup("<b>"));
    EXPECT_EQ(server.sent<GetOtherPlayerInfoEncoder>().size(), 1u);

    // The reply is matched by name, so it dresses the second figure and leaves the first as
    // nobody.
    items::Inspection::getme().fameReplied({.playerName = "<b>", .wearer = {.sex = 2}});
    for (const auto& [panel, dress] : {std::pair{209, DollLooks::nobody}, {270, 100}})
        control(panel).eachControl([&](Q8Component& doll) { EXPECT_EQ(static_cast<PaperDoll&>(doll).looks().dress, dress); });
    // Place 99 is still shown as a number, while 100 already counts as unranked.
    for (const auto& [place, shown] : {std::pair{99, "99"}, {100, "未上榜"}}) {
        social::Rankings::getme().myPlace(13, place);
        EXPECT_EQ(textOf(225), shown);
    }
}

}
}
