/*
 * Plays the sample quests with a real client against the sample server, on simulated time, and
 * compares what the client shows with what the server holds. A test creates an `Adventurer`,
 * starts a quest by a visit, an order or a direct call of `accept`, then lets time pass until the
 * client's `quests` or the server's `journal()` reaches the wanted state. The client is reached
 * through singletons, the server through `realm()`. Some tests cut the line on the way to see what
 * survives a new login.
 */
#include "app/TestClient.h"
#include "features/items/server/Belongings.h"
#include "features/quests/server/chain.h"
#include "game/creatures/PlayerController.h"
#include "game/items/ItemStore.h"
#include "game/items/TaskItem.h"
#include "game/map/gamemap.h"
#include "game/quests/QuestMarks.h"
#include "game/quests/RowTaps.h"
#include "game/script/orders.h"

#include <gmock/gmock.h>

namespace quests {

namespace {

// `quests` is set once the base class has been constructed and before the two seconds pass, so it
// refers to the client's singleton throughout.
struct Adventurer : TestClient {
    Adventurer() : TestClient(PROG_GAME, sampleServer) { pass(2s); }

    void visit(int npc) { script(formatText("findnpc`%d", npc)); }
    // Asks `done` before a second passes, so a condition that already holds costs no time. After
    // 600 seconds the assertion fails, but that leaves just this function: the test itself runs on
    // unless it asks `HasFatalFailure`.
    void playUntil(const std::function<bool()>& done) {
        for (int seconds = 0; !done(); ++seconds) {
            ASSERT_LT(seconds, 600) << "at quest " << quests.MainquestID() << ", status " << quests.MainquestStatus();
            pass(1s);
        }
    }
    // The server stays away until the client has noticed, or there would be no reconnecting to
    // wait for. The second wait also needs the map to be ready, as the flag alone does not tell
    // that the player is back in the world.
    void loseLine() {
        realm().scenario.gone = true;
        passUntil([] { return Session::getme().isReconnect; });
        realm().scenario.gone = false;
        passUntil([] { return !Session::getme().isReconnect && gamemap::getme().boisready; });
    }
    // The server's own record of its first role, whereas `quests` holds the client's view.
    server::Journal& journal() { return realm().roles.front().state<server::Journal>(); }

