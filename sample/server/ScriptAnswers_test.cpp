/*
 * Checks the language of the answer files and the features built on it, from the text that is
 * added to the commands a player receives. Most tests add blocks to the realm of a `Host`, then
 * connect a `Guest`, whose `ask` sends a request and returns the commands that came back. A guest
 * may be a temporary that is gone after one request, which shows that variables, state and looks
 * belong to the role and not to the connection.
 */
#include "server/TestGuest.h"
#include "server/Visitor.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

TEST(ScriptAnswers, PreferTheExactRequestAndNoteWhatHasNoBlock) {
    Host host;
    // Indented lines continue the command above them without their indentation, and an indented #
    // line drops out. Line ends may be \r\n or \n.
    host.realm.answers.add("# shop\r\nBuy\r\nfirst`{\r\n  # aside\r\n  \"a\": 1}\r\nsend second\r\n\r\n"
                           "Buy(2)\nsend sold out\n\nBuy(3)\n\nLend if rich=1\nyes`\n");
    Guest guest{host, "云无涯"};
    EXPECT_THAT(guest.ask("Buy(1)"), ElementsAre("first`{\"a\": 1}", "second"));
    EXPECT_THAT(guest.ask("Buy(2)"), ElementsAre("sold out"));
    // `Buy(3)` has an empty block, which keeps the general `Buy` from answering. `Lend` has a
    // block whose condition fails.
    for (const char* request : {"Buy(3)", "Sell()", "Sell()", "Lend()"}) EXPECT_THAT(guest.ask(request), IsEmpty());
    // Only a request without any block is noted, and only once although it was asked twice.
    EXPECT_THAT(host.realm.unanswered, ElementsAre("Sell()"));
}

TEST(ScriptAnswers, TakeTheArgumentsOfOddRequests) {
    Host host;
    host.realm.answers.add("Say if $1=no\nsay`never\n\nSay\nsay`$2|$1|$*|$x\n\nEnter()\nenter`$1\n\nDay,7\nlast`\n\nDay\nday`$*");
    Guest guest{host, "云无涯"};
    // A missing argument is empty, and `$x` stays as written. In `Enter()(1)` the first
    // parentheses belong to the name. What follows a comma in the name becomes the first argument,
    // unless a block has exactly that head, as `Day,7` does.
    const std::pair<const char*, const char*> cases[]{
        {"Say(a,b)", "say`b|a|a,b|$x"}, {"Say(no,b)", "say`never"}, {"Say", "say`|||$x"}, {"Say(($2))", "say`|($2)|($2)|$x"},
        {"Enter()(1)", "enter`1"},      {"Enter()()", "enter`"},    {"Day,5()", "day`5"}, {"Day,5(6)", "day`5,6"},
        {"Day,7()", "last`"},
    };
    for (const auto& [request, command] : cases) EXPECT_THAT(guest.ask(request), ElementsAre(command)) << request;
}

TEST(ScriptAnswers, RememberForEachRoleBeyondItsConnection) {
    Host host;
    host.realm.answers.add("Open\nopen`{${got1=0},${got2=0},${days=3}}\n\n"
                           "Claim if got$1=0\nset got$1 1\nadd days 1\nanswer Open\nthanks`$1\n\nClaim\nrefused`");
    // `got2` was never set, so it counts as 0 and the first block fits. `add` starts from the
    // default of `days`, 3 + 1 = 4. The lines of `Open` come before `thanks`, which still has its
    // own argument 2.
    EXPECT_THAT(Guest(host, "云无涯").ask("Claim(2)"), ElementsAre("open`{0,1,4}", "thanks`2"));
    // Now `got2` is 1, so the condition fails and the plain `Claim` answers.
    EXPECT_THAT(Guest(host, "云无涯").ask("Claim(2)"), ElementsAre("refused`"));
    EXPECT_THAT(Guest(host, "苏映雪").ask("Open()"), ElementsAre("open`{0,0,3}"));
}

TEST(ScriptAnswers, WaitThenMoveThePlayerAndSpeakOnArrival) {
    Host host;
    // Two files, because an occasion is answered once by each of them.
    host.realm.answers.add("Go\nwait`\nafter 1.5\nmove $1 $2 $3\n\nOnArrival(1002)\nfield`\n\nOnLogin\nhello`a", "a");
    host.realm.answers.add("OnArrival\nmap`$1\n\nOnLogin\nhello`b", "b");
    Guest guest{host, "云无涯"};
    EXPECT_THAT(guest.commands(), ElementsAre("hello`a", "hello`b"));
    guest.say(AvaterStageReadyEncoder{});

    EXPECT_THAT(guest.ask("Go(1001,35,29)"), ElementsAre("wait`")); // an NPC stands there
    guest.listen(1400ms);
    EXPECT_THAT(guest.heard<AvatarMapMoveDecoder>(), IsEmpty());
    // 1400 ms + 100 ms reach the delay of 1.5 s exactly.
    guest.listen(100ms);
    const auto jump = guest.heard<AvatarMapMoveDecoder>().at(0);
    // The cell asked for is taken, so the player lands on a neighbouring one.
    EXPECT_EQ((MapCell{jump.ncurx, jump.ncury}.stepsTo({35, 29})), 1);

    guest.ask("Go(1002,67,68)"); // off the map
    guest.listen(1500ms);
    const MapPlace landed = placeOf(guest.heard<InitGameStageDecoder>().at(0));
    EXPECT_EQ(landed.map, 1002);
    // A cell off the map leads to a free one near its corner instead of failing.
    EXPECT_LT(landed.cell.stepsTo({59, 59}), 20);
    guest.say(AvaterStageReadyEncoder{});
    // The exact head is tried before the general one, so file a speaks first here.
    EXPECT_THAT(guest.commands(), ElementsAre("field`", "map`1002"));
}

