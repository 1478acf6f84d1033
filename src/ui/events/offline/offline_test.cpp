/*
 * Tests the window of offline rewards, the terms of a jade and the dialog that redeems one. The
 * tests play the server by running scripts, tap components by id and compare the requests that
 * result, written as text. Requests pile up over a test, so a test looks at the last one or at
 * those after a remembered position.
 */
#include "engine/component/Q8UIManager.h"
#include "game/events/ChosenJade.h"
#include "game/items/AutoUse.h"
#include "game/items/TestItems.h"

#include <gmock/gmock.h>

namespace events {
namespace {

TEST(OfflineRewards, CannotBeLeftUnclaimed) {
    constexpr int claim = 53, close = 66;
    constexpr u32 vipWord = 0x10;
    const std::string get = "LiXianGuaJiGet()", alert = "UnVipAlertmsg()";
    const struct {
        bool isVip;
        // For alertButtons, 0 means that no alert may appear, and 1 or 2 is the number of its
        // buttons.
        int seconds, count, tapped, alertButtons;
        std::vector<std::string> requests;
    } cases[] = {{false, 0, 0, close, 0, {}},           {true, 60, 0, claim, 0, {get}},  {true, 60, 1, close, 1, {get}},
                 {false, 60, 1, close, 0, {get}},       {false, 60, 0, close, 2, {get}}, {false, 60, 1, claim, 0, {alert, get}},
                 {false, 60, 0, claim, 2, {alert, get}}};
    items::TestItems game;
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        game.me().changeVipLvl(one.isVip ? vipWord : 0);
        game.script("opendialog`Offlinedialog2`0");
        game.script(formatText(R"(opendialog`Offlinedialog2`1`{"cnt": %d, "times": %d, "moncnt": 3})", one.count, one.seconds));
        game.answer();
        // Leaves out what opening the window has sent, so that the tap and the alert alone are
        // judged.
        const auto earlier = std::ssize(game.requests());
        game.tap("Offlinedialog2", one.tapped);

        const Alert* box = alertdialogmanager::getme().shown();
        EXPECT_EQ(box ? 1 + box->hasTwoButtons() : 0, one.alertButtons);
        // Confirming comes before the requests are read, because some of the expected ones may
        // follow from it.
        if (box) alertdialogmanager::getme().ok();
        const std::vector<std::string> sent = game.requests();
        EXPECT_EQ(std::vector(sent.begin() + earlier, sent.end()), one.requests);
        EXPECT_FALSE(dialogIsShown("Offlinedialog2"));
    }
}

TEST(JadeTerms, FollowTheJadeAndTodaysUses) {
    const struct {
        // For jade 398 the entry is 101 plus the uses, up to 104: 2 uses give 103, while 3 and 5
        // both give 104. Jade 400 is still at 301 after one use, and jade 7 gets 101 even after
        // two.
        int jade, uses, entry;
        std::string_view secondCost{};
    } cases[] = {{398, 0, 101}, {398, 2, 103}, {398, 3, 104}, {398, 5, 104, "100元宝"}, {399, 0, 201}, {399, 1, 202},
                 {400, 1, 301}, {401, 0, 401}, {7, 2, 101}};
    for (const auto& one : cases) {
        const JadeTerms terms = JadeTerms::of(one.jade, one.uses);
        EXPECT_EQ(terms.entry, one.entry);
        EXPECT_EQ(terms.secondCost, one.secondCost);
    }
}

struct Jade : testing::Test, items::TestItems {
    static constexpr int experienceJade = 398;
    // Updates the bag twice, so that the game sees the experience reach its maximum of 10 instead
    // of finding the jade already full.
    std::string fillUp(u64 id) {
        items::stItem jade = item(id, experienceJade, int(id));
        jade.maxExp = 10;
        update(items::TYPE_BAG, jade);
        jade.curExp = 10;
        update(items::TYPE_BAG, jade);
        return jade.getItemId();
    }
};

TEST_F(Jade, TheDialogAsksForItsTermsAndRedeemsTheJadeThatItShows) {
    openDialog("SuperExpJade");
    // Without a full jade there is nothing to ask about.
    EXPECT_THAT(requests(), testing::IsEmpty());
    closeDialog("SuperExpJade");
    frame();

    const std::string shown = fillUp(1);
    openDialog("SuperExpJade");
    EXPECT_EQ(requests().back(), "SendExpYuTodayCount()");
    // Field 0 is the code and field 1 the count of uses, here four, at which the second option
    // costs 100元宝.
    script("opendialog`SuperExpJade`1,4");
    pass(100ms);
    EXPECT_THAT(dialogOnScreen("SuperExpJade")->find<Q8Label>(8)->text(), testing::ContainsRegex("20经验.*100元宝"));
    EXPECT_FALSE(dialogOnScreen("SuperExpJade")->find(13)->visible());

    // Another jade fills up while the window is open; the order must still name the one on
    // display.
    fillUp(2);
    tap("SuperExpJade", 12);
    EXPECT_EQ(requests().back(), "JYY_LiangQu(2," + shown + ")");
    EXPECT_FALSE(ChosenJade::getme().item());
}

TEST_F(Jade, TheDialogFindsOneThatWasFullBeforeTheLogin) {
    items::stItem jade = item(1, experienceJade, 1);
    jade.curExp = jade.maxExp = 10;
    // A single update with the jade already full, so no change from partly full to full is ever
    // seen.
    update(items::TYPE_BAG, jade);
    openDialog("SuperExpJade");
    script("opendialog`SuperExpJade`1,0");
    pass(100ms);
    tap("SuperExpJade", 11);
    EXPECT_THAT(requests(), testing::ElementsAre("SendExpYuTodayCount()", "JYY_LiangQu(1," + jade.getItemId() + ")"));
}

TEST_F(Jade, AnOfferToUseOneIsAboutAFullOneAlsoWhenTheWindowOfAnotherHasClosed) {
    const std::string offered = fillUp(1);
    openDialog("SuperExpJade");
    closeDialog("SuperExpJade");
    // Closing has cleared the chosen jade, so accepting the offer has to find the full one again.
    items::AutoUse::getme().accept(experienceJade);
    script("opendialog`SuperExpJade`1,0");
    pass(100ms);
    tap("SuperExpJade", 11);
    EXPECT_EQ(requests().back(), "JYY_LiangQu(1," + offered + ")");
}

}
}
