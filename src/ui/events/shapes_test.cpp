#include "app/TestClient.h"
#include "engine/component/Q8TouchSheet.h"
#include "ui/events/ClaimList.h"
#include "ui/events/ServerTabs.h"
#include "ui/events/TopFive.h"
#include "ui/widgets/Popup.h"

#include <gtest/gtest.h>

namespace events {

namespace {

struct ShapesDialog : Q8Dialog {
    ShapesDialog()
        : Q8Dialog(TestScreen::layout(R"(
            {"id": 1, "type": "touchsheet", "rect": "200,0,400,360"},
            {"id": 2, "type": "panel", "rect": "0,0,400,90"},
            {"id": 3, "parentid": 2, "type": "button", "rect": "200,10,170,58", "bgimageurl": "an1", "bgimageidx": "1"},
            {"id": 4, "parentid": 2, "type": "panel", "rect": "200,10,170,58"},
            {"id": 5, "type": "button", "rect": "0,420,170,58", "bgimageurl": "an1", "bgimageidx": "1"},
            {"id": 6, "type": "button", "rect": "200,420,170,58", "bgimageurl": "an1", "bgimageidx": "1"},
            {"id": 7, "type": "button", "rect": "400,420,170,58", "bgimageurl": "an1", "bgimageidx": "1"})",
                                      R"("rect": "300,100,600,500", "noclosebtn": 1,)")) {
        show();
    }
};

}

TEST(ClaimList, OrdersByStateThenKeyAndOnlyClaimableRowsSend) {
    const std::pair<ClaimOrder, std::vector<int>> cases[] = {
        {ClaimOrder::asSent, {1, 3, 2, 4}}, {ClaimOrder::ascending, {2, 4, 3, 1}}, {ClaimOrder::descending, {4, 2, 3, 1}}};
    for (const auto& [order, expected] : cases) {
        TestClient game;
        ShapesDialog dialog;
        ClaimList list{dialog,
                       {.sheet = 1,
                        .row = 2,
                        .button = 3,
                        .claimedMark = 4,
                        .look = {.claimed = {.hidden = true}},
                        .request = "Get",
                        .order = order}};
        std::vector<int> keys;
        list.show({{1, ClaimState::claimed},
                   {3, ClaimState::notYet},
                   {2, ClaimState::claimable},
                   {.key = 4, .state = ClaimState::claimable, .argument = "7,4"}},
                  [&](ClaimRow& row, const ClaimEntry& entry) {
                      keys.push_back(entry.key);
                      EXPECT_EQ(row.get<Q8Panel>(4).visible(), entry.key == 1);
                  });
        EXPECT_EQ(keys, expected);

        game.pass(100ms);
        for (ClaimRow& row : list.rows()) game.tap(row.get<Q8Button>(3));
        std::vector<std::string> sent = game.requests();
        std::ranges::sort(sent);
        EXPECT_EQ(sent, (std::vector{"Get(2)"s, "Get(7,4)"s}));
    }
}

TEST(ClaimList, ASecondTapInTheSamePlaceBuysNothingElse) {
    TestClient game;
    ShapesDialog dialog;
    auto& sheet = dialog.get<Q8TouchSheet>(1);
    ClaimList wares{dialog, {.sheet = 1, .row = 2, .button = 3, .look = {}, .request = "Buy", .order = ClaimOrder::descending}};
    const auto tell = [&](int sold) {
        std::vector<ClaimEntry> entries;
        for (int key = 1; key <= 9; ++key) entries.push_back({key, key == sold ? ClaimState::claimed : ClaimState::claimable});
        wares.show(std::move(entries));
        game.pass(1s);
    };
    tell(0);
    sheet.ScrollToEnd();
    const Point place = wares.rows()[6].get<Q8Button>(3).centreOnStage(); // another row is here if the list scrolls to its top
    game.tap(place);
    tell(3);
    game.tap(place);
    EXPECT_EQ(game.requests(), std::vector{"Buy(3)"s});

    sheet.hide(); // as if the player left this tab and came back
    sheet.show();
    tell(3);
    EXPECT_EQ(sheet.offset().y, 0);
    wares.rows()[6].get<Q8Button>(3).callclick();
    EXPECT_EQ(game.requests().back(), "Buy(2)");

    sheet.ScrollToEnd();
    wares.show(std::vector<ClaimEntry>(9, {.request = "Claim"}));
    game.pass(100ms);
    EXPECT_EQ(sheet.offset().y, 0) << "another activity";
}

