/*
 * Checks how the market reads offers, builds searches and words its sale log, then the top-up
 * terms and the payment address. Only the first test sends messages: what it pushes at the test
 * server ends up in the Market singleton, whose `result` it reads. The others call a function on a
 * table of inputs and compare the returned values.
 */
#include "game/shops/Market.h"

#include "app/TestClient.h"
#include "engine/config/TableFile.h"
#include "game/shops/marketFilters.h"
#include "game/shops/topUp.h"

#include <gtest/gtest.h>

namespace shops {

TEST(Market, ReadsAPageOfOffersFromItsBytes) {
    // The message has 21 fixed bytes, 13 without the header, and one offer takes 871.
    wire::Bytes<13 + 871> body{};
    const auto put = [&](std::size_t offset, u8 value) { body[offset - 8] = value; }; // `body` lacks the message's 8-byte header
    // Bytes 8, 12 and 17 start the total, the page and the count of offers; the offer itself
    // starts at 21. Setting the lowest byte of each number is enough, as the rest are zero.
    put(8, 41);
    put(12, 2);
    put(17, 1);
    put(21 + 425, 7);
    put(21 + 489, 250);
    put(21 + 509, 99);

    TestClient game;
    game.server.push(wire::decode<stAuctionItems>(body));
    const MarketPage& result = Market::getme().result;
    // Page 2 counts from 0 in the message, so it is the third.
    EXPECT_EQ(std::pair(result.page, result.pages), std::pair(3, 3));
    ASSERT_EQ(result.offers.size(), 1u);
    EXPECT_EQ(std::tuple(result.offers[0].index, result.offers[0].price, result.offers[0].endsAt), std::tuple(7u, 250u, 99u));

    // `result` is a reference, so it shows the second message too. Even an empty list counts as
    // page 1 of 1.
    game.server.push(stAuctionItems{});
    EXPECT_EQ(std::pair(result.page, result.pages), std::pair(1, 1));
}

TEST(Market, SearchesByKindJobAndLevel) {
    TestClient game;
    const struct {
        std::array<std::size_t, 3> rows;
        std::array<u32, 4> sent;
    } cases[] = {
        {{0, 0, 0}, {0, 0, 0, 0}},
        {{1, 2, 5}, {4, 200, 1003, 1004}},
        {{9, 0, 1}, {800, 800, 1, 60}},
        {{0, 1, 2}, {0, 100, 70, 70}},
    };
    // Rows pick a kind, a job and a level; `sent` lists the kind first. In the second case job 200
    // replaces kind 4 as the subtype, and 3 to 4 rebirths become 1003 and 1004.
    for (const auto& [rows, sent] : cases) {
        FilterGroups groups = readFilterGroups(getObject("auction"));
        for (std::size_t i = 0; i < groups.size(); ++i) groups[i].chosen = groups[i].choices.at(rows[i]);
        const stAuctionSearch search = searchFor(groups);
        EXPECT_EQ((std::array<u32, 4>{search.wType, search.wSubType, search.dwLowLv, search.dwHighLv}), sent);
    }
}

TEST(Market, ALogLineShowsNamesAsTypedAndBreaksByWhatIsVisible) {
    TestClient game;
    const std::string line = saleLogText({"铜戒指_1级", 0, 50, "<b>&", stConsignLog::sold});
    // The buyer's name must be escaped, or its "<b>" would be read as markup.
    EXPECT_NE(line.find("&lt;b&gt;&amp;"), line.npos) << line;
    EXPECT_NE(line.find("元宝买走了你的<font color='#66E07A'><br>铜戒指</font>"), line.npos) << line;
    EXPECT_EQ(saleLogText({"铜戒指", 0, 0, "", stConsignLog::returned}).find("<br>"), line.npos);
    // State 3 has no text of its own.
    EXPECT_EQ(saleLogText({.btState = 3}), "");
}

TEST(TopUp, ACustomAmountIsKeptWithinItsRange) {
    const struct {
        std::string_view typed;
        int yuan;
        double rebate;
    } cases[] = {{"", 648, 12'900}, {"647", 648, 12'900}, {"1000", 1000, 20'000}, {"999999", 100'000, 2'000'000}};
    for (const auto& [typed, yuan, rebate] : cases) {
        const ChargeOffer offer = CustomAmount{}.offerFor(typed);
        EXPECT_EQ(std::tuple(offer.rmb, offer.yb, offer.per), std::tuple(yuan, i64{yuan} * 100, rebate)) << typed;
    }
}

TEST(TopUp, ThePaymentAddressGoesByTheChannel) {
    const TestDevice device;
    const std::string player = "?user_id=u%261&player_name=%E4%BA%91&server_id=3_12%E5%8C%BA&charge_info=";
    const struct {
        std::string label, token;
        int yuan;
        std::string query;
    } cases[] = {
        {"ios_main_vz", "", 98, player + "98%2C9004&level=70&suplevel=2"},
        {"ios_main", "", 700, player + "&level=70&suplevel=2"},
        {"ios_quillon", "a b", 6, "?app_key=123456789&access_token=a%20b"},
        {"ios_quillon", "", 6, ""},
        {"ios_quillon2", "t", 6, ""},
    };
    for (const auto& [label, token, yuan, query] : cases) {
        // The channel comes from the session, not from the payer, so it must be set before the
        // address is built.
        Session::getme().channelLabel = label;
        const Payer payer{"u&1", token, "123456789", "云", "3", "12", 70, 2};
        // An empty query stands for no address at all, not for the bare one.
        EXPECT_EQ(paymentAddress("https://pay.test/", payer, yuan), query.empty() ? "" : "https://pay.test/" + query) << label;
    }
}

}