    Quests& quests = Quests::getme();
};

}

// One visit starts the chain; from there on the test gives no more orders, and just lets time
// pass.
TEST(SampleChain, PlaysItselfToItsEnd) {
    constexpr int teleportStone = 617, wolfFang = 7101;
    Adventurer game;
    const int stones = items::ItemStore::getme().getItemCount(teleportStone);
    game.visit(4);
    game.playUntil([&] { return game.quests.MainquestID() == 1; });
    game.pass(1s);
    EXPECT_EQ(QuestMarks::getme().shownOver(CreatureManager::getme().GetNpcByID(1)->id()), QuestMarks::Kind::start);
    game.playUntil([&] { return game.quests.MainquestID() == 4 && game.quests.MainquestStatus() == QUESTFINISH; });

    // A timeout in `playUntil` does not stop the test, so it is stopped here before the checks
    // that need the finished chain.
    ASSERT_FALSE(HasFatalFailure());

    // The list must match exactly, so a quest handed in twice or out of turn fails too.
    std::vector<std::string> handedIn;
    for (const auto& option : game.server.sent<SelectTalkOptionEncoder>()) handedIn.push_back(option.funcname);
    EXPECT_THAT(handedIn, testing::ElementsAre("questfinish(1)", "questfinish(2)", "questfinish(3)", "questfinish(4)"));
    EXPECT_EQ(items::ItemStore::getme().getItemCount(teleportStone), stones + 10);
    EXPECT_EQ(items::ItemStore::getme().getItemCount(wolfFang), 0);

    // Clears the record of sent messages, so that the checks below see just the 130 idle seconds,
    // in which the player must neither walk nor visit anyone.
    game.server.forget();
    game.pass(130s);
    EXPECT_TRUE(game.server.sent<AvaterMoveEncoder>().empty());
    EXPECT_TRUE(game.server.sent<VisitNPCEncoder>().empty());
    EXPECT_EQ(QuestMarks::getme().shownOver(CreatureManager::getme().GetNpcByID(1)->id()), QuestMarks::Kind::none);
    EXPECT_THAT(game.realm().unanswered, testing::IsEmpty());
}

// Quest 77 is pushed to the client without entering the server's journal. After the new login the
// client must have dropped it, while the main quest goes on.
TEST(SampleChain, GoesOnAfterASilentReLoginWithWhatTheServerHasThen) {
    Adventurer game;
    game.visit(4);
    game.playUntil([&] { return game.quests.MainquestID() == 2 && game.journal().main.count > 0; });
    game.server.push(stQuestCreate{{.id = 77, .questtype = BRANCHTASK_ID, .targetdis = "已被遗忘"}});

    game.loseLine();
    game.playUntil([&] { return game.quests.MainquestID() == 3; });
    EXPECT_FALSE(game.quests.getQuestInfo(77));
    EXPECT_FALSE(game.quests.state().branch.quest);
}

// The joystick takes over from the ordered walk, so the cell is read a second later. Reconnecting
// must not lead him back to the wolves, although their quest is still open.
TEST(SampleChain, ALostLineLeavesThePlayerWhereHeWentHimself) {
    constexpr int field = 1002;
    constexpr MapCell farFromTheWolves{20, 44};
    Adventurer game;
    game.visit(4);
    game.playUntil([&] { return game.quests.MainquestID() == 2 && game.journal().main.count > 0; });
    order("Sample_Move", field, farFromTheWolves.x, farFromTheWolves.y);
    game.pass(1s);
    PlayerController::getme().takeOver(PlayerController::TakeOver::joystick);
    game.pass(1s);
    const MapCell place = MainPlayer::getme().cell();
    game.loseLine();
    game.pass(5s);
    EXPECT_EQ(MainPlayer::getme().cell(), place);
}

// Each round gets a fresh client, so nothing carries over between the two values of `terse`.
TEST(SampleChain, TellsOfTheLastPreyWhenTheLineIsBackAndItsLootPickedUp) {
    constexpr int golemsSword = 2001;
    for (const bool terse : {false, true}) {
        Adventurer game;
        const int swords = items::ItemStore::getme().getItemCount(golemsSword);
        game.realm().scenario.terse = terse;
        game.journal().hasBegun = true;
        // Skips straight to the fourth entry, which relies on the main quests lying side by side
        // in one array. `hasBegun` is set by hand because the chain's usual start is left out.
        server::accept(*game.realm().visitors.front(), game.journal().main, {&server::questOf(MAINQUEST_ID) + 3});
        game.playUntil([&] { return game.journal().main.count == 1; });
        game.loseLine();
        game.playUntil([&] { return game.quests.MainquestStatus() == QUESTFINISH; });
        EXPECT_GT(items::ItemStore::getme().getItemCount(golemsSword), swords);
    }
}

TEST(SampleChain, ALoopQuestIsHuntedHandedInAndCounted) {
    Adventurer game;
    order("huanrenwu_shuaxingxingji");
    order("huanrenwu_jieshourenwu");
    game.playUntil([&] { return game.quests.cur_HuanTaskStatus() == QUESTCOMPLETED; });
    const auto& quest = game.quests.cur_HuanTaskInfo.rtaskinfo;
    ASSERT_TRUE(quest);
    // The second item of the reward text is the gold. With 5 stars, for example, it must read 400
    // * 5 = 2000, and the same sum must arrive on handing in.
    const int promised = leadingInt(items::parseTaskItem(quest->jiangli).at(1).co);
    EXPECT_EQ(promised, 400 * quest->star);
    const u32 gold = MainPlayer::getme().m_dwGold;
    order("huanrenwu_wanchengrenwu", "1,randomStarOver`1");
    game.pass(1s);
    EXPECT_EQ(MainPlayer::getme().m_dwGold - gold, u32(promised));
    EXPECT_EQ(game.quests.cur_HuanTaskStatus(), QUESTFINISH);
    EXPECT_EQ(hud::DailyCounts::getme()[hud::Daily::loopQuest].done, 1);
}

TEST(SampleChain, TheOneKeyFinishPaysForAllStars) {
    constexpr int price = 20000, goldOfAStar = 400, stars = 10, times = 3;
    Adventurer game;
    const auto& own = game.realm().roles.front().state<items::server::Belongings>();
    // The second round accepts a quest first, and the sum must not depend on that. It is 3 * 10 *
    // 400 - 20000 = -8000, so the player ends up poorer; both kinds of gold are added, whichever
    // of them pays or grows.
    for (const bool isUnderWay : {false, true}) {
        if (isUnderWay) order("huanrenwu_jieshourenwu");
        const i64 before = own.gold + own.boundGold;
        order("GongXunQuest_Onekey", 0);
        game.pass(1s);
        EXPECT_EQ(own.gold + own.boundGold - before, times * stars * goldOfAStar - price) << isUnderWay;
    }
}

}
