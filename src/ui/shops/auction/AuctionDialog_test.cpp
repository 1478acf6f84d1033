/*
 * Tests the players' market against a fake server: lists of offers are pushed in, pulls and taps
 * are made on the dialog, and the sent messages are counted and read. Many cases turn on time,
 * because searches and page turns are limited to a rate, so the waits between the steps are part
 * of what is tested. Others close the server to see that nothing is lost when a message cannot go
 * out.
 */
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Q8UIManager.h"
#include "engine/component/Rows.h"
#include "game/items/TestItems.h"
#include "game/items/tip/ItemTips.h"
#include "game/shops/Market.h"
#include "game/shops/marketRecords.h"

#include <gtest/gtest.h>

namespace shops {
namespace {

struct Auction : testing::Test, items::TestItems {
    Auction() {
        // Names the dialog that the short forms, such as `tap(2)` and `textOf(28)`, refer to.
        subject = "AuctionDialog";
        openDialog(subject);
        pass(200ms);
    }
    static bool tells(StallMsg entry) { return shownNotice() == stallText(entry); }

    // Pages count from 0, and `total` is for the whole list, not for this page. The offers get
    // consecutive indexes from `firstIndex`, by which a purchase names its offer.
    void sendOffers(MarketList list, std::size_t count, int total = 0, int page = 0, u32 firstIndex = 1) {
        stAuctionItems message{total, page, list};
        for (u32 i = 0; i < count; ++i)
            message.items.push_back({.item = item(1, sword, 0).record(), .dwIndex = firstIndex + i, .dwConsignPrice = 30});
        server.push(message);
        pass(100ms);
    }
    // A positive distance pulls down, towards the page before; a negative one asks for the page
    // after.
    void pull(float by) {
        drag(control(55).centreOnStage(), {0, by});
        pass(500ms);
    }
};

TEST_F(Auction, APullTurnsAPageHoweverFewRowsItHas) {
    // At 20 offers to a page, 41 make three pages, and page 2 is the last with a single row. So
    // the pull up gets only the notice.
    sendOffers(MarketList::searchResult, 1, 41, 2);
    pull(-120);
    EXPECT_TRUE(tells(StallMsg::lastPage));
    pull(120); // too soon after the previous pull
    EXPECT_TRUE(server.sent<stAuctionChangePage>().empty());

    pass(1s);
    pull(120);
    // Answers the request for page 1, so that the following pull can go on to page 0.
    sendOffers(MarketList::searchResult, 20, 41, 1);
    pass(1s);
    pull(120);
    pass(1s);
    const auto asked = server.sent<stAuctionChangePage>();
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(std::pair(asked[0].nPage, asked[1].nPage), std::pair(1, 0));
}

TEST_F(Auction, APageThatIsSoldOutLeadsBackToTheOneBefore) {
    // Forty offers fill pages 0 and 1 only, so page 2 arrives empty. The pull must still work
    // without any row.
    sendOffers(MarketList::searchResult, 0, 40, 2);
    pull(120);
    EXPECT_EQ(server.sent<stAuctionChangePage>().at(0).nPage, 1);
}

TEST_F(Auction, ALatePageDoesNotTurnTheListBack) {
    sendOffers(MarketList::searchResult, 20, 100);
    dealWithAll();
    for (int pulls = 0; pulls < 2; ++pulls) {
        // The list must be at its end, since a pull further up would only scroll the rows.
        control<Q8ListBox>(55).ScrollToEnd();
        pull(-300);
        pass(500ms);
    }
    // Page 2 has been asked for by now, so the answer for page 1 is out of date: the label stays
    // at 1/5 until page 2 brings 3/5.
    sendOffers(MarketList::searchResult, 20, 100, 1);
    EXPECT_EQ(textOf(28), "1/5");
    dealWithAll();
    sendOffers(MarketList::searchResult, 20, 100, 2);
    EXPECT_EQ(textOf(28), "3/5");
    EXPECT_EQ(control<Q8ListBox>(55).offset().y, 0) << "it begins at its top";
}

TEST_F(Auction, SearchesOnceASecondAtMostAndAlwaysForTheLastFilters) {
    constexpr float head = 45, all = 94 + 35, weapons = all + 72;
    const auto choose = [&](float choice) {
        // The first tap opens the list under the heading, the second picks from it.
        for (const float y : {head, choice}) tap(control(21).toGlobal({100, y}));
    };
    const auto searched = [&] {
        std::vector<int> types;
        for (const stAuctionSearch& search : server.sent<stAuctionSearch>()) types.push_back(search.wType);
        return types;
    };
    for (const float choice : {all, weapons, all, weapons}) choose(choice);
    EXPECT_EQ(searched(), (std::vector{0, 0})) << "as it opened, and for the first choice";
    EXPECT_FALSE(tells(StallMsg::searchTooSoon));
    pass(1s);
    // Of the three choices made too soon only the last is sent, as one search for type 4, and
    // without a notice.
    EXPECT_EQ(searched(), (std::vector{0, 0, 4}));

    // The search button is different from a filter: within the second it gives a notice and its
    // search is not made up for later.
    tap(2);
    EXPECT_TRUE(tells(StallMsg::searchTooSoon));
    pass(1s);
    tap(2);
    EXPECT_EQ(searched(), (std::vector{0, 0, 4, 4}));
}

TEST_F(Auction, BuysTheOfferThatWasAskedAboutAlsoAfterANewList) {
    sendOffers(MarketList::searchResult, 1, 1, 0, 77);
    dealWithAll();
    tap(dynamic_cast<Row&>(*control<Q8ListBox>(55).getContents().children().back()).get<Q8Button>(56));
    sendOffers(MarketList::searchResult, 1, 1, 0, 78);
    // With the connection closed, the first confirmation sends nothing and leaves the question
    // open, so the second can succeed. It must name 77, although the list now shows 78.
    server.close();
    tap(79);
    server.open();
    tap(79);
    ASSERT_EQ(server.sent<stAuctionBuyItem>().size(), 1u);
    EXPECT_EQ(server.sent<stAuctionBuyItem>()[0].dwIndex, 77u);

    tap(dynamic_cast<Row&>(*control<Q8ListBox>(55).getContents().children().back()).get<Q8Button>(56));
    tap(4);
    EXPECT_FALSE(control(74).visible()) << "the question goes with its tab";

    // Clears the record of sent messages, so that only the search after the return is counted.
    server.forget();
    comeBack();
    EXPECT_EQ(server.sent<stAuctionSearch>().size(), 1u) << "whether the offer is still there";
}

TEST_F(Auction, OffersWhatThePanelShowsUnlessItIsTooCheapOrTheStallIsFull) {
    tap(4);
    items::ItemTips::getme().offeredOnStall(item(5, potion, 0, 20));
    // Takes one off the count of 20, which is why 19 are offered below.
    tap(62);
    tap(70);
    // A price of 9 is refused and 10 is accepted, so the two stand on either side of the lowest
    // price.
    window.textTyped("9");
    tap(65);
    EXPECT_TRUE(tells(StallMsg::priceTooLow));

    control<Q8Edit>(70).setText("10");
    // Twelve own offers fill the stall; with eleven the same tap goes through.
    sendOffers(MarketList::ownOffers, 12);
    tap(65);
    EXPECT_TRUE(tells(StallMsg::stallFull));

    sendOffers(MarketList::ownOffers, 11);
    tap(65);
    const auto sent = server.sent<stAuctionSellItem>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(std::tuple(sent[0].i64Id.bits, sent[0].dwCount, sent[0].dwPrice), std::tuple(u64{5}, 19u, 10u));

    give({item(5, potion, 0, 20)});
    items::ItemTips::getme().offeredOnStall(item(5, potion, 0, 20));
    give({item(5, potion, 0, 12)}); // the player has drunk eight potions
    pass(100ms);
    // The count was the whole stack of 20 and is lowered to what the bag still holds.
    EXPECT_EQ(control<Q8Edit>(66).text(), "12");
    tap(66);
    // A change in the bag must not write into the field while it is being edited.
    give({item(5, potion, 0, 11)});
    pass(100ms);
    EXPECT_EQ(control<Q8Edit>(66).text(), "") << "he is typing another number";
    server.close();
    tap("AuctionDialog", 65);
    EXPECT_TRUE(control<Q8Button>(65).isOnScreen()) << "nothing was offered, and all that was typed is still there";
}

TEST_F(Auction, AResultAsksForTheOffersOnceWhileAnyScreenShowsThem) {
    // Counts only the requests that one result causes, by comparing the totals before and after
    // it.
    const auto requestsAfterResult = [&] {
        const std::size_t before = server.sent<stAuctionChangePage>().size();
        server.push(stStallRet{stStallRet::offered});
        return server.sent<stAuctionChangePage>().size() - before;
    };
    // The bag's stall page and the market both show the offers now, yet they share one request.
    // With the bag closed there is still one, and with both closed none.
    openDialog("bag", {.page = "stall"});
    EXPECT_EQ(requestsAfterResult(), 1u);
    closeDialog("bag");
    EXPECT_EQ(requestsAfterResult(), 1u);
    closeDialog("AuctionDialog");
    EXPECT_EQ(requestsAfterResult(), 0u);
}

}
}