TEST(ClaimList, ATapUnderWayOutlivesTheAnswerToTheLastOne) {
    TestClient game;
    ShapesDialog dialog;
    ClaimList days{dialog, {.sheet = 1, .row = 2, .button = 3, .look = {.claimed = {.hidden = true}}, .request = "Get"}};
    days.show({{1, ClaimState::claimable}, {2, ClaimState::claimable}, {3, ClaimState::claimable}});
    game.pass(100ms);
    const Point last = days.rows()[2].get<Q8Button>(3).centreOnStage();
    game.touch(Touch::began, last);
    days.show({{1, ClaimState::claimed}, {2, ClaimState::notYet}, {3, ClaimState::claimable}, {4, ClaimState::claimable}});
    game.pass(100ms);
    game.touch(Touch::ended, last);
    EXPECT_EQ(game.requests(), std::vector{"Get(3)"s});
}

TEST(ServerTabs, StackWhatIsOfferedAndSendTheChosenTabsRequestsInOrder) {
    for (const bool serversOrder : {false, true}) {
        TestClient game;
        ShapesDialog dialog;
        std::array<Q8TabButton, 3> buttons;
        ServerTabs tabs{dialog, {.hints = "jchd", .top = 10, .pitch = 70, .serversOrder = serversOrder}};
        tabs.add(buttons[0],
                 {.number = 1, .hint = "a", .requests = {{"One"}}, .acknowledges = true, .panel = &dialog.get<Q8Panel>(1)});
        tabs.add(buttons[1], {.number = 2});
        tabs.add(buttons[2], {.number = 3, .requests = {{"Three", "0"}}});

        tabs.offer(std::array{3, 9, 1, 3});
        tabs.chooseFirst();
        EXPECT_FALSE(buttons[1].visible());
        EXPECT_EQ(buttons[0].y(), serversOrder ? 80 : 10);
        EXPECT_EQ(tabs.current(), serversOrder ? 3 : 1);
        EXPECT_EQ(dialog.get<Q8Panel>(1).visible(), !serversOrder);
        EXPECT_EQ(game.requests(), (serversOrder ? std::vector{"Three(0)"s} : std::vector{"One()"s, "TiShi_Set(jchd,jchd,a)"s}));
    }
}

TEST(TopFive, TurnsMissingPlacesBareOrLeavesThemAsTheyWere) {
    for (const bool keeps : {false, true}) {
        TestClient game;
        Q8Dialog dialog{"hequhuodong"};
        TopFive ranking{dialog,
                        {.sheet = 246,
                         .row = 238,
                         .badge = 239,
                         .name = 240,
                         .amount = 241,
                         .rewards = 242,
                         .ownAmount = 235,
                         .timeLeft = 233,
                         .lowBadgeAt = Point{5, 6},
                         .keepsPlaces = keeps,
                         .finishedText = "over"}};
        const std::string bare = ranking.rows()[4].get<Q8Label>(240).text();
        const auto show = [&ranking](std::string_view players) {
            ranking.show(Json::parse(formatText(R"({"yuanbao": 7, "leftsec": 0, "rank": %s, "item": {
                "1": {"needyuanbao": 9, "item": [{"index": 200}, {"index": 200}]}, "2": {"needyuanbao": 8, "item": [{"index": 200}]}}})",
                                                players)));
        };
        show(R"([{"name": "a"}, {"name": "b"}, null, {"name": "<d>"}])");
        EXPECT_EQ(ranking.rows()[3].get<Q8Panel>(239).position(), (Point{5, 6}));
        show(R"([null, {"name": "c"}])");

        std::vector<std::string> names;
        std::vector<std::size_t> rewards;
        for (TopFive::Place& place : ranking.rows()) {
            names.push_back(place.get<Q8Label>(240).text());
            rewards.push_back(place.rewards->size());
        }
        EXPECT_EQ(names, (std::vector<std::string>{keeps ? "a" : bare, "c", bare, keeps ? "&lt;d&gt;" : bare, bare}));
        EXPECT_EQ(rewards, (std::vector<std::size_t>{keeps ? 2u : 0u, 1, 0, 0, 0}));
        EXPECT_NE(dialog.get<Q8Label>(233).text().find("over"), std::string::npos);
    }
}

TEST(Popup, HidesAtAnyOtherTouchAndItsButtonTogglesIt) {
    TestClient game;
    ShapesDialog dialog;
    Popup popup{dialog.get<Q8Button>(5)};
    popup.toggleWith(dialog.get<Q8Button>(6));
    for (const auto& [tapped, shown] : {std::pair{6, true}, {5, true}, {7, false}, {6, true}, {6, false}}) {
        game.pass(100ms);
        game.tap(dialog.get<Q8Button>(tapped));
        EXPECT_EQ(popup.isShown(), shown) << tapped;
    }
}

}
