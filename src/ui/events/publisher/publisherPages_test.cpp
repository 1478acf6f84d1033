/*
 * Tests that drive the publisher's dialogs from both sides: scripts play the server's messages and
 * taps play the player. The checks read the controls on screen, the requests sent and the
 * addresses browsed.
 */
#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "ui/widgets/itembox.h"

#include <gmock/gmock.h>

namespace events {
namespace {

using testing::HasSubstr;

std::vector<float> cellPlaces(const Q8Component& panel) {
    std::vector<float> places;
    panel.eachControl([&](const Q8Component& cell) {
        // Hidden cells are skipped, so the size of the result is the number of items shown.
        if (cell.visible()) places.push_back(cell.x());
    });
    return places;
}

TEST(PlatformRedPackets, EachPromotionHasItsOwnTimeAndReplacesTheRewards) {
    TestClient game;
    // Promotion 1 is switched off and 3 is left out, so tabs 2 and 4 close up at 0 and 82.
    game.script(R"(opendialog`hongbaochirra`1`{"1": 0, "2": 1, "4": 1})");
    const Q8Dialog& dialog = *dialogOnScreen("hongbaochirra");
    EXPECT_FALSE(dialog.find(3)->visible());
    EXPECT_EQ(dialog.find(28)->y(), 0);
    EXPECT_EQ(dialog.find(11)->y(), 82);
    game.script(R"(opendialog`hongbaochirra`2`{"lefttime": 90061, "showitem": [25, 617, 200]})");
    // 90061 is 86400 + 3600 + 60 + 1, which makes each unit 1.
    EXPECT_THAT(dialog.find<Q8Label>(33)->text(), HasSubstr("1天01时01分01秒"));
    EXPECT_EQ(cellPlaces(*dialog.find(52)), (std::vector<float>{0, 135, 270}));

    game.pass(100ms);
    game.tap("hongbaochirra", 11);
    // Label 33 belongs to promotion 2 and must vanish at the tap, before the answer for promotion
    // 4 comes.
    EXPECT_FALSE(dialog.find(33)->visible());
    game.script(R"(opendialog`hongbaochirra`2`{"lefttime": 0, "showitem": [25]})");
    EXPECT_THAT(dialog.find<Q8Label>(16)->text(), HasSubstr("已结束"));
    EXPECT_EQ(cellPlaces(*dialog.find(52)), (std::vector<float>{0}));
    // The dialog itself chose the first tab on offer, 2; the tap chose 4.
    EXPECT_EQ(game.requests(), (std::vector{"ChirraLable(2)"s, "ChirraLable(4)"s}));
}

TEST(ClientGift, OpensOnlyAKnownPageAndShowsUpToFourItems) {
    TestClient game;
    game.script("opendialog`DownLoadPackDialog`0");
    game.pass(100ms);
    // No address is known yet, so this tap must neither browse nor report a click; the last two
    // checks would show it.
    game.tap("DownLoadPackDialog", 1);
    const Q8Dialog& dialog = *dialogOnScreen("DownLoadPackDialog");
    const float middle = dialog.find(3)->width() / 2;
    for (const auto& [items, left] :
         {std::pair{R"("1": {"index": 25}, "2": {"index": 25}, "3": {"index": 25}, "4": {"index": 25}, "5": {"index": 25})", 170},
          {R"("1": {"index": 25}, "2": {"index": 25})", 85}}) {
        game.script(formatText(R"(opendialog`DownLoadPackDialog`1`{"website": "https://a.test/d", "item": {%s}})", items));
        const std::vector<float> places = cellPlaces(*dialog.find(3));
        // Turns the offset back into a count: 170 / 85 * 2 is 4, though five items were sent, and
        // 85 / 85 * 2 is 2.
        EXPECT_EQ(places.size(), std::size_t(left / 85 * 2));
        EXPECT_EQ(places[0], middle - float(left));
        EXPECT_EQ(places[1], places[0] + 80);
    }
    game.tap("DownLoadPackDialog", 1);
    EXPECT_EQ(game.window.browsed, std::vector{"https://a.test/d"s});
    EXPECT_EQ(game.requests(), (std::vector{"AndroidXiaoBaoClientOpen()"s, "AndroidXiaoBaoClick()"s}));
}

TEST(PublisherWebsite, OpensThePageThatTheServerNames) {
    TestClient game;
    openDialog("OfficalWebsiteDialog");
    game.pass(100ms);
    game.tap("OfficalWebsiteDialog", 1); // opens nothing: no address is known yet
    game.script(R"(opendialog`OfficalWebsiteDialog`1`{"Website": "https://a.test/p", "title": "t"})");
    game.tap("OfficalWebsiteDialog", 1);
    ASSERT_EQ(game.window.browsed.size(), 1u);
    // Only the beginning is compared, because parameters are added to the address.
    EXPECT_TRUE(game.window.browsed[0].starts_with("https://a.test/p?channelId="));
}

}
}
