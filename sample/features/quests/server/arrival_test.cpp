/*
 * Tests when the quest chain sends or repeats its guidance, by playing a guest against a `Host`
 * and letting time pass with `listen`. The first test checks that arriving on the main quest's map
 * tells that quest at once, unless the player came for something else. The second follows a new
 * player from the welcome to his first quest.
 */
#include "features/quests/server/chain.h"
#include "game/login/worldRecords.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace quests {

TEST(SampleChain, TellsTheMainQuestToWhoComesForNothingElse) {
    constexpr int field = 1002, cave = 1003;
    constexpr int wolves = 1, golem = 3; // positions in the list of main quests, from 0
    const struct {
        int main;
        std::optional<Type> other;
        MapPlace landing;
        bool isTold;
    } cases[] = {
        {golem, {}, {cave, {27, 26}}, true},          {golem, JINGYING_ID, {cave, {27, 26}}, false},
        {golem, JINGYING_ID, {cave, {10, 27}}, true}, {wolves, RANDOMSTARQUEST_ID, {field, {46, 27}}, false},
        {golem, {}, {cave, {62, 82}}, false}, // beside a statue to which the client can teleport
    };
    for (const auto& [main, other, landing, isTold] : cases) {
        Host host;
        host.realm.installFeatures();
        Guest player = Guest::ready(host, "云无涯");
        Visitor& visitor = *host.realm.visitors.front();
        server::Journal& journal = visitor.role.state<server::Journal>();
        visitor.role.given = 0;
        journal.isWelcomed = true;
        player.say(AvaterStageReadyEncoder{}); // in the town, `onArrival` now waits for 10 seconds
        // `questOf` returns the first main quest in the table, so adding `main` relies on the main
        // quests standing next to each other there.
        server::accept(visitor, journal.main, {&server::questOf(MAINQUEST_ID) + main});
        if (other) server::accept(visitor, other == JINGYING_ID ? journal.elite : journal.loop, {&server::questOf(*other)});
        // `accept` sends `stQuestDoing` too, so those messages are taken in before the arrival is
        // checked.
        player.listen(0ms);

        visitor.moveTo(landing);
        player.say(AvaterStageReadyEncoder{});
        EXPECT_EQ(player.heard<stQuestDoing>().size(), isTold) << landing.cell.x << (other ? " with another" : "");
        // This also outlasts the timer begun in the town, which must stay silent now that the
        // player has left.
        player.listen(10s);
        EXPECT_TRUE(player.heard<stQuestDoing>().empty()) << landing.cell.x;
        visitor.moveTo(journal.main.quest->goal.place);
        // An untold quest is checked against the player's distance every second, so one second is
        // enough.
        player.listen(1s);
        EXPECT_EQ(player.heard<stQuestDoing>().size(), !isTold) << "there its prey is named";
    }
}

TEST(SampleChain, LeadsANewPlayerToHisFirstQuestUntilHeHasIt) {
    Host host;
    host.realm.installFeatures();
    host.realm.find("云无涯")->given = 0;
    Guest player = Guest::ready(host, "云无涯");
    const auto isLed = [&player] {
        player.listen(30s);
        return std::ranges::count(player.commands(), "findnpc`4") > 0;
    };
    EXPECT_FALSE(isLed()) << "he reads the welcome";
    player.ask("HuangYingJieMian_QianDuan()");
    // `isLed` listens for 30 seconds, the delay between two leads. The second false shows that the
    // lead repeats, and true shows that having begun stops it.
    for (const bool hasBegun : {false, false, true}) {
        host.realm.visitors.front()->role.state<server::Journal>().hasBegun = hasBegun;
        EXPECT_EQ(isLed(), !hasBegun);
    }
}

}
