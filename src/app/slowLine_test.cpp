#include "app/TestClient.h"
#include "game/creatures/PlayerController.h"
#include "game/guild/records.h"
#include "game/items/ItemStore.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"
#include "game/shops/Market.h"
#include "game/social/mailRecords.h"
#include "server/Visitor.h"

#include <gmock/gmock.h>

namespace {

// A slow connection. The player stands at the start of a row of cells without obstacles.
struct SlowLine : testing::TestWithParam<Milliseconds> {
    static constexpr MapCell start{3, 51}, goal{40, 51};
    SlowLine() {
        visitor.moveTo({town, start});
        game.realm().scenario.delay = GetParam();
        game.pass(5s); // until pings have measured the delay
        MsgProc::getme().on(scope,
                            [this](const AvaterMoveDecoder& m) { refusals += m.dwTmpId == me.id() && m.moveerrorcode != 0; });
    }
    void expectAt(MapCell cell) const {
        EXPECT_EQ(me.cell(), cell);
        EXPECT_EQ(visitor.self.place.cell, cell);
    }

    static constexpr int town = 1001;
    TestClient game{PROG_GAME, TestClient::sampleServer};
    Visitor& visitor = *game.realm().visitors.front();
    MainPlayer& me = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    int refusals = 0;
    Scope scope;
};

TEST_P(SlowLine, ARefusedStepCostsOneHalt) {
    controller.joystick(2);
    game.pass(3s);
    visitor.self.place.cell.y += 1; // the client doesn't know this, so the server refuses its next steps
    const int from = visitor.self.place.cell.x;
    game.pass(10s);
    controller.joystickReleased();
    game.pass(3s);
    constexpr Milliseconds aStep{420};
    EXPECT_LE(refusals, GetParam() * 6 / 5 / aStep + 1) << "those under way, on an uneven line";
    EXPECT_GE(me.cell().x - from, (10s - 3 * GetParam()) / aStep - 1);
    expectAt(visitor.self.place.cell);
}

TEST_P(SlowLine, AWalkOutlastsAJumpThatKeepsItGoing) {
    controller.goTo({town, goal});
    game.pass(3s);
    const MapCell aside = visitor.self.place.cell = {10, 53};
    sendAround(game.realm(), visitor.self.id,
               AvatarMapMoveDecoder{
                   .dwTmpId = visitor.self.id, .spacemovetype = 3, .dir = 2, .ncurx = u16(aside.x), .ncury = u16(aside.y)});
    game.pass(20s);
    expectAt(goal);
}

TEST_P(SlowLine, ItsOwnLookMovesNobody) {
    const auto levelUp = [this] { visitor.changeLook([](PlayerIntoViewDecoder& look) { ++look.lvl; }); };
    MapCell before = me.cell();
    scope.listen(me.moved, [&] { EXPECT_EQ(me.cell(), std::exchange(before, me.cell()) + (MapCell{1, 0})); });
    controller.joystick(2);
    for (int i = 0; i < 5; ++i) {
        game.pass(900ms);
        levelUp();
    }
    controller.joystickReleased();
    game.pass(3s);
    EXPECT_EQ(refusals, 0);
    expectAt(visitor.self.place.cell);
}

INSTANTIATE_TEST_SUITE_P(, SlowLine, testing::Values(0ms, 300ms, 600ms, 1200ms),
                         [](const auto& delay) { return std::to_string(delay.param.count()) + "ms"; });

TEST(UnevenLine, AnOrderGoesOutAsOftenAsItIsMeant) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    int paid = 0;
    game.realm().answers.onRequest("Pay", [&paid](Visitor& visitor, const auto&) {
        ++paid;
        visitor.notice("paid");
    });
    game.realm().scenario.delayBy("60-250");
    game.pass(5s);
    constexpr int wishes = 20;
    for (int i = 0; i < wishes; ++i) {
        order("Pay");
        game.pass(50ms);
        order("Pay"); // he can't have seen the answer
        game.pass(700ms);
    }
    EXPECT_EQ(paid, wishes);
}

// A tap on each of these buttons makes another button appear in its place. A quick second tap must not press that one.
TEST(HastyTap, OrdersNothingThatHasOnlyJustComeInItsPlace) {
    const auto open = [](TestClient& game, std::string_view dialog, int button, const Wish& wish = {}) {
        openDialog(dialog, wish);
        game.pass(1s);
        if (button) game.tap(dialog, button);
    };
    const auto takeGift = [&](TestClient& game) { open(game, "mailDialog", 12); }; // a mail with a gift can't be deleted
    const auto listGuilds = [&](TestClient& game) { open(game, "guild2Dialog", 69); };
    const auto listApplicants = [&](TestClient& game) {
        order("Shot", "guildDialog");
        game.pass(1s);
        open(game, "guildDialog", 0, {.page = "applications"});
    };
    const auto offerOneMore = [&](TestClient& game) {
        shops::Market::sell(std::ranges::find(items::ItemStore::getme().bag(), 104, &items::stItem::dwBaseID)->i64ItemID, 1, 80);
        open(game, "AuctionDialog", 4);
    };
    const struct {
        std::string_view dialog;
        std::function<void(TestClient&)> prepare;
        int button;
        Milliseconds soon;
        std::vector<MsgId> orders;
        std::size_t atLast = 2; // 1: nothing takes the place of the first
    } cases[] = {
        {"mailDialog", takeGift, 47, 450ms, {stMailDeleteMailEncoder::value}},
        {"guildDialog", listApplicants, 230, 450ms, {stGlobalGuildMasterRetAskJoin::value}, 1},
        {"guild2Dialog", listGuilds, 38, 450ms, {stGlobalGuildAskJoinGuild::value, stGlobalGuildCancelAskJoin::value}},
        {"AuctionDialog", offerOneMore, 52, 600ms, {stAuctionTakeMyItem::value}, 1},
    };
    for (const auto& [dialog, prepare, button, soon, orders, atLast] : cases) {
        TestClient game{PROG_GAME, TestClient::sampleServer};
        game.realm().scenario.delay = 150ms;
        game.pass(5s);
        prepare(game);
        game.pass(2s);
        game.server.forget();
        const Point place = placeToTap(dialog, button);
        std::vector<std::size_t> ordered;
        for (const Milliseconds wait : {soon, 300ms, 0ms}) {
            game.tap(place);
            std::vector<MsgId> sent = game.server.sentIds();
            std::erase_if(sent, [&](MsgId id) { return std::ranges::count(orders, id) == 0; });
            ordered.push_back(sent.size());
            game.pass(wait);
        }
        EXPECT_THAT(ordered, testing::ElementsAre(1, 1, atLast)) << dialog;
    }
}

}
