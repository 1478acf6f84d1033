#include "app/TestClient.h"
#include "game/creatures/PlayerController.h"
#include "game/hud/Hud.h"
#include "game/items/ItemStore.h"
#include "game/map/TestMap.h"
#include "game/quests/Quests.h"

#include <gmock/gmock.h>

namespace quests {
namespace {

std::vector<Q8Component*> controlsIn(const Q8Component& parent) {
    std::vector<Q8Component*> shown;
    parent.eachControl([&](Q8Component& control) {
        if (control.visible()) shown.push_back(&control);
    });
    return shown;
}

TEST(Teleporter, KeepsThePlaceOfAnEmptyEntryAndClosesAfterAChoice) {
    TestClient game;
    openDialog("transfermanDialog");
    const std::vector<Q8Component*> grid = controlsIn(game.control("transfermanDialog", 12));
    ASSERT_GE(grid.size(), 4u);
    EXPECT_EQ(grid[3]->position(), (Point{0, 96})) << "the sample's fourth entry is empty";

    game.tap("transfermanDialog", 7);
    EXPECT_EQ(game.requests(), std::vector{R"(xfxmove(CHECK,1003~45~45~"findpoint`1003`45`45",1,1))"s});
    EXPECT_FALSE(dialogIsShown("transfermanDialog"));
}

TEST(Teleporter, StaysWhenItIsRefusedAndThePlayerWalksOn) {
    TestClient game;
    PlayerController::getme().goTo({TestMap::town, {40, 36}});
    openDialog("transfermanDialog");
    game.server.close();
    game.tap("transfermanDialog", 7);
    EXPECT_EQ(shownNotice(), "正在重新连接,请稍后再试");
    EXPECT_TRUE(dialogIsShown("transfermanDialog"));
    EXPECT_TRUE(PlayerController::getme().isWalking());
}

const std::string serversDestinations =
    R"(opendialog`TransfermMapDialog`1`{"3": {"1": {"name": "a", "state": 0}, "4": {"name": "b", "state": 1}},
    "2": {"1": {"name": "c", "state": 1}, "2": {"name": "d", "state": 1}, "3": {"name": "e", "state": 1}, "4": {"name": "f", "state": 1},
          "5": {"name": "g", "state": 0}, "6": {"name": "h", "state": 1}}})";

TEST(MapTeleporter, AsksOnlyForOpenDestinations) {
    TestClient game;
    game.script(serversDestinations);
    game.script(serversDestinations);
    game.pass(100ms);
    const std::vector<Q8Component*> rows = controlsIn(game.control("TransfermMapDialog", 21));
    ASSERT_EQ(rows.size(), 2u);
    const std::vector<Q8Component*> lastRow = controlsIn(*rows[1]);
    ASSERT_EQ(lastRow.size(), 2u);

    for (const Q8Component* button : lastRow) game.tap(*button);
    game.tap("TransfermMapDialog", 10);
    EXPECT_EQ(shownNotice(), "请加油升级");
    game.tap("TransfermMapDialog", 11);
    EXPECT_EQ(game.requests(), (std::vector{"ChuanSongYuanMove(2,6)"s, "ChuanSongYuanMove(3,4)"s}));
    EXPECT_FALSE(dialogIsShown("TransfermMapDialog"));

    Quests::getme().addQuest({.id = 737, .queststatus = QUESTCOMPLETED});
    game.script(serversDestinations);
    game.pass(100ms);
    EXPECT_FALSE(dialogIsShown("TransfermMapDialog"));
}

TEST(BookShop, OpensAtLevel75AndCountsAllMaterialsOfAnOffer) {
    TestClient game;
    const auto sendOffers = [&](int level) {
        MainPlayer::getme().setLevel(level);
        game.script(
            R"(opendialog`BookShopDialog`1`{"1": {"name": "x=y", "id": 301, "num": 5, "itemtab": {"1": 200, "2": 617}}})");
        game.pass(100ms);
    };
    sendOffers(74);
    EXPECT_FALSE(dialogIsShown("BookShopDialog"));
    sendOffers(75);

    const auto row = [&] { return controlsIn(game.control("BookShopDialog", 13)).at(0); };
    const auto* name = dynamic_cast<Q8Label*>(controlsIn(*row()->getComponent(12)).at(0));
    for (u8 slot = 0; const auto& [id, count, colour] : {std::tuple{200, 3, 0xFF3300u}, {617, 2, 0x66FF00u}}) {
        items::stItem material{.i64ItemID = Id64{u64(id)}, .dwBaseID = id, .dwCount = count};
        material.location = {.btLocation = items::TYPE_BAG, .btIndex = slot++};
        items::ItemStore::getme().update(items::TYPE_BAG, material);
        game.pass(100ms);
        EXPECT_EQ(name->caption().format().colour, Colour{colour});
    }

    game.dealWithAll();
    game.server.forget();
    game.tap(*row()->getComponent(10));
    game.pass(doubleTapTime);
    game.tap("BookShopDialog", 3);
    sendOffers(75); // of the first tab, after the exchange
    EXPECT_THAT(controlsIn(game.control("BookShopDialog", 13)), testing::IsEmpty());
    game.dealWithAll();
    sendOffers(75);
    game.tap(*row()->getComponent(10));
    EXPECT_EQ(game.requests(), (std::vector{"SkillBookChange(1,1)"s, "BookShopOpen(2)"s, "SkillBookChange(2,1)"s}));
}

TEST(Welcome, LeadsToTheFirstNpcAndLeavesTheMaskAsItWas) {
    TestClient game;
    const hud::Hud& hud = hud::Hud::getme();
    for (const bool shown : {true, false, true}) {
        game.script(shown ? "opendialog`welcomedialog`1" : "opendialog`welcomedialog`2");
        game.pass(100ms);
        EXPECT_EQ(hud.showBGPanel.get(), shown);
        EXPECT_EQ(hud.maskIsClear.get(), shown);
    }
    game.tap("welcomedialog", 2);
    EXPECT_EQ(game.requests(), std::vector{"HuangYingJieMian_QianDuan()"s});
    EXPECT_TRUE(PlayerController::getme().seeksNpc());
    EXPECT_FALSE(hud.maskIsClear.get());
}

}
}
