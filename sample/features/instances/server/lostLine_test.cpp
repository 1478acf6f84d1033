/*
 * Tests that instances survive a broken connection: fights, rewards and sign-ups must neither
 * restart nor count twice. `Traveller` enters an instance on construction, `loseLine` cuts the
 * connection and restores it, and the tests then look at the realm or at the commands that the
 * player received. Time is the test's own clock, so a loss of one second costs no waiting.
 */
#include "features/combat/server/Arena.h"
#include "features/items/server/Belongings.h"
#include "game/login/worldRecords.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace instances {

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// A player in an instance, who can lose his connection.
struct Traveller : Host {
    // The order matters: features must be installed before the player arrives, and after the entry
    // the client must report that its stage is ready again, as it does for each map.
    explicit Traveller(std::string_view entry) {
        realm.installFeatures();
        comeBack();
        player->ask(std::string{entry});
        player->say(AvaterStageReadyEncoder{});
    }
    // Polls once right after the line is cut and once after the time has passed, so that whatever
    // falls due meanwhile runs without a connected player.
    void loseLine(Milliseconds length) {
        player.reset();
        server.poll(clock.now());
        clock.pass(length);
        server.poll(clock.now());
        comeBack();
    }
    // Uses the same name each time, so the player comes back as the same character.
    void comeBack() { player.emplace(*this, "云无涯").say(AvaterStageReadyEncoder{}); }

    std::vector<CreatureId> monsters() {
        return realm.state<combat::server::Arena>().monstersAround(realm.visitors.front()->self.place, 20);
    }
    // A single blow may miss.
    void beat(CreatureId monster, CreatureId attacker) {
        for (int blow = 0; blow < 20; ++blow) realm.state<combat::server::Arena>().hit(monster, attacker, 1'000'000, 0);
    }

    // Optional, so that the connection can end while the realm goes on.
    std::optional<Guest> player;
};

}

TEST(SampleInstances, AFloorOfTheTowerCanBeWonWhenTheLineBreaksDuringABlow) {
    Traveller game{"ChuMoEnter(7)"};
    const auto wolves = game.monsters();
    ASSERT_EQ(wolves.size(), 2u);
    // The blow falls 300ms into the loss of one second. The id is copied beforehand because
    // `player` is empty at that moment.
    game.realm.after(300ms, [&, id = game.player->id] { game.beat(wolves[0], id); });
    game.loseLine(1s);
    for (const CreatureId wolf : game.monsters()) game.beat(wolf, game.player->id);
    game.player->listen(0ms);
    EXPECT_THAT(game.player->commands(), Contains("opendialog`ShiLianTaxinxi`2"));
    game.loseLine(1s);
    EXPECT_THAT(game.player->commands(), Contains(HasSubstr(R"("curcnt": 2, "totalcnt": 2)")));
}

TEST(SampleInstances, TheRiftsBossWaitsForAPlayerWhoseLineBreaks) {
    Traveller game{"Guide_Choose(2,10)"};
    // The list is fetched anew for each blow, since it changes as wolves die.
    for (int wolf = 0; wolf < 3; ++wolf) game.beat(game.monsters().back(), game.player->id);
    const auto before = game.monsters();
    game.loseLine(1s);
    // Compares ids, not just the number, so a newly created boss would be noticed.
    EXPECT_EQ(game.monsters(), before);
}

TEST(SampleInstances, ABeatenBossStaysBeatenWhenTheLineBreaksUntilTheTimeIsOver) {
    Traveller game{"Guide_Choose(1,1)"};
    game.beat(game.monsters().at(0), game.player->id);
    game.loseLine(1s);
    EXPECT_THAT(game.monsters(), IsEmpty());
    game.player->listen(30min);
    EXPECT_EQ(game.realm.visitors.front()->self.place.map, 1001);
}

TEST(SampleInstances, AFloorOfTheClimbIsClearedAndPaidOnceWhenTheLineBreaks) {
    constexpr int ore = 200, orePaid = 10;
    Traveller game{"CTG_JinRu()"};
    // This reference is read again after each loss, so the belongings must stay in place while the
    // line is down.
    const auto& own = game.realm.visitors.front()->role.state<items::server::Belongings>();
    const int before = own.count(ore);
    for (int loss = 0; loss < 2; ++loss) {
        game.loseLine(1s);
        game.player->listen(5s);
        // Expects the same sum in both rounds: a second payment would give 20 more than before.
        EXPECT_EQ(own.count(ore), before + orePaid);
    }
}

TEST(SampleInstances, ASignUpForTheBattlefieldOutlastsALostLine) {
    Traveller game{"Cross_SignUp()"};
    game.loseLine(1s);
    for (int second = 0; second < 6; ++second) game.player->listen(1s);
    EXPECT_EQ(game.realm.visitors.front()->self.place.map, 4400);
}

TEST(SampleInstances, TheBattlefieldRevivesAndPaysWhoLiesDeadWhenTheLineBreaks) {
    Traveller game{"Sample_Move(4400,14,24)"};
    const auto self = [&]() -> const Inhabitant& { return game.realm.visitors.front()->self; };
    const auto play = [&](int seconds) {
        while (seconds-- > 0) game.player->listen(1s);
    };
    play(7);
    // The rest means something only if the player is already dead when the line breaks.
    ASSERT_FALSE(combat::server::isAlive(self()));

    game.loseLine(1s);
    EXPECT_THAT(game.player->commands(), Not(Contains(HasSubstr("reviveDialog"))));
    play(6);
    EXPECT_TRUE(combat::server::isAlive(self()));
    play(10);
    ASSERT_EQ(self().place.map, 1001);
    game.player->say(AvaterStageReadyEncoder{});
    EXPECT_THAT(game.player->commands(), Contains(HasSubstr("KuaFuZhanChangJieshu")));
}

TEST(SampleInstances, TheBattlefieldLeavesAloneWhoHasLeftIt) {
    Traveller game{"Sample_Move(4400,14,24)"};
    game.player->listen(3s);
    game.player->ask("Sample_Move(1002,46,27)");
    game.player->say(AvaterStageReadyEncoder{});
    // With the three seconds before, this goes well beyond the seven after which the previous test
    // finds the player dead.
    for (int second = 0; second < 20; ++second) {
        game.player->listen(1s);
        ASSERT_TRUE(combat::server::isAlive(game.realm.visitors.front()->self));
    }
    EXPECT_EQ(game.realm.visitors.front()->self.place.map, 1002);
}

}
