/*
 * Checks how treasureData reads the server's messages, including malformed ones. Some tests send
 * them as script dialogs, which also covers the routing by code; others hand the pieces straight
 * to a method. Each then reads the data back through the public getters.
 */
#include "game/shops/treasureData.h"

#include "engine/config/BdfManager.h"
#include "game/items/TestItems.h"
#include "game/shops/TreasurePreviews.h"

#include <gmock/gmock.h>

namespace shops {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct HuntData : testing::Test, items::TestItems {
    using Pieces = treasureData::Pieces;
    // Bases are constructed before members, so TestItems is ready when this is bound.
    treasureData& data = treasureData::getme();

    std::vector<int> stored() const {
        std::vector<int> ids;
        for (const items::Reward& entry : data.getLst()) ids.push_back(entry.id);
        return ids;
    }
};

TEST_F(HuntData, PositionsLeaveWithoutShiftingEachOther) {
    const std::pair<const char*, std::vector<int>> cases[] = {
        {"5+3+1", {2, 4}}, {"5+1+3", {2, 4}}, {"5+0+5+-1+x+1.5+", {1, 2, 3, 4}}, {"5+2+2", {1, 3, 4}}, {"5+4+3+2+1", {}}};
    // Were position 1 of "5+3+1" removed first, 3 would then mean the fourth entry, and 2 and 3
    // would be left instead of 2 and 4.
    for (const auto& [message, left] : cases) {
        // Code 7 replaces the whole warehouse, so each case starts with the same four entries.
        script("opendialog`control`7+30+1=1+2=1+3=1+4=1");
        data.Delitem(Pieces{message});
        EXPECT_EQ(stored(), left) << message;
    }
    EXPECT_EQ(data.myjf, 30);
}

TEST_F(HuntData, NewsComeFirstAndPushTheOldestOut) {
    for (int i = 1; i <= 12; ++i) script(formatText("opendialog`control`8+甲+%d+2", i));
    // Of 12 news the last 11 stay, so item 12 is in front and item 2 at the back.
    ASSERT_EQ(data.records().size(), 11u);
    EXPECT_EQ(data.records().front(), (TreasureRecord{"甲", 12, 2}));
    EXPECT_EQ(data.records().back().itemId, 2);
}

TEST_F(HuntData, AFullListOfRecordsReplacesTheOneBefore) {
    for (int times = 0; times < 2; ++times) data.addRecords(Pieces{"7+甲=101+乙=102"});
    EXPECT_EQ(data.records().size(), 2u);
}

TEST_F(HuntData, ThePreviewsFollowTheDay) {
    // The days lie on both sides of a stage's end: day 1 still has text 100, day 2 has 101.
    const std::pair<int, int> stages[] = {{0, 100}, {1, 100}, {2, 101}, {3, 101}, {7, 102}, {14, 103}, {35, 104}, {36, 105}};
    for (const auto& [day, index] : stages)
        EXPECT_EQ(TreasurePreviews::ofDay(day).left.at(1).id, Pieces{text("treasure", index)}.number(1)) << day;
}

TEST_F(HuntData, ABadOfferIsSkippedAndTheRestIsRead) {
    data.setExchangeLists(Pieces{"3+50+101&2001=1&jf=10+102&999999=1&jf=1++601&2001=1&jf=1+103&2005=1&2006=1-jf=20"
                                 "+501&101=1&20017=1-jf=30+502&101=1&999999=1-jf=40"});
    // Offer 102 has an unknown reward and 601 an unknown category; the empty piece between them is
    // skipped too.
    EXPECT_THAT(data.exchangeList(1), ElementsAre(ExchangeEntry{2001, 0, 10}, ExchangeEntry{2005, 2006, 20}));
    // The points item and an unknown item both count as no material, but their offers stay.
    EXPECT_THAT(data.exchangeList(5), ElementsAre(ExchangeEntry{101, 0, 30}, ExchangeEntry{101, 0, 40}));

    data.setExchangeLists(Pieces{"3+50+201&2001=1&jf=10"});
    EXPECT_EQ(data.exchangeList(1).size(), 2u) << "a late list of another category";
    // Without any offers, the message empties every category.
    data.setExchangeLists(Pieces{"3+50"});
    EXPECT_THAT(data.exchangeList(1), IsEmpty());
}

TEST_F(HuntData, AnOfferNeedsItsPointsAndItsMaterial) {
    const ExchangeEntry offer{sword, ring, 20};
    // Position 9 is just past the last one that counts, so the points alone aren't enough.
    wear({item(1, ring, 9)});
    EXPECT_FALSE(offer.isAffordable(20));
    wear({item(2, ring, 8)});
    EXPECT_TRUE(offer.isAffordable(20));
    EXPECT_FALSE(offer.isAffordable(19));
}

}
}