TEST(ScriptAnswers, NameTheLineOfAMistake) {
    // The number is the line of the mistake, counted from 1. An unconditional `A` always fits, so
    // a conditional one after it could never be reached. `B($1)` might become `B(1)`, so that
    // counts as a way round the circle. A variable can have only one default in all texts.
    const std::pair<const char*, const char*> cases[]{
        {"A\nsett a 1", "f:2: unknown word sett"},
        {"A\nmove 1001", "f:2: too few arguments for move"},
        {"A\n\nA", "f:3: A is answered already by f:1"},
        {"A\n\nA if a=1", "f:3: A is answered already by f:1"},
        {"A if a>=1", "f:1: a condition is written name=value"},
        {"A\n\nsay`lost", "f:3: a block must begin with a request"},
        {"A\nanswer B", "f:2: nothing answers B"},
        {"A\nanswer B($1)\n\nB(1)\nanswer A", "f:5: answer A leads in a circle"},
        {"A\nsay`${a=1}\nsay`${a=2}", "f:3: a has the default 1 elsewhere"},
        {"A\nsay`${a", "f:2: ${ is not closed"},
    };
    for (const auto& c : cases)
        EXPECT_THAT([&] { ScriptAnswers{}.add(c.first, "f"); },
                    testing::ThrowsMessage<std::runtime_error>(testing::StrEq(c.second)));
    // No circle: `A(1)` has a block of its own, which is preferred to `A`.
    EXPECT_NO_THROW(ScriptAnswers{}.add("A\nanswer A(1)\n\nA(1)"));
}

TEST(ScriptAnswers, OfAllFeaturesAreSound) {
    Host host;
    // An exception from here would fail the test by itself. The request below then tries one of
    // the installed answers.
    host.realm.installFeatures();
    EXPECT_THAT(Guest(host, "云无涯").ask("Shot(BossSkip)"), testing::Contains(testing::HasSubstr("BossSkip")));
}

// State that a feature keeps for each role. It is made from the role, so its first values can
// depend on it: 10 if `given` is set, otherwise 0.
struct Purse {
    explicit Purse(const SampleRole& role) : gold(role.given ? 10 : 0) {}
    int gold;
};

TEST(Share, KeepsStateAndAddsWordsAndCode) {
    Host host;
    ScriptAnswers& answers = host.realm.answers;
    answers.addWord("pay", 1, [](Visitor& visitor, const Fields<' '>& given) {
        int& gold = visitor.role.state<Purse>().gold;
        // Returning false skips the lines after `pay`, so nothing is bought on credit.
        if (gold < given.number(0)) return false;
        gold -= given.number(0);
        return true;
    });
    answers.onRequest("Gold", [](Visitor& visitor, const Fields<','>& given) {
        visitor.script(formatText("%s`%d", given[0], visitor.role.state<Purse>().gold));
    });
    // This has to follow `addWord` and `onRequest`, because adding a text checks its words and
    // whether something answers `Gold(left)`.
    answers.add("Buy\npay 6\nanswer Gold(left)");
    // `Gold` has code already, and a text can't answer it as well.
    EXPECT_THROW(answers.add("Gold\nsay`1"), std::runtime_error);
    host.realm.add("新人", {}, 1);

    EXPECT_THAT(Guest(host, "云无涯").ask("Buy()"), ElementsAre("left`4"));
    // The first purchase left 10 - 6 = 4, which is less than 6, so `pay` ends the answer before
    // `Gold` is asked.
    EXPECT_THAT(Guest(host, "云无涯").ask("Buy()"), IsEmpty());
    EXPECT_THAT(Guest(host, "新人").ask("Gold(has)"), ElementsAre("has`0"));
}

TEST(Share, HearsARecordAndShowsItToThoseInSight) {
    Host host;
    host.realm.world.crowd = 0;
    host.realm.on([](Visitor& visitor, const AvatorMagicEncoder& cast) {
        sendAround(visitor.realm, visitor.self.id, AvatorMagicDecoder{.nMagicId = cast.nMagicId});
        visitor.changeLook([](PlayerIntoViewDecoder& looks) { looks.feature.common.dwWingId = 7; });
    });
    // On another map, where `inSight` is false whatever the cells are.
    host.realm.find("林清玄")->place = {1002, {9, 50}};
    Guest near = Guest::ready(host, "苏映雪");
    Guest far = Guest::ready(host, "林清玄");
    Guest caster = Guest::ready(host, "云无涯");
    const auto wingIn = [](const Guest& guest) { return guest.heard<PlayerIntoViewDecoder>().at(0).feature.common.dwWingId; };
    // Takes in what the caster's arrival has sent, so that `at(0)` below is the look after the
    // cast.
    near.listen(0ms);

    caster.say(AvatorMagicEncoder{.nMagicId = 2002});
    near.listen(0ms);
    far.listen(0ms);
    EXPECT_EQ(near.heard<AvatorMagicDecoder>().at(0).nMagicId, 2002);
    EXPECT_THAT(far.heard<AvatorMagicDecoder>(), IsEmpty());
    EXPECT_EQ(wingIn(near), 7);
    // The changed look outlasts the connection in which it was made.
    EXPECT_EQ(wingIn(Guest::ready(host, "云无涯")), 7);
}

}
